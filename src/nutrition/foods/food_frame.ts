import './food_frame.css';
import './food_bars.css';
import { QVApp } from '../../app';
import { type Content, markup, richText } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import {
  type Component,
  Container,
  type Description,
  find,
  KeypadField,
  List,
  page_duration,
  say,
  showConfirm,
  theKeypad,
} from '../../platform/screen';
import { DropDownField } from '../../platform/screen/fields/pickers';
import { after } from '../../platform/tasks';
import { text } from '../../res';
import { openSheetOfDay, sheet_motion } from '../nutrition_sheet';
import { movePanelTo, returnPanel } from '../targets/panel_place';
import type { FoodInSheet } from '../targets/progress';
import { growBars, refreshTargetBars } from '../targets/target_bars';
import { type Amount, isTooMuch, typedServings } from './food_quantity';
import { amountOf, foodName } from './food_row';
import { measureFor } from './measure_name';

declare module '../../platform/screen/description' {
  interface OwnSettings {
    /** What the open food adds to the bars of the day. */
    on_bars: (() => FoodInSheet) | undefined;
  }
}

const bars_after_closing = 50;
/** From so many letters on, a name takes more than two lines beside its picture. */
const long_name = 50;

interface Shown {
  title: Content;
  name: string;
  picture: Content;
  /** Stands under the bars. */
  recipe?: Description;
  /** How much of it there is at the moment. The bars show it for as long as the sheet is open. */
  amount: () => Amount;
  /** Takes the number of servings that the user typed. */
  changeServings: (servings: number) => void;
  /** Where the user can choose what one serving is. */
  measures?: { grams: Record<string, number>; chosen: string; choose: (name: string) => void } | undefined;
  /** Puts so much into the food log. */
  add?: () => void;
  /** Takes it out of the food log, where it is already. */
  remove?: () => void;
}

const modeOf = ({ add }: Shown) => (add ? 'add' : 'edit');

/** Opens a food or a meal with the bars of the day, over the search if that is open. One is open at a time. */
export function openFood(shown: Shown): void {
  if (openContainer('food_item')) return;
  // It has all its parts before it begins to move.
  const listeners = { show: () => complete(shown) };
  const search = openContainer('food_search_sheet');
  if (search) {
    const holder = find('context_sheet_contents', Container);
    holder?.add({ ...foodItem(shown), hidden: true, show_motion: sheet_motion, listeners }).show();
    after(page_duration, () => search.hide());
  } else openSheetOfDay(shown.title, foodItem(shown), listeners);
  QVApp.net.reportUsage('food_item', 'show', modeOf(shown));
}

function complete({ recipe }: Shown): void {
  // By the way back it leaves together with the food.
  find('nutrition_sheet_title')?.addClass('keeps_keypad');
  movePanelTo(find('food_item', Container)!);
  // Whatever closes the sheet: the panel would end with it.
  find('nutrition_sheet')?.on('hide', returnPanel);
  refreshTargetBars();
  // A recipe is read first.
  if (!recipe) openKeypad();
}

/** A part of the sheet, unless that is sliding away. */
function openContainer(id: string): Container | undefined {
  const part = find(id, Container);
  return part?.isLeaving ? undefined : part;
}

/** Closes the food that is open, and the search beneath it. */
export function closeFood(): void {
  const item = find('food_item');
  if (item) item.own.on_bars = undefined;
  if (theKeypad().field) {
    item?.addClass('leaves_with_keypad');
    theKeypad().dismiss(sheet_motion);
  }
  returnPanel();
  find('food_log_list', List)?.deselect();
  find('nutrition_sheet')?.hide();
  after(bars_after_closing, refreshTargetBars);
}

/** Goes on with what is typed. An amount that nobody eats is asked about first, with a way back to the number. */
function confirmAmount(amount: Amount, goOn: () => void): void {
  if (!isTooMuch(amount)) return goOn();
  showConfirm(amountOf(amount), richText('dialogs_body_food_amount'), answer => {
    const field = find('food_item_serving_number', KeypadField);
    if (answer === 'yes') goOn();
    else if (field) theKeypad().showBy(field);
  });
}

function openKeypad(): void {
  const field = find('food_item_serving_number', KeypadField);
  // A user who was quick has the settings or the insights over the sheet by now.
  const is_covered = ['settings', 'insights'].includes(QVApp.ui.opened().tab);
  if (field && !is_covered) theKeypad().showBy(field, sheet_motion);
}

/** What is shown of an amount follows it. */
function showAmount(amount: Amount): void {
  (find('food_measure_name') ?? find('food_item_serving_type'))?.setContent(measureName(amount));
  refreshTargetBars();
}

/** "ear, medium (6-3/4" to 7-1/2" long) yields" takes smaller letters than "cup". Beneath stands what all of it weighs. */
function measureName({ serving_number, serving_type, quantity_in_grams }: Amount): Content {
  const name = measureFor(serving_number, serving_type);
  const weight = saysWeight(serving_type) ? '' : inGrams(quantity_in_grams);
  return markup`${name.length > 16 ? markup`<small>${name}</small>` : name}${weight && markup`<small>= ${weight}</small>`}`;
}

