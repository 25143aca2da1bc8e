/*
 * Takes a simulated phone through random steps while its line, its storage and single writes fail,
 * and keeps a model of what the user did beside it. A step changes the app's records or sends a
 * write, and the model notes the outcome that the user expects. After each step the screen is
 * compared with the model; at the end, when the line is good and waiting writes have had time to
 * go, the server's account is compared too. Steps, faults and delays draw from one seeded
 * generator, so an added or moved draw changes the walk that a seed stands for.
 */
import { expect, test, vi } from 'vitest';
import { exercises as library } from '../../simulator/exercises';
import { type Fate, NodePhone } from '../../tests/node_phone';
import { type HeldExercise, OwnExercises, setsAsText } from '../../tests/own_exercises';
import { type Exercise, type Food, startDay } from '../../tests/phone_day';
import { SeededRandom } from '../../tests/random';
import { type Line, randomStatus, randomStep, type Step, write_scripts } from '../../tests/random_use';
import type { Sets } from '../training/session/exercises';

/*
 * Uses of the app at random, over a line that fails in every way. In the end the server must hold what the user
 * saw. More of them: WALKS=5000 npx vitest run --project rules src/net/random_use; one again: WALK_SEED=17; others
 * than usual: both.
 */
const first_seed = Number(process.env.WALK_SEED ?? 1);
/**
 * Without settings the seeds 1 to 60 are walked. WALK_SEED alone gives that one walk, and with
 * WALKS as well it is the first of so many.
 */
const walks = Number(process.env.WALKS ?? (process.env.WALK_SEED ? 1 : 60));
const steps_of_a_walk = 60;

/**
 * A walk begins on the middle one, so that there is a day on either side to change to.
 */
const days = ['2026-03-08', '2026-03-09', '2026-03-10'];
/** Few, so that the same one is often eaten twice. */
const foods = [1, 2, 3];
/** What the user may answer; the last ones have the day planned anew. */
const answers = {
  dairy: ['0', '1'],
  pork: ['0', '1'],
  difficulty_level: ['1', '2', '4'],
  goal: ['lean', 'healthy', 'lifting'],
  exclude_flexibility: ['0', '1'],
  circuiting: ['0', '1', '2', '3'],
  feeling: ['1', '2', '3'],
};
/** What may take the place of a planned exercise: it needs nothing, so that no answer forbids it. */
const replacements = library.filter(({ equipment, kind }) => equipment.length === 0 && kind === 'strength');
/**
 * Meals count up from here, far above the foods 1 to 3, so that checkFoods and the food steps can
 * tell ingredients from foods that were logged singly.
 */
const first_ingredient = 1000;
/** Nobody has it from the beginning. */
const equipment = [7, 8];
/** What the phone can do without. */
const gives_way = /^(pages|exercises|food_log|downloaded_exercise|sqm_metrics)_/;

/** What becomes of a single write now and then, on any line. */
const faults: Fate[] = [
  { lost: 'reply', cut: true },
  { lost: 'reply' },
  { page: 'taken' },
  { page: 'refused' },
  { carried_out_after: 12_000 },
  { carried_out_after: 12_000, breaks_after: 1500 },
  { carried_out_after: 3000, breaks_after: 500 },
  { carried_out_after: 20_000, gives_up_after: 5000 },
  ...[0, 1, 2, 3, 4, 5, 6].map(changes_before_death => ({ changes_before_death })),
];
/**
 * Only these paths can use up a fault or become the troubled script. A request that merely reads
 * leaves a pending fault for the next write.
 */
const all_writes = [...write_scripts, 'workouts_record_mobile', 'nutrition_meal_add'];

// Vitest lifts these mocks above the imports, so they hold before any app code loads. With
// downloads that do nothing, no download through these modules can put foods on screen that the
// model doesn't know.
vi.mock('../nutrition/day_loading', () => ({
  downloadFoodLog: () => {},
  downloadTargets: () => {},
}));
vi.mock('../nutrition/list_downloads', () => ({ downloadRecommendedMeals: () => {} }));

type Eaten = Pick<Food, 'NDB_no' | 'serving_number'>;

