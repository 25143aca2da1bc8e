/** What follows from the reason for which a day's workout comes. */
export interface Meaning {
  /** What the server is told. */
  readonly type: string;
  /** What can't be used until it is there: all of the screen, or the list, which leaves the way to other days open. */
  readonly covers?: 'screen' | 'list';
  /** It keeps nobody from reading on or from training, and leaves the week to others. */
  readonly is_quiet?: boolean;
  /** Nobody waits for it: it may fail without a word, and comes when the server answers again. */
  readonly is_unasked?: boolean;
  /** One exercise has come, and the user is entering its sets: only the cards around it change. */
  readonly is_of_one?: boolean;
  /** Another exercise has taken the number and the place of one: a user who was at that goes on with the new one. */
  readonly is_of_same_numbers?: boolean;
  /** Its first exercise is brought in sight. */
  readonly leads_on?: boolean;
  /** The list goes from one plan to the other step by step. */
  readonly is_walked?: boolean;
  /** A day without exercises means that the user needs an easy one. */
  readonly may_be_too_much?: boolean;
}

/** The user's answer has changed the plan, and shows its own projected one. */
const answer: Meaning = { type: 'pref_toggle', is_quiet: true };

export const meanings = {
  refresh: { type: '', covers: 'screen' },
  replaced_exercise: { type: '', covers: 'screen', is_of_same_numbers: true },
  change_day: { type: 'change_day', covers: 'list' },
  location_toggle: { type: 'location_toggle', covers: 'screen', is_walked: true },
  add_exercise: { type: 'add_exercise', is_of_one: true },
  exercise_more: { type: 'exercise_more', covers: 'screen', leads_on: true },
  pref_toggle: answer,
  /** Another device may have changed the day. */
  other_device: { type: 'other_device', is_quiet: true, is_unasked: true },
  set_rating: { ...answer, is_of_same_numbers: true },
  muscle_soreness: { ...answer, may_be_too_much: true },
  recovery_workout: { ...answer, covers: 'screen' },
} satisfies Record<string, Meaning>;

/** Why a day's workout is fetched. */
export type Reason = keyof typeof meanings;
