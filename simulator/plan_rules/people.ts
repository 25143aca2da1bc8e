import type { Goal, PreferenceType } from '../../protocol';
import { treadmill } from '../../protocol/equipment';
import tests from '../data/fitness_tests.json';
import { gym_equipment, type joints, weekdays } from '../preferences';
import { type Account, newAccount, setPreference } from '../world';

/** What people have where they train: at home there are at least the paths outside. */
export const places = {
  gym: gym_equipment,
  nothing: [treadmill],
  dumbbells: [treadmill, 2],
  kettlebells: [treadmill, 19],
  band_bench: [treadmill, 8, 17],
} satisfies Record<string, number[]>;

export const levels = { beginner: 1, some: 3, most: 5 };

/** Inches and pounds, as answers have them. */
export const bodies = {
  w30: { gender: 'female', age: 30, height: 66, weight: 140 },
  w58: { gender: 'female', age: 58, height: 64, weight: 150 },
  m25: { gender: 'male', age: 25, height: 71, weight: 170 },
  m40: { gender: 'male', age: 40, height: 70, weight: 190 },
};

const weeks = {
  2: ['mon', 'thu'],
  3: ['mon', 'wed', 'fri'],
  4: ['mon', 'tue', 'thu', 'fri'],
  5: ['mon', 'tue', 'wed', 'thu', 'fri'],
  7: weekdays,
} satisfies Record<number, readonly string[]>;

export const spared = {
  none: [],
  knees: ['knees'],
  shoulders: ['shoulders'],
  wrists: ['wrists'],
  'knees+shoulders': ['knees', 'shoulders'],
} satisfies Record<string, (typeof joints)[number][]>;

/** Somebody who has answered the app's questions. */
export interface Who {
  goal: Goal;
  place: keyof typeof places;
  level: keyof typeof levels;
  body: keyof typeof bodies;
  /** Workouts a week, and how long they are. */
  days: keyof typeof weeks;
  minutes: 15 | 30 | 45 | 60;
  spared: keyof typeof spared;
  /** How the fitness tests went. */
  tests: 'untested' | 'low' | 'high';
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
  place: ['gym', 'nothing', 'dumbbells', 'kettlebells', 'band_bench'],
  level: ['beginner', 'some', 'most'],
  body: ['w30', 'w58', 'm25', 'm40'],
  days: [2, 3, 4, 5, 7],
  minutes: [15, 30, 45, 60],
  spared: ['none', 'knees', 'shoulders', 'wrists', 'knees+shoulders'],
  tests: ['untested', 'low', 'high'],
};
const traits = Object.keys(answers) as (keyof Who)[];
const all_people = traits.reduce((product, trait) => product * answers[trait].length, 1);

/** About this share of everybody, spread over all answers; the same people each time. */
export function* people(share: number): Generator<Who> {
  let step = Math.max(1, Math.round(1 / share));
  // Steps that share a factor with the number of some answers would pass over others for good.
  while (step > 1 && traits.some(trait => commonFactor(step, answers[trait].length) > 1)) step++;
  for (let place = 0; place < all_people; place += step) yield personAt(place);
}

function commonFactor(a: number, b: number): number {
  return b === 0 ? a : commonFactor(b, a % b);
}

function personAt(place: number): Who {
  let rest = place;
  const chosen = traits.toReversed().map(trait => {
    const values = answers[trait];
    const value = values[rest % values.length];
    rest = Math.floor(rest / values.length);
    return [trait, value];
  });
  return Object.fromEntries(chosen.reverse());
}

/** Such as "lifting,gym,most,m25,3,60,none,high". */
export function nameOf(who: Who): string {
  return traits.map(trait => who[trait]).join(',');
}

/** The person of that name. */
export function personCalled(name: string): Who {
  const words = name.split(',');
  const chosen = traits.map((trait, place) => {
    const value = (answers[trait] as (string | number)[]).find(each => String(each) === words[place]);
    if (value === undefined) throw Error(`${trait} is one of ${answers[trait].join(', ')}`);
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
  for (const day of weekdays) answer(day, trained.includes(day) ? 1 : 0, who.minutes);
  for (const joint of spared[who.spared]) answer(joint, 1);
  if (who.tests !== 'untested') for (const test of tests) answer(String(test.id), resultOf(test, who.tests));
  return account;
}

/** Of two answers 1 is the poor one; else it is the first of the levels, or a weight. */
function resultOf(test: { levels?: number[]; partner?: number }, tests: 'low' | 'high'): number {
  if (test.partner) return tests === 'low' ? 20 : 250;
  return tests === 'low' ? 1 : (test.levels?.length ?? 0);
}
