import type { Flag } from './answers';
import type {
  Day,
  Edition,
  InUnits,
  Json,
  Language,
  Minutes,
  Noted,
  Nothing,
  OfDay,
  User,
  UserOfVersion,
} from './fields';
import type { MuscleGroup } from './muscles';

export type Phase = 'warm_up' | 'main_workout' | 'cool_down' | 'added_exercises';

/**
 * What is measured in a set of each type. `weight` and `tension` are in kilograms or pounds, `distance` in kilometres or
 * miles, of a sprint in metres or yards. `duration`, `active_rest` and the `time` of sprints and intervals are in seconds,
 * any other `time` is in minutes.
 */
interface Measured {
  set_rep: 'reps' | 'weight';
  set_rep_bw: 'reps';
  set_rep_bands: 'reps' | 'tension';
  set_rep_isometrics: 'reps' | 'duration';
  isometric_hold: 'duration';
  sets_time_pace: 'time';
  time_distance: 'time' | 'distance';
  sprinting_time_distance: 'distance' | 'time';
  cardio_intervals: 'time' | 'active_rest';
}

export type ProtocolType = keyof Measured;

/** A measurement, or the number of sets. */
export type MeasurementName = 'sets' | Measured[ProtocolType];

/** The kind of effort; "-1" for none. */
export type Modality =
  | 'mobility'
  | 'passive_stretch'
  | 'max_strength'
  | 'strength'
  | 'controlled_range'
  | 'strength_endurance'
  | 'super_local_endurance'
  | 'dynamic'
  | `plyometric_${'light' | 'moderate' | 'hard'}`
  | `ballistic_${'light' | 'moderate' | 'hard'}`
  | 'force_absorption_and_reactive_ability'
  | 'speed_and_rate_of_force_development'
  | `${'light' | 'moderate' | 'challenging'}_aerobic`
  | `${'below_' | ''}maximum_effort_anaerobic`
  | '-1';

/**
 * One set, such as `{"recorded":"1","reps":"12","weight":"20"}`: `recorded` is "1" once it is done and "0" before, and each
 * measurement of the protocol type has a value, in the user's units, with a point and no unit; empty where nothing is known.
 * Some come as numbers. A phone also notes `done_at`, when the set was done, in milliseconds since 1970, `planned_weight` and
 * the like, what stood there before the user typed something else, and as `typed` the names of what was typed, "reps weight".
 * All come back with the day, so that a second phone knows them; `sets.ts` says what they are for.
 */
export type SetEntry = Record<string, string>;
/** The sets of an exercise by number, from "1" on. */
export type Sets = Record<string, SetEntry>;

/**
 * An exercise of a day. Members without a value hold "NULL", or a list with one empty text. To be shown and done it needs
 * `ex_index`, `ex_ord`, `ex_id`, `ex_name`, `ex_phase`, `ex_phase_class`, `tot_inst`, `protocol`, `protocol_type` and `rest`.
 */
