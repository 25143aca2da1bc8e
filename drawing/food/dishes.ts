// How the recommended meals are served, by their numbers: a file for each cuisine, a few lines for each dish.
//
//   2: bowl('lentil', row([-0.3, 0.3, 0.5, 0.25], '3 half_egg'), heap([0, -0.4, 0.4, 1.6], '15 spinach')),
//
// First what it is served in: `plate` and `board` take what lies there, `bowl`, `soupPlate` and `pan` what fills them
// and then what lies on that. Each part finds its height on what is there before it:
//   `heap`, `over`, `strewn`   many: heaped at a place, strewn over one, strewn everywhere between what lies there
//   `lay`, `row`, `ring`       one, several leaning on each other, slices round a middle; `stack`: on top of each other
//   `toasts`, `drizzle`        two slices with something on them, a thread of honey; `made` makes one thing of several
// Places begin with x to the right and z to the eater; a plate has a radius of 1. Foods come from larder.ts, with their
// number before them: '3 half_egg'.
import { american } from './dishes/american';
import { asian } from './dishes/asian';
import { global } from './dishes/global';
import { greek } from './dishes/greek';
import { italian } from './dishes/italian';
import { mexican } from './dishes/mexican';
import { south_american } from './dishes/south_american';
import type { Dish } from './serving';

export const dishes: Record<string, () => Dish> = {
  ...global,
  ...american,
  ...mexican,
  ...italian,
  ...greek,
  ...asian,
  ...south_american,
};
