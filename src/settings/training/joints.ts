/*
 * Builds a pane with one switch for each joint and stores each accepted flip as an answer of 1 or
 * 0. Before a joint is spared, the fields on the screen are asked, not the stored answers; if that
 * would spare them all, the switch goes back and an error is shown instead.
 */
import './joints.css';
import type { AnswerGroups } from '../../../protocol';
import { QVApp } from '../../app';
import { showError } from '../../common/screen/dialogs';
import { switches } from '../../common/screen/switches';
import { markup, richText } from '../../platform/markup';
import { type Description, Field, find } from '../../platform/screen';

/** Each with the name of its picture and label. */
const joints = {
  shoulders: 'shoulder',
  elbows: 'elbows',
  wrists: 'wrists',
  hips: 'hips',
  knees: 'knees',
  ankles: 'ankles',
} as const satisfies Record<AnswerGroups['joints_exclusion'][0], string>;

/** Which joints the plan spares: not all of them. */
export function jointsPane(): Description {
  // The key is the answer type and part of the id, the name picks picture and label: "shoulders"
  // is stored, "shoulder.png" is shown.
  const rows = Object.entries(joints).map(([joint, name]) => ({
    id: `joints_toggle_${joint}`,
    label: markup`<img src="resources/images/system_icons/joints/${name}.png" width="48" height="48" alt=""><span>${richText(`settings_option_joints_${name}`)}</span>`,
    is_on: Number(QVApp.preferences.preferenceText(joint)) === 1,
    change: (is_spared: boolean, field: Field<0 | 1>) => {
      // The check counts the flipped field too, so it relies on that field already holding 1 when
      // this runs.
      if (is_spared && allJointsToggled()) refuse(field);
      else {
        const text = Number(is_spared);
        QVApp.preferences.giveAnswer({ type: joint, kind: 'joints_exclusion', text });
      }
    },
  }));
  return { id: 'joints', scroll: 'vertical', items: [switches('joints_fieldset', rows)] };
}

function allJointsToggled(): boolean {
  // A field that isn't found gives NaN, which counts as not spared.
  return Object.keys(joints).every(joint => Number(find(`joints_toggle_${joint}`, Field)?.getValue()) === 1);
}

function refuse(field: Field<0 | 1>): void {
  // Set back silently, since a change heard here would be stored as an answer of 0.
  field.silently(() => field.setValue(0));
  showError('dialogs_header_cant_do_this', 'dialogs_header_cant_do_this_alljoints');
}
