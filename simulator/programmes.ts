import type { Goal, Modality } from '../protocol';

/** How much of a big lift is done. */
export interface Dose {
  modality: Modality;
  sets: number;
  reps: number;
  rest: number;
}

const hinges = [[60], [203, 59], [866], [127], [1049], [205, 69]];

/**
 * What fills a place in a workout, the best first: whoever can't do a step goes to the next one, and exercises of one step
 * take turns. The places stand in the order in which they come in a day.
 */
const filled_by = {
  power: [[948, 6], [783], [1039]],
  squat: [[1, 199], [3, 10], [806], [51], [981], [18], [887], [931]],
  deadlift: [[188, 265], ...hinges],
  hinge: hinges,
  push: [[9, 222], [238], [7, 225], [988], [914], [913], [167], [148], [912], [883], [911], [1031]],
  pull: [[56, 57], [233, 209], [1068], [927], [17], [977]],
  press: [[89], [248], [247, 240], [187], [872], [1031]],
  row: [[208, 211], [16, 8], [17], [876], [977], [58], [801]],
  single_leg: [[201], [2], [900, 5], [938]],
  bridge: [[71], [69], [141], [205]],
  leg_curl: [[65, 61], [969]],
  leg_extension: [[202], [940]],
  fly: [[232, 230], [231]],
  rear_shoulders: [[256], [244], [976], [1029]],
  side_shoulders: [[242], [1050]],
  biceps: [[149, 150], [255], [1033]],
  triceps: [[234], [162], [1047], [958]],
  calves: [[261], [173], [180], [944]],
  adductors: [[196], [903]],
  abductors: [[136], [37, 38]],
  forearms: [[191], [194]],
  shrug: [[184, 183]],
  shins: [[942]],
  rotator_cuff: [[30], [32], [1052]],
  back: [[1007], [147]],
  core: [[113], [122], [120]],
  core_side: [[106], [95], [213], [124]],
  core_low: [[20], [21], [22], [143]],
  run: [[284], [286]],
  walk: [[285]],
  cycle: [[291, 292], [288]],
  elliptical: [[293]],
  rower: [[297]],
  swim: [[313], [300]],
  box: [[309]],
  jump_rope: [[287]],
} satisfies Record<string, number[][]>;

export type Place = keyof typeof filled_by;
export const places: Record<Place, number[][]> = filled_by;
export const places_in_order = Object.keys(places) as Place[];

/** Where the weight counts, with the dose of the goal. All else is done ten times or more. */
export const big: Place[] = ['squat', 'deadlift', 'hinge', 'push', 'pull', 'press', 'row'];

const list = (text: string) => text.split(' ') as Place[];

/** The most important first: a short day has the beginning, a long one all of it. */
const whole_body = [
  list('squat push core row bridge side_shoulders calves core_side biceps triceps core_low'),
  list('hinge pull press core_side single_leg rear_shoulders triceps shins biceps push calves abductors'),
  list('row core_low single_leg push hinge abductors biceps press adductors core calves back'),
];
/** For days that follow each other. */
const in_parts = [
  list('squat bridge single_leg core calves core_side leg_curl core_low adductors back'),
  list('push row pull rear_shoulders press biceps triceps side_shoulders forearms shrug rotator_cuff'),
  list('hinge core_side single_leg core_low calves back leg_extension core adductors shins'),
  list('pull press row push rear_shoulders triceps biceps side_shoulders forearms shrug rotator_cuff'),
];
/** Beside the runs. */
const of_runners = [
  list('single_leg core hinge calves push'),
  list('hinge core_low row core_side push'),
  list('core_side squat bridge calves back'),
  list('bridge core pull push core_low'),
];

export interface Programme {
  /** Of the big lifts, in turn. */
  doses: Dose[];
  /** How much of the main part is cardio, and which kinds in turn. */
  cardio: number;
  kinds?: Place[];
  /** What comes first, while the user is fresh. */
  first?: 'cardio' | 'power';
  /** Most of the time goes to long holds, once the lifts have warmed the muscles. */
  stretches?: true;
}

const heavy: Dose = { modality: 'strength', sets: 4, reps: 5, rest: 120 };
const muscle: Dose = { modality: 'controlled_range', sets: 4, reps: 10, rest: 75 };
const lasting: Dose = { modality: 'strength_endurance', sets: 3, reps: 12, rest: 60 };

