/*
 * Plans the same person with and without the chosen muscle, and checks that the insight's text
 * agrees with the difference in sets.
 */
import { mainMuscles } from '../exercises';
import { explanationOf } from '../insights';
import { first_monday, type Plan, planOf } from './plans';
import { namesOf, type Rule, sum } from './rule';

/** Sets of a fortnight for a muscle. */
function setsFor({ lifts }: Plan, muscle: string): number {
  // A lift with several main muscles counts in full for each of them.
  return sum(lifts.filter(({ facts }) => mainMuscles(facts).includes(muscle)).map(({ sets }) => sets));
}

export const wish_rules: Rule[] = [
  {
    name: 'wish: a chosen muscle gets more sets, or its insight says why not',
    concerns: ({ who }) => who.muscle !== 'no_muscle',
    fault: plan => {
      const { account, lifts, who } = plan;
      const answer = { type: who.muscle, text: '1', category: 'muscles' };
      const { short_text } = explanationOf(account, first_monday, answer)!;
      const usual = setsFor(planOf({ ...who, muscle: 'no_muscle' }), who.muscle);
      const has_more = setsFor(plan, who.muscle) > usual;
      // Fails both ways: "More" without extra sets, and extra sets without "More".
      return has_more === short_text.startsWith('More') ? undefined : `"${short_text}" ${namesOf(lifts)}`;
    },
  },
];