export interface Exercise {
  /** The place in the day, from 1 across all phases. */
  ex_index: number;
  /** Names the exercise within its day, whatever its place becomes; some scripts call it `exOrder` or `ex_order`. */
  ex_ord: number;
  /**
   * Names it in the library, which ships with the app: `resources/textfiles/datastores/all_exercises/en.txt` has a list of
   * records with `ex_id`, `ex_name`, `ex_type`, `muscles`, `two_sided`, `each_hand`, and its protocol type as `prot_type`.
   */
  ex_id: number;
  ex_name: string;
  /** The phase's title in its markup, `<span class='warm_up_header'>Warm Up</span>`. */
  ex_phase: string;
  ex_phase_class: Phase;
  ex_type: 'power' | 'endurance' | 'mobility_flexibility';
  /** The name of its picture, which is its `ex_id`: "53". */
  img_url: string;
  /** How many sets it has. */
  tot_inst: number;
  protocol: Sets;
  protocol_type: ProtocolType;
  prescribed_mod: Modality;
  /** How many more repetitions would be possible, such as "2", or the pace, such as "moderate"; "-1" for neither. */
  intensity_param: string;
  /** Seconds after each set. */
  rest: number;
  /** 1 when each set is done once for each side. */
  two_sided: number;
  /** 1 when there is a weight in each hand: a set names that of one. */
  each_hand: number;
  /** 0 as planned, 2 when the user did or changed sets, 4 when the user added the exercise. */
  modified_by_user: number;
  /** Whether there is a film: see `MediaFolders`. */
  video: boolean;
  /** The last set before this day, as the user reads it: "12 reps × 20 lb". */
  previous_performance: string;
  /** The instructions: what each paragraph is about, such as "caution", and its text, with `<br>` between its lines. */
  desc_type: string[];
  desc_content: string[];
  /** "NULL": the day says it, see `DayAnswer`. */
  library_version: string;
  /** These three have a value in a week: see `WeekExercise`. */
  day_of_week: string;
  day_of_week_display: string;
  protocol_summary: string;
  /** By `MuscleGroup` 1 for the muscles that it is for, 3 for those that help. */
  muscle_group_array: Partial<Record<MuscleGroup, number>> | string[];
  /** "saggital", "frontal" or "transverse". */
  movement_plane: string;
  /** The same for the user to read. */
  movement_plane_title: string;
  /** The joints that it loads, each with 1: "ankle", "elbow", "hip", "knee", "shoulder", "trunk" and "wrist". */
  array_of_joints: Record<string, number> | string[];
}

/**
 * Once `library_version`, any text, is another than before, the phone asks for the formats anew. `location` is where this
 * workout is trained; without it the app names the place where the user always trains. On a day of rest no exercise follows.
 */
export type DayAnswer = [{ library_version: string; location?: TrainingPlace }, ...Exercise[]];

export type TrainingPlace = 'gym' | 'home';

/** How one measurement of a protocol type is entered and shown, in the user's units. The number of sets has a row, too. */
export interface MeasurementFormat {
  protocol_type: ProtocolType;
  measurement_name: MeasurementName;
  /** Its place: "0" for the sets, and from "1" on within a set. */
  print_order: string;
  /** What stands between the measurement before and this one, such as " x ". */
  print_prefix: string;
  /** The unit in the language asked for, and in English: by that a timer tells "min" from seconds. */
  print_suffix: string;
  print_suffix_en: string;
  /**
   * The unit after numbers that `Intl.PluralRules` calls "few", such as 2, 3 and 4 in Russian, if it has another form there.
   */
  print_suffix_few?: string;
  /** The measurement that a timer counts down, such as "time", or "false". */
  protocol_type_timer_measurement: string;
  /** The app has no use for these three. */
  protocol_type_hr_measurement?: string;
  max_value?: number;
  mobile_input?: number;
}

/** The weight that the user could lift once, in kilograms or pounds as the user has chosen. */
export interface OneRepetitionRange {
  whisker_min: number;
  floor: number;
  median: number;
  ceiling: number;
  whisker_max: number;
  /** By another formula; not shown. */
  brzycki: number;
}

export type ExtraWorkout = 'cardio' | 'mobility' | `resistance${'' | '_lower' | '_upper'}`;

interface AskedDay extends OfDay, Edition, Language, InUnits {
  /** Why the phone asks, such as "change_day"; mostly empty. */
  type: Noted;
  /** Always empty. */
  feeling_value: Noted;
  /** Minutes, such as "10", and kind of the exercises to be added, for `workouts_mobile_exercise_more` alone. */
  time_to_add: string;
  workoutClassToAdd: ExtraWorkout;
  /** Always "fullNewWorkout". */
  addToWorkoutType: Noted;
  /** Whether the user has asked for more exercises on that day. */
  exercise_more_fired: Noted<'YES' | 'NO'>;
  /** The `ex_ord` of the day's last exercise at that time. The same again brings the same exercises, until all are done. */
  exercise_more_fired_exord: string | null | undefined;
}

interface PlannedDay extends OfDay, Edition {}

