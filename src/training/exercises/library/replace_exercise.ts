import { QVApp } from '../../../app';
import { viewed_day } from '../../../common/days';
import { languageFields } from '../../../common/device';
import { back_rank } from '../../../common/screen/back_rank';
import { dialogPicture, toolbar_background_color } from '../../../common/screen/constants';
import { showBasicError, showMessage } from '../../../common/screen/dialogs';
import { createStore, defineRecord, type FieldsOf } from '../../../platform/data';
import type { Reply } from '../../../platform/http';
import { richText } from '../../../platform/markup';
import {
  type AnyRecord,
  type Component,
  type Container,
  type Description,
  find,
  List,
  type RowTouch,
  say,
  showConfirm,
  viewport,
} from '../../../platform/screen';
import { after } from '../../../platform/tasks';
import { text } from '../../../res';
import type { Replacement } from '../../changes';
import { dayOfExercises, exerciseOf } from '../../session/day';
import { is_editing_set, is_set_timer_running, session } from '../../session/session';
import { addPictureNames } from '../exercise_pictures';
import { removeAllRounds } from '../information/remove_exercise';
import { exerciseChoice } from './exercise_choice';

/** An exercise that can take the place of another one. */
type Alternative = FieldsOf<typeof fields>;
const fields = { ex_id: 'int', ex_name: 'text', img_url: 'text' } as const;

/** The exercise that is to be replaced, and the day it belongs to. */
type Replaced = Omit<Replacement, 'new_ex_id'>;

/** The longest wait for the other exercise, in ms. */
const patience = 8000;

/** Offers exercises that are comparable to the one in front, to take its place. */
export function askForReplacement(): void {
  const { net, ui } = QVApp;
  const exercise = exerciseOf(session.in_front)?.data();
  if (!exercise) return;
  if (is_set_timer_running) return ui.tellTimerIsRunning();
  // On a tablet both lie side by side.
  if (is_editing_set) return ui.tellSetIsOpen();
  if (!ui.requireConnection()) return;
  if (find(sheet_id)) return;
  const { ex_ord, ex_id } = exercise;
  const replaced = { exOrder: ex_ord, ex_id, date_holder: dayOfExercises() };
  const reply = net.post('stringtest_workouts_switch_exercise_mobile', {
    ...net.commonFields(),
    ...languageFields(),
    date_holder: replaced.date_holder,
    ex_id,
  });
  net.reportUsage('switch_exercise', 'show');
  void showAlternatives(reply, replaced);
}

/** The page opens under the finger, its rows in outline. A user who leaves it meanwhile isn't called back. */
async function showAlternatives(asked: Promise<Reply>, replaced: Replaced): Promise<void> {
  const sheet = viewport.add(alternativesSheet()) as Container;
  const reply = await asked;
  if (sheet.isDestroyed || sheet.isLeaving) return;
  const alternatives = reply.ok && QVApp.net.decodeReply(reply.text || 'null');
  if (Array.isArray(alternatives)) {
    const known = alternatives.filter(row => row?.ex_id && row.ex_name);
    return void sheet.replaceItems([alternativesList(known, replaced)]);
  }
  sheet.hide(false);
  if (alternatives === null) offerRemoval(replaced);
  else showBasicError();
}

function offerRemoval({ exOrder: ex_ord, ex_id }: Replaced): void {
  const body = richText('dialogs_body_switch_no_exercises');
  showConfirm(dialogPicture('remove'), body, answer => {
    if (answer === 'yes') removeAllRounds({ ex_ord, ex_id });
  });
}

const sheet_id = 'switch_ex_sheet';

function alternativesSheet(): Description {
  return {
    type: 'sheet.fullscreen',
    id: sheet_id,
    ...QVApp.ui.roomAboveTabs(),
    back: { rank: back_rank.switch_exercise, go: (sheet: Component) => sheet.hide() },
    items: [
      QVApp.ui.contextBar(
        { cls: toolbar_background_color, title: richText('workout_switch_exercise_header') },
        { id: 'switch_ex_back' },
      ),
      { cls: 'exercises_to_come', flex: 1 },
    ],
  };
}

function alternativesList(alternatives: object[], replaced: Replaced): Description {
  addPictureNames(alternatives);
  defineRecord<Alternative>('alternative', { fields });
  return {
    type: 'list',
    opens: true,
    id: 'switchable_exercises_list',
    spoken_name: text('workout_switch_exercise_header'),
    flex: 1,
    store: createStore<Alternative>({
      record: 'alternative',
      sorters: [{ by: 'ex_name', alphabetical: true }],
      records: alternatives,
    }),
    template: record => exerciseChoice(record.data()),
    listeners: {
      rowtap: (list: List, { record }: RowTouch) => replaceBy(record, replaced, list),
    },
  };
}

function replaceBy(chosen: AnyRecord, replaced: Replaced, list: List): void {
  const exercise = { ...replaced, new_ex_id: chosen.get('ex_id') };
  list.setDisabled(true);
  QVApp.changes.sendReplacement(exercise);
  after(patience, () => {
    if (list.isDestroyed || !QVApp.changes.isReplacementAwaited(exercise)) return;
    // The other exercise comes once the server can be reached: until then the user goes on with this one.
    find(sheet_id)?.hide();
    showMessage('plan_delayed');
  });
}

/** The server has put another exercise in the place of one. */
export function showReplacement({ date_holder, new_ex_id }: Replacement): void {
  if (date_holder === viewed_day) QVApp.plan.downloadDay('replaced_exercise');
  QVApp.net.reportUsage('switch_exercise', 'confirm');
  const [chosen] = find('switchable_exercises_list', List)?.selected ?? [];
  // After a long wait the sheet may be there for another exercise.
  if (chosen?.get('ex_id') !== new_ex_id) return;
  say(`${text('spoken_now')} ${chosen.get('ex_name')}`);
  find(sheet_id)?.hide();
}

/** The server has left the exercise as it was. */
export function tellReplacementRefused(): void {
  find('switchable_exercises_list')?.setDisabled(false);
  showBasicError();
}