const strength: Programme = { doses: [heavy], cardio: 0 };
const fitness: Programme = { doses: [lasting], cardio: 0.4 };
const sport: Programme = {
  doses: [{ ...muscle, sets: 3, reps: 8 }],
  cardio: 0.25,
  kinds: ['run'],
  first: 'power',
};
const endurance: Programme = { doses: [lasting], cardio: 0.72, kinds: ['run'], first: 'cardio' };

export const programmes: Record<Goal, Programme> = {
  lifting: strength,
  bulk: { doses: [muscle], cardio: 0 },
  meso: { doses: [{ ...muscle, sets: 3, reps: 12, rest: 60 }], cardio: 0.2 },
  lean: fitness,
  healthy: fitness,
  cognitive_health: { ...fitness, cardio: 0.5 },
  sex_olympian: fitness,
  cross_train: { doses: [heavy, muscle, lasting], cardio: 0.33, first: 'power' },
  combat_fitness_test_tier_1: { ...strength, cardio: 0.33, kinds: ['run'] },
  football: sport,
  soccer: { ...sport, cardio: 0.4 },
  basketball: sport,
  baseball: { ...sport, cardio: 0.1 },
  martial_arts: { ...sport, cardio: 0.3, kinds: ['box', 'jump_rope', 'run'] },
  running: endurance,
  triathlon: { ...endurance, kinds: ['run', 'cycle', 'swim'] },
  flexibility: { doses: [lasting], cardio: 0, stretches: true },
};

/** The sessions that take turns. Who trains twice a week has the two that hold everything. */
export function sessionsFor(goal: Programme, days: number, in_a_row: boolean): Place[][] {
  if (goal.first === 'cardio') return of_runners;
  return in_a_row ? in_parts : whole_body.slice(0, Math.max(2, days));
}

/** Kinds of cardio, in turn, for goals that ask for no special ones; and for who has hardly trained yet. */
export const any_cardio: Place[] = ['run', 'cycle', 'elliptical', 'rower'];
export const gentle_cardio: Place[] = ['walk', 'cycle'];

/** The places that train a muscle, for who wants more of it. */
export const places_for: Record<string, Place[]> = {
  quadriceps: ['squat', 'single_leg', 'leg_extension'],
  hamstrings: ['hinge', 'leg_curl'],
  glutes: ['bridge', 'single_leg', 'abductors'],
  calves: ['calves'],
  shins: ['shins'],
  adductors: ['adductors'],
  chest: ['push', 'fly'],
  latissimus_dorsi: ['pull', 'row'],
  trapezius: ['row', 'shrug', 'rear_shoulders'],
  deltoids: ['press', 'side_shoulders', 'rear_shoulders'],
  rotator_cuff: ['rotator_cuff'],
  biceps: ['biceps'],
  triceps: ['triceps'],
  forearms: ['forearms'],
  core: ['core', 'core_low', 'core_side'],
  low_back: ['back'],
  lower_back: ['back'],
};
export const lower_body = ['quadriceps', 'hamstrings', 'glutes', 'calves', 'adductors', 'shins'];

/** What rests while the other works. */
export const opposites: Partial<Record<Place, Place>> = {
  squat: 'bridge',
  hinge: 'core_low',
  push: 'row',
  pull: 'press',
  biceps: 'triceps',
  core: 'back',
  adductors: 'abductors',
};

/** The first five repetitions of a man who is new to it, as a share of his weight. */
export const first_loads: Record<string, number> = {
  squat: 0.5,
  deadlift: 0.6,
  hinge: 0.45,
  bench_press: 0.4,
  shoulder_press: 0.25,
  row: 0.35,
};
/** How much more it is with experience. */
export const by_experience = [1, 1.35, 1.8, 2.2, 2.6];

/** Kilometres in an hour of who has some experience; other cardio leads nowhere. */
export const speeds: Record<string, number> = {
  run: 9,
  walk: 5.2,
  cycle: 19,
  elliptical: 8,
  rower: 8.5,
  swim: 2,
};

export const warm_ups = {
  legs: [80, 84, 97, 1032],
  arms: [53, 1046, 226, 55, 78],
  trunk: [87, 85],
};
