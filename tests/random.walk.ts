import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import type { HeldExercise } from './own_exercises';
import { SeededRandom } from './random';
import { RandomEater } from './random_eater';
import { holdBackFiles } from './random_files';
import { rulesOf } from './random_line';
import { RandomPhone } from './random_phone';
import { type PhoneDay, RandomPlayer } from './random_player';
import { playWalks, random_walk } from './random_runs';
import { RandomSetter } from './random_setter';
import { type Line, lines, randomStep, type Step } from './random_use';
import { added_exercises, days, last_day, plannedAccount, storageOf } from './random_world';
import { SeenDays } from './seen_days';
import { SeenFoods } from './seen_foods';
import { SeenSettings } from './seen_settings';
import { type App, walk } from './walk';

/*
 * A user works out, logs foods and changes settings at random on the real screens, over a line that fails in every
 * way, and the coach plans around them. In the end server and phone must hold what the user saw. For longer: WALK_MINUTES=60 npx vitest run --project
 * walks tests/random; one walk again: WALK_SEED=17. The clock is real, so that a fault may need a few runs to come
 * back.
 */
const steps_of_a_walk = 14;

class Walk {
  readonly seen = new SeenDays();
  private readonly foods = new SeenFoods();
  private readonly settings = new SeenSettings();
  /** Own exercises that an answer has forbidden, by day. The phone may not have heard yet that they are possible again. */
  private readonly forbidden = new Map<string, HeldExercise[]>();
  private readonly random: SeededRandom;
  private phone!: RandomPhone;
  private player!: RandomPlayer;
  private eater!: RandomEater;
  private setter!: RandomSetter;

  constructor(
    private readonly app: App,
    private readonly seed: number,
    private readonly story: string[],
  ) {
    this.random = new SeededRandom(seed);
  }

  async go(): Promise<void> {
    await this.open();
    for (let count = 0; count < steps_of_a_walk; count++) {
      const step = randomStep(this.random);
      this.story.push(JSON.stringify(step));
      this.player.is_ticking = false;
      await this.take(step).catch(error => {
        if (!this.phone.has_died) throw error;
      });
      await pause(this.random.chance(0.3) ? 0 : this.random.below(800));
      await this.checkPhone();
    }
    // Whatever was made of the days, an answer that changes all plans comes after it.
    if (await this.setter.openPage('Equipment')) await this.setter.changePlace();
    await this.setLine('good');
    await this.checkServer();
    this.forbidden.clear();
    for (const day of days) await this.checkDay(day);
    await this.finishLastDay();
  }

  /** Every other walk has timers. */
  private get has_timers(): boolean {
    return this.seed % 2 === 0;
  }

  /** What chance alone would rarely bring about in a short walk. */
  private async finishLastDay(): Promise<void> {
    await this.checkDay(last_day);
    await this.player.openLibrary();
    this.story.push(this.has_timers ? 'the last rest' : 'a trembling finger');
    if (this.has_timers) await this.player.finishCorrecting(last_day);
    else await this.player.tremble();
    await this.checkServer();
    await this.checkDay(last_day);
    if (this.has_timers) return;
    await this.player.closeEditor();
    await this.eatRecipe();
  }

  /** A user who logs a recipe in a tunnel finds it in the log once. */
  private async eatRecipe(): Promise<void> {
    const { viewed, ingredients } = await this.eater.openRecipe();
    const logged = async () => (await this.account()).food_log[viewed]?.length ?? 0;
    const before = await logged();
    await this.setLine('gap');
    await this.phone.leaveAtLast(this.phone.page.locator('#food_item_add'));
    await expect.poll(logged, { timeout: 30_000 }).toBe(before + ingredients);
  }

  private async open(): Promise<void> {
    await this.app.simulator.reset({ accounts: [plannedAccount(this.has_timers)] });
    for (const exercise of added_exercises) {
      await this.app.sendFromOther('workouts_exercise_search_add_mobile', {
        date_holder: exercise.day,
        exId: String(exercise.ex_id),
        exOrder: String(exercise.ex_ord),
        exName: exercise.ex_name,
        exType: exercise.ex_type,
        protocol: exercise.protocol_type,
        protocolStoreData: JSON.stringify(exercise.protocol),
      });
      this.seen.add(exercise);
    }
    const page = await this.app.open({
      storage: storageOf(this.has_timers),
      path: '/closed.html',
    });
    this.phone = new RandomPhone(page, this.random);
    this.player = new RandomPlayer(this.phone, this.random, this.seen);
    this.eater = new RandomEater(this.phone, this.random, this.foods);
    this.setter = new RandomSetter(this.phone, this.random, this.settings);
    await this.phone.prepare();
    await this.player.watchTicks();
    const noteStart = await holdBackFiles(page.context(), new SeededRandom(this.seed));
    await page.goto('/');
    await page.locator('#get_started_button').waitFor();
    noteStart();
  }

