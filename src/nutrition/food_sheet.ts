import type { DataRecord } from '../platform/data';
import { notBuilt } from '../platform/not_built';
import type { Food_Item } from './records';

/** Opens a food, to add it to the food log or to change or remove what is logged. */
export function showFoodItem(_mode: 'add' | 'edit', _food: DataRecord<Food_Item>): void {
  notBuilt('showFoodItem');
}

/** Closes the food that is open. */
export function hideFoodItem(): void {
  notBuilt('hideFoodItem');
}
