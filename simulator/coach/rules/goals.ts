import type { Goal } from '../../../protocol';
import { canDo, canLift, possiblePatterns } from './abilities';
import { big_lifts } from './patterns';
import { bodies, isEnduranceAthlete, levels, massIndex } from './people';
import type { Entry } from './plans';
import { minutesOf, namesOf, type Rule } from './rule';

/** How much of the main part trains the heart. */
const cardio_shares: Record<Goal, [number, number]> = {
  running: [0.55, 1],
  triathlon: [0.6, 1],
  lean: [0.3, 0.6],
  healthy: [0.3, 0.6],
  cognitive_health: [0.35, 0.7],
  sex_olympian: [0.3, 0.6],
  cross_train: [0.25, 0.5],
  soccer: [0.2, 0.6],
  basketball: [0.15, 0.5],
  football: [0.1, 0.4],
  martial_arts: [0.2, 0.6],
  baseball: [0.1, 0.4],
  combat_fitness_test_tier_1: [0.25, 0.6],
  meso: [0.1, 0.4],
  bulk: [0, 0.2],
  lifting: [0, 0.2],
  flexibility: [0, 0.3],
};
const strength_goals: Goal[] = ['lifting', 'bulk', 'combat_fitness_test_tier_1'];
const sports: Goal[] = ['football', 'soccer', 'basketball', 'baseball', 'martial_arts'];

/** With a bar, a machine or dumbbells. */
const heavy_lifts: Record<string, string[]> = {
  squat: ['squat', 'leg_press'],
  press: ['bench_press', 'chest_press', 'shoulder_press'],
  deadlift: ['deadlift', 'hinge'],
  row: ['row', 'pull_up', 'pulldown'],
};
const explosive = ['jump', 'burpee', 'swing', 'clean', 'thruster'];

const isExplosive = ({ facts }: Entry) => explosive.includes(facts.movement);

export const goal_rules: Rule[] = [
  {
    name: 'goal: as much cardio as it asks for',
    // Two short days are one for cardio and one for lifts, or both for lifts.
    // Nobody boxes each day, which is all that some joints allow at home.
    concerns: ({ who }) =>
      who.cardio === 'not_selected' &&
      (who.days > 2 || who.minutes > 30) &&
      canDo(who, ['run', 'walk', 'cycle']),
    fault: ({ who, cardio, main, workouts }) => {
      const possible = big_lifts.filter(pattern => possiblePatterns(who).has(pattern));
      const [least, usual] = cardio_shares[who.goal];
      // Where joints or equipment leave few lifts, time on the road is well spent.
      const most = possible.length < 3 ? 1 : usual;
      const share = minutesOf(cardio) / minutesOf(main);
      // Of long days first walks take half an hour.
      const is_enough = share >= least - 0.03 || minutesOf(cardio) >= 29 * workouts.length;
      if (is_enough && share <= most + 0.03) return undefined;
      return `${Math.round(share * 100)} % of the main part, not ${least * 100} to ${most * 100} %`;
    },
  },
  {
    name: 'goal: runners and triathletes go for half the day or half an hour each week, if not for longer',
    // Nobody boxes for so long, which is all that some joints allow at home.
    concerns: ({ who }) => isEnduranceAthlete(who) && canDo(who, ['run', 'walk', 'cycle']),
    fault: ({ who, weeks }) => {
      const longest = weeks.map(({ workouts }) =>
        Math.max(0, ...workouts.map(({ cardio }) => minutesOf(cardio))),
      );
      const shortest = Math.min(...longest);
      return shortest < Math.min(29.5, who.minutes / 2) ? `${shortest} of ${who.minutes} minutes` : undefined;
    },
  },
  {
    name: 'goal: strength in a gym is a heavy squat, press, deadlift and row each week',
    // A single short day beside one of cardio has no room for all of them.
    concerns: ({ who }) =>
      strength_goals.includes(who.goal) &&
      who.place === 'gym' &&
      who.minutes > 20 &&
      (who.minutes > 30 || who.days > 2 || who.cardio === 'not_selected'),
    fault: ({ who, weeks }) => {
      const wanted = Object.keys(heavy_lifts).filter(lift => canLift(who, heavy_lifts[lift]!));
      for (const { lifts } of weeks) {
        const heavy = lifts.filter(({ weight, facts }) => weight > 0 || facts.movement === 'pull_up');
        const missing = wanted.filter(
          lift => !heavy.some(({ facts }) => heavy_lifts[lift]!.includes(facts.movement)),
        );
        if (missing.length > 0) return `no ${missing.join(', ')}: ${namesOf(lifts)}`;
      }
      return undefined;
    },
  },
  {
    name: 'goal: a sport has jumps or other fast work each week',
    // Nobody jumps before they can squat freely, nor in their first month.
    concerns: ({ who }) =>
      sports.includes(who.goal) &&
      levels[who.level] > 2 &&
      who.tests !== 'low' &&
      who.minutes >= 30 &&
      bodies[who.body].age <= 45 &&
      massIndex(who) < 28 &&
      canDo(who, explosive),
    fault: ({ weeks }) => {
      const slow = weeks.find(({ main }) => !main.some(isExplosive));
      return slow && namesOf(slow.main);
    },
  },
  {
    name: 'goal: only what is fast is called fast',
    fault: ({ lifts }) => {
      const called = lifts.filter(each => each.record.prescribed_mod === 'dynamic');
      const slow = called.filter(each => !isExplosive(each));
      return slow.length > 0 ? namesOf(slow) : undefined;
    },
  },
];
