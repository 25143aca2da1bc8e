import type { AnswerGroups } from '../protocol';
import type { Food } from './food_table';
import { type Account, isOn } from './world';

type Refusal = AnswerGroups['restricted_food_group'][0];

/** What a refusal means, by the groups of the food table. */
const groups: Record<Refusal, number[]> = {
  dairy: [100],
  egg: [],
  fish: [1500],
  shellfish: [],
  grains: [800, 1800, 2000],
  legumes: [1600],
  meat: [500, 700, 1000, 1300, 1700],
  nuts: [1200],
  peanuts: [],
};

/** Foods that are something else than their group, or more than that: from one number of the table to another. */
const others: [first: number, last: number, ...kinds: Refusal[]][] = [
  [1057, 1057, 'dairy', 'egg'],
  [1123, 1144, 'egg'],
  [1173, 1173, 'egg'],
  [1226, 1226, 'egg'],
  // Mayonnaise
  [4025, 4025, 'egg'],
  [43285, 43285, 'egg'],
  // Fish sauce, and muesli with nuts
  [6179, 6179, 'fish'],
  [8038, 8038, 'grains', 'nuts'],
  [11031, 11061, 'legumes'],
  [11192, 11196, 'legumes'],
  [11300, 11327, 'legumes'],
  [11344, 11345, 'legumes'],
  // Crab sticks are made of fish.
  [15138, 15138, 'fish', 'shellfish'],
  [15136, 15177, 'shellfish'],
  [15230, 15230, 'shellfish'],
  [15250, 15250, 'shellfish'],
  [15954, 15955, 'shellfish'],
  [15961, 15961, 'fish', 'shellfish'],
  [16087, 16099, 'legumes', 'peanuts'],
  // Soy sauce and seitan hold wheat.
  [16123, 16123, 'legumes', 'grains'],
  [16950, 16950, 'grains'],
  // Egg noodles
  [20109, 20112, 'grains', 'egg'],
  [90240, 90560, 'shellfish'],
];

/** Whether the person eats such a food, if it is a plain one: nothing tells what a ready meal is made of. */
export function isAllowed(account: Account, { NDB_no, food_group }: Food): boolean {
  const [, , ...kinds] = others.find(([first, last]) => first <= NDB_no && NDB_no <= last) ?? [0, 0];
  const refused = (Object.keys(groups) as Refusal[]).filter(kind => isOn(account, kind));
  return !refused.some(kind => (kinds.length > 0 ? kinds.includes(kind) : groups[kind].includes(food_group)));
}
