import type { Json } from './fields';

/** 1 for yes. */
export type Flag = 0 | 1;
type Level = 1 | 2 | 3 | 4 | 5;

export type Weekday = 'mon' | 'tue' | 'wed' | 'thu' | 'fri' | 'sat' | 'sun';

/** What a user can train for. */
export type Goal =
  | 'meso'
  | 'lean'
  | 'bulk'
  | 'lifting'
  | 'healthy'
  | 'cross_train'
  | 'combat_fitness_test_tier_1'
  | 'football'
  | 'soccer'
  | 'basketball'
  | 'baseball'
  | 'running'
  | 'triathlon'
  | 'cognitive_health'
  | 'sex_olympian'
  | 'flexibility'
  | 'martial_arts';

/** A muscle that can be chosen. Exercises call the lower back `low_back`. */
export type Muscle =
  | 'adductors'
  | 'biceps'
  | 'calves'
  | 'chest'
  | 'core'
  | 'deltoids'
  | 'forearms'
  | 'glutes'
  | 'hamstrings'
  | 'latissimus_dorsi'
  | 'lower_back'
  | 'quadriceps'
  | 'rotator_cuff'
  | 'shins'
  | 'trapezius'
  | 'triceps';

/** A kind of exercise that has a rest time of the user's own. */
export type RestKind =
  | 'mobility_warmups'
  | 'strength_endurance'
  | 'hypertrophy'
  | 'strength'
  | 'dynamic_plyometric'
  | 'flexibility_cooldowns'
  | 'cardio_sprints'
  | 'hiit';

/** What the coach plans by: the value of each type of answer, which comes as a text in `selectionVal`, such as "2". */
export interface Answers {
  /** With a capital letter, or without. */
  gender: 'male' | 'female';
  /** Users under 18 get the plan for `healthy` in place of `sex_olympian`, and underweight users in place of `lean`. */
  goal: Goal;
  /** In years, 16 or more. */
  age: number;
  /** In inches, whatever units the user has chosen. */
  height: number;
  /** In pounds, whatever units the user has chosen. */
  weight: number;

  /** How much the user has trained before, from hardly ever to very much. */
  experience_level: Level;
  /** From easy to intense. */
  difficulty_level: Level;
  /** How much the exercises change from week to week. */
  variation_level: 1 | 2 | 4;
  /** Sets alternate: not at all, between exercises that complement each other, between any two, or in a circuit. */
  circuiting: 0 | 1 | 2 | 3;
  /** The weights follow how hard the sets were. */
  adaptive_progression: Flag;
  exclude_mobility: Flag;
  exclude_flexibility: Flag;
  exclude_endurance: Flag;
  /** An exercise by its `ex_id`. */
  exercise_exclusion_add: number;
  exercise_exclusion_remove: number;
  /** Trains the chosen muscles alone. */
  user_muscle_control: Flag;

  /**
   * 1 in a gym and 0 at home. Each place keeps a list of equipment of its own, also for a day that is trained at the other
   * one. It begins with what all gyms have and was at home, or with nothing but the treadmill.
   */
  gym: Flag;
  /** A piece of `all_equipment` by its `id`: `is_on` says whether it is there where the user always trains. */
  equipment_group: number;

  /** 1 while the coach chooses the days. */
  quorva_managed_schedule: Flag;
  /** 1 where each weekday has minutes of its own, 0 where `total_time_available` holds for the whole week. */
  self_mng_time: Flag;
  /** Minutes in a week; 0 as long as the coach chooses them. */
  total_time_available: number;

  /** From tired to great. `detailVal` is "feeling_preworkout" or "feeling_postworkout". */
  feeling: 1 | 2 | 3;
  muscle_soreness: Json<Muscle[]>;
  /** The user has got an easy workout for sore muscles. */
  recovery_workout: '';
  disable_fitness_tests: Flag;

  /** Whether the coach sets the targets for nutrients, by the goal, or the user does. */
  nutrition_custom_targets: 'goal' | 'selfManage';
}

/** Answers with a type for each of a group, which `category` names: the type, and its value. */
export interface AnswerGroups {
  muscles: [type: Muscle, Flag];
  /** A weekday, from 1 for Monday to 7: `is_on` says whether the muscle is trained then. */
  muscles_schedule: [type: Muscle, number];
  /** 1 for a joint that no exercise may load. */
  joints_exclusion: [type: 'shoulders' | 'elbows' | 'wrists' | 'hips' | 'knees' | 'ankles', Flag];
  cardio_day: [
    type: `cardio_day_${Weekday}`,
    'not_selected' | 'any_cardio' | 'HIIT' | 'intervals' | 'steady_state',
  ];
  /** In seconds. */
  rest_time: [type: RestKind, number];
  /** By the test's number: the `value` of the answer or level, or the weight in the user's unit. */
  fitness_tests: [type: `${number}`, number];
  /**
   * By the nutrient's number, a part of its target: `detailVal` is "range_low", "range_high" or "priority", or "remove" for
   * all of it. The record holds them together, as JSON in its `detail`. Either end of a range may come first, and may be the
   * larger. The targets that the user hasn't set leave room for those.
   */
  nutrient_target: [type: `${number}`, number];
  restricted_food_group: [
    type: 'dairy' | 'egg' | 'fish' | 'shellfish' | 'grains' | 'legumes' | 'meat' | 'nuts' | 'peanuts',
    Flag,
  ];
}

/** The type of any answer. */
export type AnswerName = keyof Answers | Weekday | AnswerGroups[keyof AnswerGroups][0];

/** Filters of the recommended meals: the longest time to cook, in minutes, and whether each cuisine is wanted. */
export interface MealFilters
  extends Record<
    `cuisine_filter_${'global' | 'american' | 'mexican' | 'italian' | 'greek' | 'asian' | 'south_american'}`,
    Flag
  > {
  recommended_meals_prep_time_input: number;
}

/** All that is kept of a user's wishes, by type. */
export type Preferences = Answers &
  /**
   * Whether the user trains on that day; `detailVal` has the minutes, such as "45". A new visitor trains on Monday, Wednesday
   * and Friday: the questionnaire shows that, and sends only what is changed.
   */
  Record<Weekday, Flag> & {
    [Group in keyof AnswerGroups as AnswerGroups[Group][0]]: AnswerGroups[Group][1];
  } & MealFilters & {
    /** Settings of the account, which the server keeps here as well. */
    measurement_system: 'metric' | 'us_customary';
    /** From 1 to 4. */
    notification_intensity: number;
  };

export type PreferenceType = keyof Preferences;
