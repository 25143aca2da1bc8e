import { QVApp } from '../../app';
import { app_horizontal_version, languageFields } from '../../common/device';
import type { WriteKind } from '../../net';
import type { FieldsOf } from '../../platform/data';
import { after_changes } from './followers';

const rating = {
  date_holder: 'text',
  ex_order: 'int',
  ex_id: 'int',
  instanceNumber: 'int',
  /** From "1" for very easy to "5" for all that was possible. */
  setDifficultyRating: 'text',
  modality: 'text',
  weightInLastSet: 'text',
  repsInLastSet: 'text',
  timeInLastSet: 'text',
  /** The weight's, which may be others by the time it is sent. */
  measurement_system: 'text',
} as const;
export type RatedSet = FieldsOf<typeof rating>;

export const rated_set: WriteKind<RatedSet, 'stringtest_adaptive_progression_feedback_intraset'> = {
  name: 'rated_set',
  fields: rating,
  script: 'stringtest_adaptive_progression_feedback_intraset',
  // It holds no set up.
  subject: ({ date_holder, ex_order, instanceNumber }) =>
    `rating ${date_holder} ${ex_order} ${instanceNumber}`,
  newest_only: true,
  // What an exercise becomes follows from its latest rating.
  one_at_a_time: true,
  form: rated => ({
    ...QVApp.net.commonFields(),
    ...languageFields(),
    ...rated,
    workout_date: rated.date_holder,
    app_horizontal_version,
    type: 'adaptive_progression',
  }),
  isAnswer: reply => reply.includes('user_message_id'),
  afterwards: (rated, reply) => after_changes.setRated?.(rated, reply),
};

/** Tells the coach how hard a set was. */
export function sendRating(rated: RatedSet): void {
  QVApp.net.makeWrite(rated_set, rated);
}
