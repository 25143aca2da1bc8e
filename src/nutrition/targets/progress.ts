import type { Nutrients, NutritionTarget } from '../records';

/** Known by their numbers: their names come in the user's language. */
const nutrient = { calories: 208, carbohydrate: 205 };

/** What training has burned on the viewed day, and what may therefore be eaten besides. */
export interface Burn {
  calories: number;
  /** In grams of carbohydrate. */
  glycogen: number;
}

/** The food of an open sheet: one that may be added to what was eaten, or one that is part of it. */
export interface FoodInSheet {
  mode: 'add' | 'edit';
  nutrients: Nutrients | null;
}

/** Not yet reached, reached, or exceeded. */
export type State = 'neutral' | 'good' | 'bad';

export interface Progress {
  eaten: number;
  state: State;
  /** How far the bar goes, in percent. */
  width: number;
  /** What the target says, as "1900 - 2100kcal". */
  target: string;
  /** The part of the bar that the food in the sheet stands for, in percent of it. */
  tentative: number;
  /** What the food in the sheet brings, empty when that is nothing. */
  change: string;
}

type Target = Pick<
  NutritionTarget,
  'nutrient_id' | 'target_value' | 'unit' | 'priority' | 'prescription_type' | 'range_high'
>;

interface Prescription {
  text: string;
  state: State;
}

/** How far the day is with each nutrient, by its number. */
export function eatenNutrients(foods: readonly (Nutrients | null)[]): Record<string, number> {
  const eaten: Record<string, number> = {};
  for (const nutrients of foods) {
    for (const [id, amount] of Object.entries(nutrients ?? {}))
      eaten[id] = (eaten[id] ?? 0) + amountOf(amount);
  }
  return eaten;
}

/** What the bar of a target shows, `logged` being the amount in the food log. */
export function progressOf(target: Target, logged: number, burn: Burn, food?: FoodInSheet): Progress {
  const { target_value } = target;
  const of_food = amountOf(food?.nutrients?.[target.nutrient_id]);
  const eaten = food?.mode === 'add' ? logged + of_food : logged;
  const { text, state } = prescription(target, eaten, burn);
  return {
    eaten: Math.round(eaten),
    state,
    width: barWidth(target, eaten, state),
    target: text,
    tentative: food ? tentativeShare(food.mode, of_food, eaten, target_value) : 0,
    change: food ? changeText(food.mode, of_food, logged) : '',
  };
}

function amountOf(amount: number | string | undefined): number {
  return Number(amount) || 0;
}

/** What has been reached fills its bar. A limit is nothing to reach: its bar is full once it is used up. */
function barWidth({ prescription_type, target_value }: Target, eaten: number, state: State): number {
  if (eaten === 0) return 0;
  const is_reached = state === 'good' && prescription_type !== 'max';
  return is_reached ? 100 : Math.min(100, (eaten / target_value) * 100);
}

// Of a bar that is full already only what a logged food has up to the target counts.
function tentativeShare(mode: 'add' | 'edit', of_food: number, eaten: number, target: number): number {
  const over = mode === 'edit' ? Math.max(0, eaten - target) : 0;
  const whole = over > 0 ? target : eaten;
  return whole === 0 ? 0 : (Math.max(0, of_food - over) / whole) * 100;
}

function changeText(mode: 'add' | 'edit', of_food: number, logged: number): string {
  const change = mode === 'edit' ? Math.round(of_food) : Math.round(logged + of_food) - Math.round(logged);
  if (change === 0) return '';
  return mode === 'add' && change > 0 ? `+${change}` : String(change);
}

/** What training adds to the end of a range: nothing to those that the user has set for the calories. */
export function addedByTraining(target: Target, burn: Burn): number {
  const { nutrient_id: id, prescription_type: type } = target;
  if (id === nutrient.calories && type === 'range') return burn.calories;
  return id === nutrient.carbohydrate && type === 'variable_range' && hasEnd(target) ? burn.glycogen : 0;
}

/** A user who sets the targets may say where one begins, and no end. */
const hasEnd = ({ range_high, target_value }: Target): boolean => amountOf(range_high) >= target_value;

function prescription(target: Target, eaten: number, burn: Burn): Prescription {
  const { target_value: value, unit } = target;
  const added = addedByTraining(target, burn);
  switch (target.prescription_type) {
    case 'range': {
      // The factors as they stand, since 1 + 0.15 is another number in the computer's eyes.
      const [low, high] = target.priority < 3 ? [0.95, 1.05] : [0.85, 1.15];
      return within(tens(low! * value, high! * value + added), eaten, unit);
    }
    case 'variable_range': {
      if (!hasEnd(target)) return atLeast(value, eaten, value, unit);
      const high = amountOf(target.range_high) + added;
      return within(value > 20 ? tens(value, high) : [value, Math.round(high)], eaten, unit);
    }
    case 'min':
      return atLeast(value, eaten, value > 10 ? toTen(value) : value, unit);
    case 'max': {
      // A limit that the user has set comes as the end of a range, too, and is shown as it is.
      const shown = amountOf(target.range_high) || shownMaximum(value);
      return { text: `${shown}${unit} max `, state: eaten <= value ? 'good' : 'bad' };
    }
    default:
      return { text: '', state: 'neutral' };
  }
}

function within([low, high]: readonly [number, number], eaten: number, unit: string): Prescription {
  const state = eaten < low ? 'neutral' : eaten > high ? 'bad' : 'good';
  return { text: `${low} - ${high}${unit}`, state };
}

function atLeast(value: number, eaten: number, shown: number, unit: string): Prescription {
  return { text: `min ${shown}${unit}`, state: eaten < value ? 'neutral' : 'good' };
}

const toTen = (value: number): number => Math.round(value / 10) * 10;

/** Both ends in tens, unless that makes them one. */
function tens(low: number, high: number): [number, number] {
  return toTen(low) === toTen(high) ? [Math.round(low), Math.round(high)] : [toTen(low), toTen(high)];
}

function shownMaximum(value: number): number {
  if (value > 30) return toTen(value);
  return value > 10 ? Math.round(value / 2) * 2 : value;
}
