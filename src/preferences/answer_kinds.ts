import type { AnswerGroups, Answers, Weekday } from '../../protocol';
import { kilograms_per_pound, metres_per_inch } from '../common/amounts/measures';
import { weekdays } from '../common/days';
import type { SetName } from '../net';
import { LateCode } from '../platform/late_code';
import { keepGender, keepPreference, keepTarget, keepWeekday } from './kept_answer';
import { isPossible, type Measurement } from './possible_measures';
import type { PreferenceChange } from './preference_change';

const { copyToHealthPlatform } = new LateCode(() => import('./health_copy')).whenThere;

/**
 * One kind of answer: how it is kept and sent, and what follows from it. All stand in the tables below; what other
 * subsystems do with an answer they add by `completeAnswers`. Code that must know what an answer is asks its kind, and
 * compares no types.
 */
interface AnswerKind {
  /** What goes to the server besides what the screen gave, or in its place. */
  completed?(given: PreferenceChange): Partial<PreferenceChange>;
  /** Whether nobody can have meant it: such an answer changes nothing. */
  isMistaken?(change: PreferenceChange): boolean;
  /** Keeps it on this phone; when not given, in the preference of its type. */
  keep?(change: PreferenceChange): void;
  /** What the phone keeps besides, now or once an earlier run's answer is found. */
  alsoKeep?(change: PreferenceChange): void;
  /** For what is on or off: keeps on this phone how the user wants it. */
  toggle?(change: PreferenceChange): void;
  /** Kept by `toggle` alone: among the preferences its type means something else. */
  stands_apart?: true;
  /** What else it sets: names of stored values and lists, for replies to leave alone that don't know of it. */
  sets?: readonly SetName[];
  /** An account setting in truth, which the server gets from here and not as a preference. */
  saveAsSetting?(change: PreferenceChange): void;

  /** What it is about, if not its type. Answers about one thing reach the server in the order in which they were given. */
  subject?(change: PreferenceChange): string;
  /** Whether it makes an older answer about the same thing superfluous; always when not given. */
  outdates?(newer: PreferenceChange, older: PreferenceChange): boolean;
  /** Says nothing about the days after it, and isn't sent on them. */
  of_its_day?: true;

  /** What else changes on the phone, at once. */
  follow?(change: PreferenceChange): void;
  /** What is fetched or shown anew once the server has it. */
  arrived?(change: PreferenceChange): void;
  /** The app may propose a value, which is kept without a word. */
  may_be_proposed?: true;
  /**
   * The workout that waits is fetched anew, also when the user has gone on to it. Never when false; else only while a
   * check lies over the workout.
   */
  changes_workout?: boolean;
  /** No plan is shown for it. */
  shows_no_plan?: true;
  /** Leaves the training as it is, for users of the nutrition alone. */
  of_nutrition?: true;
  /** A fitness test: the app adapts to it, and insights tell which kind of test it was. */
  is_test?: true;
}

const weekday: AnswerKind = { keep: keepWeekday, may_be_proposed: true };

/** `unit` is one pound or inch in kilograms or metres, for what the health platform is told. */
const measurement = (type: Measurement, unit?: number): AnswerKind => ({
  isMistaken: ({ text }) => !isPossible(type, Number(text)),
  completed: ({ source }) => ({ detail: source === 'manual_input' ? 'true' : '' }),
  follow(change) {
    if (unit) copyToHealthPlatform(change, unit);
  },
  of_nutrition: true,
});

const feeling: AnswerKind = {
  completed: ({ type }) => ({ type: 'feeling', detail: type }),
  subject: ({ detail }) => `preference ${detail}`,
  of_its_day: true,
};

const exclusion: AnswerKind = {
  subject: ({ text }) => `exclusion ${text}`,
  sets: ['exercise_exclusions'],
};

/** The place brings its own equipment with it. */
const equipment: AnswerKind = { subject: () => 'equipment', sets: ['equipment'] };

const leaves_plan = { bypass_plan_change: true };

const own_targets: AnswerKind = { completed: () => leaves_plan };

/** Answers whose type says what they are. The server knows both feelings as one. */
export type AnswerType =
  | Exclude<keyof Answers, 'feeling'>
  | Weekday
  | 'feeling_preworkout'
  | 'feeling_postworkout'
  | 'notification_intensity';