/** The day's workout, what the user does to it, and what comes of it. */
export interface WorkoutScripts {
  /** A day's workout. */
  stringtest_workouts_mobile_test_resttest: { sent: AskedDay; answer: DayAnswer };
  /** Adds a further workout to a day, and answers with that day. */
  workouts_mobile_exercise_more: { sent: AskedDay; answer: DayAnswer };
  /**
   * How sets are entered and shown, for all protocol types. For `user_id` "1", a phone without an account, in the units that
   * are sent, "metric" or "us_customary"; else in the account's.
   */
  stringtest_mobile_protocol_formats: {
    sent: User & Language & { measurement_system: string };
    answer: MeasurementFormat[];
  };
  /**
   * Plans the day anew for another place, for another time, or without it. As after an answer that changes the plan, all that
   * the user has made of the day stands: exercises that were begun, changed, added or chosen in place of others, and the
   * absence of those that were removed. The plan fills the rest, and what comes again keeps its number. The same holds when
   * such a change arrives after the plan: an exercise comes back with its sets, and one that was removed or replaced goes,
   * whatever its number has become. What answers forbid goes unless it is begun, and is as it was once they allow it again.
   */
  workouts_modify_based_on_current_location: {
    sent: PlannedDay & { gymOrHome: TrainingPlace };
    answer: Nothing;
  };
  /** Plans a workout for so many minutes, such as "45"; where that is empty, as long as that day's workout always is. */
  workouts_build_new: { sent: PlannedDay & { time_available: string }; answer: Nothing };
  /** The user misses that day's workout: what is open of it goes, and may come on another day. */
  workouts_missed_reoptimize: { sent: PlannedDay; answer: Nothing };

