import type { SetEntry, Sets } from '../../session/exercises';

/** What the coach makes of a rating. */
interface RatingReply {
  /** The adapted workout, as the plan reads it. */
  workout: string;
  message_id: string;
}

const message = /\[\{'user_message_id':\s*(?:'([^'\n]*)'|"([^"\n]*)")/;

/** Reads the reply to a rating: a workout, then a message in a notation of its own. Undefined for an error page. */
export function readRatingReply(reply: string): RatingReply | undefined {
  const found = message.exec(reply);
  return found ? { workout: reply.slice(0, found.index), message_id: found[1] ?? found[2] ?? '' } : undefined;
}

/**
 * The sets of an exercise that both the user and the coach have changed since they were as `before`: what is done
 * or was typed stays as it is `here`, all else follows the coach.
 */
export function mergeSets(before: Sets, here: Sets, coached: Sets): Sets {
  const isOwn = (set: SetEntry | undefined, number: string) =>
    set !== undefined &&
    (Number(set.recorded) === 1 || JSON.stringify(set) !== JSON.stringify(before[number]));
  // A set that the user has taken away doesn't come back.
  const numbers = Object.keys({ ...here, ...coached }).filter(number => here[number] || !before[number]);
  const last_own = Number(numbers.findLast(number => isOwn(here[number], number)) ?? 0);
  const sets = numbers
    .filter(number => coached[number] || Number(number) <= last_own)
    .map(number => (isOwn(here[number], number) ? here[number]! : (coached[number] ?? here[number]!)));
  return Object.fromEntries(sets.map((set, place) => [place + 1, set]));
}
