import { all_equipment, treadmill } from '../../../protocol/equipment';
import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import { parseList } from '../../platform/json';
import { find, List } from '../../platform/screen';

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
  keepFlags(flagsOf(owned));
}

/** Shows what there is at the place where the user trains from now on: as they left it, or as it usually is. */
export function equipFor(gym: string): void {
  keepFlags(listAt(gym).get() ?? flagsOf(usualEquipment(gym)), gym);
}

/** A gym adds what every gym has; at home nothing is taken for granted but a path to run on. */
function usualEquipment(gym: string): Set<number> {
  const in_gyms = all_equipment.filter(({ is_in_gyms }) => is_in_gyms).map(({ id }) => id);
  return new Set(gym === '1' ? [...ownedEquipment(), ...in_gyms] : [treadmill]);
}

const listAt = (gym: string | undefined) =>
  gym === '0' ? stored.equipment_at_home : stored.equipment_at_gym;

const flagsOf = (owned: ReadonlySet<number>): string =>
  JSON.stringify(all_equipment.map(({ id }) => (owned.has(id) ? 1 : 0)));

/** Keeps the list of the place where the user trains, a 1 or 0 for each piece, and shows it. */
export function keepFlags(
  flags: string,
  gym: string | undefined = QVApp.preferences.preferenceText('gym'),
): void {
  stored.equipment.set(flags);
  listAt(gym).set(flags);
  showStoredEquipment();
}

/** Whether the list is open, and nobody knows yet what to mark in it. */
export function isEquipmentAwaited(): boolean {
  return stored.equipment.get() === undefined && find('equiplist') !== undefined;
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
