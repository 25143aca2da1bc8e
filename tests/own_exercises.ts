import type { Exercise } from '../protocol';

/** An exercise of a day as phone and server hold it. */
export type HeldExercise = Pick<Exercise, 'ex_ord' | 'ex_id'> & { protocol: object };

/** Sets by their numbers, with those of their values that are the user's. */
export type OwnSets = Record<string, Record<string, string>>;

interface OwnExercise {
  ex_ord: number;
  ex_id: number;
  /** None once the user has taken it out. */
  sets: OwnSets | undefined;
  /** Another one was added under its number while an answer forbade it: it comes back under a new one. */
  has_lost_number?: true;
}

type Named = Omit<HeldExercise, 'protocol'>;

/**
 * What a user has made of the exercises of some days: those that they have begun, changed or added stay, and those that they
 * have taken out stay away. All else is the coach's, who may plan it anew at any time.
 */
export class OwnExercises {
  private readonly days = new Map<string, OwnExercise[]>();

  /** Whether the user has made anything of an exercise. */
  has(day: string, exercise: Named): boolean {
    return this.find(day, exercise) !== undefined;
  }

  setsOf(day: string, exercise: Named): OwnSets | undefined {
    return this.find(day, exercise)?.sets;
  }

  keep(day: string, { ex_ord, ex_id }: Named, sets: OwnSets | undefined): void {
    const known = this.find(day, { ex_ord, ex_id });
    if (known) {
      known.sets = sets;
      return;
    }
    const own = this.ofDay(day);
    for (const each of own) if (each.ex_ord === ex_ord && each.sets) each.has_lost_number = true;
    this.days.set(day, [...own, { ex_ord, ex_id, sets }]);
  }

  takeOut(day: string, exercise: Named): void {
    this.keep(day, exercise, undefined);
  }

  /**
   * Where a day, as phone or server hold it, isn't as the user left it. What an answer forbids is in `put_off`, and waits
   * until it is possible again.
   */
  differences(day: string, held: readonly HeldExercise[], put_off: readonly HeldExercise[] = []): string[] {
    const numbers = held.map(({ ex_ord }) => ex_ord);
    const doubled = new Set(numbers).size < numbers.length ? [`${day} has ${numbers}`] : [];
    const changed = this.ofDay(day).flatMap(own => {
      const isIt = (each: HeldExercise) => this.find(day, each) === own;
      const found = held.find(isIt);
      const waits = !found && put_off.some(isIt);
      return waits || isAsLeft(own, found) ? [] : [`${day}: ${told(own)}, held ${told(found)}`];
    });
    const strange = held.filter(each => !this.has(day, each) && isBegun(each));
    return [...doubled, ...changed, ...strange.map(each => `${day}: nobody has begun ${told(each)}`)];
  }

  private find(day: string, { ex_ord, ex_id }: Named): OwnExercise | undefined {
    const same = this.ofDay(day).filter(each => each.ex_id === ex_id);
    return same.find(each => each.ex_ord === ex_ord) ?? same.find(({ has_lost_number }) => has_lost_number);
  }

  private ofDay(day: string): OwnExercise[] {
    return this.days.get(day) ?? [];
  }
}

function isAsLeft({ sets }: OwnExercise, found: HeldExercise | undefined): boolean {
  if (!sets || !found) return !sets && !found;
  const held = setsAsText(found.protocol);
  const isSame = (number: string) =>
    Object.entries(sets[number] ?? {}).every(([name, value]) => (held[number]?.[name] ?? '0') === value);
  const numbers = Object.keys(held);
  return numbers.length === Object.keys(sets).length && numbers.every(isSame);
}

const isBegun = ({ protocol }: HeldExercise): boolean =>
  Object.values(setsAsText(protocol)).some(({ recorded }) => recorded === '1');

const told = (exercise: object | undefined) => JSON.stringify(exercise);

/** Sets with every value as text. One that was left out counts as 0. */
export function setsAsText(sets: object): OwnSets {
  return JSON.parse(JSON.stringify(sets), (_, value) =>
    typeof value === 'object' ? value : String(value || 0),
  );
}
