/*
 * Judges the runs, rides and other cardio of a finished plan by the age, level and goal of its
 * owner. A rule first asks `concerns`, if it has one, whether the plan matters to it; `fault` then
 * returns a text that names the breach, or undefined. Nothing here changes the plan.
 */
import { canDo } from './abilities';
import { bodies, isEnduranceAthlete, levels, massIndex, type Who } from './people';
import type { Entry, Plan } from './plans';
import { doseOf, minutesOf, namesOf, type Rule } from './rule';

const runsOf = ({ cardio }: Plan) => cardio.filter(({ facts }) => facts.movement === 'run');

const isOlder = ({ body }: Who) => bodies[body].age > 50;

/** Kilometres in an hour. */
function speedOf({ record }: Entry): number {
  // Distance is in kilometres and time in minutes, both of the first set: 4 km in 30 minutes make
  // 8 km/h.
  const { distance, time } = record.protocol['1']!;
  return (Number(distance) / Number(time)) * 60;
}

export const cardio_rules: Rule[] = [
  {
    name: 'cardio: beginners past fifty walk or ride before they run',
    concerns: ({ who }) => who.level === 'beginner' && isOlder(who) && !isEnduranceAthlete(who),
    fault: plan => runsOf(plan).map(doseOf)[0],
  },
  {
    name: 'cardio: nobody past fifty runs every time, except for a race',
    concerns: ({ who, cardio }) => isOlder(who) && !isEnduranceAthlete(who) && cardio.length > 2,
    // More than two entries are certain here, so a plan without cardio can't pass for one of runs
    // alone.
    fault: plan => (runsOf(plan).length === plan.cardio.length ? namesOf(plan.cardio) : undefined),
  },
  {
    name: 'cardio: it is worth the change of shoes: five minutes or more',
    is_strict: true,
    fault: ({ workouts }) => {
      const short = workouts.find(({ cardio }) => cardio.length > 0 && minutesOf(cardio) < 4.5);
      return short && `${short.date}: ${short.cardio.map(doseOf).join(', ')}`;
    },
  },
  {
    name: 'cardio: runners and triathletes with some experience also sprint',
    concerns: ({ who }) =>
      isEnduranceAthlete(who) &&
      levels[who.level] > 2 &&
      who.minutes >= 30 &&
      who.cardio !== 'steady_state' &&
      !isOlder(who) &&
      massIndex(who) < 32 &&
      canDo(who, ['run']),
    fault: ({ cardio }) => {
      const sprints = cardio.some(({ record }) => record.protocol_type === 'cardio_intervals');
      return sprints ? undefined : namesOf(cardio);
    },
  },
  {
    name: 'cardio: nobody runs faster or slower than they can',
    // A speed of 0 or NaN counts as false, so plans whose runs have no distance are left out.
    concerns: plan => runsOf(plan).some(speedOf),
    fault: plan => {
      const { who } = plan;
      const most = who.level === 'beginner' ? (isOlder(who) ? 7 : 8) : 12;
      const least = who.level === 'most' && !isOlder(who) ? 9.5 : 0;
      // A beginner of thirty may reach 8.1 km/h: 4 km in 30 minutes pass, in 29 (8.3) they don't.
      const odd = runsOf(plan).find(run => speedOf(run) > most + 0.1 || speedOf(run) < least);
      return odd && `${odd.name} at ${speedOf(odd).toFixed(1)} km/h`;
    },
  },
];
