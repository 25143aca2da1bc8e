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

  dashboard_data_wenlo: answer({ dashboard_data: {} }),
};
