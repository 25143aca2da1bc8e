import * as stored from '../../common/stored';
import { parseList } from '../../platform/json';
import { find, List } from '../../platform/screen';
import type { TextEnd } from '../../res';

export interface Equipment {
  /** The number that the server and the pictures know it by. */
  id: number;
  /** The end of its catalogue key. */
  word: TextEnd<'settings_equipment_item_'>;
  is_cardio?: true;
  /** People have it at home, too. */
  is_for_home?: true;
  /** Every gym has it. */
  is_in_gyms?: true;
}

const [is_cardio, is_for_home, is_in_gyms] = [true, true, true] as const;

/** In the order of the server's flags. */
export const all_equipment: readonly Equipment[] = [
  { id: 1, word: 'barbells', is_in_gyms },
  { id: 17, word: 'bench', is_in_gyms },
  { id: 5, word: 'cables_pulleys', is_in_gyms },
  { id: 2, word: 'dumbbells', is_for_home, is_in_gyms },
  { id: 15, word: 'glute_ham_bench' },
  { id: 7, word: 'gymnastic_rings' },
  { id: 19, word: 'kettlebells', is_for_home },
  { id: 6, word: 'machines', is_in_gyms },
  { id: 20, word: 'power_rack', is_in_gyms },
  { id: 13, word: 'pull_up_bar', is_for_home, is_in_gyms },
  { id: 8, word: 'resistance_bands', is_for_home },
  { id: 16, word: 'reverse_hyper' },
  { id: 9, word: 'stability_ball', is_for_home },
  { id: 21, word: 'table', is_for_home, is_in_gyms },
  { id: 18, word: 'trap_bar' },
  { id: 4, word: 'bike', is_cardio, is_for_home, is_in_gyms },
  { id: 11, word: 'elliptical', is_cardio, is_for_home, is_in_gyms },
  { id: 10, word: 'erg', is_cardio, is_in_gyms },
  { id: 12, word: 'jump_rope', is_cardio, is_for_home, is_in_gyms },
  { id: 3, word: 'pool', is_cardio },
  { id: 14, word: 'stationary_bike', is_cardio, is_for_home, is_in_gyms },
  { id: 22, word: 'treadmill', is_cardio, is_for_home, is_in_gyms },
];

/** Outdoor paths count as one. */
const treadmill = 22;

/** The ids of the equipment that the user has, as far as this phone knows. */
function ownedEquipment(): Set<number> {
  const flags = parseList(stored.equipment.get());
  return new Set(all_equipment.filter((_, place) => String(flags[place]) === '1').map(({ id }) => id));
}

/** Adds a piece, or takes it away. */
export function keepEquipment(id: number, is_owned: boolean): void {
  const owned = ownedEquipment();
  if (is_owned) owned.add(id);
  else owned.delete(id);
  keep(owned);
}

/** A gym adds what every gym has; at home nothing is taken for granted but a path to run on. */
export function equipFor(gym: string): void {
  const in_gyms = all_equipment.filter(({ is_in_gyms }) => is_in_gyms).map(({ id }) => id);
  keep(gym === '1' ? new Set([...ownedEquipment(), ...in_gyms]) : new Set([treadmill]));
}

function keep(owned: ReadonlySet<number>): void {
  stored.equipment.set(JSON.stringify(all_equipment.map(({ id }) => (owned.has(id) ? 1 : 0))));
  showStoredEquipment();
}

/** Marks in the open list of equipment what the user has. Until that is known a tap could mean either. */
export function showStoredEquipment(): void {
  const list = find('equiplist', List);
  list?.setDisabled(stored.equipment.get() === undefined);
  const owned = ownedEquipment();
  list?.rowElements.forEach((_, place) => {
    const row = list.recordAt(place)!;
    if (owned.has(Number(row.id))) list.select(row);
    else if (list.isSelected(row)) list.deselect(row);
  });
}
