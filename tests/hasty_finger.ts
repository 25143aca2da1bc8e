import { setTimeout as pause } from 'node:timers/promises';
import type { CDPSession } from 'playwright';
import { type Landed, lastLanding, nextAim, whenStill } from './painted_pictures';
import type { SeededRandom } from './random';
import type { RandomPhone } from './random_phone';

/** The exercise card in front. */
export const card = '.q-slot:not([inert]) > #exercises_carousel .q-slot:not([inert]) > .exercise';

/** What would end the walk, or lead out of the app. */
const avoided = 'log ?out|sign ?out|delete|language|https?:|feedback|share|password|email';

/** What became of a tap, and whether it did something else than was seen. */
export interface Outcome {
  told: string;
  acted: boolean;
  is_different: boolean;
}

/**
 * A finger that is late by the time that a person needs: it lands where something was seen a moment ago, and by then
 * something else may be there.
 */
export class HastyFinger {
  constructor(
    private readonly phone: RandomPhone,
    private readonly hand: CDPSession,
    private readonly random: SeededRandom,
    private readonly note: (outcome: Outcome) => Promise<void>,
  ) {}

  /**
   * Taps so many times, each time just after something has changed by itself, if anything does. `happen` has something
   * happen that the user waits for.
   */
  async tap(times: number, happen?: () => Promise<void>): Promise<void> {
    const { phone, random } = this;
    for (let count = 0; count < times; count++) {
      // What follows from a tap is awaited: what changes then does so by itself.
      await whenStill(phone, 400);
      // Most faults lie in the first moments.
      const delay = 50 + random.below(random.chance(0.6) ? 250 : 650);
      const haste = {
        delay,
        avoided,
        share: random.next(),
        patience: 2500,
      };
      await happen?.();
      const aim = await nextAim(phone, haste);
      if (!aim) return;
      await pause(aim.due - Date.now());
      await this.touch(aim.x, aim.y);
      const moment = aim.is_hasty ? `${delay} ms after a change` : 'at leisure';
      await this.judge(
        `${moment}, at "${aim.means}"`,
        landed => (landed.acted === aim.means && landed.ticked.length === 0) || isSeen(landed),
      );
    }
  }

  /** Turns the cards, 1 for the next one and -1 for the one before, and taps where a tick will be. */
  async tapAfterSwipe(step: 1 | -1, tick: { x: number; y: number }): Promise<void> {
    await whenStill(this.phone, 500);
    await this.swipe(step);
    await pause(50 + this.random.below(400));
    await this.touch(tick.x, tick.y);
    await whenStill(this.phone, 400);
    const name = await this.phone.inPage(nameInFront, undefined);
    // A user who turns the cards knows which one is coming, and the tap may find another part of it while it slides.
    await this.judge('after a swipe', landed => {
      const is_on_card = landed.acted?.includes(`| ${name}`);
      const is_right = landed.ticked.every(set => set.startsWith(`${name}:`));
      return is_right && (is_on_card || isSeen({ ...landed, ticked: [] }));
    });
  }

  private async touch(x: number, y: number): Promise<void> {
    const { hand, random } = this;
    // A slow phone hears of a finger when it has long gone.
    const down = hand.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] });
    await pause(60 + random.below(40));
    await Promise.all([down, hand.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })]);
  }

  private async swipe(step: 1 | -1): Promise<void> {
    const { hand } = this;
    const moves: Promise<unknown>[] = [];
    for (let part = 0; part <= 6; part++) {
      const touchPoints = [{ x: 195, y: 400 + step * (120 - part * 40) }];
      const type = part === 0 ? 'touchStart' : 'touchMove';
      moves.push(hand.send('Input.dispatchTouchEvent', { type, touchPoints }));
      await pause(16);
    }
    moves.push(hand.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }));
    void Promise.all(moves);
  }

  private async judge(tap: string, isRight: (landed: Landed) => boolean): Promise<void> {
    await pause(250);
    const landed = await lastLanding(this.phone);
    if (!landed) return;
    const { acted, age, ticked, seen, is_lost } = landed;
    const done = [
      acted ? `${acted} (there for ${age} ms)` : 'nothing',
      ...ticked.map(set => `ticked ${set}`),
    ];
    await this.note({
      told: `${tap}: ${done.join(', ')}; seen: ${seen.join(' / ') || 'nothing'}`,
      acted: acted !== undefined,
      is_different: is_lost || !isRight(landed),
    });
  }
}

/** Runs in the page. */
function nameInFront(): string | undefined {
  return workout_day.exerciseOf(workout_session.session.in_front)?.get('ex_name');
}

/** Whether a tap did what was seen. A tick is judged by its set: the card knows what it has shown. */
function isSeen({ acted, age, seen, ticked }: Landed): boolean {
  const isShown = (set: string) => {
    const [name, number] = set.split(': ');
    return seen.some(means => means.endsWith(name!) && means.includes(` ${number} of `));
  };
  if (!ticked.every(isShown)) return false;
  if (!acted || acted.startsWith('completed_button') || seen.includes(acted)) return true;
  // What closes a message, or asks first, may be tapped quickly.
  if (/^Ok \||^exercise_timer_disable/.test(acted) && age >= 50) return true;
  // Muscles are narrow and lie over each other's edges: the web view chooses between them.
  if (acted.includes('_tap_') && seen.some(means => means.includes('_tap_'))) return true;
  // A finger over no control may have waited there, and is quick.
  return age >= 0 && seen.every(means => means.startsWith('exercise_tab_image'));
}
