import { hasFailed, isTooHard } from './abilities';
import { big_lifts } from './patterns';
import { bodies, levels, type Who } from './people';
import type { Entry } from './plans';
import { doseOf, type Rule } from './rule';

/** The level from which few people can do exercises of a family without weights ten times, or fast for so long. */
const hard_from: Record<string, number> = {
  jump: 1,
  burpee: 1,
  pull_up: 2,
  muscle_up: 1,
  dip: 3,
  push_up: 4,
  single_leg_squat: 3,
  glute_ham_raise: 1,
  handstand_press: 1,
};
const isHard = ({ facts, weight }: Entry) => weight === 0 && facts.level >= (hard_from[facts.movement] ?? 9);

const isBigLift = ({ pattern, weight }: Entry) => big_lifts.includes(pattern) && weight > 0;

/** Five repetitions with good form: the share of his weight for a man who is new to it, trained, and strong. */
const standards: Record<string, [number, number, number]> = {
  'squat, barbell on back': [0.5, 0.9, 1.35],
  'bench_press, barbell, flat': [0.4, 0.7, 1.05],
  'deadlift, barbell, shoulder width': [0.6, 1.1, 1.6],
  'shoulder_press, barbell, standing': [0.25, 0.45, 0.65],
  'row, barbell, bent over, overhand': [0.35, 0.6, 0.85],
  // Each of two.
  'bench_press, dumbbells, flat': [0.14, 0.25, 0.38],
  'shoulder_press, dumbbells, standing': [0.1, 0.17, 0.25],
  'squat, kettlebell at chest': [0.2, 0.38, 0.55],
  'curl, dumbbells, palms up': [0.1, 0.15, 0.21],
  'lateral_raise, dumbbells, standing': [0.06, 0.09, 0.14],
};
/** Of a man of their weight: legs and backs differ less than arms. */
const shares_of_women: Record<string, number> = { squat: 0.8, deadlift: 0.8, row: 0.72 };
const barbell = 1;
const empty_bar = 20;
const step = 2.5;

/** Nobody is strong who has failed the tests, nor new to it who has passed them all. */
function levelOf({ level, tests, body }: Who): number {
  const { age } = bodies[body];
  // At that age people think of sports.
  const told = Math.min(Object.keys(levels).indexOf(level), age < 18 || age > 65 ? 1 : 3);
  return tests === 'low' ? Math.min(told, 1) : tests === 'high' ? Math.max(told, 1) : told;
}

/** What a coach would hand to somebody for the first set, or to one who is at another level by now. */
export function expectedWeight(
  who: Who,
  { facts, reps, record }: Entry,
  level = levelOf(who),
): number | undefined {
  const shares = standards[`${facts.movement}, ${facts.variant}`];
  if (!shares) return undefined;
  const { gender, age, weight, height } = bodies[who.body];
  // Fat lifts nothing.
  const kilograms = Math.min(weight * 0.45359237, 26 * (height * 0.0254) ** 2);
  const by_sex = gender === 'male' ? 1 : (shares_of_women[facts.movement] ?? 0.55);
  const by_age = age < 18 ? 0.9 : age > 75 ? 0.6 : age > 60 ? 0.75 : age > 50 ? 0.85 : 1;
  const by_reps = reps <= 6 ? 1 : reps <= 10 ? 0.85 : reps <= 12 ? 0.8 : 0.72;
  const by_speed = record.prescribed_mod === 'dynamic' ? 0.6 : 1;
  const expected = kilograms * shares[level]! * by_sex * by_age * by_reps * by_speed;
  return Math.max(facts.equipment.includes(barbell) ? empty_bar : step, expected);
}

/** Dumbbells can't come closer than half a step. */
function fits(weight: number, expected: number): boolean {
  return weight > 0.6 * expected - step / 2 && weight < 1.25 * expected + step / 2;
}

export const dose_rules: Rule[] = [
  {
    name: 'dose: six repetitions or fewer only with heavy weights, or of what is hard',
    fault: ({ who, lifts }) => {
      const few = lifts.filter(({ reps }) => reps > 0 && reps <= 6);
      const odd = few.find(each => !isBigLift(each) && !isHard(each) && !hasFailed(who, each.facts));
      return odd && doseOf(odd);
    },
  },
  {
    name: 'dose: what a test has found too hard begins with few repetitions',
    is_strict: true,
    concerns: ({ who }) => who.tests === 'low',
    fault: ({ who, first }) => {
      const odd = first.lifts.find(({ facts, reps }) => isTooHard(who, facts) && reps > 8);
      return odd && doseOf(odd);
    },
  },
  {
    name: 'dose: twelve repetitions or more only of what many can do so often',
    fault: ({ lifts }) => {
      const odd = lifts.find(each => each.reps >= 12 && isHard(each));
      return odd && doseOf(odd);
    },
  },
  {
    name: 'dose: two minutes of rest or more between heavy sets',
    fault: ({ lifts }) => {
      const heavy = lifts.filter(each => each.reps <= 6 && isBigLift(each));
      const hasty = heavy.find(({ record }) => record.rest < 120);
      return hasty && `${doseOf(hasty)}: ${hasty.record.rest} s`;
    },
  },
  {
    name: 'dose: a lighter set comes before heavy ones',
    concerns: ({ who }) => who.minutes > 30,
    fault: ({ lifts }) => {
      const isLight = ({ record, weight }: Entry) => Number(record.protocol['1']!.weight) < 0.8 * weight;
      const cold = lifts.find(each => each.reps <= 6 && each.sets > 2 && each.weight > 50 && !isLight(each));
      return cold && doseOf(cold);
    },
  },
  {
    name: 'weight: the first one fits body, sex, age and experience (60 to 125 %)',
    is_strict: true,
    fault: ({ who, lifts }) => {
      for (const entry of lifts) {
        const expected = expectedWeight(who, entry);
        if (expected && !fits(entry.weight, expected))
          return `${doseOf(entry)}, not about ${Math.round(expected)}`;
      }
      return undefined;
    },
  },
  {
    name: 'weight: a long bar weighs 20 kg without plates',
    is_strict: true,
    fault: ({ lifts }) => {
      // Short bars come in every weight.
      const with_long_bar = lifts.filter(
        ({ facts }) => facts.equipment.includes(barbell) && !/curl|extension/.test(facts.movement),
      );
      const light = with_long_bar.find(({ weight }) => weight > 0 && weight < empty_bar);
      return light && doseOf(light);
    },
  },
];
