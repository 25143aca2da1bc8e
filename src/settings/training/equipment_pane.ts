/*
 * Lets the user say where they train and which equipment they have there. The host decides which
 * of the two parts appear, and the current answer for the place can shorten the list. Taps only
 * give answers; the marks in the list come from the stored equipment through showStoredEquipment,
 * so the list itself does not decide what is selected.
 */
import type { PaneHost } from '../../common/screen/pane_host';
import './equipment_pane.css';
import { all_equipment } from '../../../protocol/equipment';
import { QVApp } from '../../app';
import { optionRow } from '../../common/screen/option_row';
import type { Choice } from '../../common/screen/radio_choice';
import { roundChoices } from '../../common/screen/round_choices';
import { createStore, defineRecord, type FieldsOf } from '../../platform/data';
import { markup } from '../../platform/markup';
import { loadPictures } from '../../platform/pictures';
import type { Description, List, RowTouch } from '../../platform/screen';
import { text } from '../../res';
import { isEquipmentAwaited, showStoredEquipment } from './equipment';

const fields = { equipment_name: 'text', equipment_group: 'text' } as const;
type EquipmentRow = FieldsOf<typeof fields>;

/** Where the user trains ("register"), with what ("auth_wizard"), or both ("settings"). */
export function equipmentPane(source: PaneHost): Description {
  const gym = QVApp.preferences.answerText('gym');
  if (source === 'register') {
    return { id: 'gym', cls: 'answers', scroll: 'vertical', items: [locationChoices(gym)] };
  }
  // The wizard shows the list alone, and for training at home cuts it down to the pieces meant for
  // home. In the settings all pieces are listed, wherever the user trains.
  const is_wizard = source === 'auth_wizard';
  return {
    id: 'gym',
    layout: 'vertical',
    items: [!is_wizard && locationChoices(gym), equipmentList(is_wizard && gym === '0')],
  };
}

const places = [
  { value: '1', icon: 'qv-icon-dumbbell2', label: 'wizard_option_equipment_gym' },
  { value: '0', icon: 'ion-home', label: 'wizard_option_equipment_home' },
] as const satisfies readonly Choice[];

/** The followers of the change mark what comes with the place, as well as the pieces of the list. */
function locationChoices(chosen: string | undefined): Description {
  const choices = roundChoices('gym', chosen, places, value =>
    QVApp.preferences.giveAnswer({ type: 'gym', text: value }),
  );
  return { ...choices, id: 'equipment_options' };
}

function equipmentList(only_for_home: boolean): Description {
  defineRecord<EquipmentRow>('Equipment', { fields });
  // Rows are grouped by the translated heading, so the order has to name the translated text too.
  // It puts resistance first.
  const store = createStore<EquipmentRow>({
    record: 'Equipment',
    group: { by: 'equipment_group', order: [text('settings_equipment_group_resistance')] },
    records: all_equipment
      .filter(({ is_for_home }) => is_for_home || !only_for_home)
      .map(({ id, name, is_cardio }) => ({
        id,
        equipment_name: text(`settings_equipment_item_${name}`),
        equipment_group: text(`settings_equipment_group_${is_cardio ? 'cardio' : 'resistance'}`),
      })),
  });
  // The id is what showStoredEquipment and isEquipmentAwaited look for to find the open list.
  return {
    type: 'list',
    id: 'equiplist',
    cls: 'option_cards',
    spoken_name: text('settings_list_equipment'),
    flex: 1,
    store,
    selection: 'many',
    template: record =>
      optionRow(markup`<img src="${pictureOf(record.id)}" alt="">`, record.get('equipment_name')),
    groupText: record => record.get('equipment_group'),
    listeners: {
      initialize() {
        // Marks what is known, or disables the list while nothing is stored. In that second case
        // the equipment is then asked for.
        showStoredEquipment();
        // It may have failed to come when the app started.
        if (isEquipmentAwaited()) QVApp.settings.downloadEquipment();
      },
      rowtap: (list: List, { record }: RowTouch) => {
        // Read before the answer is given, because the answer changes the marks: a piece that is
        // selected now is being taken away.
        const is_on = !list.isSelected(record);
        QVApp.preferences.giveAnswer({ type: 'equipment_group', text: record.id, is_on });
        // The list has marked it by now.
        return false;
      },
    },
  };
}

/**
 * Shared by the rows and by loadEquipmentPictures, so that the pictures loaded ahead are the very
 * ones the rows ask for.
 */
const pictureOf = (id: string | number) => `resources/images/system_icons/equipment/${id}.png`;

/** Asked for when the page slides in, its many pictures would hold it up. */
export const loadEquipmentPictures = (): Promise<void> =>
  loadPictures(all_equipment.map(({ id }) => pictureOf(id)));
