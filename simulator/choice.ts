import type { Modality, Phase, ProtocolType, SetEntry } from '../protocol';
import { weekdayIndex, weekNumber } from './dates';
import { type ExerciseFacts, exercises, jointsLoaded, type Kind, mainMuscles } from './exercises';
import { weakMuscles } from './fitness_tests';
import { type Dose, type GoalPlan, hold, planFor } from './goals';
import { hasPicture } from './media';
import { gym_equipment, home_equipment, joints, weekdays } from './preferences';
import { trainingDays } from './schedule';
import { startingWeight } from './weights';
import { type Day, isMetric, isOn, levelOf, type Person, type Planner, preference } from './world';

/** Muscles that a person can name and that no exercise is for, with the one that comes closest. */
const nearest_muscle: Record<string, string> = {
  lower_back: 'low_back',
  rotator_cuff: 'deltoids',
  shins: 'calves',
};

const seconds_per_set = 40;
/** Kilometres in an hour; other cardio leads nowhere. */
const speeds: Record<string, number> = { run: 9, walk: 5, cycle: 18, elliptical: 8, rower: 8, swim: 2 };
/** How far the choice of exercises moves on in a week, by the variety that is wanted. */
const moves_a_week: Record<string, number> = { 1: 0.25, 2: 2, 4: 3 };
/** Of how many exercises the sets alternate: in pairs that complement each other, in any pairs, and in circuits. */
const group_sizes: Record<string, number> = { 1: 2, 2: 2, 3: 4 };

export interface PlannedExercise {
  facts: ExerciseFacts;
  phase: Phase;
  protocol_type: ProtocolType;
  prescribed_mod: Modality;
  rest: number;
  sets: SetEntry[];
}

/** Picks exercises for one day; the same person and date always lead to the same ones. */
export class Choice {
  readonly taken = new Set<number>();
  private readonly movements = new Set<string>();
  readonly training_day: number;
  readonly goal: GoalPlan;
  private readonly allowed: ExerciseFacts[];
  private readonly start: number;

  constructor(
    readonly person: Planner,
    readonly date: string,
    private readonly day: Day,
  ) {
    const earlier = weekdays.slice(0, weekdayIndex(date));
    this.training_day = trainingDays(person).filter(name => earlier.some(each => each === name)).length;
    this.goal = planFor(preference(person, 'goal'));
    const moves = moves_a_week[preference(person, 'variation_level')] ?? 2;
    this.start = Math.floor(weekNumber(date) * moves) + this.training_day;
    this.allowed = exercises.filter(row => this.isAllowed(row));
  }

  /** Lifts for these muscles, and stretches after them where the goal asks for those. */
  strength(wanted: string[], seconds: number): PlannedExercise[] {
    const dose = this.adapted(inTurn(this.goal.doses, this.training_day));
    if (!this.goal.stretches) return this.alternate(this.fill('strength', wanted, seconds, dose));
    const lifts = this.fill('strength', wanted, seconds * 0.4, dose);
    return [...lifts, ...this.fill('flexibility', wanted, seconds * 0.6, this.adapted(hold))];
  }

  private fill(kind: Kind, wanted: string[], seconds: number, dose: Dose): PlannedExercise[] {
    const cost = dose.sets * (seconds_per_set + dose.rest);
    const planned: PlannedExercise[] = [];
    let left = seconds;
    for (let round = 0; ; round++) {
      const before = planned.length;
      for (const muscle of wanted) {
        const row = this.next(this.forMuscle(kind, muscle), round);
        if (!row) continue;
        if (planned.length > 0 && cost > left) return planned;
        planned.push(this.withDose(row, dose));
        left -= cost;
      }
      if (planned.length === before) return planned;
    }
  }

  /** In supersets and circuits each round of a group stands in the day by itself, with one set of each exercise. */
  private alternate(planned: PlannedExercise[]): PlannedExercise[] {
    const size = group_sizes[preference(this.person, 'circuiting')];
    if (!size) return planned;
    const groups = planned.flatMap((_, at) => (at % size === 0 ? [planned.slice(at, at + size)] : []));
    return groups.flatMap(group => {
      if (group.length === 1) return group;
      const rounds = group[0]!.sets.map((_, round) => round);
      return rounds.flatMap(round => group.map(each => ({ ...each, sets: [each.sets[round]!] })));
    });
  }

  /** Two minutes each, before or after the main part. */
  frame(kind: 'mobility' | 'flexibility', phase: Phase, count: number): PlannedExercise[] {
    const rows = this.allowed.filter(row => row.kind === kind);
    const weak = weakMuscles(this.person);
    const needed = rows.filter(row => mainMuscles(row).some(muscle => weak.includes(muscle)));
    const planned: PlannedExercise[] = [];
    for (let round = 0; round < count; round++) {
      const facts = (round === 0 && this.next(needed, round)) || this.next(rows, round);
      if (!facts) break;
      const hold = { duration: facts.two_sided ? '30' : '60', recorded: '0' };
      const set: SetEntry = facts.protocol_type === 'isometric_hold' ? hold : { recorded: '0', reps: '10' };
      const modality = kind === 'mobility' ? 'dynamic' : 'passive_stretch';
      planned.push({
        facts,
        phase,
        protocol_type: facts.protocol_type,
        prescribed_mod: modality,
        rest: 15,
        sets: [{ ...set }, { ...set }],
      });
    }
    return planned;
  }

