import { ex_image_list } from '../src/training/exercises/exercise_pictures';
import { addDays, weekdayIndex, weekdayOf, weekNumber } from './dates';
import { type ExerciseFacts, exercises, firstLoad, jointsLoaded, type Kind, mainMuscles } from './exercises';
import { weakMuscles } from './fitness_tests';
import { lastRecordedSet } from './history';
import { gymEquipment, homeEquipment, weekdays } from './preferences';
import { type Day, isMetric, type Person, type Phase, preference, type SetEntry } from './world';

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
const lowerMuscles = ['quadriceps', 'hamstrings', 'glutes', 'calves', 'adductors', 'shins'];

const strengthGoal: Dose = { modality: 'strength', sets: 4, reps: 5, rest: 90 };
const varietyGoal: Dose = { modality: 'controlled_range', sets: 3, reps: 12, rest: 45 };
const sportGoal: Dose = { modality: 'dynamic', sets: 4, reps: 6, rest: 60 };
const enduranceGoal: Dose = { modality: 'strength_endurance', sets: 3, reps: 15, rest: 30 };
const doses: Record<string, Dose> = {
  lifting: strengthGoal,
  combat_fitness_test_tier_1: strengthGoal,
  bulk: { modality: 'controlled_range', sets: 4, reps: 10, rest: 60 },
  meso: varietyGoal,
  cross_train: varietyGoal,
  football: sportGoal,
  soccer: sportGoal,
  basketball: sportGoal,
  baseball: sportGoal,
  martial_arts: sportGoal,
  flexibility: { modality: 'passive_stretch', sets: 3, reps: 0, rest: 15 },
};

/** Muscles that a person can name and that no exercise is for, with the one that comes closest. */
const nearestMuscle: Record<string, string> = {
  lower_back: 'low_back',
  rotator_cuff: 'deltoids',
  shins: 'calves',
};

