import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from 'playwright';
import { expect } from 'vitest';
import type { Exercise } from '../protocol';
import { formatYmd } from '../src/platform/dates';
import { Finger, type Spot } from './finger';
import { type App, inFront, signed_in, walk } from './walk';

/*
 * The phone is busy for a moment while somebody trains, and hears late of what their finger has done. What they have
 * ticked is ticked, and nothing else.
 */

const storage = { ...signed_in, timer_rest_disabled: 'true', timer_performance_disabled: 'true' };
const today = formatYmd(new Date());

/** A long workout, with a finger and the place of the tick on each card. */
class Workout {
  private constructor(
    private readonly app: App,
    readonly page: Page,
    readonly finger: Finger,
    readonly tick: Spot,
  ) {}

  static async open(app: App): Promise<Workout> {
    const exercises = Array.from({ length: 20 }, (_, place) => ({
      ex_ord: place + 1,
      ex_id: place + 1,
      ex_name: `Press ${place + 1}`,
      protocol_type: 'set_rep' as const,
      protocol: Object.fromEntries([1, 2, 3].map(set => [set, { recorded: '0', reps: '10', weight: '45' }])),
    }));
    await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] });
    const page = await app.open({ storage });
    await page.locator('#get_started_button').tap();
    await inFront(page, '.completed_button').tap({ trial: true });
    const { x, y, width, height } = (await inFront(page, '.completed_button').boundingBox())!;
    return new Workout(app, page, await Finger.on(page), { x: x + width / 2, y: y + height / 2 });
  }

  /** Brings an exercise in front, and waits until its card stands there. */
  async show(number: number): Promise<void> {
    await this.page.evaluate(ex_ord => QVApp.workout.showExercise(ex_ord), number);
    await inFront(this.page, `.ex_name >> text=/^Press ${number}$/`).waitFor();
    await pause(800);
  }

  /** The sets that are done, by the numbers of their exercises. */
  async ticksOnPhone(): Promise<Record<number, number[]>> {
    const records = await this.page.evaluate(() => QVApp.net.recordsAsJson('exercises_store'));
    return ticksOf(JSON.parse(records || '[]'));
  }

  /** Waits until these sets are done on phone and server, and no others. */
  async expectTicks(ticks: Record<number, number[]>): Promise<void> {
    const onServer = async () =>
      ticksOf((await this.app.simulator.state()).accounts[0]!.days[today]!.exercises!);
    await expect.poll(() => this.ticksOnPhone(), { timeout: 5000 }).toEqual(ticks);
    await expect.poll(onServer, { timeout: 20_000 }).toEqual(ticks);
  }
}

function ticksOf(exercises: Pick<Exercise, 'ex_ord' | 'protocol'>[]): Record<number, number[]> {
  const ticked = exercises.map(({ ex_ord, protocol }) => {
    const sets = Object.entries(protocol).filter(([, { recorded }]) => Number(recorded) === 1);
    return [ex_ord, sets.map(([set]) => Number(set))] as const;
  });
  return Object.fromEntries(ticked.filter(([, sets]) => sets.length > 0));
}

/**
 * Runs in the page. A busy phone hears of fingers first: timers wait from the next tap until a swipe is over, and frames
 * from then until another finger has come and gone.
 */
function hearFingersFirst(): void {
  const { setTimeout, requestAnimationFrame } = window;
  const late: (() => void)[] = [];
  let lifts = 0;
  const holdTimers = () => {
    window.setTimeout = ((...timer: Parameters<typeof setTimeout>) =>
      late.push(() => setTimeout(...timer))) as typeof setTimeout;
  };
  const holdFrames = () => {
    window.requestAnimationFrame = run => late.push(() => requestAnimationFrame(run));
  };
  const noteLift = () => {
    lifts++;
    if (lifts === 1) return holdTimers();
    Object.assign(window, { setTimeout, requestAnimationFrame });
    for (const run of late.splice(0)) run();
    if (lifts === 2) holdFrames();
    else window.removeEventListener('pointerup', noteLift, { capture: true });
  };
  window.addEventListener('pointerup', noteLift, { capture: true });
}

/** Runs in the page, which does nothing else for so long once it has heard of the next finger that comes or leaves. */
function beBusyAfter({ event, ms }: { event: string; ms: number }): void {
  const block = () => {
    const end = performance.now() + ms;
    while (performance.now() < end);
  };
  window.addEventListener(event, block, { once: true });
}

walk('a tick after a swipe is for the exercise that the swipe has brought', async ({ app }) => {
  const workout = await Workout.open(app);
  const { page, finger, tick } = workout;
  for (const first of [1, 3, 5]) {
    await workout.show(first);
    await page.evaluate(hearFingersFirst);
    await finger.tap(tick);
    await expect.poll(() => workout.ticksOnPhone()).toHaveProperty(`${first}`);
    await finger.swipe();
    await pause(350);
    await finger.tap(tick);
    await pause(500);
  }
  await workout.expectTicks({ 1: [1], 2: [1], 3: [1], 4: [1], 5: [1], 6: [1] });
});

walk('a tick that a busy phone hears of during the next swipe counts', async ({ app }) => {
  const workout = await Workout.open(app);
  const { page, finger, tick } = workout;
  for (const [place, wait] of [120, 180, 250].entries()) {
    await workout.show(2 * place + 1);
    await page.evaluate(beBusyAfter, { event: 'pointerdown', ms: 300 });
    await finger.tap(tick);
    await pause(wait);
    await finger.swipe();
    await inFront(page, `.ex_name >> text=/^Press ${2 * place + 2}$/`).waitFor();
  }
  await workout.expectTicks({ 1: [1], 3: [1], 5: [1] });
});

/** So long is the phone busy, in ms, when a swipe has brought the next card. */
const busy_times = [200, 350, 350, 500, 500, 500];

walk('two quick swipes lead on by two exercises', async ({ app }) => {
  const workout = await Workout.open(app);
  const { page, finger } = workout;
  for (const [place, ms] of busy_times.entries()) {
    await workout.show(3 * place + 1);
    await page.evaluate(beBusyAfter, { event: 'pointerup', ms });
    await finger.swipe();
    await pause(150);
    await finger.swipe();
    await inFront(page, `.ex_name >> text=/^Press ${3 * place + 3}$/`).waitFor({ timeout: 5000 });
  }
});

walk('a tap on the tick just after a swipe never leads away from the cards', async ({ app }) => {
  const workout = await Workout.open(app);
  const { page, finger, tick } = workout;
  for (const [place, ms] of busy_times.entries()) {
    await workout.show(2 * place + 1);
    await page.evaluate(beBusyAfter, { event: 'pointerup', ms });
    await finger.swipe();
    await pause(200);
    await finger.tap(tick);
    await pause(ms + 700);
    expect(await page.locator('.q-slot:not([inert]) > #ex_info_sheet').count(), `busy for ${ms} ms`).toBe(0);
  }
});
