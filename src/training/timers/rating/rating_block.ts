import { spectrumRow } from '../../../common/screen/spectrum_row';
import './set_rating.css';
import { QVApp } from '../../../app';
import { type Markup, markup, richText, trusted } from '../../../platform/markup';
import {
  type Component,
  Container,
  type Description,
  find,
  letBeSeen,
  say,
  the,
} from '../../../platform/screen';
import { after } from '../../../platform/tasks';
import { type TextKey, text } from '../../../res';
import type { SetUnderWay, Timer } from '../../session/session';
import { setOf } from '../countdown';
import { feedbackMessage } from './feedback_messages';
import { type Difficulty, rateSet } from './set_rating';

const id = 'recommendation_feedback';
const expanded_class = 'multiple_choice_buttons_expanded';

const choices = ['very_easy', 'easy', 'moderate', 'hard', 'very_hard'] as const;

/** What is seen after a tap, each stage so many ms after the one before it. */
const stages: readonly (readonly [delay: number, stage: string])[] = [
  [750, 'rating_sent'],
  [500, 'rating_under_way'],
  [1020, 'rating_rounded'],
  [400, 'rating_answered'],
  [750, 'rating_explained'],
  [2000, 'rating_over'],
];

/** Asks above a rest how hard the set before it was. */
export function askForRating(timer: Timer): void {
  const sheet = find('exercise_timer_container', Container);
  const set = setOf(timer);
  if (!sheet || !set) return;
  const before = find(id);
  // A user who wants the details wants them in the next rest too.
  const cls = before?.hasClass(expanded_class) ? expanded_class : '';
  before?.destroy();
  const is_online = QVApp.net.isOnline();
  const question = is_online ? ratingRow(set) : offlineNote();
  const block = sheet.add({ ...question, cls: `${question.cls} set_rating ${cls}`, docked: 'top' }, 0);
  letBeSeen(block.element);
  if (is_online && !sheet.isHidden) tellOfQuestion(block);
}

/** Above what a timer that stands there already has, nobody would come to it: whoever is at its title begins here. */
function tellOfQuestion(block: Component): void {
  const heading = block.query('[role="heading"]')!;
  if (document.activeElement === find('exercise_timer_header')?.element) {
    heading.tabIndex = -1;
    heading.focus({ preventScroll: true });
  } else say(text('workout_adaptive_progression_header'));
}

function offlineNote(): Description {
  return {
    id,
    cls: 'in_row rating_offline',
    content: markup`<span class="qv-icon-no-wifi" aria-hidden="true"></span><p>${richText('workout_adaptive_progression_no_internet')}</p>`,
  };
}

function ratingRow(set: SetUnderWay): Description {
  const row = spectrumRow({
    type: id,
    question: text('workout_adaptive_progression_header'),
    icons: choices.map((_, place) => `qv-icon-intensity${place + 1}`),
    values: choices.map((_, place) => place + 1),
    texts: choices.map(choiceText),
    header: markup`${richText('workout_adaptive_progression_header')} <span class="ion-chevron-right" aria-hidden="true"></span>`,
    expandable: true,
    choose: difficulty => rate(set, difficulty),
  });
  const progress: Description = {
    cls: 'rating_progress',
    laid_over: true,
    items: [
      { cls: 'rating_bar' },
      // Where the answer is late, the rating counts all the same.
      { id: 'progress_bar_checkmark', cls: 'rating_icon', content: feedbackMessage('').icon },
      { id: 'progress_bar_completion_text', cls: 'heading rating_text' },
    ],
  };
  return { ...row, items: [...(row.items ?? []), progress] };
}

function choiceText(choice: (typeof choices)[number], place: number): Markup {
  const name = unbroken(`workout_adaptive_progression_option_${choice}`);
  if (place === 0) return name;
  return markup`${name}<span class="parenthetical">${unbroken(`workout_adaptive_progression_option_detail_${choice as Exclude<typeof choice, 'very_easy'>}`)}</span>`;
}

/** Lines break where there is no more room, and nowhere else. */
function unbroken(key: TextKey): Markup {
  return trusted(text(key).replace(/<br\s*\/?>/g, ' '));
}

function rate(set: SetUnderWay, difficulty: Difficulty): void {
  const block = find(id);
  if (!block) return;
  // The first tap counts.
  block.element.inert = true;
  the(`${id}_text_${Number(difficulty) - 1}`).addClass('chosen_name');
  let delay = 0;
  for (const [pause, stage] of stages) {
    delay += pause;
    after(delay, () => block.addClass(stage));
  }
  // The tap is seen first.
  after(20, () =>
    rateSet(set, difficulty, message_id => {
      // By the next rest another set is asked about.
      if (!block.isDestroyed) showAnswer(message_id);
    }),
  );
}

function showAnswer(message_id: string): void {
  const message = feedbackMessage(message_id);
  the('progress_bar_checkmark').setContent(message.icon);
  const words = the('progress_bar_completion_text');
  words.setContent(message.text);
  say(words.element.textContent || text('basic_words_done_completed'));
}
