import { QVApp } from '../app';
import { addBodyClass } from '../common/body_classes';
import { showBasicError } from '../common/dialogs';
import * as stored from '../common/stored';
import { phone } from '../platform/phone';
import { scheduleSignUpReminders } from './sign_up_reminders';

/** Leads someone who isn't signed in to their plan. While the page's own first pane waits for a tap, nothing is built. */
export function openQuestionnaire(): void {
  QVApp.net.reportNewDevice();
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
    QVApp.account.loadSignInForms(),
  ]);
  // A tap then finds the first question, and the first answer the plan.
  void QVApp.settings
    .equipmentPane('register')
    .load?.()
    .catch(() => {});
  void QVApp.projected_plan.prepareDrawing().catch(() => {});
  return first_run;
}

async function build(): Promise<void> {
  try {
    (await loadFirstRun()).buildQuestionnaire();
  } catch (error) {
    waitForAnotherTap();
    throw error;
  }
}

/** The page's first pane, if it still stands there, takes the tap once more. */
function waitForAnotherTap(): void {
  if (!document.querySelector('#wizard_hardcoded > *')) return;
  for (const button of document.querySelectorAll('#wizard_hardcoded .waiting')) {
    button.classList.remove('waiting');
  }
  stored.get_started_hardcoded_clicked.forget();
  stored.login_button_hardcoded_clicked.forget();
  stored.block_wizard_initialize.set();
  // For as long as the page lives, its browser takes a script that couldn't be had once for missing.
  globalThis.loadWizardInitializeTmp = () =>
    navigator.onLine ? phone.app.restart('missing_script') : waitForAnotherTap();
  showBasicError();
}
