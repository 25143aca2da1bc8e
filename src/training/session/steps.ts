/** The steps of a session: each gives the next value, or the same one where nothing changes. */

import type { CheckIn, Countdown, EditedSet, Session, SetUnderWay, Timer } from './session';

type Step = (session: Session) => Session;

/** Another exercise is in front, or a page that is none. */
export const bringInFront =
  (in_front: number | undefined): Step =>
  session =>
    session.in_front === in_front ? session : { ...session, in_front };

/** A new training screen is empty. What the user was at may come back to it. */
export const openScreen: Step = session => ({
  ...session,
  in_front: undefined,
  check: session.check && { ...session.check, is_open: false },
  edited: undefined,
  is_start_offered: false,
  is_completed: false,
  toggle_location_running: false,
});

/** Something is noted about the screen, by its name. */
export const note =
  (
    facts: Partial<
      Pick<
        Session,
        | 'is_start_offered'
        | 'is_completed'
        | 'loaded_experience_data'
        | 'is_stored_day_shown'
        | 'toggle_location_running'
        | 'dont_create_exercises'
      >
    >,
  ): Step =>
  session =>
    Object.entries(facts).every(([name, fact]) => session[name as keyof Session] === fact)
      ? session
      : { ...session, ...facts };

// Checks

export const openCheck =
  (view: CheckIn): Step =>
  session =>
    shownCheck(session) === view ? session : { ...session, check: { view, is_open: true } };

/** The exercises are what the user looks at. */
export const closeCheck: Step = session => (session.check ? { ...session, check: undefined } : session);

/** The check that lies over the exercises, if one does. */
export function shownCheck({ check }: Session): CheckIn | undefined {
  return check?.is_open ? check.view : undefined;
}

// The set under way

/** A set goes on to its next phase, or begins. */
export const workOn =
  (set: Pick<SetUnderWay, 'ex_ord' | 'instance' | 'phase'>): Step =>
  session => ({ ...session, set });

export const startTimer =
  (ex_ord: number, instance: number, timer: Timer, base_time: number): Step =>
  session => {
    const is_known = session.set?.ex_ord === ex_ord && session.set.instance === instance;
    const phase = is_known ? session.set?.phase : undefined;
    const countdown = { timer, base_time, shown_total: timer.total };
    return { ...session, set: { ex_ord, instance, phase, countdown } };
  };

/** The countdown stops where it is, or goes on from there. */
export const pauseOrResume =
  (now: number): Step =>
  session => {
    const { set } = session;
    if (!set?.countdown) return session;
    return { ...session, set: { ...set, countdown: pausedOrResumed(set.countdown, now) } };
  };

function pausedOrResumed(countdown: Countdown, now: number): Countdown {
  const { paused_at, base_time } = countdown;
  if (paused_at === undefined) return { ...countdown, paused_at: now };
  const shown_total = Math.round(secondsLeft(countdown, now));
  return { ...countdown, base_time: base_time + now - paused_at, paused_at: undefined, shown_total };
}

export const endTimer: Step = session =>
  session.set?.countdown ? { ...session, set: { ...session.set, countdown: undefined } } : session;

/** The user has turned to another exercise. */
export const leaveSet: Step = session =>
  session.set && !session.set.is_left ? { ...session, set: { ...session.set, is_left: true } } : session;

export const endSet: Step = session => (session.set ? { ...session, set: undefined } : session);

export function secondsLeft({ timer, base_time, paused_at }: Countdown, now: number): number {
  return timer.total - ((paused_at ?? now) - base_time) / 1000;
}

/** Whether the exercise in front is the one whose set is under way: its timer covers the card. */
export function isCovered({ set, in_front }: Session): boolean {
  return set !== undefined && set.ex_ord === in_front;
}

// The edited set

export const edit =
  (edited: EditedSet): Step =>
  session => ({ ...session, edited });

/** Changes what is known of the set whose editor is open. */
export const noteEdited =
  (facts: Partial<EditedSet>): Step =>
  session =>
    session.edited ? { ...session, edited: { ...session.edited, ...facts } } : session;

export const endEditing: Step = session => (session.edited ? { ...session, edited: undefined } : session);
