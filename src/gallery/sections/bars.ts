/*
 * Shows the bars of the interface outside their usual places, built by the functions that `ui`
 * exports. Where a description is spread into a new object, `docked` or `laid_over` can be
 * overridden for this copy alone. The last entry is a function, which acts on what is already on
 * screen.
 */
import { find } from '../../platform/screen';
import { changeFloatingBar, dayButton, sheetBar, viewedDayText } from '../../ui';
import { floatingDate } from '../../ui/date_header';
import { floatingBar } from '../../ui/floating_bar';
import { navigationBar } from '../../ui/main_view';
import type { Section } from '../section';

export const section: Section = {
  Navigation: { ...navigationBar(), docked: undefined },
  'Toolbar of a sheet': { ...sheetBar('short_sheet', 'Add exercise'), docked: undefined },
  'Long title': {
    ...sheetBar('other_sheet', 'Single-leg Romanian deadlift with a kettlebell'),
    docked: undefined,
  },
  'Floating bar': {
    ...floatingBar(),
    laid_over: false,
    listeners: {
      initialize: () => changeFloatingBar({ hidden: false, title: 'Squat', right_button: 'remove' }),
    },
  },
  'Viewed day': {
    layout: 'horizontal',
    align: 'center',
    items: [dayButton('backward'), viewedDayText(), dayButton('forward')],
  },
  'Another day on every page': { height: 64, items: [floatingDate()] },
  'New insights': () => {
    const badge = find('more_context_button')?.query('#active_notification_count');
    // Ends quietly if the button or its badge is not on screen.
    if (!badge) return;
    badge.textContent = '3';
    badge.hidden = false;
  },
};