class Walk {
  private readonly random: SeededRandom;
  /**
   * Handed to startDay at each opening and shared with the app. Nothing in this class assigns day
   * afterwards, yet the steps and checks read the current day from here.
   */
  private readonly user = { day: days[1]! };
  private readonly phone = new NodePhone<Awaited<ReturnType<typeof startDay>>>(
    Date.parse(`${days[1]}T10:00`),
  );
  private readonly own = new OwnExercises();
  /** The exercises that were chosen in place of others, by day. */
  private readonly chosen = new Map(days.map(day => [day, new Map<number, number>()]));
  /** The foods of each day with their servings. */
  private readonly foods = new Map(days.map(day => [day, [] as Eaten[]]));
  /**
   * The last answer of each type; an earlier one is overwritten, as only the last has to stand at
   * the server.
   */
  private readonly answers = new Map<string, string>();
  private readonly workouts = new Set<string>();
  /**
   * Pieces of equipment that are switched on at the moment.
   */
  private readonly owned = new Set<number>();
  private meals = 0;
  private line: Line = 'good';
  private end_of_gap = 0;
  private fault: Fate | undefined;
  private troubled_script = '';
  private last_number = 500;

  constructor(seed: number) {
    this.random = new SeededRandom(seed);
    // A pending fault goes before the state of the line. While one is used up, fate() isn't called
    // and draws nothing.
    this.phone.fateOf = path => this.takeFault(path) ?? this.fate(this.line, path);
  }

  async go(): Promise<void> {
    await this.open();
    for (let count = 0; count < steps_of_a_walk; count++) {
      if (this.random.chance(0.05)) this.fillStorage();
      // The fault waits until a write comes along, which may be some steps later. Another one
      // drawn before that takes its place.
      if (this.random.chance(0.15)) this.fault = this.random.of(faults);
      await this.take(randomStep(this.random));
      this.makeRoom();
      // In about 3 of 10 steps no time passes, so that the next change comes while the last one is
      // still on its way or waiting.
      if (this.random.chance(0.7)) await this.phone.pass(this.random.below(5000));
      // A write may have killed the app while time passed. It is opened again before the check, so
      // the screen must then be rebuilt from what was stored and what the server has.
      if (this.phone.is_dead) await this.open();
      this.checkScreen();
    }
    // The line has to be good and the last fault gone before the long wait, or writes could go on
    // failing through it.
    this.line = 'good';
    this.fault = undefined;
    await this.phone.pass(10_000);
    if (this.phone.is_dead) await this.open();
    // What was refused again and again rests for 5 minutes.
    await this.phone.pass(330_000, 500);
    this.checkServer();
    // One more start after everything has arrived: neither stored leftovers nor a new look at the
    // server may change the outcome.
    await this.open();
    await this.phone.pass(10_000);
    this.checkScreen();
    this.checkServer();
  }

  /** Storage has no more room, or as much as it wants. */
  private fillStorage(): void {
    const { storage } = this.phone;
    // Each call turns it over: unlimited room shrinks to just what is used now, and limited room
    // becomes unlimited.
    storage.room = Number.isFinite(storage.room) ? Number.POSITIVE_INFINITY : storage.used;
  }

  /** A phone can't keep what has no room at all: told so, its user makes some before anything is lost. */
  private makeRoom(): void {
    const { app, storage } = this.phone;
    const isStored = (key: string) => storage.getItem(key) === app.readStored(key);
    // A key whose stored text differs from what the app reads is held by the app alone and would
    // be lost with it. Keys that match gives_way may differ, as the phone can do without them.
    if (app.storedKeys().every(key => gives_way.test(key) || isStored(key))) return;
    storage.room = Number.POSITIVE_INFINITY;
    app.writeStored('room', 'made');
    app.removeStored('room');
  }

  /**
   * The handlers are given anew at each opening. Without replacementRefused, chosen would keep a
   * replacement that the server has turned down, and checkServer would look for it in vain.
   */
  private async open(): Promise<void> {
    const app = await this.phone.open(() => startDay(this.user));
    const { after_changes } = await import('../shell/after_writes');
    app.followChanges({
      ...after_changes,
      // The user is told that the old one stays.
      replacementRefused: ({ date_holder, exOrder }) => this.chosen.get(date_holder)!.delete(exOrder),
    });
  }

