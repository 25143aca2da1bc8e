import { Followed } from '../platform/followed';
import { now, RestartableTask } from '../platform/tasks';
import type { PlanWork } from './plan_work';
import type { Room } from './rooms';

/** The exercises of a week as the server sends them; null when it plans none. */
export type Plan = readonly object[] | null;

/** An answer from which another plan follows. Type and text are in small letters. */
export interface Answer {
  readonly type: string;
  readonly text: string;
  readonly work: PlanWork;
  /** In ms: what follows on the screen is paced from here. */
  readonly time: number;
  /** Where it was given. The plan is shown there, and nowhere else. */
  readonly room: Room;
}

/** The plan that follows from the latest answer. All that is seen of it is drawn from here. */
export interface ComingPlan {
  /** The latest answer, until the user leaves the place where it was given. */
  readonly answer?: Answer | undefined;
  /** The plan is being fitted to it: by the server, then on the screen. */
  readonly is_at_work: boolean;
  /** No plan has come for it: the one that is shown follows from earlier answers. */
  readonly is_outdated?: boolean;
  /** What stands on the screen, or is turned to there: from the first reply until the user closes or leaves it. */
  readonly plan?: Plan | undefined;
}

const nothing_coming: ComingPlan = { is_at_work: false };

export let coming_plan = nothing_coming;

export type Step = (before: ComingPlan) => ComingPlan;

/** What is on the screen of it. */
const drawn = new Followed(nothing_coming);

/** Takes the coming plan a step on, and tells all who draw from it. */
export function changePlan(step: Step): void {
  const before = coming_plan;
  coming_plan = step(before);
  if (coming_plan === before) return;
  const { answer } = coming_plan;
  // On a page of the settings it covers what could be ticked next.
  if (answer?.room.kind === 'settings' && isShown(coming_plan) && !isShown(drawn.now))
    later.start(answer.time + time_to_tick_on - now());
  else draw();
}

/** A user who has ticked nothing for so long, in ms, is done. */
const time_to_tick_on = 2000;

const later = new RestartableTask(draw);

function draw(): void {
  later.cancel();
  drawn.change(() => coming_plan);
}

const isShown = ({ is_at_work, plan }: ComingPlan): boolean => is_at_work || plan !== undefined;

/** Hears of what there is already, and of each change. */
export function followPlan(draw: (now: ComingPlan, before: ComingPlan) => void): void {
  void drawn.follow(draw);
  draw(drawn.now, nothing_coming);
}

// The steps

/** A newer answer takes the place of an older one. The plan stays on the same screen, until the new one arrives. */
export const take =
  (answer: Answer): Step =>
  before => ({
    answer,
    is_at_work: true,
    is_outdated: before.is_outdated ?? false,
    plan: before.answer?.room.host === answer.room.host ? before.plan : undefined,
  });

/** Does something about the answer of that moment, unless it is outdated or left. */
const ofAnswer =
  (time: number, facts: Partial<ComingPlan>): Step =>
  before =>
    before.answer?.time === time ? { ...before, ...facts } : before;

/** The plan that follows from an answer has arrived, and is still to be shown. */
export const arrive = (time: number, plan: Plan): Step =>
  ofAnswer(time, { plan, is_at_work: true, is_outdated: false });

/** The plan stands, or nothing more comes of the answer for now. */
export const rest = (time: number): Step => ofAnswer(time, { is_at_work: false });

/** The server is out of reach, or has sent something else than a plan. */
export const miss = (time: number): Step => ofAnswer(time, { is_at_work: false, is_outdated: true });

/** What the app has set by itself changes the plan that is shown, and brings none up. */
export const renew =
  (plan: Plan): Step =>
  before =>
    before.plan === undefined ? before : { ...before, plan, is_outdated: false };

/** The user wants to see no plan until the next answer. */
export const close: Step = before => ({ ...before, plan: undefined, is_at_work: false, is_outdated: false });

/** The next question comes up on the same screen: the plan stays, and tells of no answer any more. */
export const turnPage: Step = before =>
  before.answer ? { ...before, answer: { ...before.answer, type: '', text: '' } } : before;

/** The user leaves such a place, or whatever it is: what was answered there is over. */
export const leave =
  (kind?: Room['kind']): Step =>
  before =>
    !before.answer || (kind && kind !== before.answer.room.kind) ? before : nothing_coming;
