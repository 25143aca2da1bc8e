import type { Sent } from '../../../protocol';
import { QVApp } from '../../app';
import { current_day } from '../../common/days';
import { app_horizontal_version, user_id } from '../../common/device';
import type { WriteKind } from '../../net';
import type { FieldsOf } from '../../platform/data';
import { exerciseSubject } from './exercise_writes';
import { after_changes } from './followers';

/** What a day can be planned anew for, with what the server is told besides the day. */
interface Wishes {
  /** For another place. */
  workouts_modify_based_on_current_location: { gymOrHome: 'gym' | 'home' };
  /** Without the workout that it has. */
  workouts_missed_reoptimize: Record<never, never>;
  /** For the minutes that the user has; without any, for as many as ever. */
  workouts_build_new: { time_available: string };
  /** With a further workout behind its own. */
  workouts_mobile_exercise_more: Sent<'workouts_mobile_exercise_more'>;
}

export interface NewPlan<Name extends keyof Wishes = keyof Wishes> {
  script: Name;
  date_holder: string;
  /** On which day the user wanted it. */
  asked_on: string;
  wish: Wishes[Name];
}

/** A day that is to be planned anew. One that is over by the time it can be sent stays as it was. */
export const new_plan: WriteKind<NewPlan, keyof Wishes> = {
  name: 'new_plan',
  fields: { script: 'text', date_holder: 'text', asked_on: 'text', wish: 'value' },
  script: ({ script }) => script,
  subject: ({ date_holder }) => planSubject(date_holder),
  newest_only: (newer, older) => newer.script === older.script,
  // A further workout is asked for three times, as any day's.
  repeats: ({ script }) => (script === 'workouts_mobile_exercise_more' ? 2 : 1),
  form: ({ date_holder, asked_on, wish }) =>
    date_holder < current_day && asked_on !== current_day
      ? undefined
      : {
          ...QVApp.net.commonFields(),
          app_horizontal_version,
          date_holder,
          ...(wish as Wishes['workouts_build_new']),
        },
  afterwards(plan, reply) {
    // The last of several brings the day.
    if (!isPlanAwaited(plan.date_holder)) after_changes.dayPlanned?.(plan, reply);
  },
  refused(plan) {
    // Another length is asked for as a workout that is missed, and one that takes its place.
    if (plan.script === 'workouts_missed_reoptimize')
      QVApp.net.withdrawWrites(new_plan, ({ date_holder }) => date_holder === plan.date_holder);
    after_changes.planRefused?.(plan);
  },
};

const planSubject = (day: string) => `plan ${day}`;

/** Has the server plan a day anew. */
export function sendNewPlan<Name extends keyof Wishes>(
  date_holder: string,
  script: Name,
  wish: Wishes[Name],
): void {
  QVApp.net.makeWrite(new_plan, { script, date_holder, asked_on: current_day, wish });
}

/**
 * The user does a set, and so hasn't missed that workout after all. Where the server may have heard of it, it plans the day
 * again.
 */
export function takeBackMissed(day: string): void {
  const isMeant = ({ date_holder, script }: NewPlan) =>
    date_holder === day && script === 'workouts_missed_reoptimize';
  if (!QVApp.net.waitingWrites(new_plan).some(isMeant)) return;
  QVApp.net.withdrawWrites(new_plan, isMeant);
  if (!isPlanAwaited(day)) sendNewPlan(day, 'workouts_build_new', { time_available: '' });
}

/** Whether the server still has to plan a day anew. */
export function isPlanAwaited(day: string): boolean {
  return QVApp.net.waitingWrites(new_plan).some(({ date_holder }) => date_holder === day);
}

const replacement = { exOrder: 'int', ex_id: 'int', new_ex_id: 'int', date_holder: 'text' } as const;
export type Replacement = FieldsOf<typeof replacement>;

/** Another exercise of the library in the place of one. What was done of that before goes first; what is done after, counts. */
export const replaced_exercise: WriteKind<Replacement, 'workouts_substitute_exercise_change_mobile_test'> = {
  name: 'replaced_exercise',
  fields: replacement,
  script: 'workouts_substitute_exercise_change_mobile_test',
  subject: ({ date_holder, exOrder }) => exerciseSubject(date_holder, exOrder),
  form: exercise => ({ mobileSite: true, user_id, ...exercise }),
  afterwards: exercise => after_changes.exerciseReplaced?.(exercise),
  refused: exercise => after_changes.replacementRefused?.(exercise),
};

/** Has the server put another exercise in the place of one. */
export function sendReplacement(exercise: Replacement): void {
  // One that was chosen before, and has got no reply, may stand there by now.
  const before = QVApp.net.waitingWrites(replaced_exercise).findLast(other => isSamePlace(other, exercise));
  QVApp.net.makeWrite(replaced_exercise, { ...exercise, ex_id: before?.new_ex_id ?? exercise.ex_id });
}

/** Whether the server still has to replace an exercise. */
export function isReplacementAwaited(exercise: Replacement): boolean {
  return QVApp.net.waitingWrites(replaced_exercise).some(other => isSamePlace(other, exercise));
}

const isSamePlace = (one: Replacement, other: Replacement) =>
  one.exOrder === other.exOrder && one.date_holder === other.date_holder;