  /** As long as there is time: intervals change after ten minutes or so, all else goes on. */
  cardio(minutes: number, type: ProtocolType): PlannedExercise[] {
    const intervals = type === 'cardio_intervals';
    const rows = this.forGoal(
      this.allowed.filter(row => row.kind === 'cardio' && !(intervals && isEasy(row))),
    );
    const planned: PlannedExercise[] = [];
    for (let left = minutes, length = 0, round = 0; left >= 1; left -= length, round++) {
      const facts = this.next(rows, round);
      if (!facts) break;
      length = Math.round(intervals && left >= 15 ? 10 : left);
      const speed = speeds[facts.movement];
      const protocol_type = type === 'time_distance' && !speed ? 'sets_time_pace' : type;
      planned.push({
        facts,
        phase: 'main_workout',
        protocol_type,
        prescribed_mod: intervals ? 'below_maximum_effort_anaerobic' : 'moderate_aerobic',
        rest: 15,
        sets: cardioSets(protocol_type, length, isMetric(this.person) ? speed : speed && speed / 1.609344),
      });
    }
    return planned;
  }

  /** The cardio that the goal is about, as far as there is any. */
  private forGoal(rows: ExerciseFacts[]): ExerciseFacts[] {
    const kinds = (this.goal.cardio ?? []).map(movement => rows.filter(row => row.movement === movement));
    const possible = kinds.filter(each => each.length > 0);
    return possible.length > 0 ? inTurn(possible, this.training_day) : rows;
  }

  /** Another exercise for the same muscle, measured alike. */
  like(old: ExerciseFacts): ExerciseFacts | undefined {
    const isAlike = (row: ExerciseFacts) =>
      row.kind === old.kind &&
      row.protocol_type === old.protocol_type &&
      mainMuscles(row)[0] === mainMuscles(old)[0];
    return this.next(this.allowed.filter(isAlike), 0);
  }

  /**
   * One of the best-known exercises that are still free: if there is one, with a picture in the app and of another
   * family than the day's others.
   */
  private next(rows: ExerciseFacts[], round: number): ExerciseFacts | undefined {
    const free = rows.filter(row => !this.taken.has(row.ex_id));
    const pictured = free.filter(row => hasPicture(row.ex_id));
    const shown = pictured.length > 0 ? pictured : free;
    const different = shown.filter(row => !this.movements.has(row.movement));
    const known = (different.length > 0 ? different : shown).slice(0, 8);
    const found = known[(this.start + round) % known.length];
    if (!found) return undefined;
    this.taken.add(found.ex_id);
    this.movements.add(found.movement);
    return found;
  }

  private forMuscle(kind: Kind, muscle: string): ExerciseFacts[] {
    const rows = this.allowed.filter(row => row.kind === kind && mainMuscles(row).includes(muscle));
    const equipped = rows.filter(row => row.equipment.length > 0);
    return equipped.length > 0 ? equipped : rows;
  }

  private isAllowed(row: ExerciseFacts): boolean {
    const owned = ownedEquipment(this.person, this.day.location);
    const spared = joints.filter(type => isOn(this.person, type));
    const loaded = jointsLoaded(row);
    const sore = this.day.sore_muscles?.map(trained) ?? [];
    return (
      row.equipment.every(id => owned.includes(id)) &&
      row.level <= Math.max(levelOf(this.person, 'experience_level'), 1) &&
      !spared.some(type => loaded[type.slice(0, -1)]) &&
      !this.person.exclusions.includes(row.ex_id) &&
      !mainMuscles(row).some(muscle => sore.includes(muscle))
    );
  }

  /** The dose for how hard the person wants to work, and how they feel. */
  private adapted(dose: Dose): Dose {
    const difficulty = levelOf(this.person, 'difficulty_level');
    const harder = (difficulty >= 4 ? 1 : 0) - (difficulty === 1 ? 1 : 0);
    const tired = (this.day.feeling === 1 ? 1 : 0) + (this.day.slept_badly ? 1 : 0);
    const fresher = (this.day.feeling === 3 ? 1 : 0) - tired;
    const circuit = Number(preference(this.person, 'circuiting')) > 0;
    return { ...dose, sets: Math.max(1, dose.sets + harder + fresher), rest: circuit ? 15 : dose.rest };
  }

  private withDose(facts: ExerciseFacts, dose: Dose): PlannedExercise {
    const set: SetEntry =
      facts.protocol_type === 'isometric_hold'
        ? { duration: '30', recorded: '0' }
        : { recorded: '0', reps: String(dose.reps) };
    if (facts.protocol_type === 'set_rep')
      set.weight = startingWeight(this.person, facts, this.date, dose.modality);
    return {
      facts,
      phase: 'main_workout',
      protocol_type: facts.protocol_type,
      prescribed_mod: dose.modality,
      rest: dose.rest,
      sets: Array.from({ length: dose.sets }, () => ({ ...set })),
    };
  }
}

function ownedEquipment(person: Person, location: Day['location']): number[] {
  if (location === 'home') return person.equipment.filter(id => home_equipment.includes(id));
  return location === 'gym' ? [...person.equipment, ...gym_equipment] : person.equipment;
}

function inTurn<Item>(items: Item[], turn: number): Item {
  return items[turn % items.length]!;
}

/** Nobody gets out of breath by it. */
function isEasy({ movement, variant }: ExerciseFacts): boolean {
  return movement === 'walk' || variant === 'easy pace';
}

/** `speed` is the distance of an hour. */
function cardioSets(protocol_type: ProtocolType, minutes: number, speed = 0): SetEntry[] {
  if (protocol_type === 'cardio_intervals') {
    return Array.from({ length: minutes }, () => ({ active_rest: '30', recorded: '0', time: '30' }));
  }
  if (protocol_type === 'sets_time_pace') return [{ recorded: '0', time: String(minutes) }];
  return [{ distance: ((minutes * speed) / 60).toFixed(1), recorded: '0', time: String(minutes) }];
}

/** The muscle that is trained for one that somebody names. */
export function trained(muscle: string): string {
  return nearest_muscle[muscle] ?? muscle;
}
