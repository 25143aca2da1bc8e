import { QVApp } from '../app';
import { addBodyClass } from '../common/body_classes';
import { error_title_dialog } from '../common/constants';
import { richText } from '../platform/markup';
import { showAlert } from '../platform/screen';
import { readStored, removeStored, writeStored } from '../platform/storage';

/** Leads someone who isn't signed in to their plan. While the page's own first pane waits for a tap, nothing is built. */
export function loadWizard(): void {
  QVApp.net.loadPreAuthTmp();
  const bucket = readStored('ab_test_type');
  addBodyClass(bucket);
  // This bucket is reminded only when it has come some way.
  if (bucket !== 'wizard_delay_signup_notifications_true') {
    QVApp.onboarding.scheduleWizardPullbackNotifications();
  }
  globalThis.loadWizardInitializeTmp = () => void build();
  if (readStored('block_wizard_initialize')) void loadFirstRun().catch(() => {});
  else void build();
}

async function loadFirstRun() {
  const [first_run] = await Promise.all([import('./questionnaire/first_run'), QVApp.account.loadSignIn()]);
  // A tap then finds the first question, and the first answer the plan.
  void QVApp.settings
    .loadGym('register')
    .load?.()
    .catch(() => {});
  void QVApp.onboarding.loadProjectedPlan();
  return first_run;
}

async function build(): Promise<void> {
  try {
    (await loadFirstRun()).loadWizardInterface();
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
  for (const key of ['get_started_hardcoded_clicked', 'login_button_hardcoded_clicked']) removeStored(key);
  writeStored('block_wizard_initialize', 'YES');
  showAlert(error_title_dialog, richText('dialogs_body_text_basic_error'));
}