  private async take(step: Step): Promise<void> {
    const { app } = this.phone;
    switch (step.do) {
      case 'line':
        this.line = step.line;
        // Gap and script are drawn for every kind of line, though only 'gap' uses the first and
        // the 'one_' lines the second. A gap ends 1 to 5 seconds from now.
        this.end_of_gap = this.phone.time + 1000 + this.random.below(4000);
        this.troubled_script = this.random.of(all_writes);
        return;
      case 'reload':
        await this.open();
        return;
      // Nothing that the server hears of.
      case 'look_around':
        return;
      case 'change_day':
        // Adding 3 keeps the place from going below 0: from the first day with a step of -1 it is
        // (0 - 1 + 3) % 3 = 2, the last day.
        app.changeDay(days[(days.indexOf(this.user.day) + step.by + 3) % 3]!);
        return;
      case 'add_food':
      case 'edit_food':
      case 'remove_food':
        return this.takeFoodStep(step);
      case 'change_setting':
        // Only the function that is picked gets called, so the others neither send nor draw
        // anything.
        return this.random.of([
          () => this.answer(),
          () => this.equip(),
          () => this.eatMeal(),
          () => this.finishWorkout(),
          () => this.replaceExercise(),
        ])();
      default:
        // Without exercises on screen there is nothing to pick from, and Math.max over no numbers
        // would give -Infinity as the base of a new number.
        if (app.exercises.count() > 0) this.takeExerciseStep(step);
    }
  }

  private takeExerciseStep(step: Extract<Step, { exercise: number } | { do: 'add_exercise' }>): void {
    const { app } = this.phone;
    const { day } = this.user;
    if (step.do === 'add_exercise') {
      const ex_ord = Math.max(...app.exercises.records().map(record => record.get('ex_ord'))) + 1;
      // Counts up from 501 through the whole walk, so that no two added exercises share an ex_id,
      // not even on different days.
      const ex_id = ++this.last_number;
      const protocol = { 1: { recorded: '0', reps: '', weight: '' } };
      app.exercises.add({ ex_ord, ex_id, protocol, protocol_type: 'set_rep', modified_by_user: 4 });
      app.exercises.save();
      app.sendAddedExercise({
        ex_id,
        ex_name: '',
        ex_ord,
        ex_type: 'power',
        date_holder: day,
        protocol_type: 'set_rep',
        protocol,
        modified_by_user: 4,
        search_term: '',
      });
      this.own.keep(day, { ex_ord, ex_id }, setsAsText(protocol));
      return;
    }
    // The step carries a fraction of the list, as the random steps know nothing of its length: 0.5
    // of 5 exercises is place 2, the third one.
    const exercise = app.exercises.at(Math.floor(step.exercise * app.exercises.count()))!;
    const { ex_ord, ex_id, protocol, protocol_type, modified_by_user } = exercise.data();
    // An exercise with a replacement on its way is left alone. The model knows only the new ex_id
    // there, not what sets it would have.
    if (this.chosen.get(day)!.has(ex_ord)) return;
    if (step.do === 'remove_exercise') {
      // The last one stays, because an empty list counts as a day that isn't here: exercise steps
      // would do nothing and checkScreen would compare no exercises.
      if (app.exercises.count() === 1) return;
      app.exercises.remove(exercise);
      app.exercises.save();
      app.sendRemovedExercise(ex_ord, ex_id, day);
      this.own.takeOut(day, { ex_ord, ex_id });
      return;
    }
    const sets = Object.keys(protocol);
    const set = protocol[sets[Math.floor(step.set * sets.length)]!]!;
    // Alters the set inside protocol itself, so the whole protocol is put back into the record,
    // saved and sent with the one change in it.
    if (step.do === 'tick') set.recorded = '1';
    else set.weight = String(step.value);
    // A planned exercise with 0 becomes 2 with its first change. An added one keeps its 4, or it
    // would no longer go as the user's own.
    exercise.set({ protocol, modified_by_user: modified_by_user || 2 });
    app.exercises.save();
    const modified = exercise.get('modified_by_user');
    app.sendSets({
      ex_ord,
      ex_id,
      date_holder: day,
      protocol_type,
      protocol: protocol as Sets,
      modified_by_user: modified,
    });
    this.own.keep(day, { ex_ord, ex_id }, setsAsText(protocol));
  }

