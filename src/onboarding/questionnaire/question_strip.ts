import { markup, richText } from '../../platform/markup';
import { type Component, type Description, find } from '../../platform/screen';
import type { Question } from './questions';

/** How a question changes: "next" and "previous" follow the pane, false is at once. */
export type Turn = 'next' | 'previous' | false;

/** The place above the panes: the question, and in the corner what it is about. */
export function questionStrip(): Description {
  return {
    id: 'wizard_questions_carousel',
    docked: 'top',
    cls: 'wizard_questions',
    items: [
      {
        id: 'wizard_questions_carousel_contents',
        cls: 'question_container capital_first',
        role: 'heading',
      },
      { id: 'wizard_header', hidden: true },
    ],
  };
}

/** Shows a question above its pane. With a turn it comes along with that. */
export function showWords(words: Question['words'], turn: Turn): void {
  const question = find('wizard_questions_carousel_contents');
  question?.hide(false);
  question?.setContent(words ?? markup``);
  question?.show(turn && { kind: 'slide', edge: turn === 'next' ? 'right' : 'left' });
  if (question) fitQuestion(question);
}

/** The strip grows for a question of more than two lines. */
function fitQuestion({ element }: Component): void {
  const line = Number.parseFloat(getComputedStyle(element).lineHeight);
  const lines = Math.max(2, Math.round(element.scrollHeight / line));
  find('wizard_carousel')?.parent?.element.style.setProperty('--question_lines', String(lines));
}

/** Names in the corner what a question is about. */
export function showTopic(topic: Question['topic']): void {
  const header = find('wizard_header');
  if (!topic) return header?.hide();
  header?.setContent(
    markup`<div class="in_row wizard_header_contents"><img src="resources/images/system_icons/menu/selected/${topic.icon}.png" width="18" height="18" alt="">${richText(topic.word)}</div>`,
  );
  header?.show();
}
