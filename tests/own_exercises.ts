import type { Exercise } from '../protocol';

/** An exercise of a day as phone and server hold it. */
export type HeldExercise = Pick<Exercise, 'ex_ord' | 'ex_id'> & { protocol: object };

/** Sets by their numbers, with those of their values that are the user's. */
export type OwnSets = Record<string, Record<string, string>>;

interface OwnExercise {
  ex_id: number;
  /** None once the user has taken it out. */
  sets?: OwnSets;
}

/**
 * What a user has made of the exercises of some days: those that they have begun, changed or added stay, and those that they
 * have taken out stay away. All else is the coach's, who may plan it anew at any time.
 */
export class OwnExercises {
  /** By day and `ex_ord`. */
  private readonly days = new Map<string, Map<number, OwnExercise>>();

  has(day: string, ex_ord: number): boolean {
    return this.days.get(day)?.has(ex_ord) ?? false;
  }

  setsOf(day: string, ex_ord: number): OwnSets | undefined {
    return this.days.get(day)?.get(ex_ord)?.sets;
  }

  keep(day: string, { ex_ord, ex_id }: Omit<HeldExercise, 'protocol'>, sets: OwnSets): void {
    this.set(day, ex_ord, { ex_id, sets });
  }

  takeOut(day: string, { ex_ord, ex_id }: Omit<HeldExercise, 'protocol'>): void {
    this.set(day, ex_ord, { ex_id });
  }

  /**
   * Where a day, as phone or server hold it, isn't as the user left it. What an answer forbids is in `put_off`, and waits
   * until it is possible again.
   */
  differences(day: string, held: readonly HeldExercise[], put_off: readonly HeldExercise[] = []): string[] {
    const numbers = held.map(({ ex_ord }) => ex_ord);
    const doubled = new Set(numbers).size < numbers.length ? [`${day} has ${numbers}`] : [];
    const changed = [...(this.days.get(day) ?? [])].flatMap(([ex_ord, own]) => {
      const isIt = (each: HeldExercise) => each.ex_ord === ex_ord;
      const found = held.find(isIt);
      const waits = !found && put_off.some(isIt);
      return waits || isAsLeft(own, found) ? [] : [`${ex_ord} of ${day}: ${told(own)}, held ${told(found)}`];
    });
    const strange = held.filter(each => !this.has(day, each.ex_ord) && isBegun(each));
    return [...doubled, ...changed, ...strange.map(each => `nobody has begun ${told(each)} of ${day}`)];
  }

  private set(day: string, ex_ord: number, exercise: OwnExercise): void {
    this.days.set(day, (this.days.get(day) ?? new Map()).set(ex_ord, exercise));
  }
}

function isAsLeft({ ex_id, sets }: OwnExercise, found: HeldExercise | undefined): boolean {
  // A new plan may have had another exercise under that number by then.
  if (!sets) return found?.ex_id !== ex_id;
  if (!found) return false;
  const held = setsAsText(found.protocol);
  const isSame = (number: string) =>
    Object.entries(sets[number] ?? {}).every(([name, value]) => (held[number]?.[name] ?? '0') === value);
  const numbers = Object.keys(held);
  return found.ex_id === ex_id && numbers.length === Object.keys(sets).length && numbers.every(isSame);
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
