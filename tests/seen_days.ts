import { isDeepStrictEqual } from 'node:util';

/** The sets of an exercise by number, with every value as text. */
type Sets = Record<string, Record<string, string>>;

/** An exercise as phone and server hold it. */
interface HeldExercise {
  ex_name: string;
  protocol: object;
}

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

  /** Takes in what the phone does without a tap that says so. The server may be behind: it has no say in this. */
  follow(held: readonly HeldExercise[]): void {
    const { typed } = this;
    for (const { ex_name, protocol } of held) {
      const now = asText(protocol);
      for (const [number, set] of Object.entries(this.exercises.get(ex_name) ?? {})) {
        // One tap begins all intervals: timers tick them one after the other.
        if (set.active_rest && now[number]?.recorded === '1') set.recorded = '1';
        const is_typed = typed?.exercise === ex_name && typed.set === Number(number);
        if (is_typed && now[number]?.[typed.field] === typed.value) set[typed.field] = typed.value;
      }
      this.noteDone(dayOf(ex_name));
    }
  }

  /** Where a day, as phone or server hold it, is not as the user saw it. */
  differences(day: string, held: readonly HeldExercise[]): string[] {
    const found = Object.fromEntries(held.map(({ ex_name, protocol }) => [ex_name, asText(protocol)]));
    if (Object.keys(found).length < held.length) return [`doubled: ${held.map(each => each.ex_name)}`];
    const seen = this.ofDay(day);
    return [...new Set([...Object.keys(found), ...Object.keys(seen)])]
      .filter(name => !isDeepStrictEqual(seen[name], found[name]))
      .map(name => `${name}: seen ${JSON.stringify(seen[name])}, held ${JSON.stringify(found[name])}`);
  }

  private ofDay(day: string): Record<string, Sets> {
    return Object.fromEntries(
      [...this.exercises].flatMap(([name, sets]) => (sets && dayOf(name) === day ? [[name, sets]] : [])),
    );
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
