import { setTimeout as pause } from 'node:timers/promises';
import { expect } from 'vitest';
import { beBusy, busy_causes } from './busy_moments';
import { LongWorkout } from './long_workout';
import { SeededRandom } from './random';
import { RandomPhone } from './random_phone';
import { playWalks, random_walk } from './random_runs';
import { TickEyes } from './seen_ticks';
import { type App, inFront, walk } from './walk';

/*
 * The user ticks and swipes at random while the phone is busy for moments. Each tick counts for the set that they saw.
 * Longer, or again: as in random.walk.ts.
 */

const scenes_of_a_walk = 8;

class BusyUser {
  private readonly random: SeededRandom;
  private workout!: LongWorkout;
  private eyes!: TickEyes;
  private phone!: RandomPhone;
  private ticked: string[] = [];
  private readonly story: string[] = [];
  /** Until then the cards may go on by themselves: an exercise is done. */
  private led_until = 0;

  constructor(
    private readonly app: App,
    private readonly seed: number,
    private readonly note: (difference: string) => void,
  ) {
    this.random = new SeededRandom(seed);
  }

  async go(): Promise<void> {
    const workout = await LongWorkout.open(this.app, this.has_rests);
    this.workout = workout;
    this.phone = new RandomPhone(workout.page, this.random);
    this.eyes = await TickEyes.on(workout.page, workout.tick);
    await workout.show(10);
    for (let scene = 0; scene < scenes_of_a_walk; scene++) await this.play();
    await workout.expectTicks(this.ticked);
  }

  /** In every other walk. */
  private get has_rests(): boolean {
    return this.seed % 2 === 1;
  }

  /** A few quick taps and swipes, then a look at what became of them. */
  private async play(): Promise<void> {
    const { random, story } = this;
    const is_led = Date.now() < this.led_until;
    const first = await this.numberInFront();
    const moments = Array.from({ length: 1 + random.below(2) }, () => ({
      after: random.of(busy_causes),
      ms: 200 + random.below(400),
    }));
    story.push(`-- at ${first}, busy after ${moments.map(({ after, ms }) => `${after} for ${ms} ms`)}`);
    await beBusy(this.workout.page, ...moments);
    let expected = first;
    for (let count = 2 + random.below(3); count > 0; count--) {
      expected += await this.act(expected);
      const wait = random.chance(0.7) ? 60 + random.below(300) : 300 + random.below(900);
      story.push(`${wait} ms`);
      await pause(wait);
    }
    await pause(800);
    await this.judge(is_led ? undefined : expected);
  }

  /** Ticks, or swipes by so many exercises as it gives. */
  private async act(at: number): Promise<number> {
    const { random, story } = this;
    const { finger, tick } = this.workout;
    if (random.chance(0.5)) {
      story.push('tick');
      await finger.tap(tick, 50 + random.below(50));
      return 0;
    }
    // The way to the middle is taken more often.
    const step = random.chance((20 - at) / 20) ? 1 : -1;
    story.push(`swipe to ${at + step}`);
    await finger.swipe(step);
    return step;
  }

  private async judge(expected: number | undefined): Promise<void> {
    const { workout, eyes, story } = this;
    // A busy machine may need a moment more.
    for (let tries = 0; tries < 10 && (await this.wrongTicks()).length > 0; tries++) await pause(300);
    const differences = await this.wrongTicks();
    const taps = await eyes.taps();
    if (taps.some(({ possible }) => possible.some(set => set.endsWith(': 3'))))
      this.led_until = Date.now() + 4000;
    await this.phone.closeBoxes();
    const at = await this.numberInFront();
    // A rest's sheet and messages may take a swipe.
    if (expected && !this.has_rests && this.led_until < Date.now() && at !== expected)
      differences.push(`${at} is in front, not ${expected}`);
    const ticked = await workout.ticksOnPhone();
    story.push(`now at ${at}, ticked: ${ticked.filter(set => !this.ticked.includes(set))}`);
    if (differences.length > 0) this.note([...differences, ...story.slice(-20)].join('; '));
    this.ticked = ticked;
    await eyes.forget();
  }

  /** Where the phone has not what the user has ticked. */
  private async wrongTicks(): Promise<string[]> {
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

walk('each tick on a busy phone is for the set that was seen', random_walk, async ({ app }) => {
  const found: string[] = [];
  const play = async (seed: number) => {
    const note = (difference: string) => {
      found.push(`WALK_SEED=${seed}: ${difference}`);
      // A long run tells at once.
      console.info(found.at(-1));
    };
    await new BusyUser(app, seed, note).go();
  };
  // One without rests, and one with them.
  await playWalks(app, 2, play);
  expect(found).toEqual([]);
});
