import type { Goal } from '../protocol';

/** What fills a place, the best step first; exercises of a step take turns. The places stand in the order of a day. */
export const places = {
  power: [[948, 6, 36], [783, 879], [1039]],
  squat: [[1, 199], [3, 10], [806], [51], [981], [18], [887], [931]],
  hinge: [[188, 265], [62], [60], [203, 59], [866], [127], [1049], [205]],
  push: [[9, 222], [238], [7, 225], [988], [914], [913], [148], [912], [883], [911], [1031]],
  row: [[208, 211], [16, 8], [17], [876], [977], [58], [801]],
  press: [[89], [248], [247, 240], [187], [872], [1031]],
  pull: [[195], [56], [233, 209], [1068], [927], [17], [876], [977]],
  single_leg: [[201], [2], [900, 5], [938]],
  bridge: [[71], [69], [141], [140], [205]],
  adductors: [[196], [903]],
  abductors: [[136], [37, 38]],
  leg_curl: [[65, 61], [969]],
  calves: [[261], [173], [180], [944]],
  shins: [[942]],
  rear_shoulders: [[256], [244], [976], [1029]],
  side_shoulders: [[242], [1050]],
  rotator_cuff: [[30], [32], [1052]],
  biceps: [[149, 255], [150], [1033]],
  triceps: [[234, 162], [1047], [958]],
  shrug: [[184, 183]],
  forearms: [[191], [194], [930]],
  back: [[1007], [147]],
  core: [[113, 122], [120]],
  core_side: [[106, 95, 213], [124]],
  core_low: [[22, 143]],
  legs: [[80, 84, 97]],
  arms: [[53, 1046, 226], [55], [78]],
  trunk: [[87, 85]],
} satisfies Record<string, number[][]>;

export type Place = keyof typeof places;
type Amounts = Record<string, number>;

/** Where the weight counts, with the dose of the goal. All else is done ten times or more. */
export const big: Place[] = ['squat', 'hinge', 'push', 'pull', 'press', 'row'];
/** What nobody should do more than ten times. */
export const heavy_only = [188, 265, 62, 195];
/** What nobody does before whole squats. */
export const after_squats = ['lunge', 'side_lunge', 'split_squat', 'jump', 'burpee'];

const list = (text: string) => text.split(' ') as Place[];

/** The sessions that take turns, the most important places first: a short day has the beginning, a long one all. */
export const sessions = {
  whole_body: [
    list('power squat push core bridge side_shoulders row back biceps triceps'),
    list('power hinge pull press core_side rear_shoulders abductors single_leg biceps triceps shins push'),
    list('row core_low push single_leg press calves hinge leg_curl biceps triceps'),
  ],
  on_days_in_a_row: [
    list('power squat core single_leg bridge leg_curl calves abductors core_side back'),
    list('push row press rear_shoulders biceps triceps side_shoulders pull forearms rotator_cuff'),
    list('power hinge core_side single_leg leg_curl calves adductors core_low back core shins'),
    list('pull press row side_shoulders triceps biceps shrug push rear_shoulders rotator_cuff'),
  ],
  beside_runs: [
    list('single_leg core push calves'),
    list('hinge row core_low shins back'),
    list('core_side squat press calves'),
    list('core bridge pull push core_low'),
  ],
};

/** How much of a big lift is done. */
export interface Dose {
  sets: number;
  reps: number;
  rest: number;
}

export interface Programme {
  /** In turn. */
  doses: Dose[];
  /** How much of the main part is cardio, and which kinds in turn. */
  cardio: number;
  kinds: string[];
  /** What comes before all else, while the user is fresh. */
  first?: 'cardio' | 'power';
  /** Most of the time goes to long holds, once the lifts have warmed the muscles. */
  stretches?: true;
}

const heavy: Dose = { sets: 4, reps: 5, rest: 120 };
const muscle: Dose = { sets: 4, reps: 10, rest: 75 };
const quick: Dose = { sets: 3, reps: 8, rest: 75 };
const lasting: Dose = { sets: 3, reps: 12, rest: 60 };

const strength: Programme = { doses: [heavy], cardio: 0, kinds: ['run', 'cycle', 'elliptical', 'rower'] };
const fitness: Programme = { ...strength, doses: [lasting], cardio: 0.4 };
const sport: Programme = { doses: [quick], cardio: 0.25, kinds: ['run'], first: 'power' };
const endurance: Programme = { doses: [lasting], cardio: 0.72, kinds: ['run'], first: 'cardio' };

export const programmes: Record<Goal, Programme> = {
  lifting: strength,
  bulk: { ...strength, doses: [muscle] },
  meso: { ...strength, doses: [lasting], cardio: 0.2 },
  lean: fitness,
  healthy: fitness,
  cognitive_health: { ...fitness, cardio: 0.5 },
  sex_olympian: fitness,
  cross_train: { ...strength, doses: [heavy, muscle, lasting], cardio: 0.33, first: 'power' },
  combat_fitness_test_tier_1: { ...strength, cardio: 0.33, kinds: ['run'] },
  football: sport,
  soccer: { ...sport, cardio: 0.4 },
  basketball: sport,
  baseball: { ...sport, cardio: 0.1 },
  martial_arts: { ...sport, cardio: 0.3, kinds: ['run', 'box', 'jump_rope'] },
  running: endurance,
  triathlon: { ...endurance, kinds: ['run', 'cycle', 'swim'] },
  flexibility: { ...strength, doses: [lasting], stretches: true },
};

/** Kilometres in an hour of who has some experience; other cardio leads nowhere. */
export const speeds: Amounts = { run: 9, walk: 5.2, cycle: 19, elliptical: 8, rower: 8.5, swim: 2 };
/** What a man who is new to it lifts five times, as a share of his weight, if it is more than the movement's load. */
export const first_loads: Amounts = { squat: 0.5, deadlift: 0.6, hinge: 0.45, bench_press: 0.4, row: 0.35 };
