/*
 * Asks how long an exercise should stay away and acts on the answer. The exercise is looked up
 * when the box opens and kept for the answer, so a change of the one in front does not alter what
 * is removed. Both ways take out the rounds; only the permanent one also reports the exercise as
 * excluded and fetches the day anew.
 */
import { exerciseOf } from '../../session/day';
import { session } from '../../session/session';
import './remove_dialog.css';
import { QVApp } from '../../../app';
import { richText } from '../../../platform/markup';
import { create, find, MessageBox, viewport } from '../../../platform/screen';
import { removeAllRounds } from './remove_exercise';

const dialog_id = 'remove_exercise_msg';

/** Asks whether the exercise in front goes for the day alone or for good, and removes it. */
export function askWhetherToRemove(): void {
  const exercise = exerciseOf(session.in_front)?.data();
  // A second tap while the box is open adds no second box.
  if (!exercise || find(dialog_id)) return;
  const box = create(MessageBox, {
    id: dialog_id,
    title: richText('dialogs_header_remove_ex'),
    content: richText('dialogs_body_remove_ex'),
    buttons: [
      { type: 'button', item_id: 'today', cls: 'action', text: richText('basic_words_today') },
      { type: 'button', item_id: 'ban', cls: 'remove_for_good', text: richText('basic_words_permanently') },
      { type: 'button', item_id: 'cancel', text: richText('basic_words_cancel') },
    ],
  });
  box.onClose(button => {
    if (button === 'today' || button === 'ban') removeAllRounds(exercise, button === 'ban');
    if (button === 'ban') void excludeExercise(exercise.ex_id);
  });
  viewport.add(box);
}

/** Another one takes its place, which comes with the day. */
async function excludeExercise(ex_id: number): Promise<void> {
  const { changes, net, plan } = QVApp;
  changes.sendExcludedExercise(ex_id);
  if (!net.isOnline()) return;
  // A day fetched before the exclusion has arrived could still hold the exercise.
  await net.whenWritesArrived();
  plan.downloadDay('pref_toggle');
}
