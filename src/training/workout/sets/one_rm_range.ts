import { QVApp } from '../../../app';
import { todays_date } from '../../../common/days';
import { activeCard } from '../day';

/** What the user could lift once, in their unit, as far as it can be predicted. */
interface OneRmRange {
  whisker_min: number;
  floor: number;
  median: number;
  ceiling: number;
  whisker_max: number;
}

/** The range of the exercise on the information page; undefined until it is in, and when there is none. */
export let one_rm_range: OneRmRange | undefined;

let last_asked = 0;

/** Asks for the range of the exercise in front, and has it drawn. A reply that comes too late changes nothing. */
export async function getOneRmRange(): Promise<void> {
  const ex_order = activeCard()?.own.ex_ord;
  if (ex_order === undefined) return;
  const asked = ++last_asked;
  showRange(undefined);
  const { net } = QVApp;
  const reply = await net.postWithRetry(
    'training_plan_generate_1RM_weight_range.php',
    () => ({ ...net.commonFields(), workout_date: todays_date, ex_order }),
    { counter: 'get_one_rm_range', resends: 1 },
  );
  if (asked !== last_asked || !reply.ok) return;
  const range = net.decodeReply(reply.text);
  if (isRange(range)) showRange(range);
}

/** What was predicted no longer holds, also if it is still on its way. */
export function forgetOneRmRange(): void {
  last_asked++;
  showRange(undefined);
}

function isRange(value: unknown): value is OneRmRange {
  return typeof value === 'object' && value !== null && 'median' in value;
}

function showRange(range: OneRmRange | undefined): void {
  one_rm_range = range;
  QVApp.exercises.setOneRmSize();
}
