import type { Page } from 'playwright';
import type { Spot } from './finger';

/** What a tap on the tick may have ticked, as "exercise: set". */
interface SeenTap {
  /** All that the finger can have meant. */
  possible: string[];
  /** Nothing else was there for long before it came: the tap has to count. */
  certain?: string | undefined;
}

/** The eyes of a user who ticks sets: they know what the tick on the card in front offered as each finger came down. */
export class TickEyes {
  private constructor(private readonly page: Page) {}

  static async on(page: Page, tick: Spot): Promise<TickEyes> {
    await page.evaluate(watchTick, tick);
    return new TickEyes(page);
  }

  /** The taps since they were forgotten. */
  taps(): Promise<SeenTap[]> {
    return this.page.evaluate(() => seen_ticks.taps());
  }

  async forget(): Promise<void> {
    await this.page.evaluate(() => seen_ticks.forget());
  }
}

declare global {
  var seen_ticks: { taps(): SeenTap[]; forget(): void };
}

/** Runs in the page. */
function watchTick(tick: Spot): void {
  /** In ms: nobody reacts to what has come later than that before a tap, nor acts on what has gone earlier. */
  const reaction = { least: 300, longest: 450 };
  /** In ms: a slow phone says so much too late that it has painted something. */
  const tolerance = 50;
  /** In ms: the second of two taps within that means the same as the first. */
  const double_tap = 600;
  /** In px: a finger that goes further swipes. */
  const way = 8;

  interface Frame {
    painted: number;
    offer?: string | undefined;
    is_free: boolean;
  }
  interface Finger extends Spot {
    time: number;
    /** When the finger before it had swiped, if the cards may still be about to move on, and what that has brought. */
    after_swipe?: { time: number; offer: string | undefined } | undefined;
  }
  const frames: Frame[] = [];
  let fingers: Finger[] = [];
  let last_tap = 0;
  let last_swipe = 0;
  /** A busy phone moves its cards only when it has heard of the swipe. */
  let heard_swipe = 0;

  const isAtTick = (button: Element) => {
    const { left, right, top, bottom } = button.getBoundingClientRect();
    return tick.x > left && tick.x < right && tick.y > top && tick.y < bottom;
  };

  function offerOf(button: Element | null | undefined): string | undefined {
    const name = button?.closest('.exercise')?.querySelector('.ex_name')?.textContent;
    const set = /\d+/.exec(button?.textContent ?? '')?.[0];
    return name && set && `${name}: ${set}`;
  }

  const offerInFront = () =>
    offerOf(document.querySelector('.q-slot:not([inert]) > .exercise .completed_button'));

  function look(): Omit<Frame, 'painted'> {
    const button = [...document.querySelectorAll('.completed_button')].find(isAtTick);
    const offer = offerOf(button);
    if (!offer) return { is_free: false };
    const moves = document
      .getAnimations()
      .some(({ effect }) => (effect as KeyframeEffect).target?.matches('.q-strip'));
    const is_off = button!.matches('[aria-disabled="true"], [disabled]');
    const is_covered =
      QVApp.timers.isTimerShown() ||
      workout_session.is_set_timer_running ||
      document.querySelector('dialog[open]') !== null;
    return { offer, is_free: !moves && !is_off && !is_covered };
  }

  function noteFrame(): void {
    requestAnimationFrame(noteFrame);
    const seen = look();
    const before = frames.at(-1);
    if (before?.offer === seen.offer && before?.is_free === seen.is_free) return;
    const notePainting = () => frames.push({ painted: performance.now(), ...seen });
    void scheduler.postTask(notePainting, { priority: 'user-blocking' });
  }

  function judge({ time, after_swipe }: Finger, before: number): SeenTap {
    const shownSince = (from: number, to: number) =>
      frames.filter(({ painted }, at) => painted <= to && (frames[at + 1]?.painted ?? to) >= from);
    // A user who has swiped knows which card is coming.
    const possible = shownSince(time - reaction.longest, time + tolerance).flatMap(
      ({ offer }) => offer ?? [],
    );
    if (after_swipe?.offer) possible.push(after_swipe.offer);
    const clear = shownSince(time - reaction.least, time + tolerance);
    const is_new = !after_swipe || clear[0]!.painted > after_swipe.time;
    const is_certain = clear.length === 1 && clear[0]!.is_free && is_new && time - before > double_tap;
    return { possible: [...new Set(possible)], certain: is_certain ? clear[0]!.offer : undefined };
  }

  const judged = new Map<Finger, SeenTap>();
  window.addEventListener(
    'pointerdown',
    ({ clientX: x, clientY: y, timeStamp: time }) => {
      const is_soon = time - heard_swipe < 1000;
      fingers.push({
        x,
        y,
        time,
        after_swipe: is_soon ? { time: last_swipe, offer: offerInFront() } : undefined,
      });
    },
    { capture: true },
  );
  window.addEventListener(
    'pointerup',
    ({ clientX, clientY, timeStamp }) => {
      const finger = fingers.at(-1);
      if (!finger) return;
      if (Math.hypot(clientX - finger.x, clientY - finger.y) > way) {
        fingers.pop();
        last_swipe = timeStamp;
        heard_swipe = performance.now();
        return;
      }
      const before = last_tap;
      last_tap = finger.time;
      setTimeout(() => judged.set(finger, judge(finger, before)), 400);
    },
    { capture: true },
  );
  noteFrame();
  globalThis.seen_ticks = {
    taps: () => fingers.flatMap(finger => judged.get(finger) ?? []),
    forget() {
      fingers = [];
    },
  };
}
