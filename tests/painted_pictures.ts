import type { Exercise } from '../protocol';
import type { RandomPhone } from './random_phone';

/** Something in a picture that takes a tap, and what it is there for. */
interface SeenControl {
  means: string;
  left: number;
  top: number;
  right: number;
  bottom: number;
}

interface Picture {
  /** By the clock of touches, in ms. */
  painted: number;
  controls: SeenControl[];
}

/** Where a finger is on the way to. */
interface Aim {
  x: number;
  y: number;
  means: string;
  /** When it is there, in ms since 1970. */
  due: number;
  /** Something has changed by itself. */
  is_hasty: boolean;
}

/** What a finger has done, compared with what its owner can have seen. */
export interface Landed {
  /** What was seen at that place. */
  seen: string[];
  /** What the tap has reached; nothing where the app took it for none. */
  acted?: string | undefined;
  /** The app took it for none, though that has been there for long, and still is. */
  is_lost: boolean;
  /** In ms: for so long what it reached had been there as the finger came; below 0 it wasn't painted yet. */
  age: number;
  /** Sets that it has ticked, by exercise and number. */
  ticked: string[];
}

interface Haste {
  /** So many ms after the next change of the screen the finger lands. */
  delay: number;
  /** Meanings that no finger aims at. */
  avoided: string;
  /** Picks among what is there, and how quickly the user reacts. */
  share: number;
  patience: number;
}

/**
 * In ms before a tap: nobody reacts to a picture that is newer, and none acts on one that is older. A slow phone tells of
 * a painting some frames late, by the tolerance at most.
 */
const reaction = { least: 250, longest: 450, tolerance: 100 };

declare global {
  var painted: ReturnType<typeof recordPictures>;
}

/** Has the pages to come remember what they have shown. */
export async function keepPictures({ context }: RandomPhone): Promise<void> {
  await context.addInitScript(`globalThis.painted = (${recordPictures})(${JSON.stringify(reaction)})`);
}

export const nextAim = (phone: RandomPhone, haste: Haste): Promise<Aim | undefined> =>
  phone.inPage(wanted => painted.aim(wanted), haste);

/** Waits until nothing has changed or been touched for so long, though not for ever. */
export const whenStill = (phone: RandomPhone, still: number): Promise<void> =>
  phone.inPage(time => painted.whenStill(time), still);

/** What the last tap has done, once. */
export const lastLanding = (phone: RandomPhone): Promise<Landed | undefined> =>
  phone.inPage(() => painted.landing(), undefined);

