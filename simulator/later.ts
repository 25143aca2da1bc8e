import type { Endpoint, Reply } from './call';
import { encodeReply } from './encode';
import { music } from './music';
import { dayReply } from './workouts';

const answer =
  (reply: Reply): Endpoint =>
  () =>
    reply;
const nothing = answer('');
const emptyList = answer([]);

/** What belongs to screens still to come: each answers as if there were nothing to show. */
export const laterEndpoints: Record<string, Endpoint> = {
  stringtest_adaptive_progression_feedback_intraset: call =>
    `${encodeReply(dayReply(call))}[{'user_message_id':''}]`,
  music_load_available_files: answer([music]),
  profile_exercise_exclusions_load_mobile: emptyList,
  stringtest_workouts_switch_exercise_mobile: answer('null'),
  workouts_substitute_exercise_change_mobile_test: nothing,

  stringtest_fitness_tests_main_load_mobile: emptyList,
  stringtest_fitness_tests_details_load_mobile: emptyList,
  fitness_test_check_passfail: answer('false'),
  stringtest_fitness_tests_load_for_adaptive_workout_mobile: answer('false'),
  dashboard_data_wenlo: answer({ dashboard_data: {} }),
  notifications_display_all_mobile: emptyList,
  notifications_display_single: answer('not_tier_1_not'),
  notifications_display_bulk: nothing,
  notifications_check_single: answer('no_notifications'),
  notifications_mark_as_viewed: nothing,
  stringtest_healthdata_save_bulk: nothing,
  wearable_disconnect_user: nothing,
  wearables_check_total_steps: answer('0'),
};
