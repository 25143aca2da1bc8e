import { QVApp } from '../app';
import { type Weekday, weekdays } from '../common/days';
import { app_horizontal_version, user_id } from '../common/device';
import { kilograms_per_pound, metres_per_inch } from '../common/measures';
import type { Reply } from '../platform/http';
import { withCode } from '../platform/load_once';
import { isPossible, type Measurement } from './body_units';
import { keepGender, keepPreference, keepScheduledMuscle, keepTarget, keepWeekday } from './kept_answer';
import { afterChange } from './lazy_code';
import { type PreferenceChange, sourcePage } from './preference_change';
import { findPreference } from './preference_store';

/**
 * One kind of answer: how it is kept and sent, and what follows from it. All stand in the tables below. Whoever
 * must know what an answer is asks its kind, and compares no types.
 */
interface AnswerKind {
  /** What goes to the server besides what the screen gave, or in its place. */
  completed?(given: PreferenceChange): Partial<PreferenceChange>;
  /** Whether nobody can have meant it: such an answer changes nothing. */
  isMistaken?(change: PreferenceChange): boolean;
  /** Keeps it on this phone; when not given, in the preference of its type. */
  keep?(change: PreferenceChange): void;
  toggle?: Toggle;
  /** Kept by `toggle` alone: among the preferences its type means something else. */
  stands_apart?: true;
  /** What else it sets: names of stored values and lists, for replies to leave alone that don't know of it. */
  sets?: readonly string[];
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
  /** Leaves the training as it is, for those who use the edition for nutrition. */
  of_nutrition?: true;
  /** A fitness test: the app adapts to it, and insights tell which kind of test it was. */
  is_test?: true;
}

/**
 * The server only hears that something was tapped, and turns it into its opposite. Sent twice, such an answer would undo
 * itself: the server is asked first how it has it.
 */
interface Toggle {
  /** Keeps on this phone how the user wants it. */
  keep(change: PreferenceChange): void;
  /** Asks the server: "on" or "off". */
  ask(change: PreferenceChange): Promise<Reply>;
}

const weekday: AnswerKind = {
  completed({ type, detail }) {
    // Where the minutes can be set, their field has written them into the record.
    const has_minutes = QVApp.settings.areSettingsBuilt() || sourcePage() === 'auth_wizard';
    return has_minutes ? { detail: findPreference(type)?.get('detail') ?? detail } : {};
  },
  keep: keepWeekday,
  follow({ type, text }) {
    QVApp.settings.showDayMinutes(type, text);
    QVApp.settings.refreshScheduleLists();
  },
};

/** `unit` is one pound or inch in kilograms or metres, for what the health platform is told. */
const measurement = (type: Measurement, unit?: number): AnswerKind => ({
  isMistaken: ({ text }) => !isPossible(type, Number(text)),
  completed: ({ source }) => ({ detail: source === 'manual_input' ? 'true' : '' }),
  follow(change) {
    if (unit) withCode(afterChange, ({ copyToHealthPlatform }) => copyToHealthPlatform(change, unit));
  },
  of_nutrition: true,
});

/** The server knows both feelings as one type. */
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

const own_targets: AnswerKind = {
  completed: () => leaves_plan,
  arrived: () => QVApp.nutrition.renewTargets(),
};

/** Answers whose type says what they are. */
const types = {
  gender: {
    completed: ({ text }) => ({ text: text.charAt(0).toUpperCase() + text.slice(1) }),
    keep: keepGender,
    follow: () => QVApp.bodymaps.redrawSoreMuscles(),
    of_nutrition: true,
  },
  goal: { of_nutrition: true },
  age: measurement('age'),
  weight: measurement('weight', kilograms_per_pound),
  height: measurement('height', metres_per_inch),

  difficulty_level: { follow: ({ type, text }) => watchkit.setDataPoint(type, text) },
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
    // "Home" leaves no equipment and a gym adds some, so that both count in their order.
    outdates: () => false,
    keep(change) {
      keepPreference(change);
      if (Number(user_id) > 0) QVApp.settings.equipPlace(change.text);
    },
    follow() {
      if (!QVApp.workout.isWorkoutChanged()) QVApp.workout.showPreferredPlace();
    },
  },
  equipment_group: {
    ...equipment,
    toggle: {
      keep: ({ text, is_on = false }) => QVApp.settings.keepEquipment(text, is_on),
      ask: ({ text }) => QVApp.settings.requestEquipment(text),
    },
  },

  quorva_managed_schedule: {
    // Only who manages the schedule is asked for its details.
    follow: ({ text }) => QVApp.onboarding.askForSchedule(text === '0'),
    arrived({ text }) {
      if (text === '0' && QVApp.onboarding.isQuestionnaireOpen()) QVApp.settings.showWeeklyTime();
    },
  },
  self_mng_time: {},
  total_time_available: { may_be_proposed: true },
  ...(Object.fromEntries(weekdays.map(day => [day, weekday])) as Record<Weekday, AnswerKind>),

  feeling_preworkout: { ...feeling, changes_workout: true },
  feeling_postworkout: { ...feeling, shows_no_plan: true },
  muscle_soreness: { completed: () => ({ detail: '1' }), of_its_day: true, changes_workout: true },
  /** The user has got a workout for sore muscles. */
  recovery_workout: { of_its_day: true, changes_workout: false, shows_no_plan: true },
  disable_fitness_tests: {
    arrived({ text }) {
      if (text === '0') QVApp.fitness_tests.offerDueTests();
    },
    shows_no_plan: true,
  },

  nutrition_custom_targets: own_targets,
  notification_intensity: {
    saveAsSetting({ text }) {
      QVApp.account.saveAccountSetting('notification_intensity', text);
      QVApp.notifications.scheduleNotificationsForWeek();
    },
  },
} satisfies Record<string, AnswerKind>;

