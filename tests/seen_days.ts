import { isDeepStrictEqual } from 'node:util';

/** The sets of an exercise by number, with every value as text. */
type Sets = Record<string, Record<string, string>>;

/** Something typed into a set of an exercise, and what was done with it. */
export interface Edit {
  exercise: string;
  set: number;
  field: string;
  value: string;
  way: 'confirm' | 'add' | 'remove';
}

/** What a user has seen of the workouts of some days. An exercise's name begins with its day. */
export class SeenDays {
  ticks = 0;
  /** Days on which a tick was the last thing to do. */
  readonly finished = new Set<string>();
  /** Days on which nothing was left to do at some time. */
  readonly done = new Set<string>();
  /** What stands in the editor: if it was left open, any later tap may keep it. */
  private typed: Edit | undefined;
  private readonly exercises = new Map<string, Sets | undefined>();

  add(exercise: string, sets: object): void {
    this.exercises.set(exercise, asText(sets));
    this.finished.delete(dayOf(exercise));
  }

  remove(exercise: string): void {
    this.exercises.set(exercise, undefined);
    this.finished.delete(dayOf(exercise));
    this.noteDone(dayOf(exercise));
  }

  /** A tick of the last set counts for those before it, too. */
  tick(exercise: string, set: number, count: number): void {
    this.ticks++;
    const sets = this.exercises.get(exercise)!;
    for (const number of set === count ? Object.keys(sets) : [set]) sets[number]!.recorded = '1';
    if (this.noteDone(dayOf(exercise))) this.finished.add(dayOf(exercise));
  }

  type(edit: Edit): void {
    this.typed = edit;
  }

  /** The editor has kept what was typed. */
  edit({ exercise, set, field, value, way }: Edit): void {
    const sets = this.exercises.get(exercise)!;
    sets[set]![field] = value;
    const list = Object.values(sets);
    if (way === 'add') list.push({ ...list.at(-1)!, recorded: '0' });
    if (way === 'remove') list.splice(set - 1, 1);
    this.exercises.set(exercise, Object.fromEntries(list.map((values, place) => [place + 1, values])));
    if (way !== 'confirm') this.finished.delete(dayOf(exercise));
    this.noteDone(dayOf(exercise));
  }

  /** Where a day, as phone or server hold it, is not as the user saw it. */
  differences(day: string, held: readonly { ex_name: string; protocol: object }[]): string[] {
    const found = Object.fromEntries(held.map(({ ex_name, protocol }) => [ex_name, asText(protocol)]));
    if (Object.keys(found).length < held.length) return [`doubled: ${held.map(each => each.ex_name)}`];
    const seen = this.ofDay(day);
    return [...new Set([...Object.keys(found), ...Object.keys(seen)])]
      .filter(name => !this.isSame(name, found[name]))
      .map(name => `${name}: seen ${JSON.stringify(seen[name])}, held ${JSON.stringify(found[name])}`);
  }

  private ofDay(day: string): Record<string, Sets> {
    return Object.fromEntries(
      [...this.exercises].flatMap(([name, sets]) => (sets && dayOf(name) === day ? [[name, sets]] : [])),
    );
  }

  private isSame(exercise: string, held: Sets | undefined): boolean {
    const sets = this.exercises.get(exercise);
    if (!sets || !held) return sets === held;
    const { typed } = this;
    if (typed?.exercise === exercise && held[typed.set]?.[typed.field] === typed.value) {
      sets[typed.set]![typed.field] = typed.value;
    }
    // One tap begins all intervals: timers tick them one after the other.
    const is_interval = sets[1]!.active_rest !== undefined;
    for (const [number, values] of Object.entries(is_interval ? sets : {})) {
      if (held[number]?.recorded === '1') values.recorded = '1';
    }
    this.noteDone(dayOf(exercise));
    return isDeepStrictEqual(sets, held);
  }

  private noteDone(day: string): boolean {
    const sets = Object.values(this.ofDay(day)).flatMap(exercise => Object.values(exercise));
    const is_done = sets.every(({ recorded }) => recorded === '1');
    if (is_done) this.done.add(day);
    return is_done;
  }
}

function dayOf(exercise: string): string {
  return exercise.slice(0, 10);
}

function asText(sets: object): Sets {
  return JSON.parse(JSON.stringify(sets), (_, value) => (typeof value === 'number' ? String(value) : value));
}
