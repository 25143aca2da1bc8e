import { QVApp } from '../../app';
import { back_rank } from '../../common/screen/back_rank';
import { tellOffline } from '../../common/screen/dialogs';
import { loadWhenIdle } from '../../platform/idle';
import { richText } from '../../platform/markup';
import {
  type Component,
  Container,
  type Description,
  find,
  letBeSeen,
  showConfirm,
  the,
  viewport,
} from '../../platform/screen';
import { after } from '../../platform/tasks';
import { has_greeted, reopenGuide } from './app_guide';
import { guidePage } from './guide_page';

/** Asks whether the user has time for a few fitness tests now. */
export function askForTests(): void {
  const from_left = { kind: 'slide', edge: 'left' } as const;
  find('auth_wizard_prompt')?.destroy();
  const prompt = viewport.add({
    ...guidePage({
      picture: 'fit_tests_visualizations_prompt',
      body: richText('auth_wizard_fittests_prompt'),
      field: {
        id: 'joints_before_tests',
        items: [{ cls: 'safety_note sub_text', content: richText('auth_wizard_safety') }, jointsButton()],
      },
      buttons: [
        {
          id: 'auth_wizard_prompt_start_workout',
          cls: 'single_button text_button',
          text: richText('buttons_skip'),
          handler: skip,
        },
        {
          id: 'auth_wizard_prompt_tailor_more',
          cls: 'single_button primary_button',
          icon: 'ion-stopwatch',
          text: richText('buttons_take_fit_tests'),
          handler: takeTests,
        },
      ],
    }),
    type: 'sheet.fullscreen',
    id: 'auth_wizard_prompt',
    z: 295,
    // Beneath the guide nothing is to be seen of its coming.
    show_motion: !find('app_guide_page') && from_left,
    hide_motion: from_left,
    back: { rank: back_rank.wizard_prompt, go: goBack },
  });
  letBeSeen(prompt.element);
  QVApp.notifications.noteTestsOffered();
  loadWhenIdle(() => import('./tests_questionnaire'));
}

/** The tests load no joints that are spared. The question stays above its answers. */
const jointsButton = (): Description => ({
  type: 'button.ripple',
  cls: 'single_button text_button',
  text: richText('settings_header_joints'),
  handler({ element }) {
    const field = the('joints_before_tests', Container);
    // Open already
    if (field.items.length > 2) return;
    field.on('add', () => the('auth_wizard_prompt', Container).scrollToElement(element));
    field.on('destroy', followJoints);
    field.add(QVApp.settings.jointsPane());
  },
});

/** Today's workout spares them as well, and the settings show them as they are now. */
function followJoints(): void {
  QVApp.settings.renewPage();
  void QVApp.preferences.whenPreferencesArrived().then(() => QVApp.plan.downloadDay('other_device'));
}

function goBack(prompt: Component): void {
  if (has_greeted) return reopenGuide();
  QVApp.notifications.forgetTestReminder();
  prompt.destroy();
}

function hidePrompt(): void {
  find('auth_wizard_prompt')?.hide();
}

function skip(): void {
  QVApp.net.reportUsage('auth_wizard_prompt', 'no');
  showConfirm(
    richText('basic_phrases_remind_me_later'),
    richText('dialogs_body_fit_test_reminder'),
    answer => {
      // The back key leads back to the question whether to take them now.
      if (!answer) return;
      QVApp.notifications.forgetTestReminder();
      if (answer === 'yes') {
        QVApp.notifications.askWhenToRemind();
        // By then the choice of a time covers it.
        after(500, hidePrompt);
        return;
      }
      QVApp.net.reportUsage('schedule_notification_fit_test', 'no');
      hidePrompt();
    },
  );
}

function takeTests(): void {
  if (!QVApp.net.isOnline()) {
    tellOffline('dialogs_body_text_no_internet');
    QVApp.net.reportUsage('auth_wizard_prompt', 'yes_offline');
    return;
  }
  QVApp.net.reportUsage('auth_wizard_prompt', 'yes');
  QVApp.ui.openLate(
    () => import('./tests_questionnaire').then(tests => tests.prepareTests()),
    openTests => {
      openTests();
      hidePrompt();
    },
  );
}