  private async take(step: Step): Promise<void> {
    const { player, eater } = this;
    switch (step.do) {
      case 'tick':
        return player.tick(step.exercise);
      case 'edit':
        return player.edit(step.exercise, step.value);
      case 'add_exercise':
        return player.addExercise();
      case 'remove_exercise':
        return player.removeExercise(step.exercise);
      case 'add_food':
        if (!(await eater.findFood())) return;
        await this.walkOn();
        return eater.addFood();
      case 'edit_food':
        return eater.changeFood(step.food, Math.ceil(step.value));
      case 'remove_food':
        return eater.changeFood(step.food, undefined);
      case 'change_setting':
        return this.changeSetting(step.setting);
      case 'change_day':
        return player.changeDay(step.by, days);
      case 'look_around':
        return this.phone.lookAround();
      case 'reload':
        return this.phone.reload();
      case 'line':
        return this.setLine(step.line);
    }
  }

  private async changeSetting(setting: number): Promise<void> {
    const { player, setter } = this;
    if (setting < 0.3) return player.changePlan();
    const change = {
      Equipment: () => setter.changeEquipment(),
      Joints: () => setter.changeJoint(),
      Schedule: () => setter.changeMuscles(),
    };
    const page = setting < 0.6 ? 'Equipment' : setting < 0.8 ? 'Joints' : 'Schedule';
    if (!(await setter.openPage(page))) return;
    await this.walkOn();
    await change[page]();
  }

  /** The user comes into a tunnel, or out of it, with a page open that needs the line to be opened. */
  private async walkOn(): Promise<void> {
    if (this.random.chance(0.6)) return;
    const line = this.random.of(lines);
    this.story.push(`meanwhile: ${line}`);
    await this.setLine(line);
  }

  private async setLine(line: Line): Promise<void> {
    const { simulator } = this.app;
    await simulator.removeRule();
    for (const rule of rulesOf(line, this.random)) await simulator.rule(rule);
    await this.phone.context.setOffline(line === 'offline' && this.random.chance(0.5));
    if (line === 'one_deadly') await this.phone.doom();
    else await this.phone.spare();
  }

  /** What the phone has of the day is as the user saw it. A new plan may cover it for 10 s. */
  private async checkPhone(): Promise<void> {
    await expect.poll(() => this.differencesOnPhone(), { timeout: 15_000 }).toEqual([]);
  }

  private async differencesOnPhone(): Promise<string[]> {
    const { viewed, exercises } = await this.followPhone();
    const { put_off = [] } = (await this.account()).days[viewed] ?? {};
    const forbidden = [...(this.forbidden.get(viewed) ?? []), ...put_off];
    this.forbidden.set(viewed, forbidden);
    const log = await this.eater.look();
    const settings = await this.setter.look();
    return [
      ...this.app.errors,
      ...this.phone.faults,
      ...(await this.phone.strayScreens()),
      ...(exercises ? this.seen.differences(viewed, exercises, forbidden) : []),
      ...(log ? this.foods.differences(log.viewed, log.foods) : []),
      ...(settings ? this.settings.differences(settings) : []),
    ];
  }

  /** So is all on the server, some time after its line got good again. */
  private async checkServer(): Promise<void> {
    const found = async () => {
      await this.followPhone();
      const account = await this.account();
      return [
        ...[...days, last_day].flatMap(day => {
          const { exercises = [], put_off = [] } = account.days[day] ?? {};
          return [
            ...this.seen.differences(day, exercises, put_off),
            ...this.foods.differences(day, account.food_log[day] ?? []),
          ];
        }),
        ...this.settings.differences(this.setter.heldBy(account)),
      ];
    };
    await expect.poll(found, { timeout: 90_000, interval: 500 }).toEqual([]);
  }

  /** Takes in what happens without a tap. Gives the viewed day, without exercises until the phone has them. */
  private async followPhone(): Promise<PhoneDay> {
    await this.phone.revive();
    await this.phone.closeBoxes();
    const day = await this.player.look();
    if (day.exercises) this.seen.follow(day.viewed, day.exercises);
    return day;
  }

  private async checkDay(day: string): Promise<void> {
    const isShown = async () => {
      const { viewed, exercises } = await this.followPhone();
      if (viewed !== day) await this.player.showDay(day);
      else if (!exercises) {
        // A day that was changed among the foods brings its workout with the training.
        await this.phone.openTab('training');
        await this.phone.fetchDay();
      }
      return viewed === day && exercises !== undefined;
    };
    await expect.poll(isShown, { timeout: 60_000 }).toBe(true);
    await this.checkPhone();
    // The latest plan is there, too.
    const planned = namesOf((await this.account()).days[day]!.exercises);
    await expect.poll(async () => namesOf((await this.followPhone()).exercises)).toEqual(planned);
    const { finished, done } = this.seen;
    const isRecorded = async () => (await this.account()).days[day]?.completed ?? false;
    if (finished.has(day)) await expect.poll(isRecorded, { timeout: 20_000 }).toBe(true);
    if (!done.has(day)) expect(await isRecorded()).toBe(false);
  }

  private async account() {
    return (await this.app.simulator.state()).accounts[0]!;
  }
}

const namesOf = (exercises: readonly HeldExercise[] = []): string[] =>
  exercises.map(({ ex_ord, ex_id }) => `${ex_id} as ${ex_ord}`).sort();

walk(
  'whatever the line does, server and phone end up with what the user saw',
  random_walk,
  async ({ app }) => {
    let ticks = 0;
    // At least one with timers, and one without.
    await playWalks(app, 2, async (seed, story) => {
      const one = new Walk(app, seed, story);
      await one.go();
      ticks += one.seen.ticks;
    });
    expect(ticks).toBeGreaterThan(0);
  },
);
