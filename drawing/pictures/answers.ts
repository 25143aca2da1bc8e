// What a new user has answered, as small pictures on the ground of the first pane's ring: 48 x 48, drawn to the edge, so
// that one can lie over the other. Each question also has an empty picture, from which the first answer emerges.
import { abdominals, arm, splitClean, tablerPath } from './drawings';

const LINE = '#2978ae';
const ACCENT = '#e08a2e';
const GROUND = '#e3f0f9';
const EMPTY = '#a9c8de';

const picture = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" fill="none" stroke-linecap="round" stroke-linejoin="round"><rect width="48" height="48" fill="${GROUND}"/>${content}</svg>`;

/** A drawing of 24 x 24, `size` large around a point. */
function drawing(name: string, colour: string, { x = 24, y = 24, size = 33 } = {}) {
  const path = name.startsWith('M') ? name : tablerPath(name);
  const style = name.startsWith('filled/') ? `fill="${colour}"` : `stroke="${colour}" stroke-width="1.75"`;
  return `<path transform="translate(${x} ${y}) scale(${size / 24}) translate(-12 -12)" d="${path}" ${style}/>`;
}

const ICONS = {
  gym_0: 'home',
  gym_1: 'barbell',
  quorva_managed_schedule_0: 'calendar-user',
  quorva_managed_schedule_1: 'calendar-check',
  goal_meso: abdominals,
  goal_lean: 'scale-outline',
  goal_bulk: arm,
  goal_lifting: splitClean,
  goal_cross_train: 'color-filter',
  goal_running: 'run',
  goal_healthy: 'heartbeat',
  goal_cognitive_health: 'brain',
  goal_sex_olympian: 'hearts',
  goal_combat_fitness_test_tier_1: 'chevrons-up',
  goal_baseball: 'ball-baseball',
  goal_basketball: 'ball-basketball',
  goal_football: 'ball-american-football',
  goal_flexibility: 'stretching',
  goal_martial_arts: 'karate',
  adaptive_progression_1: 'trending-up',
};

/** What the insights show in a circle, under names of their own: one sign each, as small as they are. */
const IN_CIRCLES = {
  age_male: 'cake',
  height_male: 'ruler-measure-2',
  weight_male: 'scale-outline',
  quorva_managed_schedule_0: ICONS.quorva_managed_schedule_0,
  quorva_managed_schedule_1: ICONS.quorva_managed_schedule_1,
  adaptive_progression_1: ICONS.adaptive_progression_1,
};

const EMPTY_ICONS = { gym_empty: 'map-pin', quorva_managed_schedule_empty: 'calendar', goal_empty: 'target' };

const figures = { male: 'filled/man', female: 'filled/woman' };

/** What is measured, beside a person. */
const MEASURES = {
  height: (person: string, line: string, accent: string) =>
    drawing(person, line, { x: 19, size: 42 }) +
    `<path d="M36 7v34M32.500 10.500l3.500 -3.500l3.500 3.500M32.500 37.500l3.500 3.500l3.500 -3.500" stroke="${accent}" stroke-width="2.500"/>`,
  weight: (person: string, line: string, accent: string) =>
    drawing(person, line, { y: 19, size: 35 }) +
    `<rect x="9" y="35" width="30" height="9" rx="3" fill="${accent}"/><path d="M20 41a4 4 0 0 1 8 0" stroke="${GROUND}" stroke-width="1.750"/>`,
  age: (person: string, line: string, accent: string) =>
    drawing(person, line, { x: 16, size: 40 }) + drawing('cake', accent, { x: 34, y: 31, size: 22 }),
};

/** By the name of the file. */
export const answers: Record<string, string | undefined> = Object.fromEntries([
  ...Object.entries(ICONS).map(([name, icon]) => [name, picture(drawing(icon, LINE))]),
  ...Object.entries(IN_CIRCLES).map(([name, icon]) => [`${name}_forcircle`, picture(drawing(icon, LINE))]),
  ...Object.entries(EMPTY_ICONS).map(([name, icon]) => [name, picture(drawing(icon, EMPTY))]),
  ...Object.entries(figures).map(([gender, person]) => [
    `gender_${gender}`,
    picture(drawing(person, LINE, { size: 38 })),
  ]),
  [
    'gender_empty',
    picture(
      drawing(figures.female, EMPTY, { x: 15, size: 29 }) + drawing(figures.male, EMPTY, { x: 33, size: 29 }),
    ),
  ],
  ...Object.entries(MEASURES).flatMap(([measure, draw]) =>
    Object.entries(figures).flatMap(([gender, person]) => [
      [`${measure}_${gender}`, picture(draw(person, LINE, ACCENT))],
      [`${measure}_${gender}_empty`, picture(draw(person, EMPTY, EMPTY))],
    ]),
  ),
]);

/** What the phone counts, beside insights about it. */
export const counted = {
  sleep: picture(drawing('moon-stars', LINE)),
  steps: picture(drawing('shoe', LINE)),
};
