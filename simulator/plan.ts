import type { Phase, SetEntry } from '../protocol';
import { exercises_with_picture } from '../src/training/exercises/exercise_pictures';
import { addDays, weekdayIndex, weekdayOf, weekNumber } from './dates';
import { type ExerciseFacts, exercises, firstLoad, jointsLoaded, type Kind, mainMuscles } from './exercises';
import { weakMuscles } from './fitness_tests';
import { lastRecordedSet } from './history';
import { gym_equipment, home_equipment, weekdays } from './preferences';
import { type Day, isMetric, type Person, preference } from './world';

/** Someone the server can plan for. */
export interface Planner extends Person {
  days: Record<string, Day>;
}

export interface PlannedExercise {
  facts: ExerciseFacts;
  phase: Phase;
  protocol_type: string;
  prescribed_mod: string;
  rest: number;
  sets: SetEntry[];
}

interface Dose {
  modality: string;
  sets: number;
  reps: number;
  rest: number;
}

const muscles = [
  'quadriceps',
  'chest',
  'latissimus_dorsi',
  'hamstrings',
  'deltoids',
  'core',
  'glutes',
  'biceps',
  'triceps',
  'calves',
  'trapezius',
  'low_back',
  'forearms',
  'adductors',
  'rotator_cuff',
  'shins',
];
const lower_muscles = ['quadriceps', 'hamstrings', 'glutes', 'calves', 'adductors', 'shins'];

const strength_goal: Dose = { modality: 'strength', sets: 4, reps: 5, rest: 90 };
const variety_goal: Dose = { modality: 'controlled_range', sets: 3, reps: 12, rest: 45 };
const sport_goal: Dose = { modality: 'dynamic', sets: 4, reps: 6, rest: 60 };
const endurance_goal: Dose = { modality: 'strength_endurance', sets: 3, reps: 15, rest: 30 };
const doses: Record<string, Dose> = {
  lifting: strength_goal,
  combat_fitness_test_tier_1: strength_goal,
  bulk: { modality: 'controlled_range', sets: 4, reps: 10, rest: 60 },
  meso: variety_goal,
  cross_train: variety_goal,
  football: sport_goal,
  soccer: sport_goal,
  basketball: sport_goal,
  baseball: sport_goal,
  martial_arts: sport_goal,
  flexibility: { modality: 'passive_stretch', sets: 3, reps: 0, rest: 15 },
};

/** Muscles that a person can name and that no exercise is for, with the one that comes closest. */
const nearest_muscle: Record<string, string> = {
  lower_back: 'low_back',
  rotator_cuff: 'deltoids',
  shins: 'calves',
};

const seconds_per_set = 40;
const cardio_goals = ['running', 'triathlon', 'lean'];
const joints: Record<string, string> = {
  shoulders: 'shoulder',
  elbows: 'elbow',
  wrists: 'wrist',
  hips: 'hip',
  knees: 'knee',
  ankles: 'ankle',
};

/** The workout of a day as the person's answers and history ask for it; empty on a day off. */
export function planDay(person: Planner, date: string): PlannedExercise[] {
  const day = person.days[date] ?? {};
  if (day.missed || (day.sore_muscles?.length ?? 0) >= 8) return [];
  if (day.minutes !== undefined || isTrainingDay(person, date)) return planWorkout(person, date, day);
  const missed = missedDayMovedTo(person, date);
  if (!missed) return [];
  const workout = planWorkout(person, missed, { ...person.days[missed], missed: false });
  return workout.filter(exercise => exercise.phase === 'main_workout');
}

/** Exercises of one class for so many minutes, none of which the day already holds. */
export function planExtra(
  person: Planner,
  date: string,
  type: string,
  minutes: number,
  taken: number[],
): PlannedExercise[] {
  const context = new Choice(person, date, person.days[date] ?? {});
  for (const ex_id of taken) context.taken.add(ex_id);
  if (type === 'cardio') return context.cardio(minutes, 'time_distance');
  if (type === 'mobility')
    return context.frame('mobility', 'main_workout', Math.max(1, Math.round(minutes / 2)));
  const wanted = muscles.filter(muscle => {
    if (type === 'resistance_lower') return lower_muscles.includes(muscle);
    return type !== 'resistance_upper' || !lower_muscles.includes(muscle);
  });
  return context.strength(wanted, minutes * 60);
}

