import { QVApp } from '../../../app';
import { viewed_day } from '../../../common/days';
import { exerciseOf } from '../../session/day';
import { session } from '../../session/session';
import { awaitOneRmRange, type OneRmRange, showOneRmRange } from './one_rm_strip';

let last_asked = 0;

/** Asks for the range of the exercise in front, and has it drawn. A reply that comes too late changes nothing. */
export async function downloadOneRmRange(): Promise<void> {
  const ex_order = session.in_front;
  if (ex_order === undefined) return;
  const asked = ++last_asked;
  const { net } = QVApp;
  if (isLifted(ex_order) && net.isOnline()) awaitOneRmRange();
  else showOneRmRange(undefined);
  const reply = await net.postWithRetry(
    'training_plan_generate_1RM_weight_range',
    () => ({ ...net.commonFields(), workout_date: viewed_day, ex_order }),
    { counter: 'get_one_rm_range' },
  );
  if (asked !== last_asked) return;
  const range = reply.ok && net.decodeReply(reply.text);
  showOneRmRange(isRange(range) ? range : undefined);
}

/** Whether a weight is planned: then there is most likely something to tell. */
function isLifted(ex_ord: number): boolean {
  return Number(exerciseOf(ex_ord)?.get('protocol')[1]?.weight) > 0;
}

/** What was predicted no longer holds, also if it is still on its way. */
export function forgetOneRmRange(): void {
  last_asked++;
  showOneRmRange(undefined);
}

function isRange(value: unknown): value is OneRmRange {
  return typeof value === 'object' && value !== null && 'median' in value;
}
