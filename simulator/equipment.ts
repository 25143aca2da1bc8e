import type { TrainingPlace } from '../protocol';
import { treadmill } from '../protocol/equipment';
import { gym_equipment } from './preferences';
import { type Person, type Planner, preference } from './world';

/** What exercises need beside the equipment that people are asked about. */
export const unasked_equipment = {
  /** Every gym has boxes and steps, bars to dip on, and treadmills that aren't paths. */
  gym_floor: 101,
  /** A partner or poles: nobody is known to have them, so such an exercise comes only by the user's own hand. */
  uncertain: 102,
};

/** Where a workout is trained that has no place of its own, or another. */
export function placeOf(person: Person, location?: TrainingPlace): TrainingPlace {
  return location ?? (preference(person, 'gym') === '0' ? 'home' : 'gym');
}

/** The numbers of all that the user can train with at a place, or where they always train. */
export function equipmentAtHand(person: Person, location?: TrainingPlace): number[] {
  const place = placeOf(person, location);
  const listed = equipmentAt(person, place);
  return place === 'gym' ? [...listed, unasked_equipment.gym_floor] : listed;
}

/** From that day on they always train there, with the equipment of that place; the other one keeps its own. */
export function moveTo(person: Person | Planner, place: TrainingPlace, date: string): void {
  const place_before = placeOf(person);
  const there = equipmentAt(person, place);
  if (place !== place_before) person.equipment_elsewhere = person.equipment;
  person.equipment = there;
  const days = 'days' in person ? Object.entries(person.days) : [];
  for (const [each, day] of days) if (each < date) day.location ??= place_before;
}

/** Where nobody has said yet what is there, a gym has what all have, and a home the paths outside. */
function equipmentAt(person: Person, place: TrainingPlace): number[] {
  const { equipment, equipment_elsewhere } = person;
  if (place === placeOf(person)) return equipment;
  return (
    equipment_elsewhere ?? (place === 'home' ? [treadmill] : [...new Set([...equipment, ...gym_equipment])])
  );
}
