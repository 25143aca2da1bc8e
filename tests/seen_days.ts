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

/** What a user has seen of the workouts of some days. No exercise is on two of them. */
export class SeenDays {
  ticks = 0;
  /** Days on which a tick was the last thing to do. */
  readonly finished = new Set<string>();
  /** Days on which nothing was left to do at some time. */
  readonly done = new Set<string>();
  /** What stands in the editor of each exercise: if it was left open, any later tap may keep it. */
  private readonly typed = new Map<string, Edit>();
  private readonly exercises = new Map<string, Sets | undefined>();
  private readonly days = new Map<string, string>();

  add(day: string, exercise: string, sets: object): void {
    this.days.set(exercise, day);
    this.exercises.set(exercise, asText(sets));
    this.finished.delete(day);
  }

  /** Whether an exercise is on one of the days, or was. */
  knows(exercise: string): boolean {
    return this.days.has(exercise);
  }

  remove(exercise: string): void {
    const day = this.dayOf(exercise);
    this.exercises.set(exercise, undefined);
    this.finished.delete(day);
    this.noteDone(day);
  }

  /** A tick of the last set counts for those before it, too. */
  tick(exercise: string, set: number, count: number): void {
    this.ticks++;
    const sets = this.exercises.get(exercise)!;
    for (const number of set === count ? Object.keys(sets) : [set]) sets[number]!.recorded = '1';
    const day = this.dayOf(exercise);
    if (this.noteDone(day)) this.finished.add(day);
  }

  type(edit: Edit): void {
    this.typed.set(edit.exercise, edit);
  }

  /** The editor has kept what was typed. */
  edit({ exercise, set, field, value, way }: Edit): void {
    const sets = this.exercises.get(exercise)!;
    sets[set]![field] = value;
    const list = Object.values(sets);
    if (way === 'add') list.push({ ...list.at(-1)!, recorded: '0' });
    if (way === 'remove') list.splice(set - 1, 1);
    this.exercises.set(exercise, Object.fromEntries(list.map((values, place) => [place + 1, values])));
    const day = this.dayOf(exercise);
    if (way !== 'confirm') this.finished.delete(day);
    this.noteDone(day);
  }

  /** Takes in what the phone does without a tap that says so. The server may be behind: it has no say in this. */
  follow(held: readonly HeldExercise[]): void {
    for (const { ex_name, protocol } of held) {
      const now = asText(protocol);
      for (const [number, set] of Object.entries(this.exercises.get(ex_name) ?? {})) {
        // One tap begins all intervals: timers tick them one after the other.
        if (set.active_rest && now[number]?.recorded === '1') set.recorded = '1';
      }
      if (this.knows(ex_name)) this.noteDone(this.dayOf(ex_name));
    }
  }

  /** Where a day, as phone or server hold it, is not as the user saw it. */
  differences(day: string, held: readonly HeldExercise[]): string[] {
    const found = Object.fromEntries(held.map(({ ex_name, protocol }) => [ex_name, asText(protocol)]));
    if (Object.keys(found).length < held.length) return [`doubled: ${held.map(each => each.ex_name)}`];
    // An open set is kept when its day is left, too, and then no screen shows it.
    for (const [exercise, { set, field, value }] of this.typed) {
      const sets = this.exercises.get(exercise);
      if (sets?.[set] && found[exercise]?.[set]?.[field] === value) sets[set][field] = value;
    }
    const seen = this.ofDay(day);
    return [...new Set([...Object.keys(found), ...Object.keys(seen)])]
      .filter(name => !isDeepStrictEqual(seen[name], found[name]))
      .map(name => `${name}: seen ${JSON.stringify(seen[name])}, held ${JSON.stringify(found[name])}`);
  }

  private ofDay(day: string): Record<string, Sets> {
    return Object.fromEntries(
      [...this.exercises].flatMap(([name, sets]) => (sets && this.dayOf(name) === day ? [[name, sets]] : [])),
    );
  }

  private dayOf(exercise: string): string {
    return this.days.get(exercise)!;
  }

  private noteDone(day: string): boolean {
    const sets = Object.values(this.ofDay(day)).flatMap(exercise => Object.values(exercise));
    const is_done = sets.every(({ recorded }) => recorded === '1');
    if (is_done) this.done.add(day);
    return is_done;
  }
}

/** A value that was left out counts as 0. */
function asText(sets: object): Sets {
  return JSON.parse(JSON.stringify(sets), (_, value) =>
    typeof value === 'object' ? value : String(value || 0),
  );
}
