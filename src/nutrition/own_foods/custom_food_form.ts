import './custom_food_form.css';
import type { TypedFood } from '../../../protocol';
import { QVApp } from '../../app';
import { back_rank } from '../../common/screen/back_rank';
import type { DataRecord } from '../../platform/data';
import { markup, richText } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import {
  type Component,
  Container,
  type Description,
  type FieldDescription,
  type FieldSettings,
  Form,
  find,
  type Touch,
  the,
  viewport,
} from '../../platform/screen';
import { NumberField } from '../../platform/screen/fields/number_field';
import { TextField } from '../../platform/screen/fields/text_field';
import { RestartableTask } from '../../platform/tasks';
import { text } from '../../res';
import { downloadCustomFoods } from '../list_downloads';
import type { CustomFoodItem } from '../records';
import { type AddableNutrient, addable_nutrients, nutrientLabel } from '../targets/addable_nutrients';
import { nutrientChoice, offerNutrients } from '../targets/nutrient_choice';
import { saveCustomFood } from './custom_food_save';
import { leaveOwnFood } from './custom_food_sending';
import { type Draft, draftOf, keepDraft, leaveDraft } from './draft';
import { type Fields, sentFood, servingOf, weightIn, withGuesses } from './own_amounts';

/** So long after the last field, in ms, the food is saved, unless the user has gone on to another one. */
const last_field_delay = 200;

/** Opens the form in which the user makes a food, named as they have called it already, or changes one of theirs. */
export function showCustomFood(food?: DataRecord<CustomFoodItem>, name = ''): void {
  if (find('custom_food_sheet')) return;
  const draft = draftOf(food?.data());
  const title = richText(food ? 'nutrition_update_food' : 'nutrition_create_food');
  const save = () => {
    save_after_last.cancel();
    saveCustomFood(withGuesses(sentFood(typedFields(), draft.opened), servingWord()), draft);
  };
  const save_after_last = new RestartableTask(() => {
    if (!document.activeElement?.closest('#custom_food_form .q-field')) save();
  }, last_field_delay);
  const sheet = viewport.add({
    type: 'sheet.fullscreen',
    id: 'custom_food_sheet',
    ...QVApp.ui.roomAboveTabs(),
    back: { rank: back_rank.custom_food, go: (opened: Component) => opened.hide() },
    items: [
      QVApp.ui.sheetBar('custom_food_sheet', title),
      foodForm(draft.opened),
      {
        type: 'button.ripple',
        id: 'custom_foods_submit',
        cls: 'primary_button',
        icon: food ? 'ion-edit' : 'ion-plus',
        text: title,
        handler: save,
      },
    ],
    listeners: {
      destroy: () => leaveForm(draft),
      tap(_: Component, { target }: Touch): void {
        // A user who leaves by the arrow doesn't want it saved.
        if (target.closest('.q-toolbar')) save_after_last.cancel();
        if (target.closest('#custom_foods_submit')) markMissing();
      },
    },
  });
  fill([['custom_food_builder_name', name], ...draft.typed]);
  offerSaving();
  nameServing();
  offerNutrients('custom_food', nutrientsOnForm());
  followTyping(sheet.element, draft);
  followLastField(sheet.element, save_after_last);
  sheet.show();
}

function leaveForm(draft: Draft): void {
  const is_wanted = !QVApp.ui.isAt('nutrition'); // who goes to another tab comes back to it
  leaveOwnFood(is_wanted);
  if (is_wanted) return;
  leaveDraft(draft);
  // What was called failed may be there.
  if (draft.is_sent) void downloadCustomFoods();
}

/** The food can be saved as soon as nothing is missing. */
function offerSaving(): void {
  find('custom_foods_submit')?.setDisabled(missingFields().length > 0);
}

const servingWord = (): string => text('basic_words_food_serving');

/** Says for how much of the food its amounts are, as a label does: "1 slice (45 g)". */
function nameServing(): void {
  const typed = Object.fromEntries(typedFields()) as unknown as TypedFood;
  const { serving_type, quantity_in_grams: weight } = servingOf(typed);
  const measure = serving_type.trim() || servingWord();
  const amount = /^\d/.test(measure) ? measure : `1 ${measure}`;
  const is_weight = !(weight > 0) || weightIn(measure) > 0;
  const in_grams = ` (${formatNumber(weight, 1)} ${text('measurements_gram_short')})`;
  the('custom_food_amount').setContent(is_weight ? amount : amount + in_grams);
}

