import type { Unread, WeekExercise } from '../../protocol';
import { QVApp } from '../app';
import { weekdays } from '../common/days';
import { createStore, findStore } from '../platform/data';
import { LateCode } from '../platform/late_code';
import { find, List } from '../platform/screen';
import { now } from '../platform/tasks';
import type { PreferenceChange } from '../preferences';
import type { ExerciseInfo } from '../training/session/exercises';
import {
  arrive,
  changePlan,
  coming_plan,
  followPlan,
  leave,
  miss,
  type Plan,
  renew,
  rest,
  take,
  turnPage,
} from './coming_plan';
import { makeRoom } from './make_room';
import { hideMissingDrawing, noteMissingDrawing } from './missing_drawing';
import { planWorkOf } from './plan_work';
import { findRoomBy, hasStatusLine, isSeen, type Room, roomOfMoment } from './rooms';

export type { Room };

/** Where nobody waits for it, a plan that comes later than this, in ms, has nothing to do with what the user is doing. */
const patience = 10_000;

/**
 * What draws the plan, which no start needs. Whenever it comes, it draws what is to be seen then: there is room for that
 * from the answer on.
 */
const drawing = new LateCode(async () => {
  const code = await import('./drawing').catch(error => {
    noteMissingDrawing();
    throw error;
  });
  hideMissingDrawing();
  code.drawComingPlan();
  return code;
});

/** Fetches what draws the plan, so that the first answer's is shown at once. */
export const prepareDrawing = (): Promise<unknown> => drawing.load();

/** Creates the store of the projected plan, empty: the week as the server would make it from the answers so far. */
export function createPreviewStore(): void {
  createStore<ExerciseInfo>({
    id: 'wizard_exercises_store',
    record: 'Exercise_Info',
    // The text begins with the number of the day.
    group: { by: 'day_of_week_display' },
    sorters: [{ by: 'ex_index' }],
  });
}

/**
 * From now on the plan that follows from an answer comes up where that was given. Each of the ways finds one kind of
 * place, if the user is there; whose screen lies over the others comes first.
 */
export function followAnswers(ways_to_room: readonly (() => Room | undefined)[]): void {
  findRoomBy(ways_to_room);
  followPlan(makeRoom);
  void QVApp.preferences.followAnswers({ answered, arrived, delayed: ({ time }) => changePlan(miss(time)) });
}

function answered(given?: PreferenceChange): void {
  const work = given && planWorkOf(given);
  const room = work && roomOfMoment();
  if (!room) return;
  const { type, text, time } = given;
  changePlan(take({ type: type.toLowerCase(), text: text.toLowerCase(), work, time, room }));
  void drawing.bring();
}

function arrived(given: PreferenceChange, reply: string): void {
  const { time, source, bypass_plan_change } = given;
  const plan = readPlan(reply);
  if (plan === undefined) return changePlan(miss(time));
  if (source === 'healthkit' || bypass_plan_change) return changePlan(renew(plan));
  const room = coming_plan.answer?.room;
  const is_wanted = room && isSeen(room) && (hasStatusLine(room) || now() - time < patience);
  changePlan(is_wanted ? arrive(time, plan) : rest(time));
}

/** The exercises of a reply; undefined for an error page and the like. */
function readPlan(reply: string): Plan | undefined {
  if (QVApp.net.decodeReply(reply) === null) return null;
  return QVApp.net.decodeRows<WeekExercise>(reply, isDrawn);
}

/** A tile stands on a day, and says how much is done. */
function isDrawn(exercise: Unread<WeekExercise>): boolean {
  const { ex_id, day_of_week, day_of_week_display, protocol_summary } = exercise;
  const is_on_day = weekdays.some(day => day === day_of_week) && !!day_of_week_display;
  return is_on_day && Number(ex_id) > 0 && typeof protocol_summary === 'string';
}

/** The next question comes up on the same screen. */
export function turnToNextQuestion(): void {
  changePlan(turnPage);
}

/** The user leaves a place where something is asked, or whichever it is: what was answered there shows nothing more. */
export function leaveAnswers(kind?: Room['kind']): void {
  changePlan(leave(kind));
  if (!coming_plan.answer) hideMissingDrawing();
}

/** Takes in the week as it is planned now. The next answer's plan begins there. */
export function takeInWeek(week: object[]): void {
  findStore('wizard_exercises_store')?.replaceAll(week.filter(isDrawn));
  find('wizard_training_plan', List)?.refresh();
}

/** Turns the exercise list of the viewed day into what its store holds now, row by row. */
export function walkToNewDay(): void {
  drawing.whenThere.walkToPlan('training_menu');
}

/** The user goes on to another day in the middle of that. */
export function endWalkToNewDay(): void {
  drawing.there?.endWalk('training_menu');
}
