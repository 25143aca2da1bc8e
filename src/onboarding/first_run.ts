import { QVApp } from '../app';
import { markup } from '../platform/markup';
import { find, viewport } from '../platform/screen';
import { readStored, removeStored } from '../platform/storage';
import { after } from '../platform/tasks';
import { text } from '../res';

/** Leads someone who isn't signed in to their plan. While the page's own first pane waits for a tap, nothing is built. */
export function loadWizard(): void {
  QVApp.net.loadPreAuthTmp();
  const bucket = readStored('ab_test_type');
  if (bucket) document.body.className += ` ${bucket}`;
  QVApp.onboarding.scheduleWizardPullbackNotifications();
  globalThis.loadWizardInitializeTmp = loadWizardInitializeTmp;
  if (!readStored('block_wizard_initialize')) loadWizardInitializeTmp();
}

/** Builds the questionnaire in place of an earlier one or of the login screen. */
export function loadWizardInitializeTmp(): void {
  find('register_tab')?.destroy();
  viewport.add({
    id: 'register_tab',
    cls: 'register_tab',
    full_screen: true,
    layout: 'vertical',
    pack: 'center',
    align: 'center',
    items: [
      { content: markup`<p>The questionnaire isn't built yet.</p>` },
      {
        type: 'button.ripple',
        id: 'log_in_button',
        text: text('buttons_login'),
        handler: () => QVApp.account.loadLogin(),
      },
    ],
  });
  clearStartPage();
  if (!readStored('login_button_hardcoded_clicked')) return;
  QVApp.shell.hideHardcodedInterface('login');
  QVApp.account.loadLogin();
  removeStored('login_button_hardcoded_clicked');
}

/** The app's own screens show now; what the page showed in their place goes. */
function clearStartPage(): void {
  QVApp.shell.hideHardcodedInterface('get_started');
  removeStored('get_started_hardcoded_clicked');
  document.getElementById('appLoadingIndicator')?.replaceChildren();
  after(2000, () => {
    for (const id of ['main_navbar_loadingcontainer', 'quorva_logo_loadingcontainer']) {
      document.getElementById(id)?.replaceChildren();
    }
  });
}
