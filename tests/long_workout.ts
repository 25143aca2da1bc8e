import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from 'playwright';
import { expect } from 'vitest';
import type { Exercise } from '../protocol';
import { formatYmd } from '../src/platform/dates';
import { Finger, type Spot } from './finger';
import { type App, inFront, signed_in } from './walk';

const today = formatYmd(new Date());

/** A workout of twenty exercises with three sets each, with a finger and the place of the tick on each card. */
export class LongWorkout {
  private constructor(
    private readonly app: App,
    readonly page: Page,
    readonly finger: Finger,
    readonly tick: Spot,
  ) {}

  static async open(app: App, has_rests = false): Promise<LongWorkout> {
    const exercises = Array.from({ length: 20 }, (_, place) => ({
      ex_ord: place + 1,
      ex_id: place + 1,
      ex_name: `Press ${place + 1}`,
      protocol_type: 'set_rep' as const,
      protocol: Object.fromEntries([1, 2, 3].map(set => [set, { recorded: '0', reps: '10', weight: '45' }])),
      rest: 1,
    }));
    await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises } } }] });
    const storage = { ...signed_in, ...(has_rests ? {} : { timer_rest_disabled: 'true' }) };
    const page = await app.open({ storage });
    await page.locator('#get_started_button').tap();
    await inFront(page, '.completed_button').tap({ trial: true });
    const { x, y, width, height } = (await inFront(page, '.completed_button').boundingBox())!;
    return new LongWorkout(app, page, await Finger.on(page), { x: x + width / 2, y: y + height / 2 });
  }

  /** Brings an exercise in front, and waits until its card stands there. */
  async show(number: number): Promise<void> {
    await this.page.evaluate(ex_ord => QVApp.workout.showExercise(ex_ord), number);
    await inFront(this.page, `.ex_name >> text=/^Press ${number}$/`).waitFor();
    await pause(800);
  }

  /** The sets that are done, as "exercise: set". */
  async ticksOnPhone(): Promise<string[]> {
    const records = await this.page.evaluate(() => QVApp.net.recordsAsJson('exercises_store'));
    return ticksOf(JSON.parse(records || '[]'));
  }

  /** Waits until these sets are done on phone and server, and no others. */
  async expectTicks(ticks: readonly string[]): Promise<void> {
    const onServer = async () =>
      ticksOf((await this.app.simulator.state()).accounts[0]!.days[today]!.exercises!);
    await expect.poll(() => this.ticksOnPhone(), { timeout: 5000 }).toEqual(ticks);
    await expect.poll(onServer, { timeout: 20_000 }).toEqual(ticks);
  }
}

function ticksOf(exercises: Pick<Exercise, 'ex_name' | 'protocol'>[]): string[] {
  return exercises.flatMap(({ ex_name, protocol }) =>
    Object.keys(protocol)
      .filter(set => Number(protocol[Number(set)]!.recorded) === 1)
      .map(set => `${ex_name}: ${set}`),
  );
}
