import { isDeepStrictEqual } from 'node:util';
import { expect, test, vi } from 'vitest';
import { type Fate, NodePhone } from '../../tests/node_phone';
import { SeededRandom } from '../../tests/random';
import { type Line, randomStep, type Step, write_scripts } from '../../tests/random_use';
import type { Sets } from './exercise_writes';
import { startNet } from './testing';

/*
 * Uses of the app at random, over a line that fails in every way. In the end the server must hold what the user
 * saw. More of them: WALKS=5000 npx vitest run --project rules src/net/random_use; one again: WALK_SEED=17; others
 * than usual: both.
 */
const first_seed = Number(process.env.WALK_SEED ?? 1);
const walks = Number(process.env.WALKS ?? (process.env.WALK_SEED ? 1 : 60));
const steps_of_a_walk = 60;

interface Exercise {
  ex_ord: number;
  ex_id: number;
  protocol_type: string;
  protocol: Record<string, Record<string, string>>;
  modified_by_user: number;
}

interface Food {
  nutrition_record_id: number;
  NDB_no: number;
  serving_number: number;
}

/** What the user made of an exercise or a food, by its day; undefined once it was removed. */
type Kept<Thing> = Map<string, Map<number, Thing | undefined>>;

async function start(user: { day: string }) {
  const app = await startNet(user.day);
  app.defineRecord<Exercise>('Exercise', {
    fields: {
      ex_ord: 'int',
      ex_id: 'int',
      protocol_type: 'text',
      protocol: 'value',
      modified_by_user: 'int',
    },
  });
  app.defineRecord<Food>('Food', {
    fields: { nutrition_record_id: 'int', NDB_no: 'int', serving_number: 'number' },
  });
  const exercises = app.createStore<Exercise>({
    id: 'exercises_store',
    record: 'Exercise',
    persistence: 'exercises_local',
    gives_way: 'late',
  });
  const foods = app.createStore<Food>({
    id: 'food_log',
    record: 'Food',
    persistence: 'food_log_local',
    gives_way: 'late',
  });

  async function downloadTrainingData(): Promise<void> {
    const { day } = user;
    const asked_at = app.now();
    const form = () => ({ user_id: '100001', date_holder: day, language: 'en' });
    const reply = await app.postWithRetry('stringtest_workouts_mobile_test_resttest.php', form, {
      counter: 'download_exercise_reload',
      resends: 2,
      delay: 1000,
    });
    if (day !== user.day) return;
    if (!reply.ok) return fillTrainingCardOffline();
    const list = app.withLocalChanges(JSON.parse(reply.text).slice(1), day, asked_at);
    exercises.replaceAll(list as object[]);
    exercises.saveInPlaceOfAll({ downloaded_exercise_date: day });
  }

  function fillTrainingCardOffline(): void {
    const is_there = app.readStored('exercises_local') !== null;
    if (!is_there || app.readStored('downloaded_exercise_date') !== user.day) return exercises.replaceAll();
    exercises.load();
    app.loadStoredData();
    const stored = exercises.records().map(record => ({ ...record.data() }));
    exercises.replaceAll(app.withLocalChanges(stored, user.day, app.now()) as object[]);
  }

  async function downloadFoodLog(): Promise<void> {
    const { day } = user;
    const asked_at = app.now();
    const form = { user_id: '100001', date_holder: day, language: 'en' };
    const reply = await app.post('stringtest_nutrition_food_log.php', form);
    // The last two rows tell what training has burned.
    if (reply.ok && day === user.day) takeInFoodLog(JSON.parse(reply.text).slice(0, -2), asked_at);
  }

  function takeInFoodLog(rows: Record<string, unknown>[], asked_at: number): void {
    foods.replaceAll(app.withLocalFoods(rows, user.day, asked_at) as object[]);
    foods.saveInPlaceOfAll({ food_log_date: user.day });
  }

  function openStoredFoodLog(): void {
    if (app.readStored('food_log_date') !== user.day || app.readStored('food_log_local') === null) return;
    foods.load();
    app.loadStoredData();
    const stored = foods.records().map(record => ({ ...record.data() }));
    takeInFoodLog(stored, app.now());
  }

  app.bind({
    plan: { downloadTrainingData: () => void downloadTrainingData() },
    workout: { fillTrainingCardOffline },
  });
  openStoredFoodLog();
  // What other screens have downloaded, and can again.
  app.defineRecord<{ text: string }>('Page', { fields: { text: 'text' } });
  const pages = app.createStore<{ text: string }>({
    id: 'pages',
    record: 'Page',
    persistence: 'pages_local',
  });
  pages.add({ text: 'x'.repeat(100_000) });
  pages.saveInPlaceOfAll();
  app.determineOnlineOfflineLoading('hard', 'train');
  void downloadFoodLog();
  return { ...app, exercises, foods, downloadTrainingData, downloadFoodLog };
}

