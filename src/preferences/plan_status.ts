import { QVApp } from '../app';
import { standard_ripple_delay } from '../common/constants';
import { type Content, markup, richText } from '../platform/markup';
import { find } from '../platform/screen';
import { RestartableTask } from '../platform/tasks';
import type { TextKey } from '../res';
import { isOwnAnswer, kindOf } from './answer_kinds';
import type { PreferenceChange } from './preference_change';

/** A bar that runs without an end in sight. */
const indeterminate_loading_indicator = markup`<div class="indeterminate_loading_container"><div class="progress"><div class="indeterminate"></div></div></div>`;

/** The banner's status line: the latest answer as a picture and in words, and whether the plan is being made. */

let is_test = false;
const working = new RestartableTask(showWork, 319 + standard_ripple_delay);

/** Shows an answer, and soon that the plan is being fitted to it. */
export function showChange(change: PreferenceChange): void {
  const status = find('new_notification_status');
  if (!status) return;
  if (isOwnAnswer(change)) {
    Object.assign(status.own, { type: change.type, text: change.text });
    showTitle(richText('workout_your_projected_regimen'));
  }
  is_test = kindOf(change).is_test ?? false;
  working.start();
}

/** Shows the latest answer at rest. */
export function settleStatus(): void {
  working.cancel();
  const picture = QVApp.onboarding.getProjectedPlanIcon();
  if (picture) find('notification_icon_status')?.setContent(picture);
  showTitle(richText('workout_your_projected_regimen'));
}

function showTitle(title: Content): void {
  const clue = QVApp.onboarding.getProjectedRegimenNotificationText();
  find('notification_text_status')?.setContent(markup`${title}${clue}`);
}

function showWork(): void {
  const icon = find('notification_icon_status');
  let title: TextKey = is_test ? 'basic_words_adapting' : 'basic_words_tailoring';
  if (icon && !icon.query('.loading_visualization') && !QVApp.settings.areSettingsBuilt()) {
    const picture = QVApp.onboarding.getProjectedPlanIcon(undefined, undefined, true);
    if (!picture && !is_test) title = 'workout_your_projected_regimen';
    const shown = picture
      ? markup`${picture}${indeterminate_loading_indicator}`
      : markup`<div class="icon-font-div qv-icon-cognitive-health"></div>`;
    icon.setContent(markup`<div class="loading_visualization">${shown}</div>`);
  }
  showTitle(richText(title));
}