/** Runs in the page, and needs nothing from outside. */
function recordPictures(reaction: { least: number; longest: number; tolerance: number }) {
  const kept_for = 3000;
  // The exercises of the coming plan do nothing.
  const controls =
    'button, a[href], input, select, textarea, label, summary, [tabindex="0"], .q-item:not(#wizard_training_plan *), .exercise_tab_image, [id*="_tap_"]';
  /** What a control is there for depends on what stands beside it. */
  const around: [string, string][] = [
    ['.exercise', '.ex_name'],
    ['#exercise_timer_container', '#exercise_timer_header'],
    ['dialog', '.q-box-title, .q-body'],
    ['#nutrition_sheet', '#food_name_label'],
  ];
  const pictures: Picture[] = [];
  let has_changed = true;
  const noteChange = () => {
    has_changed = true;
  };
  const changes = new MutationObserver(noteChange);
  let last_change = 0;
  let last_touch = 0;
  let still_at = 0;
  let heard: (() => void)[] = [];
  let finger:
    | (Omit<Landed, 'ticked'> & {
        x: number;
        y: number;
        time: number;
        control?: Element;
        day?: string;
        before: Set<string>;
      })
    | undefined;

  const wordsOf = (element: Element | null | undefined) =>
    element?.textContent?.replace(/\s+/g, ' ').trim() ?? '';

  /** A number beside them, such as that of new messages, changes without a new meaning. */
  function firstWords(element: Element): string {
    const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
    const found: string[] = [];
    while (texts.nextNode()) found.push(texts.currentNode.textContent!.trim());
    return found.find(text => /\p{L}/u.test(text)) ?? found.find(Boolean) ?? '';
  }

  function meaningOf(control: Element): string {
    const card = control.closest('.exercise');
    const id = control.id.replace(/^q-\d+$/, '').replace(card ? /\d+(?=_|$)/ : /^$/, '');
    const is_whole = control.matches('.completed_button, .performance_button');
    const name = control.ariaLabel || (is_whole ? wordsOf(control) : firstWords(control));
    const beside = around.map(([place, words]) => wordsOf(control.closest(place)?.querySelector(words)));
    return [id, name, ...beside].filter(Boolean).join(' | ');
  }

  /** Where a finger aims, in whole px: a shape may be narrow there. */
  const middleOf = ({ left, top, right, bottom }: Omit<SeenControl, 'means'>) => ({
    x: Math.round((left + right) / 2),
    y: Math.round((top + bottom) / 2),
  });

  /** What a tap there would reach. */
  function controlAt(x: number, y: number): Element | null | undefined {
    return document.elementFromPoint(x, y)?.closest(controls);
  }

  function takePicture(): SeenControl[] {
    const seen: SeenControl[] = [];
    for (const control of document.querySelectorAll(controls)) {
      const bounds = control.getBoundingClientRect();
      const [left, right] = [Math.max(bounds.left, 0), Math.min(bounds.right, innerWidth)];
      const [top, bottom] = [Math.max(bounds.top, 0), Math.min(bounds.bottom, innerHeight)];
      if (right - left < 8 || bottom - top < 8) continue;
      const place = { left, top, right, bottom };
      const { x, y } = middleOf(place);
      if (controlAt(x, y) !== control) continue;
      seen.push({ means: meaningOf(control), ...place });
    }
    return seen;
  }

  function isAlike(one: Picture | undefined, other: SeenControl[]): boolean {
    const isSame = (control: SeenControl, { means, left, top }: SeenControl) =>
      control.means === means && Math.hypot(control.left - left, control.top - top) < 8;
    return (
      one?.controls.length === other.length && one.controls.every((each, at) => isSame(each, other[at]!))
    );
  }

  const moves = ({ effect }: Animation) =>
    effect?.getTiming().iterations !== Number.POSITIVE_INFINITY &&
    !((effect as KeyframeEffect).target instanceof SVGElement);

  /** When the screens that slide now are there. They come to rest gently, and are as good as in place a little before. */
  let arrivals = new Map<Animation, number>();

  /** The web view slides them without the page, which looks late on a slow phone: when all are there, or have come. */
  function noteArrivals(): number | undefined {
    const before = arrivals;
    arrivals = new Map();
    for (const motion of document.getAnimations()) {
      const { endTime, activeDuration } = motion.effect!.getComputedTiming();
      const is_screen = (motion.effect as KeyframeEffect).target?.matches('.q-strip, .q-laid-over');
      // What moves with a scroll has no time.
      if (!is_screen || !Number.isFinite(endTime)) continue;
      // A slow phone tells late when it has set off.
      const begun = Number(motion.startTime ?? document.timeline.currentTime);
      const arrives_at = begun + Number(endTime) - Number(activeDuration) / 5;
      arrivals.set(motion, Math.min(arrives_at, before.get(motion) ?? arrives_at));
    }
    const latest = arrivals.size > 0 ? arrivals : before;
    return latest.size > 0 ? Math.max(...latest.values()) : undefined;
  }

  /** Runs once a frame is laid out, just before it is painted. */
  function lookAtFrame(): void {
    const arrived_at = noteArrivals();
    if (!has_changed && !arrived_at && !document.getAnimations().some(moves)) return;
    has_changed = false;
    const seen = takePicture();
    if (isAlike(pictures.at(-1), seen)) return;
    const notePainting = () => {
      last_change = performance.now();
      const painted = Math.max(
        pictures.at(-1)?.painted ?? 0,
        Math.min(last_change, arrived_at ?? last_change),
      );
      pictures.push({ painted, controls: seen });
      while (pictures[1] && pictures[1].painted < last_change - kept_for) pictures.shift();
      for (const tell of heard.splice(0)) tell();
    };
    // Before all else that a slow phone has to do then
    void scheduler.postTask(notePainting, { priority: 'user-blocking' });
  }

  function watchFrames(): void {
    // Its size changes in each frame, so that the observer runs between the layout and the painting.
    const marker = document.createElement('div');
    marker.style.cssText = 'position: fixed; contain: strict; visibility: hidden; height: 1px';
    const host = document.createElement('div');
    host.style.cssText = 'position: fixed; contain: strict; width: 0; height: 0';
    host.attachShadow({ mode: 'closed' }).append(marker);
    document.documentElement.append(host);
    new ResizeObserver(lookAtFrame).observe(marker);
    let width = 1;
    const next = () => {
      width = 3 - width;
      marker.style.width = `${width}px`;
      requestAnimationFrame(next);
    };
    next();
    changes.observe(document, {
      subtree: true,
      childList: true,
      attributes: true,
      characterData: true,
    });
    window.addEventListener('scroll', noteChange, { capture: true, passive: true });
  }

  /** The pictures that were on the screen between two moments. */
  function shownBetween(from: number, to: number): Picture[] {
    return pictures.filter(({ painted }, at) => painted <= to && (pictures[at + 1]?.painted ?? to) >= from);
  }

  const meaningsIn = ({ controls }: Picture, x: number, y: number) => {
    const within = (slack: number) =>
      controls
        .filter(({ left, right }) => x >= left - slack && x <= right + slack)
        .filter(({ top, bottom }) => y >= top - slack && y <= bottom + slack)
        .map(({ means }) => means);
    const hit = within(4);
    // The web view gives a tap between two controls to the nearest one.
    return hit.length > 0 ? hit : within(16);
  };

  function meaningsAt(x: number, y: number, from: number, to: number): string[] {
    return [...new Set(shownBetween(from, to).flatMap(picture => meaningsIn(picture, x, y)))];
  }

  /** For how long something had been at a place at that time. */
  function ageAt({ x, y, time }: { x: number; y: number; time: number }, means: string): number {
    const without = pictures.findLastIndex(picture => !meaningsIn(picture, x, y).includes(means));
    return Math.round(time - (pictures[without + 1]?.painted ?? performance.now()));
  }

  /** Without those on time: a timer ticks by itself. */
  function tickedSets(): Set<string> {
    const exercises: Exercise[] = JSON.parse(globalThis.QVApp?.net.recordsAsJson('exercises_store') || '[]');
    const ticked = exercises
      .filter(({ protocol_type }) => protocol_type === 'set_rep')
      .flatMap(({ ex_name, protocol }) =>
        Object.entries(protocol)
          .filter(([, { recorded }]) => Number(recorded) === 1)
          .map(([set]) => `${ex_name}: ${set}`),
      );
    return new Set(ticked);
  }

  // The first of all listeners: the app's own rules come after it.
  window.addEventListener(
    'pointerdown',
    ({ clientX: x, clientY: y, timeStamp: time }) => {
      last_touch = time;
      const newest = time - reaction.least + reaction.tolerance;
      const seen = meaningsAt(x, y, time - reaction.longest, newest);
      const day = globalThis.days?.viewed_day;
      finger = { x, y, time, seen, is_lost: false, age: 0, day, before: tickedSets() };
    },
    { capture: true },
  );
  window.addEventListener(
    'click',
    event => {
      const touch = finger;
      const target = event.target as Element;
      const control = target.closest(controls);
      if (!event.isTrusted || event.detail === 0 || !touch || touch.acted || !control) return;
      const acted = meaningOf(control);
      // Of a timer at zero there is nothing left to skip.
      const timer = control.closest('#exercise_timer_container');
      const is_over = timer?.querySelector('.timer_digits')?.textContent === '0';
      const is_off = is_over || control.closest('[aria-disabled="true"]');
      touch.control = control;
      touch.age = ageAt(touch, acted);
      touch.is_lost = !is_off && touch.age > 600;
      const reach = () => {
        touch.is_lost = false;
        if (!is_off) touch.acted = acted;
      };
      target.addEventListener('click', reach, { capture: true, once: true });
      setTimeout(() => target.removeEventListener('click', reach, { capture: true }));
    },
    { capture: true },
  );
  document.addEventListener('DOMContentLoaded', watchFrames, { once: true });

  const pause = (ms: number) => new Promise<void>(resolve => setTimeout(resolve, ms));
  const nextChange = (patience: number) =>
    Promise.race([new Promise<true>(resolve => heard.push(() => resolve(true))), pause(patience)]);

  return {
    /** Aims after the first change since the screen was still, or at leisure if none comes. */
    async aim({ delay, avoided, share, patience }: Haste): Promise<Aim | undefined> {
      if (last_change <= still_at) await nextChange(patience);
      const change = pictures.find(({ painted }) => painted > still_at);
      const changed_at = change?.painted ?? performance.now();
      const lands = Math.max(changed_at + delay, performance.now());
      const looks = lands - reaction.least - 100 * share;
      await pause(Math.max(0, looks - performance.now()));
      const picture = pictures.findLast(({ painted }) => painted <= looks);
      const wanted = picture?.controls.filter(({ means }) => !new RegExp(avoided, 'i').test(means)) ?? [];
      const middles = wanted.map(control => ({ means: control.means, ...middleOf(control) }));
      const hasChanged = ({ means, x, y }: { means: string; x: number; y: number }) => {
        const control = controlAt(x, y);
        return !control || meaningOf(control) !== means;
      };
      // Where nothing has changed nothing can go wrong.
      const changed = middles.filter(hasChanged);
      const among = changed.length > 0 ? changed : middles;
      const aim = among[Math.floor(share * among.length)];
      return aim && { ...aim, due: performance.timeOrigin + lands, is_hasty: change !== undefined };
    },
    async whenStill(still: number): Promise<void> {
      const end = performance.now() + 3000;
      const isStill = () => Math.max(last_change, last_touch) + still <= performance.now();
      while (performance.now() < end && !isStill()) await pause(50);
      still_at = performance.now();
    },
    landing(): Landed | undefined {
      if (!finger) return undefined;
      const { x, y, control, seen, acted, age, day, before } = finger;
      const is_lost = finger.is_lost && controlAt(x, y) === control;
      finger = undefined;
      // Another day has its own sets.
      const ticked = day === days.viewed_day ? [...tickedSets()].filter(set => !before.has(set)) : [];
      return { seen, acted, is_lost, age, ticked };
    },
  };
}
