import { QVApp } from '../app';
import { is_questionnaire_open, noteQuestionnaire } from '../common/screen/questionnaire';
import * as stored from '../common/stored';
import { Container, type Description, find } from '../platform/screen';
import type { Room } from '../projected_plan';

/** Where a questionnaire has room for the coming plan: beneath all panes but the first and the last one. */
export function roomForPlan(): Room | undefined {
  const questionnaire = find('wizard_carousel', Container);
  const pane = questionnaire?.activeItem?.id;
  if (!questionnaire || pane === 'intro_pane' || pane === questionnaire.own.last_pane) return undefined;
  const first = find('register_tab', Container);
  if (first) return { kind: 'questionnaire', host: first };
  const host = find('wizard_carousel_sheet', Container);
  return host && { kind: 'tests', host };
}

/** Only who manages the schedule is asked for its details. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({
    quorva_managed_schedule: {
      follow: ({ text }) => askForSchedule(text === '0'),
      arrived({ text }) {
        if (text === '0' && is_questionnaire_open) QVApp.settings.showWeeklyTime();
      },
    },
  });
}

/** Whether the questionnaire goes on with the details of the schedule, before the sign-up. */
function askForSchedule(wanted: boolean): void {
  const questionnaire = find('wizard_carousel', Container);
  const details = questionnaire?.findInside('schedule2');
  if (!wanted) details?.destroy();
  else if (!details)
    questionnaire?.add(QVApp.settings.scheduleQuestionsPane(), questionnaire.items.length - 1);
}

/** Shows the login in place of the questionnaire, and over it the way back. */
export function showInsteadOfQuestionnaire(login: Description, way_back: Description): void {
  const tab = find('register_tab', Container);
  if (!tab) return;
  endQuestionnaire();
  // Who comes back from there begins at the front.
  stored.questionnaire_page.forget();
  tab.hide(false);
  tab.removeAll({ docked: true });
  tab.addAll([{ id: 'wizard_questions_carousel', docked: 'top', items: [way_back] }, login]);
  tab.show();
}

/** The questionnaire is about to go, and tells nobody of its panes any more. */
export function endQuestionnaire(): void {
  find('wizard_carousel')?.clearListeners();
  noteQuestionnaire(false);
  QVApp.projected_plan.leaveAnswers();
}
