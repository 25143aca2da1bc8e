/*
 * Builds the register view for a user who isn't signed in, at once or when the page calls the
 * global function. Stored keys tell what was tapped before the app stood: after a tap on login the
 * view gets no panes and the login opens over it; otherwise it gets a carousel with the greeting
 * first and the registration second.
 */
import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { addBodyClass } from '../common/body_classes';
import { device_type } from '../common/device';
import { markup, richText } from '../platform/markup';
import { notBuilt } from '../platform/not_built';
import { phone } from '../platform/phone';
import { Container, type Description, find, viewport } from '../platform/screen';
import { readStored, removeStored } from '../platform/storage';
import { firstPaneScale, greeting } from './greeting';

/** Leads someone who isn't signed in to their plan. While the page's own first pane waits for a tap, nothing is built. */
export function loadWizard(): void {
  QVApp.net.loadPreAuthTmp();
  const bucket = readStored('ab_test_type');
  addBodyClass(bucket);
  QVApp.onboarding.scheduleWizardPullbackNotifications();
  // Set before the key is read, so that a blocked start can still be made later through this
  // function.
  globalThis.loadWizardInitializeTmp = loadWizardInitializeTmp;
  if (!readStored('block_wizard_initialize')) loadWizardInitializeTmp();
}

/** Builds the questionnaire in place of an earlier one or of the login screen. */
export function loadWizardInitializeTmp(): void {
  const comes_from_login = find('login_container') !== undefined;
  find('register_tab')?.destroy();
  // Any stored value counts, even an empty one; the key is removed only at the end.
  const is_on_way_to_login = readStored('login_button_hardcoded_clicked') !== null;
  const tab = viewport.add({ type: 'QVApp.view.Register' }) as Container;
  tab.add({ type: 'container', id: 'wizard_questions_carousel', docked: 'top' });
  if (!is_on_way_to_login) tab.add(panes());
  // Pane 1 is the registration. On the way to the login there is no carousel, and this does
  // nothing.
  if (comes_from_login) find('wizard_carousel', Container)?.setActive(1, false);
  QVApp.shell.clearStartPage();
  removeStored('get_started_hardcoded_clicked');
  if (!is_on_way_to_login) return;
  QVApp.shell.hideHardcodedInterface('login');
  QVApp.account.loadLogin();
  // Left in place, the key would lead the next build to the login again.
  removeStored('login_button_hardcoded_clicked');
}

function leavePane(questionnaire: Container): void {
  if (questionnaire.activeIndex > 0) questionnaire.previous();
  else phone.app.exit();
}

/** In place of the questions, one pane that says that they are missing; then the registration. */
function panes(): Description {
  notBuilt('questionnaire');
  const is_tablet = device_type === 'Tablet';
  // In the experiment a phone 400 px wide gets 150 / 130, about 1.15; one of 320 px would get less
  // than 1 and stays at 1. The width is read only now, so a later turn of the device changes
  // nothing.
  const scale = firstPaneScale(readStored('ab_test_type'), is_tablet, window.innerWidth);
  return {
    type: 'carousel.fullscreen',
    id: 'wizard_carousel',
    back: { rank: back_rank.questionnaire, go: leavePane },
    items: [
      {
        cls: 'no_questionnaire',
        layout: 'vertical',
        pack: 'center',
        align: 'center',
        items: [
          greeting(scale),
          { content: markup`<p>The questionnaire isn't built yet.</p>` },
          {
            type: 'button.ripple',
            text: richText('buttons_sign_up'),
            // Looked up at the tap, as the carousel doesn't exist yet while it is being described.
            handler: () => find('wizard_carousel', Container)?.next(),
          },
          {
            type: 'button.ripple',
            id: 'log_in_button',
            text: richText('buttons_login'),
            handler: () => QVApp.account.loadLogin(),
          },
        ],
      },
      QVApp.account.loadAuthenticateInterface('register'),
    ],
  };
}
