import { Followed } from '../../platform/followed';
import type { Content } from '../../platform/markup';
import { keep } from './kept';

/** What is asked around a workout: feelings before it and after it, and the fitness tests of the day. */
export type CheckIn = 'preworkout' | 'postworkout' | 'adaptive_testing_holder';

export type TimerType = 'rest' | 'performance';

/** What a countdown is for. It is the same object from the start to the end of one. */
export interface Timer {
  readonly type: TimerType;
  readonly title: Content;
  /** In seconds. */
  readonly total: number;
  /** What it counts of the set, such as "duration", and its unit in seconds; nothing in a rest or a change of sides. */
  readonly counts?: { readonly measurement: string; readonly unit: 1 | 60 } | undefined;
  /** What a voice will say towards the end. */
  readonly cue: string;
  /** Time to breathe, not to work. */
  readonly is_easy: boolean;
}

export interface Countdown {
  readonly timer: Timer;
  /** When it would have begun without its pauses, in ms since 1970. */
  readonly base_time: number;
  /** When it was paused, if it is. */
  readonly paused_at?: number | undefined;
  /** The time that the form of the digits follows: what was left at the last pause, else the total. */
  readonly shown_total: number;
}

/** A ticked set, until the last of its timers is over. */
export interface SetUnderWay {
  readonly ex_ord: number;
  readonly instance: number;
  /** Where it has phases: 1 to 3 for two sides, 2 and 4 for an interval. */
  readonly phase?: number | undefined;
  /** Missing for the moment between two. */
  readonly countdown?: Countdown | undefined;
  /** The user has turned to another exercise meanwhile: after a restart the timer doesn't go on. */
  readonly is_left?: boolean;
  /** The user had done it before they started its timer, and skips all parts of that. */
  readonly was_done?: boolean | undefined;
  /** The hard part of an interval that began by itself, after the one before. */
  readonly follows?: boolean;
  /** The user has told how hard it was, and isn't asked again: each answer changes the sets to come. */
  readonly is_rated?: boolean;
}

/** A set whose editor is open on a card. */
export interface EditedSet {
  readonly ex_ord: number;
  readonly instance: number;
  readonly card_number: number;
  /** The sets of a newly added exercise are first entered: the editor stays until "done". */
  readonly is_new: boolean;
  /** The exercise that was in front before a new one. */
  readonly left?: number | undefined;
  /** It is a row of the information page, in which the user types. */
  readonly is_row?: boolean;
  /** What was typed since the editor was opened has completed the exercise, on a day that is over. */
  readonly has_completed?: boolean;
  /** What was typed for a new exercise is saved: the user may also go on elsewhere. */
  readonly is_saved?: boolean;
}

/**
 * Where the user stands in the viewed day's workout. What follows from it, from the day's exercises or from the
 * calendar is no part of it: screens ask for that when they draw.
 */
export interface Session {
  /** The `ex_ord` of the exercise in front; undefined while that is another page or an empty card. */
  readonly in_front?: number | undefined;
  /** The check that the user is at. It is open while it lies over the exercises of the present screen. */
  readonly check?: { readonly view: CheckIn; readonly is_open: boolean } | undefined;
  readonly set?: SetUnderWay | undefined;
  readonly edited?: EditedSet | undefined;
  /** The user is invited to start today's workout. */
  readonly is_start_offered: boolean;
  /** The completed workout stands above the list. */
  readonly is_completed: boolean;
  /** In place of that and of the list, the form for another workout. */
  readonly is_more_asked: boolean;
  /** A day's workout, or the page in its place, was put on the training screen in this run. */
  readonly was_day_shown: boolean;
  /** The viewed day is on screen from storage while the server's reply is due: nothing needs to be covered. */
  readonly is_stored_day_shown: boolean;
  /** The workout was planned anew for another place, and the list is still to show what changed. */
  readonly toggle_location_running: boolean;
  /** The training screen is being rebuilt: the cards that come and go then are nobody's choice. */
  readonly dont_create_exercises: boolean;
}

export const at_rest: Session = {
  is_start_offered: false,
  is_completed: false,
  is_more_asked: false,
  was_day_shown: false,
  is_stored_day_shown: false,
  toggle_location_running: false,
  dont_create_exercises: false,
};

export let session = at_rest;

// What many ask of it.

/** A set editor is open: no page changes then. */
export let is_editing_set = false;
/** A check lies over the exercise cards. */
export let is_check_shown = false;
/** The timer of a set counts, seen or unseen. */
export let is_set_timer_running = false;

export type Step = (session: Session) => Session;

export const { change, follow, when: whenSession } = new Followed(at_rest);

// Before all others, so that they read what is so now.
void follow((now, before) => {
  session = now;
  is_editing_set = now.edited !== undefined && !now.edited.is_saved;
  is_check_shown = now.check?.is_open === true;
  is_set_timer_running = now.set?.countdown !== undefined;
  keep(now, before);
});

/** Runs at once, or as soon as no set is being edited any more: nothing may move beneath the fingers. */
export function afterEditing(run: () => void): void {
  whenSession(({ edited }) => !edited, run);
}

/** Resolves when a day's workout, or the page in its place, stands on the training screen. */
export function whenDayShown(): Promise<void> {
  return new Promise(resolve => whenSession(now => now.was_day_shown, resolve));
}