const secondsPerSet = 40;
const cardioGoals = ['running', 'triathlon', 'lean'];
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
  for (const exId of taken) context.taken.add(exId);
  if (type === 'cardio') return context.cardio(minutes, 'time_distance');
  if (type === 'mobility')
    return context.frame('mobility', 'main_workout', Math.max(1, Math.round(minutes / 2)));
  const wanted = muscles.filter(muscle => {
    if (type === 'resistance_lower') return lowerMuscles.includes(muscle);
    return type !== 'resistance_upper' || !lowerMuscles.includes(muscle);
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
  const warmUp = isOn(person, 'exclude_mobility') ? [] : choice.frame('mobility', 'warm_up', frame);
  const coolDown = isOn(person, 'exclude_flexibility') ? [] : choice.frame('flexibility', 'cool_down', frame);
  const mainMinutes = minutes - 2 * (warmUp.length + coolDown.length);
  return [...warmUp, ...planMain(choice, mainMinutes, minutes), ...coolDown];
}

function planMain(choice: Choice, mainMinutes: number, minutes: number): PlannedExercise[] {
  const { person, date } = choice;
  const cardioDay = preference(person, `cardio_day_${weekdayOf(date)}`);
  const isCardioDay = cardioDay !== '' && cardioDay !== 'not_selected';
  const withCardio =
    !isOn(person, 'exclude_endurance') && (isCardioDay || cardioGoals.includes(preference(person, 'goal')));
  if (withCardio && cardioDay === 'HIIT') return choice.cardio(mainMinutes, 'cardio_intervals');
  const wanted = wantedMuscles(person, date, choice.trainingDay);
  if (!withCardio) return choice.strength(wanted, mainMinutes * 60);
  const cardioMinutes = Math.round(minutes / 3);
  const types: Record<string, string> = { intervals: 'cardio_intervals', any_cardio: 'sets_time_pace' };
  const strength = choice.strength(wanted, (mainMinutes - cardioMinutes) * 60);
  return [...strength, ...choice.cardio(cardioMinutes, types[cardioDay] ?? 'time_distance')];
}

function minutesOf(person: Person, date: string, day: Day): number {
  if (day.minutes !== undefined) return day.minutes;
  const selfManaged = preference(person, 'quorva_managed_schedule') === '0';
  if (selfManaged && isOn(person, 'self_mng_time')) {
    const record = person.preferences.find(each => each.type === weekdayOf(date));
    return Number(record?.detail) || 30;
  }
  const chosen = selfManaged ? Number(preference(person, 'total_time_available')) : 0;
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
function wantedMuscles(person: Person, date: string, trainingDay: number): string[] {
  const weekday = weekdayIndex(date) + 1;
  const scheduled = person.muscles_schedule
    .filter(pair => pair.day_of_week === weekday)
    .map(pair => trained(pair.type));
  const named = [...muscles, ...Object.keys(nearestMuscle)];
  const chosen = named.filter(muscle => isOn(person, muscle)).map(trained);
  const onlyChosen = isOn(person, 'user_muscle_control') && chosen.length > 0;
  const others = [...weakMuscles(person), ...muscles.slice(trainingDay), ...muscles.slice(0, trainingDay)];
  return [...new Set([...scheduled, ...chosen, ...(onlyChosen ? [] : others)])];
}

function trained(muscle: string): string {
  return nearestMuscle[muscle] ?? muscle;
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
  readonly trainingDay: number;
  private readonly allowed: ExerciseFacts[];
  private readonly start: number;

  constructor(
    readonly person: Planner,
    readonly date: string,
    private readonly day: Day,
  ) {
    const earlier = weekdays.slice(0, weekdayIndex(date));
    this.trainingDay = trainingDays(person).filter(name => earlier.some(each => each === name)).length;
    this.start = weekNumber(date) * (Number(preference(person, 'variation_level')) || 2) + this.trainingDay;
    this.allowed = exercises.filter(row => this.isAllowed(row));
  }

  strength(wanted: string[], seconds: number): PlannedExercise[] {
    const dose = this.dose();
    const cost = dose.sets * (secondsPerSet + dose.rest);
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

  cardio(minutes: number, protocolType: string): PlannedExercise[] {
    const rows = this.allowed.filter(row => row.kind === 'cardio');
    const intervals = protocolType === 'cardio_intervals';
    const planned: PlannedExercise[] = [];
    for (let left = minutes, round = 0; left >= 1; left -= 10, round++) {
      const facts = this.next(rows, round);
      if (!facts) break;
      const length = Math.round(intervals ? Math.min(left, 10) : left);
      planned.push({
        facts,
        phase: 'main_workout',
        protocol_type: protocolType,
        prescribed_mod: intervals ? 'below_maximum_effort_anaerobic' : 'moderate_aerobic',
        rest: 15,
        sets: cardioSets(protocolType, length, isMetric(this.person)),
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
    const pictured = free.filter(row => ex_image_list.has(String(row.ex_id)));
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
    const owned = ownedEquipment(this.person, this.day.place);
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
    const dose = doses[preference(this.person, 'goal')] ?? enduranceGoal;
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

function ownedEquipment(person: Person, place: Day['place']): number[] {
  if (place === 'home') return person.equipment.filter(id => homeEquipment.includes(id));
  return place === 'gym' ? [...person.equipment, ...gymEquipment] : person.equipment;
}

function cardioSets(protocolType: string, minutes: number, metric: boolean): SetEntry[] {
  if (protocolType === 'cardio_intervals') {
    return Array.from({ length: minutes }, () => ({ active_rest: '30', recorded: '0', time: '30' }));
  }
  if (protocolType === 'sets_time_pace') return [{ recorded: '0', time: String(minutes) }];
  const kilometres = (minutes * 8) / 60;
  const distance = (metric ? kilometres : kilometres / 1.609344).toFixed(1);
  return [{ distance, recorded: '0', time: String(minutes) }];
}
