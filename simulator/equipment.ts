import { treadmill } from '../protocol/equipment';
import { gym_equipment } from './preferences';
import { type Day, isOn, type Person } from './world';

/** What exercises need beside the equipment that people are asked about. */
export const unasked_equipment = {
  /** Every gym has boxes and steps, bars to dip on, and treadmills that aren't paths. */
  gym_floor: 101,
  /** A partner or poles: nobody is known to have them, so such an exercise comes only by the user's own hand. */
  uncertain: 102,
};

/** The numbers of all that somebody can train with at a place, or where they always train. */
export function equipmentAtHand(person: Person, location?: Day['location']): number[] {
  const in_gym = isOn(person, 'gym');
  if (location === 'gym') return [...person.equipment, ...gym_equipment, unasked_equipment.gym_floor];
  // Of who trains in a gym nobody knows what else they have than the paths outside.
  if (location === 'home' && in_gym) return [treadmill];
  return in_gym ? [...person.equipment, unasked_equipment.gym_floor] : person.equipment;
}