const types: Record<AnswerType, AnswerKind> = {
  gender: {
    completed: ({ text }) => ({ text: text.charAt(0).toUpperCase() + text.slice(1) }),
    keep: keepGender,
    of_nutrition: true,
  },
  goal: { of_nutrition: true },
  age: measurement('age'),
  weight: {
    ...measurement('weight', kilograms_per_pound),
    // Each day has its own.
    outdates: (newer, older) => newer.given_on === older.given_on,
  },
  height: measurement('height', metres_per_inch),

  difficulty_level: { follow: ({ text }) => watchkit.setDataPoint('difficulty_level', text) },
  experience_level: {},
  variation_level: {},
  circuiting: {},
  adaptive_progression: {
    completed: () => ({ category_2nd_tier: 'two_choice' }),
    sets: ['adaptive_progression_on'],
  },
  exclude_mobility: {},
  exclude_flexibility: {},
  exclude_endurance: {},
  exercise_exclusion_add: exclusion,
  exercise_exclusion_remove: exclusion,
  user_muscle_control: {},

  gym: {
    ...equipment,
    // What was equipped between two of them belongs to the first one's place.
    outdates: () => false,
  },
  equipment_group: equipment,

  quorva_managed_schedule: {},
  self_mng_time: {},
  total_time_available: { may_be_proposed: true },
  ...(Object.fromEntries(weekdays.map(day => [day, weekday])) as Record<Weekday, AnswerKind>),

  feeling_preworkout: { ...feeling, changes_workout: true },
  feeling_postworkout: { ...feeling, shows_no_plan: true },
  muscle_soreness: { completed: () => ({ detail: '1' }), of_its_day: true, changes_workout: true },
  /** The user has got a workout for sore muscles. */
  recovery_workout: { of_its_day: true, changes_workout: false, shows_no_plan: true },
  disable_fitness_tests: { shows_no_plan: true },

  nutrition_custom_targets: own_targets,
  notification_intensity: {},
};

/** Answers that have a type for each muscle, joint, food or test. The server gets the name of the group too. */
export type AnswerGroup = keyof AnswerGroups;

const groups: Record<AnswerGroup, AnswerKind> = {
  muscles: { completed: () => ({ detail: 'hey' }) },
  muscles_schedule: {
    completed: () => ({ detail: 'hey' }),
    subject: ({ type, text }) => `scheduled muscle ${type} ${text}`,
    stands_apart: true,
  },
  joints_exclusion: {},
  cardio_day: { completed: () => ({ detail: 'true' }) },
  rest_time: { completed: () => leaves_plan },
  fitness_tests: { changes_workout: true, is_test: true },
  nutrient_target: {
    ...own_targets,
    keep: keepTarget,
    // Each bound of a target is a value of its own.
    outdates: (newer, older) => newer.detail === 'remove' || newer.detail === older.detail,
  },
  restricted_food_group: { shows_no_plan: true },
};

const kinds: Partial<Record<string, AnswerKind>> = { ...types, ...groups };

/**
 * Adds what a subsystem does with kinds of answers: it is there before the first one is given. Each thing that a kind says
 * has one place, and a second one is a fault in the code.
 */
export function completeAnswers(parts: Partial<Record<AnswerType | AnswerGroup, AnswerKind>>): void {
  for (const [name, part] of Object.entries(parts)) {
    const kind = kinds[name] ?? {};
    const second = Object.keys(part).find(step => step in kind);
    if (second) throw new Error(`The answer "${name}" has two of ${second}`);
    kinds[name] = { ...kind, ...part };
  }
}

/** The kind of an answer, be it new or one that an earlier run has kept. */
export function kindOf({ type, detail, category }: PreferenceChange): AnswerKind {
  return kinds[category || (type === 'feeling' ? detail : type)] ?? {};
}

/** Keeps an answer on this phone, among the preferences if that is its place. */
export function keepAnswer(change: PreferenceChange): void {
  const { stands_apart, keep = keepPreference, alsoKeep, toggle } = kindOf(change);
  if (!stands_apart) keep(change);
  alsoKeep?.(change);
  toggle?.(change);
}

/** Whether the user has given an answer, and the app didn't propose it. */
export function isOwnAnswer(change: PreferenceChange): boolean {
  return !kindOf(change).may_be_proposed || !change.bypass_plan_change;
}
