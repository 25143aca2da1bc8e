/*
 * Describes a hidden layer with a title above sample days, built from a fixed list of weekdays and
 * not from any answer.
 */
import './plan_outline.css';
import type { Weekday } from '../../../protocol';
import { shortWeekday } from '../../common/days/weekday_text';
import { type Markup, markup, richText } from '../../platform/markup';
import type { Description } from '../../platform/screen';

const days: readonly Weekday[] = ['mon', 'wed', 'fri'];

const comingDay = (day: Weekday): Markup =>
  markup`<div><b>${shortWeekday(day)}</b><span style="background-image: url(resources/images/register/coming_days.webp)"></span></div>`;

/** Shows beneath the questions what will come of the answers. The plan takes its place. */
export function planOutline(): Description {
  // It starts hidden, so whoever adds it must also show it. Both parts are aria-hidden, which
  // keeps screen readers from announcing the sample days as a real plan.
  return {
    id: 'plan_outline',
    laid_over: true,
    hidden: true,
    show_motion: { kind: 'fade' },
    content: markup`<div class="in_row plan_outline_title" aria-hidden="true"><span class="disc plan_sign ion-android-calendar"></span>${richText('workout_your_projected_regimen')}</div><div class="coming_days" aria-hidden="true">${days.map(comingDay)}</div>`,
  };
}