/** Answers that have a type for each muscle, joint, food or test. The server gets the name of the group too. */
const groups = {
  muscles: { completed: () => ({ detail: 'hey' }) },
  muscles_schedule: {
    completed: () => ({ detail: 'hey' }),
    subject: ({ type, text }) => `scheduled muscle ${type} ${text}`,
    toggle: {
      keep: keepScheduledMuscle,
      ask: ({ type, text }) => QVApp.settings.requestScheduledMuscle(type, text),
    },
    stands_apart: true,
  },
  joints_exclusion: {},
  cardio_day: { completed: () => ({ detail: 'true' }) },
  rest_time: { completed: () => leaves_plan },
  fitness_tests: {
    follow: ({ type }) => QVApp.fitness_tests.showReachedLevels(type),
    arrived({ type }) {
      const in_settings = QVApp.settings.areSettingsBuilt() && !QVApp.onboarding.isQuestionnaireOpen();
      if (in_settings) QVApp.fitness_tests.downloadVerdict(type);
    },
    changes_workout: true,
    is_test: true,
  },
  nutrient_target: {
    ...own_targets,
    keep: keepTarget,
    // Each bound of a target is a value of its own.
    outdates: (newer, older) => newer.detail === 'remove' || newer.detail === older.detail,
  },
  restricted_food_group: {
    // An allergy can't wait for the server.
    follow({ text }) {
      if (text === '1') QVApp.nutrition.withdrawRecommendations();
    },
    arrived: () => QVApp.nutrition.renewRecommendations(),
    shows_no_plan: true,
  },
} satisfies Record<string, AnswerKind>;

export type AnswerType = keyof typeof types;
export type AnswerGroup = keyof typeof groups;

const kinds: Partial<Record<string, AnswerKind>> = { ...types, ...groups };

/** The kind of an answer, be it new or one that an earlier run has kept. */
export function kindOf({ type, detail, category }: PreferenceChange): AnswerKind {
  return kinds[category || (type === 'feeling' ? detail : type)] ?? {};
}

/** Keeps an answer on this phone, among the preferences if that is its place. */
export function keepAnswer(change: PreferenceChange): void {
  const { stands_apart, keep = keepPreference, toggle } = kindOf(change);
  if (!stands_apart) keep(change);
  toggle?.keep(change);
}

/** Whether the user has given an answer, and the app didn't propose it. */
export function isOwnAnswer(change: PreferenceChange): boolean {
  return !kindOf(change).may_be_proposed || !change.bypass_plan_change;
}

/** Whether the user is asked what they eat, and not how they train. */
export function isAmongFoods(): boolean {
  const is_nutrition = app_horizontal_version === 'nutrition' || !QVApp.ui.isAt('settings');
  return is_nutrition && QVApp.nutrition.areFoodPreferencesOpen() && !QVApp.onboarding.isSignedOut();
}

/** A plan is adapted to a fitness test, and tailored to all other answers. */
export type PlanWork = 'adapting' | 'tailoring';

/** What an answer does to the plan; undefined for what leads to no other one, or is set without a word. */
export function planWorkOf(change: PreferenceChange): PlanWork | undefined {
  const { shows_no_plan, of_nutrition, is_test } = kindOf(change);
  const is_silent = change.source === 'healthkit' || change.bypass_plan_change;
  if (shows_no_plan || is_silent || isAmongFoods()) return undefined;
  const is_nutrition = app_horizontal_version === 'nutrition';
  if (is_nutrition && (of_nutrition || QVApp.onboarding.isSignedOut())) return undefined;
  return is_test ? 'adapting' : 'tailoring';
}