  /** Puts another exercise in the place of one that is as planned. */
  private replaceExercise(): void {
    const { app } = this.phone;
    const { day } = this.user;
    const chosen = this.chosen.get(day)!;
    const shown = app.exercises.records().map(record => record.data());
    // An ex_id that stands twice on the day is passed over, since a check by ex_id couldn't tell
    // which of the two was replaced.
    const isAlone = ({ ex_id }: Exercise) => shown.filter(each => each.ex_id === ex_id).length === 1;
    const isPlanned = (each: Exercise) => !this.own.has(day, each) && !chosen.has(each.ex_ord);
    const old = shown.find(each => isAlone(each) && isPlanned(each));
    // Neither on screen nor chosen for this day already. Otherwise checkServer would find the
    // ex_id there even if this replacement had never arrived.
    const another = replacements.find(
      ({ ex_id }) => ![...chosen.values(), ...shown.map(each => each.ex_id)].includes(ex_id),
    );
    if (!old || !another) return;
    const { ex_ord, ex_id } = old;
    app.sendReplacement({ exOrder: ex_ord, ex_id, new_ex_id: another.ex_id, date_holder: day });
    // Noted by the number of the old exercise, which is how the later steps know to leave it alone
    // and a refusal finds it again.
    chosen.set(ex_ord, another.ex_id);
  }

  private answer(): void {
    const [type, texts] = this.random.of(Object.entries(answers));
    const text = this.random.of(texts);
    this.sendChange({
      type,
      text,
      category: ['dairy', 'pork'].includes(type) ? 'restricted_food_group' : '',
      detail: type === 'feeling' ? 'feeling_preworkout' : '',
    });
    // A feeling is sent like the others but not kept here, so checkServer doesn't look for it
    // among the preferences.
    if (type !== 'feeling') this.answers.set(type, text);
  }

  /** The server hears of a tap alone: one too many, and the user has what they don't have. */
  private equip(): void {
    const piece = this.random.of(equipment);
    // delete() tells whether the piece was there, so one line turns it over: the first tap on 7
    // adds it and sends is_on true, the second takes it out and sends false.
    if (!this.owned.delete(piece)) this.owned.add(piece);
    this.sendChange({ type: 'equipment_group', text: String(piece), is_on: this.owned.has(piece) });
  }

  private sendChange(
    change: Partial<Parameters<typeof this.phone.app.sendChange>[0]> & { type: string; text: string },
  ): void {
    const { app, time } = this.phone;
    // The change comes last in the object, so that what the caller names wins over the empty
    // values before it.
    app.sendChange({
      detail: '',
      category: '',
      category_2nd_tier: '',
      source: '',
      source_page: '',
      bypass_plan_change: true,
      time,
      given_on: this.user.day,
      ...change,
    });
  }

  private eatMeal(): void {
    const ingredient = { name: '', serving_type: 'cup', serving_size: 1 };
    // Both parts share one NDB_no and differ in weight: the meal with count 3 has 1003 twice, with
    // 103 and 203. The count goes up only after sending, so the next meal gets a number of its
    // own.
    const food_details = [1, 2].map(part => {
      return {
        ...ingredient,
        serving_weight: 100 * part + this.meals,
        NDB_no: first_ingredient + this.meals,
      };
    });
    this.phone.app.sendEatenMeal(1, { meal_id: 0, title: '', food_details, nutrients: null }, 1);
    this.meals++;
  }

  private finishWorkout(): void {
    this.phone.app.sendFinishedWorkout(this.user.day, 42);
    // A set, so a workout that is finished twice on one day is still expected once.
    this.workouts.add(this.user.day);
  }

