import type { Charts } from './charts';
import type { Edition, Json, Language, Noted, Nothing, OfDay, User, UserOfVersion } from './fields';

/** What an insight is about. Its colours follow from that. */
export type InsightGroup =
  | 'adaptive_progression'
  | 'body_measurements'
  | 'equipment'
  | 'exercise_preferences'
  | 'fitness_tests'
  | 'fitness_tests_bad'
  | 'fitness_tests_prompt'
  | 'gender'
  | 'goals'
  | 'guide'
  | 'muscles'
  | 'nutrition'
  | 'schedule'
  | 'sleep'
  | 'social'
  | 'steps'
  | 'victory';

/** A short explanation by the coach. A newer one of the same template takes its place. */
export interface Insight {
  template_id: string;
  /** The setting or the moment that it explains. */
  type: string;
  /** "1" once it was seen. */
  viewed: string;
  short_text: string;
  long_text: string;
  /** The setting whose picture stands for it in the list, and its value. */
  selection_type?: string;
  selection_text?: string;
  /** How it looks, where its template doesn't say so. */
  color?: string;
  sub_type?: string;
  special_text?: string;
  group?: InsightGroup;
  group_title?: string;
  icon?: string;
  icon_array?: string | string[];
  visualization?: string;
  tier?: number;
}

/** A fitness test. Its id is that of the exercise. */
export interface FitnessTest {
  id: number;
  name: string;
  /** Levels from broad to narrow: "strength | upper | horizontal pushing". */
  family: string;
  /** How it is answered, and how that is judged: `two_choice` and `pass_fail`, `select` and `tier`, `input` and `complement`. */
  data_type?: 'two_choice' | 'select' | 'input';
  analysis_type?: 'pass_fail' | 'tier' | 'complement';
  print_order_in_sub_family: number;
  /** The instructions: what each paragraph is about, and its text. */
  desc_type: string[];
  desc_content: string[];
  /** Whether the latest result was a poor one. */
  failed: boolean;
  hidden?: boolean;
}

/** A level of a test, one of its two answers, or the test that it is weighed against. */
export interface FitnessTestDetail {
  i: number;
  /** The test's. */
  id: number;
  type: string;
  name: string;
  order: number;
  value: number;
  /** The exercise of a level. */
  detail: number;
  img_url?: string;
  desc_type?: string[];
  desc_content?: string[];
  instructions?: number;
}

/** The tests that are due: by its id whether each was taken, `{ "148": "0" }`. */
export interface DueTests {
  tests_today: Record<string, string>[];
  test_data_main: FitnessTest[];
  test_data_details: FitnessTestDetail[];
}

interface AskedTests extends User, Edition, Language {}

/** What the coach explains, tests and counts. */
export interface InsightScripts {
  /** The newest first. */
  notifications_display_all_mobile: { sent: OfDay; answer: Insight[] };
  /** The insight for a moment, such as "completed_workout", or for a setting and its value. */
  notifications_display_single: {
    sent: OfDay & {
      text_explanation_key: string;
      type: string;
      text: string;
      category: string;
      category_2nd_tier: Noted;
    };
    answer: Insight[] | 'not_tier_1_not';
  };
  /** Makes the first insights from all that a new user has answered. */
  notifications_display_bulk: {
    sent: OfDay & {
      notifications_bulk: Json<Record<string, { type: string; text: string; category: string }>>;
    };
    answer: Nothing;
  };
  /** What the server has kept back for the next start. */
  notifications_check_single: { sent: OfDay; answer: Insight[] | 'no_notifications' };
  notifications_mark_as_viewed: { sent: OfDay; answer: Nothing };

  stringtest_fitness_tests_main_load_mobile: { sent: AskedTests; answer: FitnessTest[] };
  stringtest_fitness_tests_details_load_mobile: { sent: AskedTests; answer: FitnessTestDetail[] };
  /** Whether the latest result of a test was a poor one. */
  fitness_test_check_passfail: { sent: User & { test_id: string }; answer: 'true' | 'false' };
  /** The tests that come before a day's workout. */
  stringtest_fitness_tests_load_for_adaptive_workout_mobile: {
    sent: OfDay & Language & { os_type: Noted };
    answer: DueTests | 'false';
  };

  /** The data of all charts, up to today where the user is: phones tell their `time_zone` with other requests. */
  dashboard_data_wenlo: { sent: UserOfVersion; answer: { dashboard_data: Charts } };
}
