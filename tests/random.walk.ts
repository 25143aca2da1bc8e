import type { Page } from 'playwright';
import { expect } from 'vitest';
import type { Rule } from '../simulator/rules';
import { addDays, formatYmd } from '../src/platform/dates';
import { SeededRandom } from './random';
import { type PhoneDay, RandomPlayer } from './random_player';
import { type Line, randomStep, type Step, write_scripts } from './random_use';
import { SeenDays } from './seen_days';
import { type App, walk } from './walk';

/*
 * A user works out at random on the real training screen, over a line that fails in every way. In the end server
 * and phone must hold what the user saw. For longer: WALK_MINUTES=60 npx vitest run --project walks tests/random;
 * one walk again: WALK_SEED=17. The clock is real, so that a fault may need a few runs to come back.
 */
const minutes = Number(process.env.WALK_MINUTES ?? 1);
// Always the same walks where a change is judged by them, new ones by hand.
const first_seed = Number(process.env.WALK_SEED ?? (process.env.CI ? 100 : Math.floor(Math.random() * 1e6)));
const steps_of_a_walk = 30;

const signed_in = {
  session: '100001',
  ab_test_type: 'settled',
  healthkit_authorized: 'true',
  rate_us: 'true',
  recovery_disabled: '1',
  fatigue_disabled: '1',
};
const without_timers = { timer_rest_disabled: 'true', timer_performance_disabled: 'true' };
const days = [-1, 0, 1].map(by => addDays(formatYmd(new Date()), by));
/** Is left for the end of a walk. */
const last_day = addDays(formatYmd(new Date()), 2);

function plannedDay(day: string) {
  const exercise = (ex_ord: number, protocol_type: string, sets: number, values: object) => ({
    ex_ord,
    ex_id: ex_ord + 10 * days.indexOf(day),
    ex_name: `${day} ${protocol_type} ${ex_ord}`,
    protocol_type,
    protocol: Object.fromEntries(
      Array.from({ length: sets }, (_, place) => [place + 1, { recorded: '0', ...values }]),
    ),
    rest: 1,
  });
  return [
    exercise(1, 'set_rep', 3, { reps: '10', weight: '45' }),
    exercise(2, 'set_rep', 2, { reps: '10', weight: '45' }),
    exercise(3, 'isometric_hold', 1, { duration: '1' }),
    exercise(4, 'cardio_intervals', 2, { time: '1', active_rest: '1' }),
  ];
}

function plannedLastDay(sets: number) {
  const set = { recorded: '0', reps: '10', weight: '45' };
  const protocol = Object.fromEntries(Array.from({ length: sets }, (_, place) => [place + 1, set]));
  return [1, 2].map(ex_ord => ({
    ex_ord,
    ex_id: 30 + ex_ord,
    ex_name: `${last_day} ${ex_ord}`,
    protocol_type: 'set_rep',
    protocol,
    rest: ex_ord === 1 ? 1 : 6,
  }));
}

class Walk {
  readonly seen = new SeenDays();
  readonly story: string[] = [];
  private readonly random: SeededRandom;
  private player!: RandomPlayer;

  constructor(
    private readonly app: App,
    private readonly seed: number,
  ) {
    this.random = new SeededRandom(seed);
  }

  async go(): Promise<void> {
    await this.open();
    for (let count = 0; count < steps_of_a_walk; ) {
      const step = randomStep(this.random);
      if (step.do.endsWith('food') || step.do === 'change_setting') continue;
      count++;
      this.story.push(JSON.stringify(step));
      await this.take(step);
      await this.player.page.waitForTimeout(this.random.chance(0.3) ? 0 : this.random.below(800));
      await this.checkPhone();
    }
    await this.setLine('good');
    await this.checkServer();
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
    this.story.push(this.has_timers ? 'the last rest' : 'a trembling finger');
    if (this.has_timers) await this.player.finishCorrecting(last_day);
    else await this.player.tremble();
    await this.checkServer();
    await this.checkDay(last_day);
  }

  private async open(): Promise<void> {
    const planned: [string, { exercises: object[] }][] = days.map(day => [
      day,
      { exercises: plannedDay(day) },
    ]);
    const of_last_day = plannedLastDay(this.has_timers ? 1 : 3);
    planned.push([last_day, { exercises: of_last_day }]);
    await this.app.simulator.reset({
      accounts: [{ user_id: 100001, days: Object.fromEntries(planned) }],
    });
    for (const { ex_name, protocol } of [...days.flatMap(plannedDay), ...of_last_day])
      this.seen.add(ex_name, protocol);
    const page = await this.app.open({
      storage: { ...signed_in, ...(this.has_timers ? {} : without_timers) },
      timezoneId: Intl.DateTimeFormat().resolvedOptions().timeZone,
      path: '/closed.html',
    });
    this.player = new RandomPlayer(page, this.random, this.seen);
    await this.player.watchTicks();
    await page.goto('/');
    await page.locator('#get_started_button').waitFor();
  }