class Walk {
  private readonly random: SeededRandom;
  private readonly user = { day: '2026-03-09' };
  private readonly phone = new NodePhone<Awaited<ReturnType<typeof start>>>(Date.parse('2026-03-09T10:00'));
  private readonly exercises: Kept<Pick<Exercise, 'ex_id' | 'protocol'>> = new Map();
  private readonly foods: Kept<number> = new Map();
  private line: Line = 'good';
  private troubled_script = '';
  private last_number = 500;

  constructor(seed: number) {
    this.random = new SeededRandom(seed);
    this.phone.fateOf = path => this.fate(this.line, path);
  }

  async go(): Promise<void> {
    await this.open();
    for (let count = 0; count < steps_of_a_walk; count++) {
      if (this.random.chance(0.05)) this.fillStorage();
      await this.take(randomStep(this.random));
      if (this.random.chance(0.7)) await this.phone.pass(this.random.below(5000));
      this.checkScreen();
    }
    this.line = 'good';
    await this.phone.pass(60_000);
    await this.open();
    await this.phone.pass(60_000);
    this.checkScreen();
    this.checkServer();
  }

  /** Storage has no more room, or as much as it wants. */
  private fillStorage(): void {
    const { storage } = this.phone;
    storage.room = Number.isFinite(storage.room) ? Number.POSITIVE_INFINITY : storage.used;
  }

  private open() {
    return this.phone.open(() => start(this.user));
  }

  private async take(step: Step): Promise<void> {
    const { app } = this.phone;
    switch (step.do) {
      case 'line':
        this.line = step.line;
        this.troubled_script = this.random.of(write_scripts);
        return;
      case 'reload':
        await this.open();
        return;
      case 'change_day': {
        const days = ['2026-03-08', '2026-03-09', '2026-03-10'];
        this.user.day = days[(days.indexOf(this.user.day) + step.by + 3) % 3]!;
        app.setViewedDay(this.user.day);
        app.exercises.replaceAll();
        app.foods.replaceAll();
        app.removeStored('food_log_date');
        void app.downloadTrainingData();
        void app.downloadFoodLog();
        return;
      }
      case 'add_food':
      case 'edit_food':
      case 'remove_food':
        return this.takeFoodStep(step);
      case 'change_setting':
        return;
      default:
        if (app.exercises.count() > 0) this.takeExerciseStep(step);
    }
  }

  private takeExerciseStep(step: Extract<Step, { exercise: number } | { do: 'add_exercise' }>): void {
    const { app } = this.phone;
    const { day } = this.user;
    if (step.do === 'add_exercise') {
      const ex_ord = Math.max(...app.exercises.records().map(record => record.get('ex_ord'))) + 1;
      const ex_id = ++this.last_number;
      const protocol = { 1: { recorded: '0', reps: '', weight: '' } };
      app.exercises.add({ ex_ord, ex_id, protocol, protocol_type: 'set_rep', modified_by_user: 4 });
      app.exercises.save();
      app.addExerciseToServer(ex_id, 'set_rep', '', ex_ord, 'power', day, '', protocol, 4);
      this.keep(this.exercises, ex_ord, { ex_id, protocol });
      return;
    }
    const exercise = app.exercises.at(Math.floor(step.exercise * app.exercises.count()))!;
    const { ex_ord, ex_id, protocol, protocol_type, modified_by_user } = exercise.data();
    if (step.do === 'remove_exercise') {
      if (app.exercises.count() === 1) return;
      app.exercises.remove(exercise);
      app.exercises.save();
      app.deleteExerciseFromServer(ex_ord, day);
      this.keep(this.exercises, ex_ord, undefined);
      return;
    }
    const sets = Object.keys(protocol);
    const set = protocol[sets[Math.floor(step.set * sets.length)]!]!;
    if (step.do === 'tick') set.recorded = '1';
    else set.weight = String(step.value);
    exercise.set({ protocol, modified_by_user: modified_by_user || 2 });
    app.exercises.save();
    const modified = exercise.get('modified_by_user');
    app.uploadProtocolChanges(protocol as Sets, ex_ord, day, ex_id, protocol_type, modified);
    this.keep(this.exercises, ex_ord, { ex_id, protocol: structuredClone(protocol) });
  }

