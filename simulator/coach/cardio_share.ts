import type { Planner } from '../world';
import { failedOn, strainingPart } from './history';

/** What was too much is a tenth shorter the next time, and then grows back to what it would be. */
const change = { shorter: 0.9, longer: 1.1, least: 0.2 };
/** It stays worth the change of shoes. */
export const least_minutes = 10;

/** How much of the usual cardio the user manages. */
export function cardioShare({ days }: Planner, before: string): number {
  const dates = Object.keys(days).filter(date => date < before);
  return dates.sort().reduce((share, date) => {
    const cardio = strainingPart(days[date]).filter(each => each.ex_type === 'endurance');
    if (cardio.length === 0) return share;
    const was_too_much = cardio.some(({ ex_id }) => failedOn(days[date]!, ex_id));
    return was_too_much ? Math.max(change.least, change.shorter * share) : Math.min(1, change.longer * share);
  }, 1);
}

/** The minutes of cardio that are left of the planned ones. */
export function managedCardio(person: Planner, date: string, planned: number): number {
  return Math.min(planned, Math.max(least_minutes, cardioShare(person, date) * planned));
}