/** The weight of an exercise's sets: as the last time, else by what the person weighs and has done before. */
export function startingWeight(person: Planner, facts: ExerciseFacts, date: string): string {
  const last = lastRecordedSet(person.days, facts.ex_id, date)?.set.weight;
  if (Number(last) > 0) return last!;
  const metric = isMetric(person);
  const pounds = Number(preference(person, 'weight')) || 75 / 0.45359237;
  const body = metric ? pounds * 0.45359237 : pounds;
  const step = weightStep(metric);
  const share = firstLoad(facts) * (0.7 + 0.1 * level(person, 'experience_level'));
  return String(Math.max(step, Math.round((body * share) / step) * step));
}

/** The least that a weight can change by, in kilograms or pounds. */
export function weightStep(metric: boolean): number {
  return metric ? 2.5 : 5;
}

/** The weekly minutes that suit an experience and a difficulty. */
export function optimalMinutes(experience: number, difficulty: number): number {
  return 109.5 + 30 * (experience - 2) + 20 * (difficulty - 2);
}

/** The weekdays on which the person trains. */
export function trainingDays(person: Person): string[] {
  if (preference(person, 'quorva_managed_schedule') === '0') {
    return weekdays.filter(day => preference(person, day) === '1');
  }
  const days = ['mon', 'wed', 'fri'];
  return level(person, 'experience_level') >= 4 ? [...days, 'sat'] : days;
}

/** Whether the person trains on the weekday of a date. */
export function isTrainingDay(person: Person, date: string): boolean {
  return trainingDays(person).includes(weekdayOf(date));
}

/** Each missed workout goes to the next day off within a week that no earlier one has taken. */
function missedDayMovedTo(person: Planner, date: string): string | undefined {
  const taken = new Set<string>();
  for (let back = 14; back > 0; back--) {
    const missed = addDays(date, -back);
    if (!person.days[missed]?.missed || !isTrainingDay(person, missed)) continue;
    const free = [1, 2, 3, 4, 5, 6, 7]
      .map(days => addDays(missed, days))
      .find(day => !taken.has(day) && isFree(person, day));
    if (free === date) return missed;
    if (free) taken.add(free);
  }
  return undefined;
}

function isFree(person: Planner, date: string): boolean {
  return !isTrainingDay(person, date) && person.days[date]?.minutes === undefined;
}

function planWorkout(person: Planner, date: string, day: Day): PlannedExercise[] {
  const choice = new Choice(person, date, day);
  const minutes = minutesOf(person, date, day);
  const frame = Math.min(3, Math.floor(minutes / 15));
  const warm_up = isOn(person, 'exclude_mobility') ? [] : choice.frame('mobility', 'warm_up', frame);
  const cool_down = isOn(person, 'exclude_flexibility')
    ? []
    : choice.frame('flexibility', 'cool_down', frame);
  const main_minutes = minutes - 2 * (warm_up.length + cool_down.length);
  return [...warm_up, ...planMain(choice, main_minutes, minutes), ...cool_down];
}

function planMain(choice: Choice, main_minutes: number, minutes: number): PlannedExercise[] {
  const { person, date } = choice;
  const cardio_day = preference(person, `cardio_day_${weekdayOf(date)}`);
  const is_cardio_day = cardio_day !== '' && cardio_day !== 'not_selected';
  const with_cardio =
    !isOn(person, 'exclude_endurance') &&
    (is_cardio_day || cardio_goals.includes(preference(person, 'goal')));
  if (with_cardio && cardio_day === 'HIIT') return choice.cardio(main_minutes, 'cardio_intervals');
  const wanted = wantedMuscles(person, date, choice.training_day);
  if (!with_cardio) return choice.strength(wanted, main_minutes * 60);
  const cardio_minutes = Math.round(minutes / 3);
  const types: Record<string, string> = { intervals: 'cardio_intervals', any_cardio: 'sets_time_pace' };
  const strength = choice.strength(wanted, (main_minutes - cardio_minutes) * 60);
  return [...strength, ...choice.cardio(cardio_minutes, types[cardio_day] ?? 'time_distance')];
}

function minutesOf(person: Person, date: string, day: Day): number {
  if (day.minutes !== undefined) return day.minutes;
  const self_managed = preference(person, 'quorva_managed_schedule') === '0';
  if (self_managed && isOn(person, 'self_mng_time')) {
    const record = person.preferences.find(each => each.type === weekdayOf(date));
    return Number(record?.detail) || 30;
  }
  const chosen = self_managed ? Number(preference(person, 'total_time_available')) : 0;
  const week =
    chosen > 0
      ? chosen
      : optimalMinutes(level(person, 'experience_level'), level(person, 'difficulty_level'));
  return week / Math.max(1, trainingDays(person).length);
}

/**
 * Muscles set for the weekday first, then the chosen ones, then those that a test has found weak, then the others,
 * which move on by one each day.
 */