  private takeFoodStep(step: Extract<Step, { food: number } | { do: 'add_food' }>): void {
    const { app } = this.phone;
    if (step.do === 'add_food') {
      const NDB_no = ++this.last_number;
      app.foods.add({ NDB_no, serving_number: 1 });
      app.foods.save();
      app.addFoodUpload(NDB_no, 1, 'cup', 50, '', '', 0, app.foods.count() - 1, 1);
      this.keep(this.foods, NDB_no, 1);
      return;
    }
    const food = app.foods.at(Math.floor(step.food * app.foods.count()));
    if (!food) return;
    if (step.do === 'remove_food') {
      app.foods.remove(food);
      app.foods.save();
      app.removeFoodUpload(food.get('nutrition_record_id'));
      this.keep(this.foods, food.get('NDB_no'), undefined);
      return;
    }
    food.set('serving_number', step.value);
    app.foods.save();
    app.editFoodUpload(step.value, step.value * 50, food.get('nutrition_record_id'), 1);
    this.keep(this.foods, food.get('NDB_no'), step.value);
  }

  private keep<Thing>(kept: Kept<Thing>, key: number, thing: Thing | undefined): void {
    const { day } = this.user;
    kept.set(day, (kept.get(day) ?? new Map()).set(key, thing));
  }

  /** The day on screen, if there is one, is as the user left it. */
  private checkScreen(): void {
    const { app } = this.phone;
    const { day } = this.user;
    const shown = app.exercises.records().map(record => record.data());
    if (shown.length > 0) this.checkExercises(day, shown);
    if (app.readStored('food_log_date') !== day) return;
    this.checkFoods(
      day,
      app.foods.records().map(record => record.data()),
    );
  }

  private checkServer(): void {
    const account = this.phone.world.accounts[0]!;
    for (const day of this.exercises.keys()) this.checkExercises(day, account.days[day]?.exercises ?? []);
    const logged = Object.entries(account.food_log).flatMap(([day, log]) =>
      log.map(food => ({ day, ...food })),
    );
    for (const day of this.foods.keys()) this.checkFoods(day, account.food_log[day] ?? []);
    const others = logged.filter(({ day, NDB_no }) => NDB_no > 500 && !this.foods.get(day)?.has(NDB_no));
    expect(others, 'foods on another day').toEqual([]);
    expect(this.phone.app.getStoredDataCount()).toBe(0);
  }

  private checkFoods(day: string, found: readonly Pick<Food, 'NDB_no' | 'serving_number'>[]): void {
    for (const [NDB_no, servings] of this.foods.get(day) ?? []) {
      const same = found.filter(food => food.NDB_no === NDB_no).map(food => food.serving_number);
      expect(same, `food ${NDB_no} on ${day}`).toEqual(servings === undefined ? [] : [servings]);
    }
  }

  private checkExercises(
    day: string,
    found: readonly Pick<Exercise, 'ex_ord' | 'ex_id' | 'protocol'>[],
  ): void {
    const places = found.map(exercise => exercise.ex_ord);
    expect(new Set(places).size, `${day}: ${places}`).toBe(places.length);
    for (const [ex_ord, kept] of this.exercises.get(day) ?? []) {
      const exercise = found.find(each => each.ex_ord === ex_ord);
      const same = exercise && { ex_id: exercise.ex_id, protocol: exercise.protocol };
      if (!isDeepStrictEqual(same, kept)) expect(same, `exercise ${ex_ord} on ${day}`).toEqual(kept);
    }
  }

  private fate(line: Line, path: string): Fate {
    const { random } = this;
    const quick = { there: 20 + random.below(200), back: 20 + random.below(200) };
    switch (line) {
      case 'good':
      case 'one_garbled':
      case 'one_deadly':
        return quick;
      case 'slow':
        return { there: 300 + random.below(3000), back: 300 + random.below(3000) };
      case 'refusing':
        return { ...quick, status: 500 };
      case 'one_hangs':
        if (path !== this.troubled_script) return quick;
        return { ...quick, lost: random.of(['request', 'reply']) };
      case 'one_refused':
        return path === this.troubled_script ? { ...quick, status: 500 } : quick;
      case 'silent':
        return { ...quick, lost: random.of(['request', 'reply']) };
      case 'offline':
        return { ...quick, lost: 'request', cut: true };
      case 'flaky':
        return random.chance(0.4)
          ? { ...quick, lost: random.of(['request', 'reply']), cut: random.chance(0.8) }
          : this.fate(random.of(['good', 'slow', 'refusing']), path);
    }
  }
}

test('whatever the line does, the server ends up with what the user saw', async () => {
  vi.stubGlobal('s', { workout_phase_added_exercises: 'Added Exercises' });
  for (let seed = first_seed; seed < first_seed + walks; seed++) {
    await new Walk(seed).go().catch(error => {
      error.message = `WALK_SEED=${seed}: ${error.message}`;
      throw error;
    });
  }
}, 3_600_000);
