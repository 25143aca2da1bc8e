import { treadmill } from '../protocol/equipment';
import { gym_equipment } from './preferences';
import { type Day, type Person, preference } from './world';

/** What exercises need beside the equipment that people are asked about. */
export const unasked_equipment = {
  /** Every gym has boxes and steps, bars to dip on, and treadmills that aren't paths. */
  gym_floor: 101,
  /** A partner or poles: nobody is known to have them, so such an exercise comes only by the user's own hand. */
  uncertain: 102,
};

/** The numbers of all that somebody can train with at a place, or where they always train. */
export function equipmentAtHand(person: Person, location?: Day['location']): number[] {
  const gym = location ? (location === 'gym' ? '1' : '0') : preference(person, 'gym');
  const listed = equipmentAt(person, gym);
  return gym === '1' ? [...listed, unasked_equipment.gym_floor] : listed;
}

/** From now on they always train there, with the equipment of that place; the other one keeps its own. */
export function moveTo(person: Person, gym: string): void {
  const gym_before = preference(person, 'gym');
  if (gym === gym_before) return;
  const there = equipmentAt(person, gym);
  if (gym_before) person.equipment_elsewhere = person.equipment;
  person.equipment = there;
}

/** Where nobody has said yet what is there, a gym has what all have, and a home the paths outside. */
function equipmentAt(person: Person, gym: string): number[] {
  const { equipment, equipment_elsewhere } = person;
  if (gym === preference(person, 'gym')) return equipment;
  return equipment_elsewhere ?? (gym === '0' ? [treadmill] : [...new Set([...equipment, ...gym_equipment])]);
}
