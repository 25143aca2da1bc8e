import type { AnswerGroups, Goal, Muscle, PreferenceType } from '../../../protocol';
import { treadmill } from '../../../protocol/equipment';
import tests from '../../data/fitness_tests.json';
import { gym_equipment, type joints, weekdays } from '../../preferences';
import { type Account, newAccount, setPreference } from '../../world';

/** What people have where they train: at home there are at least the paths outside. */
export const places = {
  gym: gym_equipment,
  nothing: [treadmill],
  dumbbells: [treadmill, 2],
  kettlebells: [treadmill, 19],
  band_bench: [treadmill, 8, 17],
  bar: [treadmill, 13],
} satisfies Record<string, number[]>;

export const levels = { beginner: 1, little: 2, some: 3, most: 5 };

/** Inches and pounds, as answers have them. */
export const bodies = {
  w30: { gender: 'female', age: 30, height: 66, weight: 140 },
  w58: { gender: 'female', age: 58, height: 64, weight: 150 },
  m25: { gender: 'male', age: 25, height: 71, weight: 170 },
  m40: { gender: 'male', age: 40, height: 70, weight: 190 },
  w16: { gender: 'female', age: 16, height: 62, weight: 99 },
  w45_heavy: { gender: 'female', age: 45, height: 65, weight: 265 },
  w80: { gender: 'female', age: 80, height: 62, weight: 140 },
  m17: { gender: 'male', age: 17, height: 71, weight: 145 },
  m35_heavy: { gender: 'male', age: 35, height: 71, weight: 308 },
  m66: { gender: 'male', age: 66, height: 70, weight: 190 },
  m74: { gender: 'male', age: 74, height: 69, weight: 176 },
  m77: { gender: 'male', age: 77, height: 69, weight: 176 },
  w22_thin: { gender: 'female', age: 22, height: 66, weight: 105 },
};

const weeks = {
  2: ['mon', 'thu'],
  3: ['mon', 'wed', 'fri'],
  4: ['mon', 'tue', 'thu', 'fri'],
  5: ['mon', 'tue', 'wed', 'thu', 'fri'],
  6: ['mon', 'tue', 'wed', 'thu', 'fri', 'sat'],
  7: weekdays,
} satisfies Record<number, readonly string[]>;

export const spared = {
  none: [],
  knees: ['knees'],
  shoulders: ['shoulders'],
  wrists: ['wrists'],
  elbows: ['elbows'],
  hips: ['hips'],
  'knees+shoulders': ['knees', 'shoulders'],
  'hips+ankles': ['hips', 'ankles'],
  'knees+hips': ['knees', 'hips'],
  'shoulders+hips': ['shoulders', 'hips'],
} satisfies Record<string, (typeof joints)[number][]>;

/** Somebody who has answered the app's questions. */
export interface Who {
  goal: Goal;
  place: keyof typeof places;
  level: keyof typeof levels;
  body: keyof typeof bodies;
  /** Workouts a week, and how long they are. */
  days: keyof typeof weeks;
  minutes: 15 | 20 | 30 | 45 | 60 | 90;
  spared: keyof typeof spared;
  /** How the fitness tests went. */
  tests: 'untested' | 'low' | 'high';
  /** A muscle that they want to bring forward. */
  muscle: Muscle | 'no_muscle';
  /** The cardio that they have chosen for their first training day of the week. */
  cardio: AnswerGroups['cardio_day'][1];
  /** How the first half year goes. */
  habit: Habit;
  week: Week;
}

/** All days alike, the last one twice as long, or hard pieces chosen for each. */
export type Week = 'alike' | 'one_long' | 'daily_intervals';

/**
 * All is done; half of it, on three of five days; all, but each set is said to be too much, or what is a tenth harder than it
 * was at first; all, but for ten weeks off; all, and each set is said to be very easy.
 */
export type Habit = 'diligent' | 'half' | 'overtaxed' | 'limited' | 'interrupted' | 'at_ease';

/** Kilograms for each square metre: from 30 on it is much. */
export function massIndex({ body }: Who): number {
  const { weight, height } = bodies[body];
  return (weight * 0.45359237) / (height * 0.0254) ** 2;
}

/** Whether their own weight is no more than what arms of that sex and age usually push up. */
export function hasStrongArms(who: Who): boolean {
  const { gender, age } = bodies[who.body];
  return massIndex(who) < 33 && age < (gender === 'male' ? 70 : 50);
}

/** For them lifts come beside the runs, for legs and trunk above all. */
export function isEnduranceAthlete({ goal }: Who): boolean {
  return goal === 'running' || goal === 'triathlon';
}

