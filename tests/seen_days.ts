import { type HeldExercise, OwnExercises, type OwnSets, setsAsText } from './own_exercises';
import { days } from './random_world';

/** An exercise on a card, as the phone held it when it was touched. */
export interface ShownExercise extends HeldExercise {
  ex_name: string;
  day: string;
}

/** Something typed into a set of an exercise, and what was done with it. */
export interface Edit {
  exercise: ShownExercise;
  set: number;
  field: string;
  value: string;
  way: 'confirm' | 'add' | 'remove';
}

const today = days[1]!;

interface TickShown {
  /** It has started a timer. */
  is_timed: boolean;
  is_last_of_day: boolean;
}

/** What a user has seen of the workouts of some days. */
export class SeenDays {
  ticks = 0;
  /** Days on which a tick was the last thing to do. */
  readonly finished = new Set<string>();
  /** Days on which nothing was left to do at some time. */
  readonly done = new Set<string>();
  /** What stands in the editor of each exercise: if it was left open, any later tap may keep it. */
  private readonly typed = new Map<string, Edit>();
  private readonly own = new OwnExercises();

  add(exercise: ShownExercise): void {
    this.own.keep(exercise.day, exercise, openSets(exercise));
    this.finished.delete(exercise.day);
  }

  remove(exercise: ShownExercise): void {
    this.own.takeOut(exercise.day, exercise);
    this.finished.delete(exercise.day);
  }

  /**
   * A tick of the last set counts for those before it, too. With it they have the values that were seen, but for one on
   * time: its timer says how long it took, once it has ended or was skipped.
   */
  tick(exercise: ShownExercise, set: number, count: number, { is_timed, is_last_of_day }: TickShown): void {
    this.ticks++;
    const sets = this.setsOf(exercise);
    const shown = setsAsText(exercise.protocol);
    for (const number of set === count ? Object.keys(sets) : [set]) {
      // One that is ticked once more was done just now.
      const { done_at = '0' } = shown[number] ?? {};
      sets[number] =
        is_timed && Number(number) === set
          ? { recorded: '1' }
          : { ...shown[number], ...sets[number], recorded: '1', done_at };
    }
    if (is_last_of_day) this.finished.add(exercise.day);
  }

  type(edit: Edit): void {
    this.typed.set(`${edit.exercise.day} ${edit.exercise.ex_ord}`, edit);
  }

  /** The editor has kept what was typed. */
  edit({ exercise, set, field, value, way }: Edit): void {
    const sets = this.setsOf(exercise);
    sets[set]![field] = value;
    const list = Object.values(sets);
    if (way === 'add') list.push({ recorded: '0' });
    if (way === 'remove') list.splice(set - 1, 1);
    // Numbers that are entered on a day that is over say that the exercise was done; until when it goes on, the phone
    // knows.
    const mayBeOver = exercise.day < today;
    const entered = list.map(({ recorded = '0', ...values }) =>
      mayBeOver && recorded === '0' ? values : { ...values, recorded },
    );
    this.own.keep(
      exercise.day,
      exercise,
      Object.fromEntries(entered.map((values, place) => [place + 1, values])),
    );
    if (way !== 'confirm') this.finished.delete(exercise.day);
  }

  /** Takes in what the phone does without a tap that says so. The server may be behind: it has no say in this. */
  follow(day: string, held: readonly HeldExercise[]): void {
    const sets = held.flatMap(exercise => {
      const now = setsAsText(exercise.protocol);
      for (const [number, set] of Object.entries(this.own.setsOf(day, exercise) ?? {})) {
        // One tap begins all intervals: timers tick them one after the other.
        if (now[number]?.active_rest && now[number].recorded === '1') set.recorded = '1';
      }
      return Object.values(now);
    });
    if (sets.length > 0 && sets.every(({ recorded }) => recorded === '1')) this.done.add(day);
    else this.finished.delete(day);
  }

  /** Where a day, as phone or server hold it, is not as the user saw it. */
  differences(day: string, held: readonly HeldExercise[], put_off: readonly HeldExercise[]): string[] {
    // An open set is kept when its day is left, too, and then no screen shows it.
    for (const { exercise, set, field, value } of this.typed.values()) {
      const found = held.find(({ ex_ord }) => exercise.day === day && exercise.ex_ord === ex_ord);
      const isThere = (each: HeldExercise) => setsAsText(each.protocol)[set]?.[field] === value;
      if (found?.ex_id !== exercise.ex_id || !isThere(found) || isThere(exercise)) continue;
      const own = this.setsOf({ ...exercise, protocol: found.protocol })[set];
      if (own) own[field] = value;
    }
    return this.own.differences(day, held, put_off);
  }

  /** What is the user's in an exercise. Once they have touched it, it is the one with so many sets. */
  private setsOf(exercise: ShownExercise): OwnSets {
    const known = this.own.setsOf(exercise.day, exercise);
    if (known) return known;
    const sets = openSets(exercise);
    this.own.keep(exercise.day, exercise, sets);
    return sets;
  }
}

const openSets = ({ protocol }: HeldExercise): OwnSets =>
  Object.fromEntries(Object.keys(protocol).map(number => [number, { recorded: '0' }]));
