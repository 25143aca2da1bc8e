/*
 * Shows message boxes standing in the page, and as functions those that open over it. `box` builds
 * the former and hands its last arguments to `boxButtons`, whose parameter types it borrows.
 */
import { markup } from '../../platform/markup';
import { boxButtons, type Description, MessageBox, showConfirm } from '../../platform/screen';
import { tellSetIsOpen, tellTimerIsRunning } from '../../ui';
import type { Section } from '../section';

function box(
  title: string,
  content: Description['content'],
  ...buttons: Parameters<typeof boxButtons>
): Description {
  // Both flags are needed to have the box in sight and in the flow of the page.
  return {
    type: MessageBox,
    hidden: false,
    laid_over: false,
    title,
    content,
    buttons: boxButtons(...buttons),
  };
}

export const section: Section = {
  Alert: box('Workout saved', 'Well done. See you on Thursday.', 'ok'),
  Question: box('End workout?', 'Two sets are still open.', 'no', 'yes'),
  'Three answers': box(
    'Keep the changes?',
    markup`You changed <b>3 exercises</b> of this workout.`,
    'cancel',
    'no',
    'yes',
  ),
  'How one comes and goes': () => void showConfirm('End workout?', 'Two sets are still open.', () => {}),
  'Timer still runs': tellTimerIsRunning,
  'Set is being edited': tellSetIsOpen,
};