function followTyping(sheet: HTMLElement, draft: Draft): void {
  sheet.addEventListener('input', ({ target }) => {
    (target as Element).removeAttribute('aria-invalid');
    offerSaving();
    nameServing();
    draft.typed = typedFields();
    keepDraft(draft);
  });
}

/** The way on of a phone's keyboard ends at the last number, and saves. Else it would open the list of nutrients. */
function followLastField(sheet: HTMLElement, save: RestartableTask): void {
  const isLast = (target: EventTarget | null) => target === namedFields().at(-1)?.query('input');
  sheet.addEventListener('focusin', ({ target }) => {
    (target as HTMLElement).enterKeyHint = isLast(target) ? 'done' : '';
  });
  sheet.addEventListener('keydown', ({ key, target }) => {
    if (key === 'Enter' && isLast(target)) (target as HTMLElement).blur();
  });
  sheet.addEventListener('focusout', ({ target }) => {
    offerSaving();
    if (isLast(target) && missingFields().length === 0) save.start();
  });
}

function fill(typed: Fields): void {
  for (const [name, value] of typed) {
    const nutrient = Object.values(addable_nutrients).find(({ id }) => name === `nutrients_${id}`);
    if (nutrient && !find(name)) addNutrient(nutrient);
    find(name, TextField)?.setValue(value);
  }
}

function foodForm(opened: TypedFood | undefined): Description {
  const nutrients = Object.values(addable_nutrients).filter(({ id, primary }) =>
    opened ? `nutrients_${id}` in opened : primary,
  );
  return {
    type: 'form',
    id: 'custom_food_form',
    flex: 1,
    scroll: 'vertical',
    items: [
      servingField('name', { label: richText('food_name'), placeholder: text('basic_words_required') }),
      {
        cls: 'custom_food_serving',
        layout: 'horizontal',
        items: [
          servingField('measurement', { label: richText('food_measurement'), flex: 3 }),
          {
            ...servingField('weight', {
              label: markup`${richText('food_weight')} (${richText('measurements_gram_short')})`,
              flex: 2,
            }),
            type: NumberField,
          },
        ],
      },
      { id: 'custom_food_amount', cls: 'heading' },
      { id: 'custom_food_nutrients', items: nutrients.map(nutrientField) },
      nutrientChoice({ kind: 'custom_food', taken: nutrientsOnForm, add: addNutrient }),
    ],
  };
}

function servingField(name: string, more: FieldSettings): FieldDescription {
  const full_name = `custom_food_builder_${name}`;
  return {
    type: TextField,
    id: full_name,
    name: full_name,
    label_side: 'top',
    placeholder: text('basic_words_optional'),
    ...more,
  };
}

function nutrientField(nutrient: AddableNutrient): Description {
  const name = `nutrients_${nutrient.id}`;
  return {
    type: NumberField,
    id: name,
    name,
    cls: nutrient.indented ? 'is_part' : '',
    label: nutrientLabel(nutrient),
    placeholder: text(nutrient.required ? 'basic_words_required' : 'basic_words_optional'),
    max_length: 4,
  };
}

// What the user adds is never required.
function addNutrient({ id, unit }: AddableNutrient): void {
  the('custom_food_nutrients', Container).add(nutrientField({ id, unit }));
}

/** All but the choice of more nutrients. */
function namedFields(): TextField[] {
  const fields = (find('custom_food_form', Form)?.fields ?? []) as TextField[];
  return fields.filter(({ name }) => name);
}

const typedFields = (): Fields => namedFields().map(field => [field.name, field.getValue()]);

function nutrientsOnForm(): number[] {
  return namedFields().flatMap(({ name }) => (name.startsWith('nutrients_') ? Number(name.slice(10)) : []));
}

/** What a food can't do without, and isn't there yet. */
function missingFields(): TextField[] {
  return namedFields().filter(field => {
    const value = field.getValue().trim();
    if (value === '') return field.getPlaceHolder() !== text('basic_words_optional');
    // Amounts are kept for 100 g, which a food without weight doesn't have.
    return field.name === 'custom_food_builder_weight' && !(Number(value) > 0);
  });
}

/** The answer of a button that can't save yet: what is required stands out, and the first of it can be typed. */
function markMissing(): void {
  const fields = missingFields();
  for (const field of fields) field.setFault(true);
  fields[0]?.focus();
}
