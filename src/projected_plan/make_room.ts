import { a_frame } from '../common/constants';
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
  const keepInSight = had_room ? undefined : holdAnswer(host);
  host.toggleClass('with_plan', is_at_work || plan !== undefined || (kind !== 'settings' && !!is_outdated));
  host.toggleClass('plan_awaited', is_at_work && plan === undefined);
  if (keepInSight) after(a_frame, keepInSight);
}

/**
 * The room for the plan may take the place of what has the keys, which then moves into sight. Nothing moves under a
 * finger, and on a page that has kept the room.
 */
function holdAnswer(host: Container): (() => void) | undefined {
  const answered = host.query(':focus-visible');
  const page = answered?.closest('.q-scroll-vertical');
  if (!answered || !page) return undefined;
  const height = page.clientHeight;
  return () => {
    if (page.clientHeight < height) answered.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  };
}