  private takeFoodStep(step: Extract<Step, { food: number } | { do: 'add_food' }>): void {
    const { app } = this.phone;
    const eaten = this.foods.get(this.user.day)!;
    if (step.do === 'add_food') {
      const NDB_no = this.random.of(foods);
      app.foods.add({ NDB_no, serving_number: 1, quantity_in_grams: 50, meal_class_number: 1 });
      app.foods.save();
      app.sendAddedFood({
        NDB_no,
        serving_number: 1,
        serving_type: 'cup',
        quantity_in_grams: 50,
        entry_source: '',
        nutrition_search_term: '',
        nutrition_search_position: 0,
        food_log_position: app.foods.count() - 1,
        meal_no: 1,
      });
      // The model gets the same food and serving number as the record. The same food may stand
      // here several times, and each one counts.
      eaten.push({ NDB_no, serving_number: 1 });
      return;
    }
    // Ingredients of eaten meals are left out, so no step removes or changes them and checkMeals
    // can count on both. With no food left, the place is 0 in an empty list and the step ends.
    const known = app.foods.records().filter(food => foods.includes(food.get('NDB_no')));
    const food = known[Math.floor(step.food * known.length)];
    if (!food) return;
    const { NDB_no, serving_number } = food.data();
    // Any entry with the same food and servings will do: checkFoods compares nothing else, so
    // equal entries can stand in for each other.
    const place = eaten.findIndex(each => each.NDB_no === NDB_no && each.serving_number === serving_number);
    if (step.do === 'remove_food') {
      app.foods.remove(food);
      app.foods.save();
      app.sendRemovedFood(food.get('nutrition_record_id'));
      eaten.splice(place, 1);
      return;
    }
    // The weight follows the servings at 50 g each, so 3 servings are 150 g.
    food.set({ serving_number: step.value, quantity_in_grams: step.value * 50 });
    app.foods.save();
    app.sendFoodQuantity(step.value, step.value * 50, food.get('nutrition_record_id'), 1);
    eaten[place] = { NDB_no, serving_number: step.value };
  }

  /** The day on screen, if there is one, is as the user left it. */
  private checkScreen(): void {
    const { app } = this.phone;
    const { day } = this.user;
    const shown = app.exercises.records().map(record => record.data());
    // An empty list means that the day isn't on screen, which may happen without a line, and is no
    // reason to fail.
    if (shown.length > 0) this.checkExercises(day, shown);
    if (!app.isFoodLogHere()) return;
    this.checkFoods(
      day,
      app.foods.records().map(record => record.data()),
    );
  }

  private checkServer(): void {
    const account = this.phone.world.accounts[0]!;
    for (const day of days) {
      const { exercises = [], put_off = [] } = account.days[day] ?? {};
      this.checkExercises(day, exercises);
      // Exercises that were put off count as well: a chosen one may have moved there when an
      // answer had the day planned anew.
      const found = [...exercises, ...put_off].map(({ ex_id }) => ex_id);
      expect(found, `chosen on ${day}`).toEqual(expect.arrayContaining([...this.chosen.get(day)!.values()]));
    }
    for (const day of days) this.checkFoods(day, account.food_log[day] ?? []);
    // Meals are looked for over all days together, as the model counts them without the day on
    // which they were eaten.
    this.checkMeals(Object.values(account.food_log).flat());
    for (const [type, text] of this.answers) {
      expect(account.preferences.find(answer => answer.type === type)?.text, type).toBe(text);
    }
    // Only the two pieces that the walk taps are compared; whatever else the account owns is left
    // out.
    expect(account.equipment.filter(piece => equipment.includes(piece)).sort()).toEqual(
      [...this.owned].sort(),
    );
    for (const day of this.workouts) expect(account.days[day]!.completed, day).toBe(true);
    // Matching data isn't enough: a write that still waits could change the account later.
    expect(this.phone.app.unsentCount()).toBe(0);
  }

  private checkFoods(day: string, found: readonly Eaten[]): void {
    // Sorted texts such as '2 of 3' make the order in the log irrelevant, while doubles still
    // count: a food that was logged twice by mistake gives one text too many.
    const listed = (list: readonly Eaten[]) =>
      list.map(({ NDB_no, serving_number }) => `${serving_number} of ${NDB_no}`).sort();
    const same = found.filter(food => foods.includes(food.NDB_no));
    expect(listed(same), `foods on ${day}`).toEqual(listed(this.foods.get(day)!));
  }

