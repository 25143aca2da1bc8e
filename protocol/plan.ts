import type { Weekday } from './answers';
import type {
  Day,
  Edition,
  Json,
  Language,
  Minutes,
  Nothing,
  OfDay,
  Sentence,
  User,
  UserOfVersion,
} from './fields';
import type { Exercise } from './workout';

/** An exercise of the coming week. `ex_index` counts on through all of its days, from Monday's first on. */
export interface WeekExercise extends Exercise {
  workout_date: Day;
  /** Such as "mon". */
  day_of_week: Weekday;
  /** Its title, `<span class='day_1 mon_header'>Monday</span>`. Days stand in the order of this text. */
  day_of_week_display: string;
  /** What stands beneath its picture, such as "3 x 12". */
  protocol_summary: string;
}

/** The answers of these names, such as "2". */
interface Levels extends User {
  experience_level: string;
  difficulty_level: string;
}

/** The coming plan, and what it is made of. */
export interface PlanScripts {
  /** The coming week: the exercises of the seven days from `mobile_wiz_date` on. */
  stringtest_workouts_week_mobile_wizard_auth: {
    sent: UserOfVersion & Partial<Language> & { mobile_wiz_date: Day };
    answer: WeekExercise[];
  };
  /** The minutes of training in a week that bring most, such as "109.5". */
  training_plan_determine_optimal_volume: { sent: Levels; answer: string };
  /** The same for a visitor. */
  training_plan_determine_optimal_volume_preauth: { sent: Levels; answer: string };
  /** Takes in steps and sleep. A sentence tells the user if the coach has changed the workout for them. */
  stringtest_healthdata_save_bulk: {
    sent: OfDay &
      Edition &
      Language & {
        /** Steps by day, `{"2026-12-27":8042}`. */
        steps_record: Json<Record<Day, number>>;
        /** Minutes asleep by the day on which the user got up. */
        sleep_record: Json<Record<Day, Minutes>>;
        /** "true" when the workout may not change, else "false". */
        block_adaptation: string;
      };
    answer: Nothing | Sentence;
  };
}
