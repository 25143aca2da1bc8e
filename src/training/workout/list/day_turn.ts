import { viewed_day } from '../../../common/days';
import { device_type } from '../../../common/device';
import { type Component, find, page_duration, page_easing, wantsCalm } from '../../../platform/screen';

/** What stands beside the list on a tablet belongs to the day as well. */
const columns_beside = ['exercises_carousel', 'ex_info_sheet'];

/** The day that was last drawn in the list's place. */
let drawn = '';

/** What the viewed day has in the list's place was drawn. That of another day comes from where this one lies; tells whether it does. */
export function turnToDay({ element }: Component, is_seen: boolean): boolean {
  const before = drawn;
  drawn = viewed_day;
  if (!before || before === drawn || !is_seen || wantsCalm()) return false;
  const way = before < drawn ? 25 : -25;
  const beside = device_type === 'Tablet' ? columns_beside : [];
  // It is there from the first picture on: nothing lies beneath that it could fade in over.
  for (const part of [element, ...beside.map(id => find(id)?.query(':scope > .q-body'))]) {
    part?.animate(
      { transform: [`translateX(${way}%)`, 'none'] },
      { duration: page_duration, easing: page_easing },
    );
  }
  return true;
}