function wantedMuscles(person: Person, date: string, training_day: number): string[] {
  const weekday = weekdayIndex(date) + 1;
  const scheduled = person.muscles_schedule
    .filter(pair => pair.day_of_week === weekday)
    .map(pair => trained(pair.type));
  const named = [...muscles, ...Object.keys(nearest_muscle)];
  const chosen = named.filter(muscle => isOn(person, muscle)).map(trained);
  const only_chosen = isOn(person, 'user_muscle_control') && chosen.length > 0;
  const others = [...weakMuscles(person), ...muscles.slice(training_day), ...muscles.slice(0, training_day)];
  return [...new Set([...scheduled, ...chosen, ...(only_chosen ? [] : others)])];
}

function trained(muscle: string): string {
  return nearest_muscle[muscle] ?? muscle;
}

function isOn(person: Person, type: string): boolean {
  return preference(person, type) === '1';
}

function level(person: Person, type: string): number {
  return Number(preference(person, type)) || 2;
}

/** Picks exercises for one day; the same person and date always lead to the same ones. */
class Choice {
  readonly taken = new Set<number>();
  private readonly movements = new Set<string>();
  readonly training_day: number;
  private readonly allowed: ExerciseFacts[];
  private readonly start: number;

  constructor(
    readonly person: Planner,
    readonly date: string,
    private readonly day: Day,
  ) {
    const earlier = weekdays.slice(0, weekdayIndex(date));
    this.training_day = trainingDays(person).filter(name => earlier.some(each => each === name)).length;
    this.start = weekNumber(date) * (Number(preference(person, 'variation_level')) || 2) + this.training_day;
    this.allowed = exercises.filter(row => this.isAllowed(row));
  }

  strength(wanted: string[], seconds: number): PlannedExercise[] {
    const dose = this.dose();
    const cost = dose.sets * (seconds_per_set + dose.rest);
    const kind = dose.modality === 'passive_stretch' ? 'flexibility' : 'strength';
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

  cardio(minutes: number, protocol_type: string): PlannedExercise[] {
    const rows = this.allowed.filter(row => row.kind === 'cardio');
    const intervals = protocol_type === 'cardio_intervals';
    const planned: PlannedExercise[] = [];
    for (let left = minutes, round = 0; left >= 1; left -= 10, round++) {
      const facts = this.next(rows, round);
      if (!facts) break;
      const length = Math.round(intervals ? Math.min(left, 10) : left);
      planned.push({
        facts,
        phase: 'main_workout',
        protocol_type: protocol_type,
        prescribed_mod: intervals ? 'below_maximum_effort_anaerobic' : 'moderate_aerobic',
        rest: 15,
        sets: cardioSets(protocol_type, length, isMetric(this.person)),
      });
      if (!intervals) break;
    }
    return planned;
  }

  /**
   * One of the best-known exercises that are still free: if there is one, with a picture in the app and of another
   * family than the day's others.
   */
  private next(rows: ExerciseFacts[], round: number): ExerciseFacts | undefined {
    const free = rows.filter(row => !this.taken.has(row.ex_id));
    const pictured = free.filter(row => exercises_with_picture.has(String(row.ex_id)));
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
    const spared = Object.keys(joints).filter(type => isOn(this.person, type));
    const loaded = jointsLoaded(row);
    const sore = this.day.sore_muscles?.map(trained) ?? [];
    return (
      row.equipment.every(id => owned.includes(id)) &&
      row.level <= Math.max(level(this.person, 'experience_level'), 1) &&
      !spared.some(type => loaded[joints[type]!]) &&
      !this.person.exclusions.includes(row.ex_id) &&
      !mainMuscles(row).some(muscle => sore.includes(muscle))
    );
  }

  private dose(): Dose {
    const dose = doses[preference(this.person, 'goal')] ?? endurance_goal;
    const difficulty = level(this.person, 'difficulty_level');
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
    if (facts.protocol_type === 'set_rep') set.weight = startingWeight(this.person, facts, this.date);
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

function cardioSets(protocol_type: string, minutes: number, metric: boolean): SetEntry[] {
  if (protocol_type === 'cardio_intervals') {
    return Array.from({ length: minutes }, () => ({ active_rest: '30', recorded: '0', time: '30' }));
  }
  if (protocol_type === 'sets_time_pace') return [{ recorded: '0', time: String(minutes) }];
  const kilometres = (minutes * 8) / 60;
  const distance = (metric ? kilometres : kilometres / 1.609344).toFixed(1);
  return [{ distance, recorded: '0', time: String(minutes) }];
}