  private async take(step: Step): Promise<void> {
    const { player } = this;
    switch (step.do) {
      case 'tick':
        return player.tick(step.exercise);
      case 'edit':
        return player.edit(step.exercise, step.value);
      case 'add_exercise':
        return player.addExercise();
      case 'remove_exercise':
        return player.removeExercise(step.exercise);
      case 'change_day':
        return player.changeDay(step.by, days);
      case 'reload':
        return this.reload();
      case 'line':
        return this.setLine(step.line);
    }
  }

  /** Loads the page anew, or closes the app and opens it, or loses its process before it can do a thing. */
  private async reload(): Promise<void> {
    const { player } = this;
    const context = player.page.context();
    // The files of an installed app are there without a connection.
    await context.setOffline(false);
    const way = this.random.of(['load', 'close', 'crash'] as const);
    if (way !== 'load') {
      if (way === 'crash') await crash(player.page);
      await player.page.close();
      player.page = await context.newPage();
    }
    await player.page.goto('/', { waitUntil: 'commit' });
  }

  private async setLine(line: Line): Promise<void> {
    const { simulator } = this.app;
    await simulator.removeRule();
    for (const rule of this.rulesOf(line)) await simulator.rule(rule);
    await this.player.page.context().setOffline(line === 'offline' && this.random.chance(0.5));
  }

  private rulesOf(line: Line): Rule[] {
    const { random } = this;
    const path = '*';
    switch (line) {
      case 'good':
      case 'one_garbled':
      case 'one_deadly':
        return [];
      case 'slow':
        return [{ path, delay: 300 + random.below(3000) }];
      case 'refusing':
        return [{ path, then: { status: 500 } }];
      case 'silent':
        return [{ path, then: 'silence', apply: random.chance(0.5) }];
      case 'one_hangs':
        return [{ path: random.of(write_scripts), then: 'silence', apply: random.chance(0.5) }];
      case 'one_refused':
        return [{ path: random.of(write_scripts), then: { status: 500 } }];
      case 'offline':
        return [{ path, then: 'cut' }];
      case 'flaky':
        return Array.from({ length: 12 }, () => {
          const then = random.of([undefined, 'cut', 'cut', 'silence', { status: 500 }] as const);
          const apply = then === undefined || random.chance(0.5);
          return { path, times: 1 + random.below(3), delay: random.below(1000), apply, then };
        });
    }
  }

  /** The day on the phone is as the user saw it. */
  private async checkPhone(): Promise<void> {
    const differences = async () => {
      const { viewed, exercises } = await this.followPhone();
      return exercises.length > 0 ? this.seen.differences(viewed, exercises) : [];
    };
    await expect.poll(differences, { timeout: 10_000 }).toEqual([]);
  }

  /** So are all days on the server, some time after its line got good again. */
  private async checkServer(): Promise<void> {
    const found = async () => {
      await this.followPhone();
      const held = await this.daysOnServer();
      return [...days, last_day].flatMap(day => this.seen.differences(day, held[day]!.exercises!));
    };
    await expect.poll(found, { timeout: 90_000, interval: 500 }).toEqual([]);
  }

  /** Timers may still be at work. Gives the viewed day, without exercises until the phone has it. */
  private async followPhone(): Promise<PhoneDay> {
    await this.player.closeBoxes();
    const day = await this.player.look();
    this.seen.follow(day.exercises);
    return day;
  }

  private async checkDay(day: string): Promise<void> {
    const isShown = async () => {
      const { viewed, exercises } = await this.followPhone();
      if (viewed !== day) await this.player.showDay(day);
      return viewed === day && exercises.length > 0;
    };
    await expect.poll(isShown, { timeout: 60_000 }).toBe(true);
    await this.checkPhone();
    const { finished, done } = this.seen;
    const isRecorded = async () => (await this.daysOnServer())[day]!.completed ?? false;
    if (finished.has(day)) await expect.poll(isRecorded, { timeout: 20_000 }).toBe(true);
    if (!done.has(day)) expect(await isRecorded()).toBe(false);
  }

  private async daysOnServer() {
    return (await this.app.simulator.state()).accounts[0]!.days;
  }
}

async function crash(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const crashed = page.waitForEvent('crash');
  session.send('Page.crash').catch(() => {});
  await crashed;
}

walk(
  'whatever the line does, server and phone end up with what the user saw',
  { timeout: minutes * 60_000 + 600_000 },
  async ({ app }) => {
    console.info(`WALK_SEED=${first_seed}`);
    const end = Date.now() + minutes * 60_000;
    let ticks = 0;
    // At least one walk with timers, and one without.
    for (let seed = first_seed; seed < first_seed + 2 || Date.now() < end; seed++) {
      const one = new Walk(app, seed);
      await one.go().catch(error => {
        error.message = `WALK_SEED=${seed}: ${error.message}\n${one.story.join('\n')}`;
        throw error;
      });
      ticks += one.seen.ticks;
      await app.closeBrowsers();
    }
    expect(ticks).toBeGreaterThan(0);
  },
);