/** Recipes have no weight. */
function inGrams(weight: number): string {
  return weight > 0 ? `${formatNumber(weight, weight < 10 ? 1 : 0)} ${text('measurements_gram_short')}` : '';
}

const saysWeight = (measure: string): boolean => /^(?:[\d.]+ ?)?(?:g|ml)$/.test(measure);

/** " (488 g)", to stand behind "2 cups" */
export function weightBehind(measure: string, grams: number): string {
  const weight = saysWeight(measure) ? '' : inGrams(grams);
  return weight && ` (${weight})`;
}

function foodItem(shown: Shown): Description {
  const { name, picture, recipe, amount, add } = shown;
  const buttons = add ? [addButton(shown)] : editButtons(shown);
  const head: Description = {
    cls: 'food_item_head',
    items: [
      { id: 'food_image', cls: 'disc', content: picture },
      { id: 'food_name_label', content: recipe ? name : foodName(name) },
    ],
  };
  return {
    id: 'food_item',
    own: { on_bars: () => ({ mode: modeOf(shown), nutrients: amount().nutrients }) },
    cls: `docks_keypad lowers_keypad keeps_keypad ${recipe ? 'meal_details' : ''} ${name.length > long_name ? 'has_long_name' : ''}`,
    layout: 'vertical',
    z: 1,
    scroll: recipe && 'vertical',
    items: [
      recipe && head,
      recipe,
      {
        cls: 'food_item_foot',
        layout: 'vertical',
        docked: recipe && 'bottom',
        items: [
          !recipe && head,
          {
            cls: `food_item_quantity ${recipe ? 'keypad_in_column' : 'beside_keypad'}`,
            layout: 'horizontal',
            align: 'center',
            items: [servingNumber(shown), { flex: 1, ...measureOf(shown) }],
          },
          {
            cls: 'food_item_buttons',
            layout: 'horizontal',
            items: buttons.map(button => ({ flex: 1, ...button })),
          },
        ],
      },
    ],
  };
}

const shownNumber = ({ serving_number }: Amount) => formatNumber(serving_number || 1, 3);

function servingNumber({ name, amount, changeServings }: Shown): Description {
  return {
    type: KeypadField,
    id: 'food_item_serving_number',
    cls: 'proposal',
    // The sheet opens with the focus here: users who can't see it hear what it is about.
    spoken_name: `${text('spoken_amount')} ${name}`,
    placeholder: shownNumber(amount()),
    listeners: {
      action: () => (find('food_item_add') ?? find('food_item_done'))?.element.focus(),
      change(field: KeypadField, typed: string): void {
        const servings = typedServings(typed, amount().serving_number);
        if (servings === undefined) return;
        changeServings(servings);
        field.setPlaceHolder(shownNumber(amount()));
        showAmount(amount());
        QVApp.net.reportUsage('food_item', 'edit');
      },
    },
  };
}

function measureOf({ amount, measures }: Shown): Description {
  const content = measureName(amount());
  if (!measures) return { id: 'food_item_serving_type', content };
  // Screen readers have it from the choice.
  const hide = ({ element }: Component) => element.setAttribute('aria-hidden', 'true');
  const shown: Description = { id: 'food_measure_name', content, listeners: { initialize: hide } };
  const choice: Description = {
    type: DropDownField,
    id: 'food_item_serving_type_select_container',
    input_id: 'food_item_serving_type_select',
    options: Object.entries(measures.grams).map(([name, grams]) => ({
      value: name,
      text: measureFor(1, name) + weightBehind(name, Number(grams)),
    })),
    value: measures.chosen,
    spoken_name: text('food_measurement'),
    listeners: {
      change(_: unknown, name: string): void {
        // What was typed stays, and the next digit begins a new number: it is for another measure.
        const field = find('food_item_serving_number', KeypadField);
        field?.setValue('');
        measures.choose(name);
        field?.setPlaceHolder(shownNumber(amount()));
        showAmount(amount());
      },
    },
  };
  return { cls: 'food_measure', items: [choice, shown] };
}

/** Puts what is open into the food log, and shows on the page beneath how far the day has come. */
function addButton({ name, amount, add }: Shown): Description {
  return {
    type: 'button.ripple',
    id: 'food_item_add',
    cls: 'primary_button',
    icon: 'ion-plus',
    text: richText('basic_words_additional'),
    handler: () =>
      confirmAmount(amount(), () => {
        growBars();
        find('nutrition_dashboard_carousel_item', Container)?.scrollTo({ top: 0 });
        closeFood();
        add!();
        say(`${text('spoken_added')} ${name}`);
      }),
  };
}

function editButtons({ amount, remove }: Shown): Description[] {
  return [
    {
      type: 'button.ripple',
      id: 'food_item_done',
      cls: 'primary_button',
      icon: 'ion-checkmark',
      text: richText('basic_words_done_completed'),
      handler: () => confirmAmount(amount(), closeFood),
    },
    {
      type: 'button.ripple',
      id: 'food_item_remove',
      cls: 'primary_button bad_button',
      text: text('workout_remove_exercise'),
      handler() {
        closeFood();
        remove!();
        refreshTargetBars();
      },
    },
  ];
}
