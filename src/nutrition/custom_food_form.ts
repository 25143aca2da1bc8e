import type { DataRecord } from '../platform/data';
import { notBuilt } from '../platform/not_built';
import type { Custom_Food_Item } from './records';

/** Opens the form in which the user makes a food, or changes one of theirs. */
export function showCustomFood(_food?: DataRecord<Custom_Food_Item>): void {
  notBuilt('showCustomFood');
}
