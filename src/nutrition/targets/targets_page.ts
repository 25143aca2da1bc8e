/*
 * Builds the page where a user leaves the nutrition targets to the coach or sets ranges for single
 * nutrients, and stores the changes as preferences. Stored records and newly picked nutrients both
 * become cards through targetFields, whose fields write back through save. The cards themselves
 * are the page's record of which nutrients are taken: targetedNutrients reads the ids from them,
 * and the offer of further nutrients depends on that.
 */
import './targets_page.css';
import { QVApp } from '../../app';
import { app_horizontal_version } from '../../common/device';
import { remove_icon } from '../../common/screen/constants';
import { radioChoice } from '../../common/screen/radio_choice';
import { takeEntries } from '../../common/screen/typed_entry';
import { markup, richText } from '../../platform/markup';
import { withPoint } from '../../platform/numbers';
import { Container, type Description, find, KeypadField, setShown, the } from '../../platform/screen';
import { DropDownField } from '../../platform/screen/fields/pickers';
import { text } from '../../res';
import { pageHeader } from '../page_header';
import { type AddableNutrient, addable_nutrients, nutrientText, unitInBrackets } from './addable_nutrients';
import { nutrientChoice, offerNutrients } from './nutrient_choice';

declare module '../../platform/screen/description' {
  interface OwnSettings {
    /**
     * Set on each card by targetFields, so that targetedNutrients can read the id back without
     * taking an element's id apart.
     */
    nutrient_id: number;
  }
}

/** So long after the last key, in ms, an amount is saved. */
const typing_pause = 500;

const mode = 'nutrition_custom_targets';
/**
 * The radio buttons work with the keys, the stored preference and the usage report with the words.
 */
const modes = { '0': 'goal', '1': 'selfManage' } as const;

/**
 * All fields are optional, so that addTarget can hand over a priority alone.
 */
interface Range {
  range_low?: string | number | null;
  range_high?: string | number | null;
  priority?: string | number | null;
}

/** Whether the coach or the user sets the targets, and the ranges that the user has set for single nutrients. */
export function targetsPage(): Description {
  // The edition for nutrition alone asks it in the settings, above the page.
  const is_asked = app_horizontal_version === 'nutrition';
  // With nothing stored the mode counts as "goal", and the ranges stay hidden.
  const is_own = (QVApp.preferences.preferenceText(mode) ?? modes[0]) !== modes[0];
  return {
    cls: 'custom_targets',
    scroll: 'vertical',
    items: [
      !is_asked && pageHeader('nutrition_custom_targets'),
      radioChoice(
        mode,
        is_own ? '1' : '0',
        [
          { value: '0', icon: 'qv-icon-target', label: 'settings_option_custom_targets_false' },
          { value: '1', icon: 'ion-ios-gear', label: 'settings_option_custom_targets_true' },
        ],
        chooseMode,
      ),
      {
        id: 'own_nutrient_targets',
        hidden: !is_own,
        items: [
          { id: 'nutrient_target_fields', items: storedTargets() },
          nutrientChoice({ kind: 'custom_targets', taken: targetedNutrients, add: addTarget }),
        ],
        listeners: { initialize: offerOthers },
      },
    ],
  };
}

/**
 * Only the mode is stored here. The records of the single nutrients are left as they are, so a
 * change to "goal" and back does not cost the user the ranges.
 */
function chooseMode(value: keyof typeof modes): void {
  QVApp.preferences.giveAnswer({ type: mode, text: modes[value] });
  QVApp.net.reportUsage(mode, modes[value]);
  setShown('own_nutrient_targets', value === '1');
}

/** Sets one field of a nutrient's target, or has "remove" take the target away. */
function save(nutrient_id: number, text: string, detail: string): void {
  // The nutrient's id serves as the type of the record, and storedTargets turns it back into a
  // number.
  const type = String(nutrient_id);
  QVApp.preferences.giveAnswer({ type, kind: 'nutrient_target', text, detail });
}

/** In the order in which they were added, as those that are added now. */
function storedTargets(): Description[] {
  // Types that are not positive numbers are passed over. A word becomes NaN, and NaN > 0 is false,
  // so it needs no check of its own.
  return QVApp.preferences
    .preferencesWhere('group', 'nutrient_target')
    .map(record => record.data())
    .filter(({ type }) => Number(type) > 0)
    .map(({ type, detail }) => targetFields(nutrientOf(Number(type)), QVApp.preferences.readTarget(detail)));
}

