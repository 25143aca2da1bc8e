/** The steps of a session, each of which makes the next value, and what can be told from one. */

import type { CheckIn, Countdown, EditedSet, Session, SetUnderWay, Step, Timer } from './session';

/** Some of it becomes this. */
export const note =
  (facts: Partial<Session>): Step =>
  session =>
    Object.entries(facts).every(([name, fact]) => session[name as keyof Session] === fact)
      ? session
      : { ...session, ...facts };

/** A new training screen is empty. What the user was at may come back to it. */
export const openScreen: Step = session => ({
  ...session,
  in_front: undefined,
  check: session.check && { ...session.check, is_open: false },
  edited: undefined,
  is_start_offered: false,
  is_completed: false,
  is_more_asked: false,
  toggle_location_running: false,
});

/** Another exercise is in front, or a page that is none. */
export const bringInFront = (in_front: number | undefined): Step => note({ in_front });

export const openCheck = (view: CheckIn): Step => note({ check: { view, is_open: true } });
export const closeCheck = note({ check: undefined });

/** The check that lies over the exercises, if one does. */
export function shownCheck({ check }: Session): CheckIn | undefined {
  return check?.is_open ? check.view : undefined;
}

// The set under way

/** A ticked set begins, or goes on to its next phase. */
export const workOn = (set: SetUnderWay): Step => note({ set });
export const endSet = note({ set: undefined });

const ofSet =
  (change: (set: SetUnderWay) => Partial<SetUnderWay>): Step =>
  session =>
    session.set ? { ...session, set: { ...session.set, ...change(session.set) } } : session;

export const startTimer =
  (ex_ord: number, instance: number, timer: Timer, base_time: number, paused_at?: number): Step =>
  ({ set, ...session }) => {
    const { phase, is_rated, follows, was_done } =
      set?.ex_ord === ex_ord && set.instance === instance ? set : {};
    const countdown = { timer, base_time, paused_at, shown_total: timer.total };
    return { ...session, set: { ex_ord, instance, phase, is_rated, follows, was_done, countdown } };
  };

/** The countdown stops where it is, or goes on from there. */
export const pauseOrResume = (now: number): Step =>
  ofSet(({ countdown }) => ({ countdown: countdown && pausedOrResumed(countdown, now) }));

function pausedOrResumed(countdown: Countdown, now: number): Countdown {
  const { paused_at, base_time } = countdown;
  if (paused_at === undefined) return { ...countdown, paused_at: now };
  const shown_total = Math.round(secondsLeft(countdown, now));
  return { ...countdown, base_time: base_time + now - paused_at, paused_at: undefined, shown_total };
}

export const endTimer = ofSet(() => ({ countdown: undefined }));
/** The user had done that set before. */
export const noteDone = ofSet(() => ({ was_done: true }));
/** The user has turned to another exercise, or comes back. */
export const noteLeft = (is_left: boolean): Step => ofSet(() => ({ is_left }));
/** The user has told how hard that set was. */
export const noteRated = (ex_ord: number, instance: number): Step =>
  ofSet(set => ({ is_rated: set.is_rated || (set.ex_ord === ex_ord && set.instance === instance) }));

export function secondsLeft({ timer, base_time, paused_at }: Countdown, now: number): number {
  return timer.total - ((paused_at ?? now) - base_time) / 1000;
}

/** Whether the exercise in front is the one whose set is under way: its timer covers the card. */
export function isCovered({ set, in_front }: Session): boolean {
  return set !== undefined && set.ex_ord === in_front;
}

// The edited set

export const edit = (edited: EditedSet): Step => note({ edited });
export const endEditing = note({ edited: undefined });

/** Changes what is known of the set whose editor is open. */
export const noteEdited =
  (facts: Partial<EditedSet>): Step =>
  session =>
    session.edited ? { ...session, edited: { ...session.edited, ...facts } } : session;
