import { number_words } from '../../insight_templates';
import { explanationOf } from '../../insights';
import { possiblePatterns } from './abilities';
import { big_lifts } from './patterns';
import { first_monday, isEasy, type Plan } from './plans';
import { doseOf, minutesOf, namesOf, type Rule } from './rule';

const numberOf = (word = '') => (number_words.includes(word) ? number_words.indexOf(word) : Number(word));

/** "two minutes", "a minute" or "75 seconds". */
function secondsOf(text = ''): number {
  const [amount, unit] = text.split(' ');
  return (amount === 'a' ? 1 : numberOf(amount)) * (unit?.startsWith('minute') ? 60 : 1);
}

/** What readers think of when they hear of big lifts. */
const big_families =
  'squat leg_press deadlift hinge bench_press chest_press shoulder_press row pulldown pull_up'.split(' ');
const bigLifts = ({ lifts }: Plan) =>
  lifts.filter(({ weight, facts }) => weight > 0 && big_families.includes(facts.movement));

/** What a text can say of a plan, with what speaks against it. */
const claims: [RegExp, (plan: Plan, words: string[]) => string | undefined][] = [
  [
    /in sets of (\w+)/,
    (plan, [reps]) => {
      const odd = bigLifts(plan).find(each => each.reps !== numberOf(reps));
      return odd && doseOf(odd);
    },
  ],
  [/big lifts come in sets/, plan => (bigLifts(plan).length > 0 ? undefined : namesOf(plan.lifts))],
  [
    /with (\w+ (?:minutes?|seconds)) between them/,
    (plan, [rest]) => {
      // On short days the sets of two lifts alternate: each rests while the other one is done.
      const lifts = plan.who.minutes > 20 ? bigLifts(plan) : [];
      const odd = lifts.find(each => each.record.rest !== secondsOf(rest));
      return odd && `${odd.name}: ${odd.record.rest} s`;
    },
  ],
  [
    /Cardio comes last/,
    ({ workouts }) => {
      const odd = workouts.find(({ main, cardio }) => {
        const is_easy = cardio.every(({ record }) => record.prescribed_mod === 'moderate_aerobic');
        // But for stretches.
        return (
          is_easy &&
          cardio.length > 0 &&
          main.findLast(({ pattern }) => pattern !== 'stretch') !== cardio.at(-1)
        );
      });
      return odd && namesOf(odd.main);
    },
  ],
  [
    /Endurance comes first and takes most/,
    plan => {
      const hard = plan.workouts.filter(day => !isEasy(day));
      const odd = hard.find(({ main, cardio }) => cardio.length > 0 && main[0] !== cardio[0]);
      if (odd) return namesOf(odd.main);
      // Short days have one or the other; long stretches stand in for what sore joints keep somebody from.
      const [for_cardio, for_lifts] = [minutesOf(plan.cardio), minutesOf(plan.lifts)];
      return for_cardio < for_lifts ? `${for_cardio} minutes, and ${for_lifts} of lifts` : undefined;
    },
  ],
  [
    /What is fast comes first/,
    ({ lifts: all, workouts }) => {
      if (!all.some(each => each.record.prescribed_mod === 'dynamic')) return 'nothing fast';
      return workouts.find(({ lifts }) => lifts.some(({ pattern }, at) => pattern === 'power' && at > 0))
        ?.date;
    },
  ],
  [
    /your heart has its turn|raises your pulse|strength and endurance|strong, fast and enduring/i,
    ({ cardio }) => (cardio.length > 0 ? undefined : 'no cardio'),
  ],
  [
    /whole body/,
    ({ who, lifts }) => {
      const there = lifts.map(({ pattern }) => pattern);
      const missing = big_lifts.find(each => possiblePatterns(who).has(each) && !there.includes(each));
      return missing && `no ${missing}`;
    },
  ],
  [
    /[Ll]ifts and endurance share the week/,
    ({ lifts, cardio, main }) => (lifts.length > 0 && cardio.length > 0 ? undefined : namesOf(main)),
  ],
  [
    /holds come after/,
    ({ workouts }) => {
      // An easy day has nothing else, nor have those whose joints bear no more.
      const days = workouts.filter(day => !isEasy(day));
      return days.find(({ main }) => main[0]?.pattern === 'stretch')?.main[0]?.name;
    },
  ],
];

export const text_rules: Rule[] = [
  {
    name: 'text: what the insight on the goal says of the plan is true',
    is_strict: true,
    // Who chooses cardio for each of their short days has nothing else.
    concerns: ({ who }) => who.week !== 'daily_intervals' || who.minutes > 30,
    fault: plan => {
      const { short_text, long_text } = explanationOf(plan.account, first_monday, {
        type: 'goal',
        text: plan.who.goal,
        category: '',
      })!;
      const text = `${short_text} ${long_text}`;
      for (const [claim, isWrong] of claims) {
        const found = claim.exec(text);
        const against = found && isWrong(plan, found.slice(1));
        if (against) return `"${found[0]}": ${against}`;
      }
      return undefined;
    },
  },
];