/**
 * A stored id that is not among the addable nutrients still gets a card, only without a unit, so
 * that its target can be seen and removed.
 */
function nutrientOf(id: number): Pick<AddableNutrient, 'id'> & Partial<AddableNutrient> {
  return Object.values(addable_nutrients).find(nutrient => nutrient.id === id) ?? { id };
}

function targetedNutrients(): number[] {
  // As long as the container does not exist, no nutrient counts as taken.
  return find('nutrient_target_fields', Container)?.items.map(({ own }) => own.nutrient_id) ?? [];
}

function offerOthers(): void {
  offerNutrients('custom_targets', targetedNutrients());
}

function addTarget(nutrient: AddableNutrient): void {
  // The new card starts with medium priority and two empty amounts. It joins the same container as
  // the stored ones, and so counts as taken from then on.
  the('nutrient_target_fields', Container).add(targetFields(nutrient, { priority: 2 }));
}

function removeTarget(id: number): void {
  // The card has to go before offerOthers runs, since that reads the taken ids from the cards. In
  // the other order this nutrient would still count as taken.
  the(`target_field_${id}`).destroy();
  save(id, '', 'remove');
  offerOthers();
}

/**
 * Makes one card: the name with a button to remove it, the two ends of the range, and the
 * priority. The nutrient's id is part of the element ids, which keeps the cards apart and lets
 * removeTarget find the right one.
 */
function targetFields({ id, unit }: ReturnType<typeof nutrientOf>, range: Range): Description {
  const name = nutrientText(id);
  // Undefined for a nutrient without a unit; the spoken name then ends with the label.
  const in_unit = unit && unitInBrackets(unit);
  const rangeField = (kind: 'low' | 'high'): Description => {
    // The number 0, null and an empty text are falsy and leave the field empty, while the text "0"
    // is truthy and is shown. A text such as "abc" is truthy too, but fails the check for NaN.
    const amount = range[`range_${kind}`];
    // A target that was never set is stored as the number 0, one that the user set to 0 as text.
    const is_set = amount && !Number.isNaN(Number(amount));
    const label = `basic_phrases_${kind}_range` as const;
    return {
      type: KeypadField,
      id: `nutrient_${kind}_range_${id}`,
      flex: 1,
      label: markup`${richText(label)}${in_unit}`,
      label_side: 'top',
      spoken_name: `${name}: ${text(label)}${in_unit ? in_unit.text : ''}`,
      placeholder: text('basic_phrases_custom_value'),
      value: is_set ? amount : '',
      listeners: {
        // The value is read when the pause is over, not when the field is set up, so what gets
        // saved is the latest entry. For the lower end the detail is "range_low", the same name
        // under which the amount is read from the range above.
        initialize: (field: KeypadField) =>
          takeEntries(field, typing_pause, () => save(id, withPoint(field.getValue()), `range_${kind}`)),
      },
    };
  };
  return {
    id: `target_field_${id}`,
    cls: 'framed_card nutrient_target_field',
    own: { nutrient_id: id },
    items: [
      {
        cls: 'heading nutrient_target_header',
        layout: 'horizontal',
        align: 'center',
        items: [
          { flex: 1, content: name },
          {
            type: 'button.ripple',
            id: `target_field_remove_${id}`,
            content: markup`<span class="${remove_icon}" role="img" aria-label="${text('workout_remove_exercise')} ${name}"></span>`,
            handler: () => removeTarget(id),
          },
        ],
      },
      { cls: 'nutrient_range', layout: 'horizontal', items: [rangeField('low'), rangeField('high')] },
      {
        type: DropDownField,
        input_id: `nutrient_priority_${id}`,
        label: richText('basic_words_priority'),
        spoken_name: `${name}: ${text('basic_words_priority')}`,
        options: (['high', 'medium', 'low'] as const).map((each, place) => ({
          value: String(place + 1),
          text: text(`basic_phrases_${each}_priority`),
        })),
        value: String(range.priority || 1),
        listeners: { change: (_: unknown, priority: string) => save(id, priority, 'priority') },
      },
    ],
  };
}
