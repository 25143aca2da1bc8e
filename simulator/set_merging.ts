import { isDeepStrictEqual } from 'node:util';
import type { Exercise, SetEntry, Sets } from '../protocol';
import { isRecorded, plannedName, withFollowing } from '../protocol/sets';
import type { Day } from './world';

/** What the user has touched on the device that sends an exercise: sets that were done when one was removed, typed values. */
interface Touched {
  were_done: number[];
  typed: { set: number; name: string }[];
  is_renumbered: boolean;
}

const valueIn = (set: SetEntry | undefined, name: string) => set?.[name] ?? '';

/**
 * The sets of a device with what was made of them on others, and it hasn't heard of: sets that were done there, and values that
 * were typed there. Of those it still sends what stood there before.
 */
export function mergeSets(
  day: Day,
  { ex_ord, protocol: known, protocol_type }: Exercise,
  sent: Sets,
  { were_done, typed, is_renumbered }: Touched,
): Sets {
  const is_shorter = Object.keys(sent).length < Object.keys(known).length;
  // Where a set was removed, those behind it have other numbers now.
  const typed_over = is_renumbered || is_shorter ? {} : { ...day.typed_over?.[ex_ord] };
  const isNews = (number: string) =>
    isRecorded(known[number] ?? {}) && !isRecorded(sent[number] ?? {}) && !were_done.includes(Number(number));

  const merged = Object.keys({ ...known, ...sent }).flatMap(number => {
    const there = known[number];
    const here = sent[number];
    if (!here && !isNews(number)) return [];
    const set: SetEntry = { ...(isNews(number) ? there : here) };
    for (const name of Object.keys({ ...there, ...here })) {
      const before = typed_over[`${number} ${name}`] ?? [];
      if (typed.some(each => String(each.set) === number && each.name === name)) {
        set[name] = valueIn(here, name);
        typed_over[`${number} ${name}`] = [...new Set([...before, valueIn(there, name)])];
      } else if (there?.[name] && before.includes(valueIn(here, name))) {
        set[name] = there[name];
        for (const mark of [plannedName(name), 'typed'])
          if (there[mark] !== undefined) set[mark] = there[mark];
      }
    }
    const has_minutes_alone = typed_over[`${number} time`] && !typed_over[`${number} distance`];
    if (there && has_minutes_alone && protocol_type === 'time_distance') followMinutes(set, there);
    return [set];
  });
  day.typed_over = { ...day.typed_over, [ex_ord]: typed_over };
  return Object.fromEntries(merged.map((set, place) => [place + 1, set]));
}

/** A user who types only the minutes of a run has gone on for longer or less long, not more slowly or faster. */
function followMinutes(set: SetEntry, before: SetEntry): void {
  const distance = (Number(before.distance) * Number(set.time)) / Number(before.time);
  if (distance > 0 && Number.isFinite(distance)) set.distance = distance.toFixed(1);
}

/**
 * Gives what was just lifted in another way than planned to the open sets behind it, also in later rounds of the exercise: a
 * phone may know less of them. Tells whether any has changed.
 */
export function handOn(exercise: Exercise, before: Sets, rounds: Exercise[]): boolean {
  const later = rounds.slice(rounds.indexOf(exercise));
  const old = later.map(({ protocol }) => protocol);
  for (const [number, set] of Object.entries(exercise.protocol)) {
    if (!isRecorded(set) || isRecorded(before[number])) continue;
    const followed = withFollowing(
      later.map(({ protocol }) => protocol),
      Number(number),
    );
    for (const [place, round] of later.entries()) round.protocol = followed[place]!;
  }
  return later.some(({ protocol }, place) => !isDeepStrictEqual(protocol, old[place]));
}
