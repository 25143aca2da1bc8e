import { weekdayIndex, weekNumber } from './dates';
import { canLift } from './doses';
import { equipmentAtHand } from './equipment';
import { type ExerciseFacts, exercises, jointsLoaded, mainMuscles } from './exercises';
import { isTooHard } from './fitness_tests';
import { hasPicture } from './media';
import { joints, weekdays } from './preferences';
import { big, type Place, type Programme, places, programmes } from './programmes';
import { isTrainingDay, trainingDays } from './schedule';
import { isOn, levelOf, type Planner, preference } from './world';

/** How many exercises a big lift moves on in a week, by the variety that is wanted. */
const moves_a_week: Record<string, number> = { 1: 0, 2: 0.25, 4: 1 };
/** What hurts as well when a muscle is sore. */
const close_muscles: Record<string, string> = {
  lower_back: 'low_back',
  rotator_cuff: 'deltoids',
  shins: 'calves',
};

/** Picks exercises for one day; the same person and date always lead to the same ones. */
export class Choice {
  readonly goal: Programme;
  /** Counts the workouts, so that sessions and exercises take turns. */
  readonly turn: number;
  readonly is_tired: boolean;
  /** What the person can do that day and isn't planned yet, by number. */
  private readonly possible: Map<number, ExerciseFacts>;

  constructor(
    readonly person: Planner,
    readonly date: string,
    readonly day = person.days[date] ?? {},
    taken: number[] = [],
  ) {
    const days = trainingDays(person);
    const earlier = weekdays.slice(0, weekdayIndex(date)).filter(name => days.includes(name));
    // Who trains on a day off doesn't do the next workout in advance.
    const ahead = isTrainingDay(person, date) ? 0 : 1;
    this.turn = weekNumber(date) * days.length + earlier.length + ahead;
    this.is_tired = day.feeling === 1 || !!day.slept_badly;
    this.goal = programmes[preference(person, 'goal') || 'healthy'];
    this.possible = new Map(this.allowed().map(row => [row.ex_id, row]));
    for (const ex_id of taken) this.possible.delete(ex_id);
  }

  private allowed(): ExerciseFacts[] {
    const { person, day } = this;
    const level = levelOf(person, 'experience_level');
    const equipment = equipmentAtHand(person, day.location);
    const spared = joints.filter(type => isOn(person, type)).map(type => type.slice(0, -1));
    const sore = (day.sore_muscles ?? []).flatMap(muscle => [muscle, close_muscles[muscle]]);
    return exercises.filter(
      row =>
        row.level <= level &&
        row.equipment.every(id => equipment.includes(id)) &&
        !spared.some(joint => jointsLoaded(row)[joint]) &&
        !person.exclusions.includes(row.ex_id) &&
        !mainMuscles(row).some(muscle => sore.includes(muscle)) &&
        canLift(person, row),
    );
  }

  /** The best exercise for a place that is still free. Who has found all of them too hard gets the easiest. */
  fill(place: Place): ExerciseFacts | undefined {
    const steps = places[place].map(step => this.free(step)).filter(step => step.length > 0);
    const fitting = steps.find(step => !step.some(row => isTooHard(this.person, row.ex_id))) ?? steps.at(-1);
    // A big lift stays for some weeks, so that it can grow.
    const moves = moves_a_week[preference(this.person, 'variation_level')] ?? 0.25;
    const turn = big.includes(place) ? Math.floor((weekNumber(this.date) + 1) * moves) : this.turn;
    return this.take(fitting, turn);
  }

  /** Those of the given numbers that are still possible. */
  free(ids: readonly number[]): ExerciseFacts[] {
    return ids.flatMap(id => this.possible.get(id) ?? []);
  }

  /** All others that are possible, only those with a picture in the app if there are any. */
  freeWhere(isMeant: (row: ExerciseFacts) => boolean): ExerciseFacts[] {
    const rows = [...this.possible.values()].filter(isMeant);
    const pictured = rows.filter(row => hasPicture(row.ex_id));
    return pictured.length > 0 ? pictured : rows;
  }

  /** One of them in its turn, which is not possible again that day. */
  take(rows: ExerciseFacts[] = [], turn = this.turn): ExerciseFacts | undefined {
    const found = rows[turn % rows.length];
    if (found) this.possible.delete(found.ex_id);
    return found;
  }

  /** Another exercise for the same muscle, measured alike; one that fills the same place if there is any. */
  like(old: ExerciseFacts): ExerciseFacts | undefined {
    const isAlike = (row: ExerciseFacts) =>
      row.kind === old.kind &&
      row.protocol_type === old.protocol_type &&
      mainMuscles(row)[0] === mainMuscles(old)[0];
    const same_places = Object.values(places).filter(steps => steps.flat().includes(old.ex_id));
    return this.free(same_places.flat(2)).find(isAlike) ?? this.freeWhere(isAlike)[0];
  }
}