const answers: { [Trait in keyof Who]: Who[Trait][] } = {
  goal: [
    'meso',
    'lean',
    'bulk',
    'lifting',
    'healthy',
    'cross_train',
    'combat_fitness_test_tier_1',
    'football',
    'soccer',
    'basketball',
    'baseball',
    'running',
    'triathlon',
    'cognitive_health',
    'sex_olympian',
    'flexibility',
    'martial_arts',
  ],
  place: ['gym', 'nothing', 'dumbbells', 'kettlebells', 'band_bench', 'bar'],
  level: ['beginner', 'little', 'some', 'most'],
  body: Object.keys(bodies) as Who['body'][],
  days: [2, 3, 4, 5, 6, 7],
  minutes: [15, 20, 30, 45, 60, 90],
  spared: [
    'none',
    'none',
    'knees',
    'shoulders',
    'wrists',
    'elbows',
    'hips',
    'knees+shoulders',
    'hips+ankles',
    'knees+hips',
    'shoulders+hips',
  ],
  tests: ['untested', 'low', 'high'],
  muscle: ['no_muscle', 'no_muscle', 'no_muscle', 'glutes', 'chest', 'biceps'],
  cardio: ['not_selected', 'not_selected', 'not_selected', 'HIIT', 'intervals', 'steady_state'],
  habit: ['diligent', 'half', 'overtaxed', 'interrupted', 'limited', 'at_ease'],
  week: ['alike', 'alike', 'alike', 'one_long', 'daily_intervals'],
};
const traits = Object.keys(answers) as (keyof Who)[];

/** Draws one of some values by chance; the same ones each time from the same beginning, which is a whole number. */
export function drawsFrom(beginning: number): <Value>(values: Value[]) => Value {
  let state = beginning;
  return values => {
    // The low digits of such a row of numbers repeat soon.
    state = (state * 48271) % 2147483647;
    return values[Math.floor((state / 2147483647) * values.length)]!;
  };
}

/** So many people with answers of all kinds; the same ones each time. */
export function* people(count: number): Generator<Who> {
  const anyOf = drawsFrom(1);
  for (let made = 0; made < count; made++) {
    yield Object.fromEntries(traits.map(trait => [trait, anyOf<unknown>(answers[trait])])) as unknown as Who;
  }
}

/** Such as "lifting,gym,most,m25,3,60,none,high". */
export function nameOf(who: Who): string {
  return traits.map(trait => who[trait]).join(',');
}

/** The person of that name; what it leaves out at the end is as usual. */
export function personCalled(name: string): Who {
  const words = name.split(',');
  const chosen = traits.map((trait, place) => {
    const values: (string | number)[] = answers[trait];
    const value = values.find(each => String(each) === (words[place] ?? String(values[0])));
    if (value === undefined) throw Error(`${trait} is one of ${[...new Set(values)].join(', ')}`);
    return [trait, value];
  });
  return Object.fromEntries(chosen);
}

/** Their account as the app's questions leave it. */
export function accountOf(who: Who, signed_up: string): Account {
  const account = newAccount(1, new Date(`${signed_up}T08:00`));
  const answer = (type: string, text: string | number, detail?: number) =>
    setPreference(account, type as PreferenceType, {
      text: String(text),
      ...(detail && { detail: String(detail) }),
    });
  answer('goal', who.goal);
  for (const [type, value] of Object.entries(bodies[who.body])) answer(type, value);
  answer('experience_level', levels[who.level]);
  answer('gym', who.place === 'gym' ? 1 : 0);
  account.equipment = [...places[who.place]];
  answer('quorva_managed_schedule', 0);
  answer('self_mng_time', 1);
  const trained: readonly string[] = weeks[who.days];
  const longest = who.week === 'one_long' ? trained.at(-1) : undefined;
  for (const day of weekdays)
    answer(day, trained.includes(day) ? 1 : 0, (day === longest ? 2 : 1) * who.minutes);
  for (const joint of spared[who.spared]) answer(joint, 1);
  if (who.muscle !== 'no_muscle') answer(who.muscle, 1);
  answer(`cardio_day_${weeks[who.days][0]}`, who.cardio);
  if (who.week === 'daily_intervals') for (const day of trained) answer(`cardio_day_${day}`, 'intervals');
  // Nobody has told a maximum: first weights are judged by body and experience alone.
  const taken = who.tests === 'untested' ? [] : tests.filter(test => !test.partner);
  // Of two answers 1 is the poor one; else it is the first of the levels.
  for (const { id, levels } of taken) answer(`${id}`, who.tests === 'low' ? 1 : (levels?.length ?? 0));
  return account;
}
