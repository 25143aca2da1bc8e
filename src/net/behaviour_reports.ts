import { formatYmdHis } from '../platform/dates';
import { today } from '../platform/tasks';
import { commonFields, postWithRetry } from './request';

/** Reports where a touch landed, in the web view's pixels. */
export function reportTap(type: string, x: number, y: number, source: string): void {
  void postWithRetry(
    'store_tap_behavior',
    () => ({
      ...commonFields(),
      tracking_type: type,
      x_pos: x,
      y_pos: y,
      page_source: source,
      script_time: formatYmdHis(today()),
    }),
    { counter: 'store_tap_data' },
  );
}

/** Reports how far a page was scrolled: where the scroll ended, how far it got and how far it could. */
export function reportScroll(
  page: string,
  value: number,
  max_value: number,
  max_possible_value: number,
): void {
  void postWithRetry(
    'store_scroll_behavior',
    () => ({
      ...commonFields(),
      page,
      final_scroll: value,
      max_user_scroll: max_value,
      max_possible_scroll: max_possible_value,
    }),
    { counter: 'store_scroll_data' },
  );
}