  /** Each stands in the log once, with both of its ingredients. */
  private checkMeals(found: readonly Eaten[]): void {
    // One count for each meal: 2 is right, 0 means that it was lost and 4 that it was logged
    // twice. Only wrong counts remain, so the list must be empty.
    const counts = Array.from({ length: this.meals }, (_, meal) => {
      return found.filter(food => food.NDB_no === first_ingredient + meal).length;
    });
    expect(counts.filter(count => count !== 2)).toEqual([]);
  }

  private checkExercises(day: string, found: readonly HeldExercise[]): void {
    // What the server has put off goes into the comparison of the screen too, not only into that
    // of the server.
    const { put_off } = this.phone.world.accounts[0]!.days[day] ?? {};
    expect(this.own.differences(day, found, put_off)).toEqual([]);
  }

  private takeFault(path: string): Fate | undefined {
    const { fault } = this;
    if (!fault || !all_writes.includes(path)) return;
    // Cleared before it is handed out, so that it hits a single write and the repeat of that write
    // meets the line as it is.
    this.fault = undefined;
    return { there: 100, back: 100, outlives_app: true, ...fault };
  }

  private fate(line: Line, path: string): Fate {
    const { random } = this;
    // Drawn before the line is looked at, so each call uses up two numbers even where the result
    // goes unused. Both ways take from 20 ms to just under 220 ms.
    const quick = { there: 20 + random.below(200), back: 20 + random.below(200) };
    switch (line) {
      case 'good':
        return quick;
      case 'one_garbled':
        return path === this.troubled_script ? { ...quick, page: random.of(['taken', 'refused']) } : quick;
      case 'one_deadly':
        return path === this.troubled_script ? { ...quick, changes_before_death: random.below(7) } : quick;
      case 'slow':
        return { there: 300 + random.below(3000), back: 300 + random.below(3000) };
      case 'refusing':
        return random.chance(0.5)
          ? { ...quick, status: randomStatus(random) }
          : { ...quick, page: 'refused' };
      case 'one_hangs':
        if (path !== this.troubled_script) return quick;
        return { ...quick, lost: random.of(['request', 'reply']) };
      case 'one_refused':
        return path === this.troubled_script ? { ...quick, status: randomStatus(random) } : quick;
      // Nothing is cut here, unlike in 'offline'. And the loss may hit the reply alone, when the
      // server has carried out the write and a repeat must not count twice.
      case 'silent':
        return { ...quick, lost: random.of(['request', 'reply']) };
      case 'offline':
        return { ...quick, lost: 'request', cut: true };
      case 'gap':
        return this.phone.time < this.end_of_gap ? { ...quick, lost: 'request', cut: true } : quick;
      // Of 10 requests about 4 get lost, most of them with a cut. The others are treated as on
      // another line, and as 'flaky' isn't among those, this goes only one level deep.
      case 'flaky':
        return random.chance(0.4)
          ? { ...quick, lost: random.of(['request', 'reply']), cut: random.chance(0.8) }
          : this.fate(random.of(['good', 'slow', 'refusing']), path);
    }
  }
}

test('whatever the line does, the server ends up with what the user saw', async () => {
  // The app's code finds its texts and the document as globals, which Node doesn't have. They are
  // set before the first walk opens the app.
  vi.stubGlobal('s', {
    workout_phase_added_exercises: 'Added Exercises',
    basic_words_food_serving: 'serving',
  });
  vi.stubGlobal('document', { getElementById: () => null });
  for (let seed = first_seed; seed < first_seed + walks; seed++) {
    await new Walk(seed).go().catch(error => {
      // The seed goes into the message, so that the failed walk can be taken again with WALK_SEED.
      // Throwing the error on ends the test at the first walk that fails.
      error.message = `WALK_SEED=${seed}: ${error.message}`;
      throw error;
    });
  }
}, 3_600_000);
