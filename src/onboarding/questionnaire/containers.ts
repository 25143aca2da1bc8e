import { askForTests } from '../index';
import { endQuestionnaire } from '../register_tab';
import { scheduleSignUpReminders } from '../sign_up_reminders';
import './questionnaire.css';
import { QVApp } from '../../app';
import { app_horizontal_version } from '../../common/device';
import { loadPlugins } from '../../common/device/plug_ins';
import { back_rank } from '../../common/screen/back_rank';
import { standard_animation_delay } from '../../common/screen/constants';
import { hideNextButton } from '../../common/screen/next_button';
import { noteQuestionnaire } from '../../common/screen/questionnaire';
import * as stored from '../../common/stored';
import { phone } from '../../platform/phone';
import {
  Carousel,
  type Component,
  Container,
  type Description,
  find,
  setShown,
  the,
} from '../../platform/screen';
import { after } from '../../platform/tasks';
import { planOutline } from './plan_outline';
import { questionStrip, showQuestion, showTopic, type Turn } from './question_strip';
import { isAnswered, offerWayOn, showWayOn } from './way_on';

declare module '../../platform/screen/description' {
  interface OwnSettings {
    /** The id of the pane that ends a questionnaire. */
    last_pane: string | number | undefined;
    pane_count: number;
  }
}

/** So long, in ms, a new user's first two panes stand alone: on a slow phone, too, one has taken the other's place by then. */
const alone = 350;

/**
 * Builds a questionnaire into its host: the register view, or the sheet of the fitness tests. The last of the panes
 * ends it.
 */
export function addQuestionnaire(
  source_id: 'register_tab' | 'wizard_carousel_sheet',
  wizard_items: readonly Description[],
  first_pane: Description,
): Carousel | undefined {
  const host = find(source_id, Container);
  if (!host) return;
  host.add(questionStrip());
  const has_plan = source_id === 'register_tab' && app_horizontal_version !== 'nutrition';
  if (has_plan) host.add(planOutline());
  // Who comes back may go on where they left at once.
  const left_at = wizard_items.findIndex(({ id }) => id === stored.questionnaire_page.get());
  const at_once = Math.max(1, left_at + 1);
  const carousel = host.add({
    type: 'carousel.base',
    id: 'wizard_carousel',
    cls: 'wizard_panes',
    flex: 1,
    own: { last_pane: wizard_items.at(-1)?.id, pane_count: wizard_items.length },
    back: { rank: back_rank.questionnaire, go: goBack },
    item_defaults: { cls: 'card' },
    items: [first_pane, ...wizard_items.slice(0, at_once)],
    listeners: { activechange: onPaneChange, destroy: () => noteQuestionnaire(false) },
  }) as Carousel;
  noteQuestionnaire(true);
  after(alone, () => {
    if (carousel.isDestroyed) return;
    QVApp.ui.prepareKeypad();
    carousel.addAll(wizard_items.slice(at_once));
  });
  host.on('destroy', QVApp.preferences.followAnswers({ answered }));
  if (source_id === 'wizard_carousel_sheet') {
    host.on('hide', leaveTests);
    ask(carousel.activeItem!.id, false);
  }
  return carousel;
}

/** The weekly time that suits the user follows from how they like to train. */
function answered(): void {
  const pane = find('wizard_carousel', Carousel)?.activeItem;
  if (pane?.id.startsWith('preferences')) QVApp.settings.downloadBestTime();
  offerWayOn();
}

function goBack(carousel: Carousel): void {
  if (carousel.activeIndex > 0) carousel.previous();
  else if (find('wizard_carousel_sheet')) void backToPrompt(find('wizard_carousel_sheet')!);
  else phone.app.exit();
}

/** The tests stay until the question whether to take them covers them. */
async function backToPrompt(tests: Component): Promise<void> {
  await askForTests();
  after(standard_animation_delay, () => tests.hide(false));
}

/** The day is fetched anew with what the tests said, unless the user is back at the question whether to take them. */
function leaveTests(sheet: Component): void {
  endQuestionnaire();
  if (!find('auth_wizard_prompt')) {
    QVApp.notifications.forgetTestReminder();
    void QVApp.preferences.whenPreferencesArrived().then(() => QVApp.plan.downloadDay());
  }
  sheet.destroy();
}

function onPaneChange(
  carousel: Carousel,
  pane: Component,
  _before: Component | undefined,
  direction: 'next' | 'previous',
): void {
  QVApp.net.reportUsage('wizard', `carousel_location_${pane.id}`);
  const is_first_run = Boolean(find('register_tab'));
  const is_last = pane.id === carousel.own.last_pane;
  const is_intro = pane.id === 'intro_pane';

  if (is_first_run) stored.questionnaire_page.set(pane.id);
  if (isAnswered(pane.id)) showWayOn();
  else if (is_first_run && (is_last || app_horizontal_version !== 'nutrition')) hideNextButton();
  showProgress(carousel);
  setShown('plan_outline', !is_intro && !is_last);
  if (is_first_run && carousel.activeIndex >= 2) prepareSignUp();
  if (is_first_run && is_last) {
    QVApp.account.offerKnownNames();
    // The greeting is to be there as soon as the account is.
    void import('../after_sign_up').catch(() => {});
  }
  // The plan stays beneath the questions before the sign-up; each test has its own.
  if (is_intro || is_last || !is_first_run) QVApp.projected_plan.leaveAnswers();
  else QVApp.projected_plan.turnToNextQuestion();
  find('wizard_carousel_sheet')?.toggleClass('wizard_next_button_container_finish', is_last);
  const is_still = !is_first_run || stored.ab_test_type.get() === 'wizard_carousel_noanim_true';
  if (is_intro || (is_last && !is_first_run)) setStripShown(false);
  else ask(pane.id, !is_still && direction);
}

function ask(pane_id: string, turn: Turn): void {
  showTopic(pane_id);
  // A strip that comes in brings its question along.
  showQuestion(pane_id, find('wizard_questions_carousel')?.hasClass(shade) ? turn : false);
  setStripShown(true);
}

const shade = 'wizard_questions_darkbackground';

function setStripShown(shown: boolean): void {
  const strip = the('wizard_questions_carousel');
  strip.toggleClass(shade, shown);
  // The page that it leaves has a title of its own.
  strip.element.inert = !shown;
}

/** On the last pane the line in the strip reaches the end. */
function showProgress({ activeIndex, lastIndex, own }: Carousel): void {
  // Some panes are still to be made, others came with an answer.
  const share = activeIndex / Math.max(lastIndex, own.pane_count);
  the('wizard_questions_carousel').element.style.setProperty('--progress', String(share));
}

/** Who has come this far gets the phone's plug-ins, and with them the reminders to finish. */
function prepareSignUp(): void {
  if (!phone.plugins.present()) loadPlugins(scheduleSignUpReminders);
  else scheduleSignUpReminders();
}
