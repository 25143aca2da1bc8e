import type { Edge, Motion } from './description';

/** It is out of sight once it has gone as far as it is large, unless its styles know better. */
const far = 'var(--way-out, 100%)';
const away: Record<Edge, string> = {
  top: `translate3d(0, calc(-1 * ${far}), 0)`,
  bottom: `translate3d(0, ${far}, 0)`,
  left: `translate3d(calc(-1 * ${far}), 0, 0)`,
  right: `translate3d(${far}, 0, 0)`,
};

/** How long a whole page or a sheet takes, in ms, and how it goes: the tokens `--motion-page` and `--ease-page`. */
export const page_duration = 350;
export const page_easing = 'cubic-bezier(0.32, 0.72, 0, 1)';
/** How steep it begins: so many times as fast as on average. */
const [usual_start, slowest_start, quickest_start] = [0.72 / 0.32, 1, 4];

/** How a page goes on that was so fast, in px a ms, and has so many px to go. */
export function pageEasingFrom(speed: number, way: number): string {
  const start = Math.min(quickest_start, Math.max(slowest_start, (speed * page_duration) / way || 0));
  const [x, y] = start > usual_start ? [0.72 / start, 0.72] : [0.32, 0.32 * start];
  return `cubic-bezier(${x.toFixed(3)}, ${y.toFixed(3)}, 0, 1)`;
}

/** The same for a motion that is played backwards. */
export const page_easing_reversed = 'cubic-bezier(1, 0, 0.68, 0.28)';
/** What is small, or only fades, is quicker. */
const small_duration = 250;
/** What rises comes from so far, in px: near enough to be aimed at. */
const near = 32;

function outside(motion: Motion): Keyframe {
  if (motion.kind === 'slide') return { transform: away[motion.edge ?? 'bottom'] };
  if (motion.kind === 'lift') return { transform: 'translateY(100vh)' };
  if (motion.kind === 'fade') return { opacity: 0 };
  if (motion.kind === 'rise') return { opacity: 0, transform: `translateY(${near}px)` };
  return { opacity: 0, transform: 'scale(0.92)' };
}

const inside: Record<Motion['kind'], Keyframe> = {
  slide: { transform: 'none' },
  fade: {},
  rise: { transform: 'none' },
  lift: { transform: 'none' },
  pop: { transform: 'none' },
};

const slides = ({ kind }: Motion): boolean => kind === 'slide' || kind === 'lift';

export const wantsCalm = (): boolean => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** How long a motion takes, in ms. */
export function durationOf(motion: Motion): number {
  if (wantsCalm()) return 1;
  // A slide that says nothing of its length is that of a page or a sheet.
  return motion.duration ?? (slides(motion) ? page_duration : small_duration);
}

/** Moves an element in or out. Code that needs the end counts it with a task: the browser may never report it. */
export function play(element: HTMLElement, motion: Motion, way: 'in' | 'out'): Animation {
  const frames = [outside(motion), inside[motion.kind]];
  if (way === 'out') frames.reverse();
  const small_easing = way === 'in' ? 'cubic-bezier(0.2, 0.8, 0.2, 1)' : 'cubic-bezier(0.4, 0, 0.8, 0.4)';
  return element.animate(frames, {
    duration: durationOf(motion),
    easing: slides(motion) ? page_easing : small_easing,
    fill: way === 'in' ? 'none' : 'forwards',
  });
}

/** Whether a component that comes in had yet so far to go at that time that nobody can have aimed at what it holds. */
export function wasFarFromPlace(motion: Animation | undefined, time: number): boolean {
  if (!motion || motion.playState === 'idle') return false;
  const effect = motion.effect as KeyframeEffect;
  const { startTime, currentTime } = motion;
  const gone = startTime === null ? Number(currentTime) : time - Number(startTime);
  const share = Math.max(0, gone) / Number(effect.getComputedTiming().endTime);
  return share < 1 && areFarAt(share, [motion]);
}

/** Whether they still have far to go when so much of their time is over. */
function areFarAt(share: number, motions: readonly Animation[]): boolean {
  const places = () =>
    motions.map(({ effect }) => {
      const { m41, m42 } = new DOMMatrix(getComputedStyle((effect as KeyframeEffect).target!).transform);
      return [m41, m42] as const;
    });
  const [now, end] = [partWay(motions, share, places), partWay(motions, 1, places)];
  return now.some(([x, y], index) => Math.hypot(x - end[index]![0], y - end[index]![1]) > near);
}

/**
 * The share of their time after which what moves is as good as there, or gone. Its last steps are slow; a fade takes all its
 * time.
 */
export function arrivalOf(motions: readonly Animation[]): number {
  if (!areFarAt(0, motions)) return 1;
  return [0.4, 0.5, 0.6, 0.7, 0.8].find(share => !areFarAt(share, motions)) ?? 1;
}

/**
 * The id of motions that glide to a place which the user knows already: a tap meanwhile counts for what will stand there, as on
 * a page that turns.
 */
export const gliding = 'gliding';

/** What moves now and comes to rest. What moves for ever, or with a scroll, does so in its place. */
export function passingMotions(): Animation[] {
  return document.getAnimations().filter(
    motion =>
      motion.playState === 'running' &&
      Number.isFinite(motion.effect!.getComputedTiming().endTime) &&
      // It moves nothing; and to look at its end would end all that goes with it.
      (motion as Partial<CSSTransition>).transitionProperty !== 'display',
  );
}

/** Looks at the screen as it stands when motions have gone so much of their time. Nobody sees that. */
export function partWay<Found>(motions: readonly Animation[], share: number, look: () => Found): Found {
  const times = motions.map(({ currentTime }) => currentTime);
  for (const motion of motions)
    motion.currentTime = share * Number(motion.effect!.getComputedTiming().endTime);
  const found = look();
  for (const [index, motion] of motions.entries()) motion.currentTime = times[index]!;
  return found;
}
