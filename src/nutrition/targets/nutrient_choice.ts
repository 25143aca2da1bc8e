import { type Description, find } from '../../platform/screen';
import { DropDownField } from '../../platform/screen/fields/pickers';
import { type TextKey, text } from '../../res';
import { type AddableNutrient, addable_nutrients, nutrientText } from './addable_nutrients';

interface NutrientChoice {
  /** What the nutrients are for; it ends the ids. */
  kind: 'custom_food' | 'custom_targets';
  /** The numbers of the nutrients that are there already. */
  taken: () => readonly number[];
  add: (nutrient: AddableNutrient) => void;
}

const nothing_chosen = '0';

/**
 * A list from which the user adds one nutrient after the other. Its screen says by `offerNutrients` when all that is
 * there from the start stands.
 */
export function nutrientChoice({ kind, taken, add }: NutrientChoice): Description {
  return {
    type: DropDownField,
    id: `add_nutrient_select_${kind}`,
    input_id: `add_nutrient_select_obj_${kind}`,
    cls: 'add_nutrient_select_obj',
    spoken_name: text('add_a_nutrient'),
    listeners: {
      change(_: unknown, key: TextKey): void {
        const nutrient = addable_nutrients[Number(key)];
        if (!nutrient) return;
        add(nutrient);
        offerNutrients(kind, taken());
      },
    },
  };
}

/** Offers what is free now that these are taken. */
export function offerNutrients(kind: NutrientChoice['kind'], taken: readonly number[]): void {
  const field = find(`add_nutrient_select_${kind}`, DropDownField);
  field?.setOptions(freeNutrients(taken));
  field?.setValue(nothing_chosen);
}

function freeNutrients(taken: readonly number[]) {
  const free = Object.entries(addable_nutrients).filter(([, { id }]) => !taken.includes(id));
  return [
    { value: nothing_chosen, text: text('add_a_nutrient') },
    ...free.map(([key, { id }]) => ({ value: key, text: nutrientText(id) })),
  ];
}
