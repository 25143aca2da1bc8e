import { askForTests } from '../index';
import { endQuestionnaire } from '../register_tab';
import { scheduleSignUpReminders } from '../sign_up_reminders';
import './questionnaire.css';
import { QVApp } from '../../app';
import { app_horizontal_version } from '../../common/device';
import { loadPlugins } from '../../common/device/plug_ins';
import { back_rank } from '../../common/screen/back_rank';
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
  page_duration,
  the,
} from '../../platform/screen';
import { after } from '../../platform/tasks';
import { planOutline } from './plan_outline';
import { questionStrip, showTopic, showWords, type Turn } from './question_strip';
import type { Question } from './questions';
import { offerWayOn, showWayOn } from './way_on';

declare module '../../platform/screen/description' {
  interface OwnSettings {
    /** Of a questionnaire: all that it may ask. */
    questions: readonly Question[];
    /** Of its panes. */
    question: Question;
  }
}

/** So long, in ms, a new user's first two panes stand alone: on a slow phone, too, one has taken the other's place by then. */
const alone = page_duration + 100;

/** Builds a questionnaire into its host: the register view, or the sheet of the fitness tests. */
export function addQuestionnaire(
  source_id: 'register_tab' | 'wizard_carousel_sheet',
  questions: readonly Question[],
): Carousel | undefined {
  const host = find(source_id, Container);
  if (!host) return;
  host.add(questionStrip());
  const has_plan = source_id === 'register_tab' && app_horizontal_version !== 'nutrition';
  if (has_plan) host.add(planOutline());
  const asked = questions.filter(isAsked);
  // A user who comes back may go on at once where they left.
  const left_at = asked.findIndex(({ pane }) => pane.id === stored.questionnaire_page.get());
  const carousel = host.add({
    type: 'carousel.base',
    id: 'wizard_carousel',
    cls: 'wizard_panes',
    flex: 1,
    own: { questions },
    back: { rank: back_rank.questionnaire, go: goBack },
    item_defaults: { cls: 'card' },
    items: asked.slice(0, Math.max(2, left_at + 1)).map(paneOf),
    listeners: { activechange: onPaneChange, destroy: () => noteQuestionnaire(false) },
  }) as Carousel;
  noteQuestionnaire(true);
  after(alone, () => {
    if (carousel.isDestroyed) return;
    QVApp.ui.prepareKeypad();
    bringPanes(carousel);
  });
  host.on('destroy', QVApp.preferences.followAnswers({ answered }));
  if (source_id === 'wizard_carousel_sheet') {
    host.on('hide', leaveTests);
    onPaneChange(carousel, carousel.activeItem!, undefined, 'next');
  }
  return carousel;
}

const isAsked = (question: Question): boolean => question.isAsked?.() ?? true;

const paneOf = (question: Question): Description => ({
  ...question.pane,
  own: { ...question.pane.own, question },
});

/** Each question that is asked has its pane, and no other one: an answer may lead to a further question. */
function bringPanes(carousel: Carousel): void {
  const asked = carousel.own.questions.filter(isAsked);
  for (const pane of [...carousel.items]) if (!asked.includes(pane.own.question)) pane.destroy();
  for (const [place, question] of asked.entries()) {
    if (carousel.items[place]?.own.question !== question) carousel.add(paneOf(question), place);
  }
}

function answered(): void {
  const questionnaire = find('wizard_carousel', Carousel);
  if (questionnaire) bringPanes(questionnaire);
  // The weekly time that suits the user follows from how they like to train.
  if (questionnaire?.activeItem?.id.startsWith('preferences')) QVApp.settings.downloadBestTime();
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
  after(page_duration, () => tests.hide(false));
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
  before: Component | undefined,
  direction: 'next' | 'previous',
): void {
  if (direction === 'next' && before?.own.holdsMistake?.()) return carousel.setActive(before);
  QVApp.net.reportUsage('wizard', `carousel_location_${pane.id}`);
  const is_first_run = Boolean(find('register_tab'));
  const { question } = pane.own;
  const is_last = question === carousel.own.questions.at(-1);

  if (is_first_run) stored.questionnaire_page.set(pane.id);
  if (question.isAnswered?.()) showWayOn();
  else if (is_first_run && (is_last || app_horizontal_version !== 'nutrition')) hideNextButton();
  showProgress(carousel);
  if (is_first_run && carousel.activeIndex >= 2) prepareSignUp();
  if (is_first_run && is_last) {
    QVApp.account.offerKnownNames();
    // The greeting is to be there as soon as the account is.
    void import('../after_sign_up').catch(() => {});
  }
  // The plan stays beneath the questions before the sign-up; each test has its own.
  if (question.topic && is_first_run) QVApp.projected_plan.turnToNextQuestion();
  else QVApp.projected_plan.leaveAnswers();
  find('wizard_carousel_sheet')?.toggleClass('wizard_next_button_container_finish', is_last);
  const is_still = !is_first_run || stored.ab_test_type.get() === 'wizard_carousel_noanim_true';
  turnOutline(question.topic !== undefined, !is_still && direction);
  if (question.words) ask(question, !is_still && direction);
  else setStripShown(false);
}

/** What is to come of the answers comes with the first question, and goes with the last. */
function turnOutline(shown: boolean, turn: Turn): void {
  const outline = find('plan_outline');
  const edge = shown === (turn === 'next') ? 'right' : 'left';
  const motion = turn && ({ kind: 'slide', edge } as const);
  if (shown) outline?.show(motion);
  else outline?.hide(motion);
}

function ask({ words, topic }: Question, turn: Turn): void {
  showTopic(topic);
  // A strip that comes in brings its question along.
  showWords(words, find('wizard_questions_carousel')?.hasClass(shade) ? turn : false);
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
function showProgress({ activeIndex, own }: Carousel): void {
  // Some panes may still have to be made.
  const share = activeIndex / (own.questions.filter(isAsked).length - 1);
  the('wizard_questions_carousel').element.style.setProperty('--progress', String(share));
}

/** A user who has come this far gets the phone's plug-ins, and with them the reminders to finish. */
function prepareSignUp(): void {
  if (!phone.plugins.present()) loadPlugins(scheduleSignUpReminders);
  else scheduleSignUpReminders();
}
