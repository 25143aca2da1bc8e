import type { Charts } from './charts';
import type {
  Edition,
  Json,
  Language,
  Noted,
  Nothing,
  OfDay,
  User,
  UserOfVersion,
  ZeroOrOne,
} from './fields';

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
  /** A number that the app has a look and an order for, such as "64" after a workout. */
  template_id: string;
  /** The setting or the moment that it explains, such as "goal" or "completed_workout". */
  type: string;
  /** Whether the user has seen it. */
  viewed: ZeroOrOne;
  /** A sentence. */
  short_text: string;
  /** Paragraphs in markup, `<p>…</p>`. */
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
  /**
   * How it is answered, and how that is judged: `two_choice` and `pass_fail`, `select` and `tier`, `input` and `complement`.
   */
  data_type?: 'two_choice' | 'select' | 'input';
  analysis_type?: 'pass_fail' | 'tier' | 'complement';
  /** Its place in the family. The app's list goes by `id`. */
  print_order_in_sub_family: number;
  /** The instructions: what each paragraph is about, such as "set-up", and its text. */
  desc_type: string[];
  desc_content: string[];
  /** Whether the latest result was a poor one. */
  failed: boolean;
  hidden?: boolean;
}

/** A level of a test, one of its two answers, or the test that its result is compared with. */
export interface FitnessTestDetail {
  /** The row's own number. */
  i: number;
  /** The test's. */
  id: number;
  /** "tier" for a level, "pass_fail_options" for an answer, "complement" for the other test. */
  type: string;
  name: string;
  /** Its place, from 1 on. */
  order: number;
  /** The level, from 1 on. Of two answers 1 is the poor one, and 0 the good one. Or the number of the other test. */
  value: number;
  /** The exercise of a level, by its `ex_id`, else 0. */
  detail: number;
  img_url?: string;
  desc_type?: string[];
  desc_content?: string[];
  instructions?: number;
}

/** The tests that are due, and all that the app shows of them. */
export interface DueTests {
  /** By its id whether each was taken: `{ "148": "0" }`. */
  tests_today: Record<string, string>[];
  test_data_main: FitnessTest[];
  test_data_details: FitnessTestDetail[];
}

interface AskedTests extends User, Edition, Language {}

/** What the coach explains, tests and counts. */
export interface InsightScripts {
  /** All insights of the user, the newest first. */
  notifications_display_all_mobile: { sent: OfDay; answer: Insight[] };
  /** The insight for a moment, or for an answer that the user has just given. "not_tier_1_not": there is nothing to say. */
  notifications_display_single: {
    sent: OfDay & {
      /** The moment, "completed_workout" or "quorva_101_full"; empty for an answer. */
      text_explanation_key: string;
      /** The answer as in `answers.ts`: its type, value and group. Empty for a moment. */
      type: string;
      text: string;
      category: string;
      /** How a fitness test was answered: "two_choice", "select" or "input". */
      category_2nd_tier: Noted;
    };
    answer: Insight[] | 'not_tier_1_not';
  };
  /** Makes the first insights from all that a new user has answered. */
  notifications_display_bulk: {
    sent: OfDay & {
      /** The answers, each by its type. */
      notifications_bulk: Json<Record<string, { type: string; text: string; category: string }>>;
    };
    answer: Nothing;
  };
  /** What the server has kept back for the next start. */
  notifications_check_single: { sent: OfDay; answer: Insight[] | 'no_notifications' };
  /** The user has seen all insights. */
  notifications_mark_as_viewed: { sent: OfDay; answer: Nothing };

  /** All fitness tests. */
  stringtest_fitness_tests_main_load_mobile: { sent: AskedTests; answer: FitnessTest[] };
  /** The levels and answers of all fitness tests. */
  stringtest_fitness_tests_details_load_mobile: { sent: AskedTests; answer: FitnessTestDetail[] };
  /** Whether the latest result of a test was a poor one. */
  fitness_test_check_passfail: { sent: User & { test_id: string }; answer: 'true' | 'false' };
  /** The tests that the user should take before a day's workout, or "false". */
  stringtest_fitness_tests_load_for_adaptive_workout_mobile: {
    sent: OfDay & Language & { os_type: Noted };
    answer: DueTests | 'false';
  };

  /** The data of all charts, up to the user's own today: the phone tells its `time_zone` with other requests. */
  dashboard_data_wenlo: { sent: UserOfVersion; answer: { dashboard_data: Charts } };
}