  /**
   * Keeps all sets of an exercise as they are now on the phone, ticked and changed ones among them.
   *
   * - Sets that another device has done meanwhile stay done, but for the numbers in `were_done`. A value that was `typed`
   *   here counts in them, too. So does what was typed on another device: a phone that hasn't heard of it sends the value of
   *   before.
   * - Where a set was done with another weight than was planned for it, the open sets behind it that were planned alike get
   *   that weight, also in later rounds of the exercise, but not those that were typed into. The phone, which may be without
   *   a connection, does the same by the same rule, `withFollowing` of `sets.ts`.
   * - Where the user has typed the minutes of a run or a ride, and never its distance, the distance follows at the planned
   *   pace: what the phone sends of it is only the plan.
   * - Where `is_renumbered` is 1, a set was taken away and those behind it have moved up: what was typed elsewhere under the
   *   old numbers is forgotten.
   * - `shown` names the planned exercises of that day as the phone has them. Where they are those that were foreseen for it
   *   on an earlier day, and nothing else was begun, they are its workout, whatever was planned since; not where the user has
   *   asked for another one.
   *
   * Answers with the sets where they are others then, or where the exercise stands at another number. `other_rounds` tells
   * that something else has changed: other rounds, or an exercise that a new plan lacked waits until the answers allow it.
   * The phone shows such an exercise until the server has its sets.
   */
  workouts_exercise_parameters_change_mobile_test2: {
    sent: OfDay &
      InUnits & {
        ex_ord: number;
        ex_id: number;
        /** A `ProtocolType`. */
        protocolType: string;
        exPerfs: Json<Sets>;
        modified_by_user: number;
        /** The numbers of the sets that were done until the user took one away. */
        were_done: Json<number[]>;
        /** `[{"set":1,"name":"weight","value":"25"}]`. */
        typed: Json<{ set: number; name: string }[]>;
        shown: Json<[ex_ord: number, ex_id: number][]>;
        /** 1 where the user has taken a set away, also when they have added one since: a number may mean another set. */
        is_renumbered: Flag;
      };
    answer: Sets | 'other_rounds' | Nothing;
  };
  /** Adds an exercise of the library to a day. Another one with the same `exOrder` and day takes its place. */
  workouts_exercise_search_add_mobile: {
    sent: OfDay &
      InUnits & {
        exId: number;
        exOrder: number;
        exName: string;
        exType: string;
        /** Its `ProtocolType`. */
        protocol: string;
        protocolStoreData: Json<Sets>;
        modified_by_user: number;
        /** What the user typed to find it. */
        searchTerm: Noted;
      };
    answer: Nothing;
  };
  /**
   * Removes an exercise from a day. Where another exercise stands at that number, the one with that id goes. No later plan of
   * that day has it again, also where it isn't there yet.
   */
  workouts_delete_exercise: {
    /**
     * `left_out` is 0 for an exercise that the user has removed. It is 1 where the user ends the workout with this one still
     * to come: what another device has done of it then stays.
     */
    sent: User & { date_holder: Day; exOrder: number; ex_id: number; left_out: number };
    answer: Nothing;
  };
  /** Never plans an exercise again. */
  profile_exercise_exclusion_new: { sent: User & { ex_id: number; source: Noted }; answer: Nothing };
  /** The exercises that are never planned. */
  profile_exercise_exclusions_load_mobile: {
    sent: User & Edition;
    answer: Pick<Exercise, 'ex_id' | 'ex_name'>[];
  };
  /**
   * Exercises that can take the place of another on that day; null when there are none. Only those that the coach might plan
   * for the user: nothing that loads a joint to be spared, or needs equipment that isn't there. What it has replaced that day
   * is one of them, also where sets of that are done.
   */
  stringtest_workouts_switch_exercise_mobile: {
    sent: OfDay & Language & { ex_id: number };
    answer: Pick<Exercise, 'ex_id' | 'ex_name' | 'img_url'>[] | null;
  };
  /**
   * Puts another exercise in the place of one, on that day. An exercise that was rated as too much on that day isn't planned
   * again until the user chooses it. Where it takes its place again on that day, it goes on with its sets, done and open.
   */
  workouts_substitute_exercise_change_mobile_test: {
    sent: User & { date_holder: Day; exOrder: number; ex_id: number; new_ex_id: number };
    answer: Nothing;
  };
  /** What the user adds most often comes first: by exercise id its place, `{"154":"1","53":"2"}`. */
  workouts_pull_frequently_added_user_specific: { sent: User; answer: Record<string, string> };
  /**
   * How heavy a weight the user could lift once in an exercise of a day, as its sets tell. An empty list where nothing can be
   * told, null where nothing is lifted.
   */
  training_plan_generate_1RM_weight_range: {
    sent: UserOfVersion & { workout_date: Day; ex_order: number };
    answer: OneRepetitionRange | [] | null;
  };

  /**
   * The user rates the set just done. The coach may change those that follow: the answer is the day, as JSON, and on the same
   * line `[{'user_message_id':'decreased_weight'}]`, the name of what has changed.
   */
  stringtest_adaptive_progression_feedback_intraset: {
    sent: OfDay &
      InUnits &
      Edition &
      Language & {
        ex_order: number;
        ex_id: Noted<number>;
        /** The number of the set, from 1 on. */
        instanceNumber: number;
        /** From "1" for very easy to "5" for all that was possible. */
        setDifficultyRating: string;
        /** What was done in that set, with the time as the set has it; empty where it has no such value. */
        weightInLastSet: string | number;
        repsInLastSet: string | number;
        timeInLastSet: string | number;
        workout_date: Noted<Day>;
        /** Always "adaptive_progression". */
        type: Noted;
        /** A `Modality`. */
        modality: Noted;
      };
    answer: string;
  };
  /** A day's workout is done, and took so many minutes. Where the same day comes again with 0, those of before stay. */
  workouts_record_mobile: {
    sent: { user_id: string | null; date_holder: Day; duration: Minutes };
    answer: Nothing;
  };
  /** The kilocalories that a day's workout has burned, such as "240". */
  general_calculate_calories_burned: {
    sent: User & Edition & { date_holder: Day; page_source: Noted };
    answer: string;
  };
  /** The names of the tracks by genre, `[{"rock":["wire"]}]`. Each is a file `/Audio/Music/wire.aac`. */
  music_load_available_files: { sent: UserOfVersion; answer: [Record<string, string[]>] };
}
