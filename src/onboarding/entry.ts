import { QVApp } from '../app';
import { addBodyClass } from '../common/device/body_classes';
import { showBasicError } from '../common/screen/dialogs';
import * as stored from '../common/stored';
import { LateCode } from '../platform/late_code';
import { askForMissingFiles, restartForFiles, untilThere } from '../platform/missing_files';

export const { scheduleSignUpReminders } = new LateCode(() => import('./sign_up_reminders')).whenThere;

/** Leads a user who isn't signed in to their plan. While the page's own first pane waits for a tap, nothing is built. */
export function openQuestionnaire(): void {
  const bucket = stored.ab_test_type.get();
  addBodyClass(bucket);
  // This bucket is reminded only when it has come some way.
  if (bucket !== 'wizard_delay_signup_notifications_true') {
    scheduleSignUpReminders();
  }
  globalThis.loadWizardInitializeTmp = () => void build();
  if (stored.block_wizard_initialize.isOn()) void loadFirstRun().catch(() => {});
  else void build();
}

async function loadFirstRun() {
  const [first_run] = await Promise.all([
    import('./questionnaire/first_run'),
    stored.login_button_hardcoded_clicked.isOn() && QVApp.account.loadSignInForms(),
  ]);
  // A tap then finds the first question.
  void QVApp.settings
    .equipmentPane('register')
    .load?.()
    .catch(() => {});
  return first_run;
}

let noteAsked = () => {};
const asked = new Promise<void>(resolve => {
  noteAsked = resolve;
});

/** Waits until the questionnaire stands. */
export const whenAsked = (): Promise<void> => asked;

let is_coming = false;

/** Builds the questionnaire once its files are there. A further tap asks for them at once. */
async function build(): Promise<void> {
  if (is_coming) return askForMissingFiles();
  is_coming = true;
  try {
    const first_run = await untilThere(loadFirstRun, offerAnotherTap);
    first_run.buildQuestionnaire();
    noteAsked();
  } finally {
    is_coming = false;
  }
}

/** The page's first pane, if that is what was tapped, takes the tap once more. */
async function offerAnotherTap(failures: number): Promise<void> {
  // The first ones pass before anybody minds.
  if (failures < 3) return;
  const tapped = document.querySelectorAll('#wizard_hardcoded .waiting');
  if (failures > 3) {
    if (tapped.length === 0) return;
    await restartForFiles();
  }
  for (const button of tapped) button.classList.remove('waiting');
  if (tapped.length > 0) {
    stored.get_started_hardcoded_clicked.forget();
    stored.login_button_hardcoded_clicked.forget();
    stored.block_wizard_initialize.set();
  }
  showBasicError();
}
