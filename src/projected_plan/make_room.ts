import { a_frame } from '../common/screen/constants';
import type { Container } from '../platform/screen';
import { after } from '../platform/tasks';
import type { ComingPlan } from './coming_plan';
import { hasStatusLine } from './rooms';

/**
 * A screen makes room from the answer on, so that nothing moves when the plan comes. Where a way on stands above it,
 * that stays there, too, if none can be had.
 */
export function makeRoom({ answer, plan, is_at_work, is_outdated }: ComingPlan, before: ComingPlan): void {
  const left = before.answer?.room.host;
  if (left !== answer?.room.host) for (const cls of ['with_plan', 'plan_awaited']) left?.removeClass(cls);
  if (!answer) return;
  const { host, kind } = answer.room;
  const had_room = host.hasClass('with_plan') || hasStatusLine(answer.room);
  host.toggleClass('with_plan', is_at_work || plan !== undefined || (kind !== 'settings' && !!is_outdated));
  host.toggleClass('plan_awaited', is_at_work && plan === undefined);
  if (!had_room) after(a_frame, () => keepKeysInSight(host));
}

/** The room for the plan may cover what has the keys, which then moves into sight. Nothing moves under a finger. */
function keepKeysInSight({ element }: Container): void {
  const focused = element.querySelector(':focus-visible');
  if (!focused) return;
  const { x, y, width, height } = focused.getBoundingClientRect();
  // The room is a part of the screen itself, over all that stands there.
  const is_covered = document.elementFromPoint(x + width / 2, y + height / 2) === element;
  if (is_covered) focused.scrollIntoView({ block: 'center', behavior: 'smooth' });
}
