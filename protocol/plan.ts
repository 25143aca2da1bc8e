import type { Weekday } from './answers';
import type { Day, Edition, Json, Language, Nothing, OfDay, Sentence, User, UserOfVersion } from './fields';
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

interface Levels extends User {
  experience_level: string;
  difficulty_level: string;
}

/** The coming plan, and what it is made of. */
export interface PlanScripts {
  /** The exercises of the seven days from `mobile_wiz_date` on. */
  stringtest_workouts_week_mobile_wizard_auth: {
    sent: UserOfVersion & Partial<Language> & { mobile_wiz_date: Day };
    answer: WeekExercise[];
  };
  /** The minutes of a week that bring most, for an account and for a visitor. */
  training_plan_determine_optimal_volume: { sent: Levels; answer: string };
  training_plan_determine_optimal_volume_preauth: { sent: Levels; answer: string };
  /** Steps and minutes of sleep by day. A sentence tells if the coach has changed the workout for them. */
  stringtest_healthdata_save_bulk: {
    sent: OfDay &
      Edition &
      Language & {
        steps_record: Json<Record<Day, number>>;
        sleep_record: Json<Record<Day, number>>;
        /** "true" when nothing may be changed. */
        block_adaptation: string;
      };
    answer: Nothing | Sentence;
  };
}
