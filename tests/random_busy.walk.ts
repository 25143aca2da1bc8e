import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import { beBusy, busy_causes } from './busy_moments';
import { LongWorkout } from './long_workout';
import { SeededRandom } from './random';
import { longest_run, playWalks } from './random_runs';
import { TickEyes } from './seen_ticks';
import { type App, inFront, walk } from './walk';

/*
 * Somebody ticks and swipes at random while the phone is busy for moments. Each tick counts for the set that they saw.
 */

const scenes_of_a_walk = 12;

class BusyUser {
  private readonly random: SeededRandom;
  private workout!: LongWorkout;
  private eyes!: TickEyes;
  private ticked: string[] = [];
  /** An exercise is done, and leads on by itself. */
  private is_led_on = false;

  private scene_before = '';

  constructor(
    private readonly app: App,
    private readonly seed: number,
    private readonly note: (difference: string) => void,
  ) {
    this.random = new SeededRandom(seed);
  }

  async go(): Promise<void> {
    this.workout = await LongWorkout.open(this.app, this.seed % 2 === 1);
    const { workout } = this;
    this.eyes = await TickEyes.on(workout.page, workout.tick);
    await workout.show(10);
    for (let scene = 0; scene < scenes_of_a_walk; scene++) await this.play();
    await workout.expectTicks(this.ticked);
  }

  /** A few quick taps and swipes, then a look at what became of them. */
  private async play(): Promise<void> {
    const { workout, random } = this;
    const story: string[] = [];
    const { page, finger, tick } = workout;
    const first = await this.numberInFront();
    let expected = first;
    const moments = Array.from({ length: 1 + random.below(2) }, () => ({
      after: random.of(busy_causes),
      ms: 200 + random.below(400),
    }));
    story.push(`at ${first}, busy after ${moments.map(({ after, ms }) => `${after} ${ms}`)}`);
    for (const moment of moments) await beBusy(page, moment);
    for (let count = 2 + random.below(3); count > 0; count--) {
      if (random.chance(0.5)) {
        story.push('tick');
        await finger.tap(tick, 50 + random.below(50));
      } else {
        const step = random.chance((20 - expected) / 20) ? 1 : -1;
        expected += step;
        story.push(`swipe to ${expected}`);
        await finger.swipe(step);
      }
      const wait = random.chance(0.7) ? 60 + random.below(300) : 300 + random.below(900);
      story.push(`${wait} ms`);
      await pause(wait);
    }
    await pause(800);
    // A busy machine may need a moment more.
    await expect
      .poll(() => this.differences(), { timeout: 5000 })
      .toEqual([])
      .catch(() => {});
    const differences = await this.differences();
    const ticked = await workout.ticksOnPhone();
    const is_done = ticked.some(set => set.endsWith(': 3') && !this.ticked.includes(set));
    const at = await this.numberInFront();
    if (!is_done && !this.is_led_on && at !== expected)
      differences.push(`${at} is in front, not ${expected}`);
    const news = ticked.filter(set => !this.ticked.includes(set));
    story.push(`now at ${at} with ${news.join(' and ') || 'no set'} ticked`);
    const told = [this.scene_before, ...story].join(', ');
    if (differences.length > 0) this.note([...differences, told].join('; '));
    this.scene_before = story.join(', ');
    this.is_led_on = is_done;
    this.ticked = ticked;
    await this.eyes.forget();
  }

  /** Where the phone has not what the user has ticked. */
  private async differences(): Promise<string[]> {
    const taps = await this.eyes.taps();
    const ticked = await this.workout.ticksOnPhone();
    const lost = taps.flatMap(({ certain }) => (certain && !ticked.includes(certain) ? [certain] : []));
    const meant = [...this.ticked, ...taps.flatMap(({ possible }) => possible)];
    const stray = ticked.filter(set => !meant.includes(set));
    return [...lost.map(set => `${set} is lost`), ...stray.map(set => `nobody has ticked ${set}`)];
  }

  private async numberInFront(): Promise<number> {
    const name = await inFront(this.workout.page, '.ex_name').textContent({ timeout: 5000 });
    return Number(name!.split(' ')[1]);
  }
}

walk('each tick on a busy phone is for the set that was seen', { timeout: longest_run }, async ({ app }) => {
  const found: string[] = [];
  await playWalks(app, 1, async seed => {
    const note = (difference: string) => {
      found.push(`WALK_SEED=${seed}: ${difference}`);
      // A long run tells at once.
      console.info(found.at(-1));
    };
    await new BusyUser(app, seed, note).go();
  });
  expect(found).toEqual([]);
});
