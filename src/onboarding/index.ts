import { QVApp } from '../app';
import { app_horizontal_version } from '../common/device';
import { LateCode } from '../platform/late_code';
import { find } from '../platform/screen';

export { openQuestionnaire, scheduleSignUpReminders, whenAsked } from './entry';
export {
  endQuestionnaire,
  roomForPlan,
  showInsteadOfQuestionnaire,
} from './register_tab';
export { prepareQuestionnaire } from './shared';

const after_sign_up = new LateCode(() => import('./after_sign_up'));

/** Asks whether the user has time for a few fitness tests now. */
export async function askForTests(): Promise<void> {
  if (app_horizontal_version === 'nutrition') return;
  (await after_sign_up.bring()).askForTests();
}

/** The same for a user who wanted to be reminded of them, once they are free for it. */
export async function askForTestsWhenFree(): Promise<void> {
  const { askForTests } = await after_sign_up.bring();
  QVApp.ui.whenUserIsFree(['exercise_list'], askForTests);
}

/** Whether the guide lies over the app. */
export function isGuideOpen(): boolean {
  return find('app_guide_page') !== undefined;
}

/** Greets a new user, who comes to the app once the guide is closed. */
export async function openGuide(openApp: () => void): Promise<void> {
  try {
    (await after_sign_up.load()).openGuide(openApp);
  } catch (error) {
    openApp();
    throw error;
  }
}
