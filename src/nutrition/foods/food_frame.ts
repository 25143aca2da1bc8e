import './food_frame.css';
import './food_bars.css';
import { QVApp } from '../../app';
import { type Content, richText } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import {
  Container,
  type Description,
  find,
  KeypadField,
  List,
  showConfirm,
  theKeypad,
} from '../../platform/screen';
import { after } from '../../platform/tasks';
import { openSheetOfDay, sheet_motion } from '../nutrition_sheet';
import { movePanelTo, returnPanel } from '../targets/panel_place';
import type { FoodInSheet } from '../targets/progress';
import { refreshTargetBars } from '../targets/target_bars';
import { type Amount, isTooMuch, typedServings } from './food_quantity';
import { amountOf, foodName } from './food_row';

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
  mode: 'add' | 'edit';
  title: Content;
  name: string;
  picture: Content;
  /** Stands under the bars. */
  recipe?: Description;
  servings: number;
  /** What one serving is. */
  measure: Description;
  buttons: readonly Description[];
  /** Takes the number of servings that the user typed. */
  changeServings: (servings: number) => void;
  /** What it brings at the moment. The bars show it for as long as the sheet is open. */
  nutrients: () => FoodInSheet['nutrients'];
}

/** Opens a food or a meal with the bars of the day, over the search if that is open. One is open at a time. */
export function openFood(shown: Shown): void {
  if (openContainer('food_item')) return;
  // It has all its parts before it begins to move.
  const listeners = { show: () => complete(shown) };
  const search = openContainer('food_search_sheet');
  if (search) {
    const holder = find('context_sheet_contents', Container);
    holder?.add({ ...foodItem(shown), hidden: true, show_motion: sheet_motion, listeners }).show();
    after(sheet_motion.duration, () => search.hide());
  } else openSheetOfDay(shown.title, foodItem(shown), listeners);
  QVApp.net.reportUsage('food_item', 'show', shown.mode);
}

function complete({ recipe }: Shown): void {
  // By the way back it leaves together with the food.
  find('nutrition_sheet_title')?.addClass('keeps_keypad');
  movePanelTo(find('food_item', Container)!);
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

/** What was typed stays, and the next digit begins a new number: it is for another measure. */
export function endNumber(): void {
  find('food_item_serving_number', KeypadField)?.setValue('');
}

/** Goes on with what is typed. An amount that nobody eats is asked about first, with a way back to the number. */
export function confirmAmount(amount: Amount, goOn: () => void): void {
  if (!isTooMuch(amount)) return goOn();
  showConfirm(amountOf(amount), richText('dialogs_body_food_amount'), answer => {
    const field = find('food_item_serving_number', KeypadField);
    if (answer === 'yes') goOn();
    else if (field) theKeypad().showBy(field);
  });
}

function openKeypad(): void {
  const field = find('food_item_serving_number', KeypadField);
  // Who was quick has the settings or the insights over the sheet by now.
  const is_covered = ['settings', 'insights'].includes(QVApp.ui.opened().tab);
  if (field && !is_covered) theKeypad().showBy(field, sheet_motion);
}

function foodItem(shown: Shown): Description {
  const { mode, name, picture, recipe, measure, buttons, nutrients } = shown;
  const head: Description = {
    cls: 'food_item_head',
    items: [
      { id: 'food_image', cls: 'disc', content: picture },
      { id: 'food_name_label', content: recipe ? name : foodName(name) },
    ],
  };
  return {
    id: 'food_item',
    own: { on_bars: (): FoodInSheet => ({ mode, nutrients: nutrients() }) },
    cls: `docks_keypad lowers_keypad keeps_keypad ${recipe ? 'meal_details' : ''} ${name.length > long_name ? 'has_long_name' : ''}`,
    layout: 'vertical',
    z: 1,
    scroll: recipe && 'vertical',
    items: [
      recipe && head,
      recipe,
      {
        cls: 'food_item_foot',
        docked: recipe && 'bottom',
        items: [
          !recipe && head,
          {
            cls: `food_item_quantity ${recipe ? 'keypad_in_column' : 'beside_keypad'}`,
            layout: 'horizontal',
            align: 'center',
            items: [servingNumber(shown), { flex: 1, ...measure }],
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

function servingNumber({ name, changeServings, ...shown }: Shown): Description {
  let { servings } = shown;
  return {
    type: KeypadField,
    id: 'food_item_serving_number',
    // The sheet opens with the focus here: whoever can't see it hears what it is about.
    spoken_name: name,
    placeholder: formatNumber(servings, 3),
    listeners: {
      action: () => (find('food_item_add') ?? find('food_item_done'))?.element.focus(),
      change(field: KeypadField, typed: string): void {
        const wanted = typedServings(typed, servings);
        if (wanted === undefined) return;
        servings = wanted;
        field.setPlaceHolder(formatNumber(servings, 3));
        changeServings(servings);
      },
    },
  };
}
