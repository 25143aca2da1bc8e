import { QVApp } from '../app';
import { noteQuestionnaire } from '../common/screen/questionnaire';
import * as stored from '../common/stored';
import { Container, type Description, find } from '../platform/screen';
import type { Room } from '../projected_plan';

/** Where a questionnaire has room for the coming plan: beneath each question. */
export function roomForPlan(): Room | undefined {
  if (!find('wizard_carousel', Container)?.activeItem?.own.question.topic) return undefined;
  const first = find('register_tab', Container);
  if (first) return { kind: 'questionnaire', host: first };
  const host = find('wizard_carousel_sheet', Container);
  return host && { kind: 'tests', host };
}

/** Shows the login in place of the questionnaire, and over it the way back. */
export function showInsteadOfQuestionnaire(login: Description, way_back: Description): void {
  const tab = find('register_tab', Container);
  if (!tab) return;
  endQuestionnaire();
  // A user who comes back from there begins at the front.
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
