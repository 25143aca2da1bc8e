// Draws the pictures of foods and recipes: `node scripts/food_pictures.mjs`. What they show: pictures/foods.mjs.
//
// The app learns from src/nutrition/foods/shipped_pictures.json which foods and recipes have one.
import { readFileSync, writeFileSync } from 'node:fs';
import { food_groups, foods, ingredients, meals, recoloured, recommended_foods } from './pictures/foods.mjs';
import { openRaster, writeImage } from './pictures/raster.mjs';

/**
 * Paths count from the folder above `scripts`, whatever the working directory is.
 */
const read = path => JSON.parse(readFileSync(new URL(`../${path}`, import.meta.url), 'utf8'));
const { icons } = read('node_modules/@iconify-json/fluent-emoji-flat/icons.json');
const recipes = read('simulator/data/recipes.json');

/** Shown at up to 104 px, mostly at 40. */
const food_size = 168;
const meal_size = 264;
const quality = 0.82;

/** Where drawings lie on a picture of 100 x 100: left, top and size, the last one in front. */
const arrangements = {
  1: [[16, 16, 68]],
  2: [
    [8, 10, 56],
    [36, 34, 56],
  ],
  3: [
    [25, 6, 50],
    [6, 42, 50],
    [45, 42, 50],
  ],
};

/** The same on a plate, which bears more. The first is what there is most of. */
const on_plate = {
  3: [
    [22, 16, 44],
    [44, 34, 36],
    [24, 48, 34],
  ],
  4: [
    [20, 18, 42],
    [50, 22, 32],
    [22, 52, 30],
    [47, 48, 34],
  ],
  5: [
    [28, 28, 42],
    [54, 20, 28],
    [18, 18, 26],
    [22, 56, 28],
    [53, 51, 30],
  ],
};

const raster = await openRaster();

/**
 * Places one drawing on the 100 x 100 picture. Icons are taken as 32 units wide, so size 68 scales
 * by 2.125 and, from left 16, reaches to 84. `recoloured` can give a name another icon and a CSS
 * filter; a name that leads to no icon stops the run.
 */
function drawing(name, [left, top, size]) {
  const [icon, filter] = recoloured[name] ?? [name, 'none'];
  if (!icons[icon]) throw new Error(`nothing draws ${name}`);
  return `<g transform="translate(${left} ${top}) scale(${size / 32})"><g style="filter:${filter}">${icons[icon].body}</g></g>`;
}

const picture = content => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">${content}</svg>`;
/**
 * Takes one to three names, as `arrangements` has no places for more.
 */
const arranged = names =>
  names.map((name, place) => drawing(name, arrangements[names.length][place])).join('');

/** A ground in the colour of what lies on it, so strong from 0 to 1. Bluish under what is nearly white. */
async function groundOf(content, strength) {
  const pixels = await raster.pixels(picture(content), 50, 50);
  const sums = [0, 0, 0, 0];
  for (let i = 0; i < pixels.length; i += 4) {
    // Weighted by opacity, so that pixels which nothing covers don't count in the mean.
    const covered = pixels[i + 3] / 255;
    for (let c = 0; c < 3; c++) sums[c] += pixels[i + c] * covered;
    sums[3] += covered;
  }
  const mean = sums.slice(0, 3).map(sum => sum / sums[3]);
  // With strength 0.2 a mean part of 55 becomes 255 - 200 * 0.2 = 215, with 0.55 it becomes 145.
  // The bluish ground needs all three parts above 165.
  const [red, green, blue] =
    Math.min(...mean) > 165 ? [214, 229, 240] : mean.map(part => Math.round(255 - (255 - part) * strength));
  return `<path fill="rgb(${red} ${green} ${blue})" d="M0 0h100v100H0z"/>`;
}

async function write(path, content, size, { dish = '', strength = 0.2 } = {}) {
  // The ground is reckoned from the content alone, so the white plate doesn't pale it. What comes
  // later in the string is painted over what came before.
  const svg = picture((await groundOf(content, strength)) + dish + content);
  writeImage(`nutrition/${path}.jpg`, await raster.jpeg(svg, size, size, quality));
}

/**
 * A number that stands in both tables gets its name from `ingredients`, as the later entry wins.
 */
const drawings_by_food = new Map(
  [foods, ingredients].flatMap(table =>
    Object.entries(table).flatMap(([name, numbers]) => numbers.map(number => [number, name])),
  ),
);

const plate = `<circle cx="50" cy="52" r="46" fill="#00427633"/><circle cx="50" cy="50" r="46" fill="#fff"/>
<circle cx="50" cy="50" r="36" fill="#f1f5f8"/>`;

function served(recipe) {
  // Sorts a copy, since sorting in place would reorder the recipe itself.
  const most_first = [...recipe.ingredients].sort((a, b) => b[0] * b[2] - a[0] * a[2]);
  // Ingredients without a drawing drop out; a drawing that several share stays once, at the place
  // of the largest.
  const names = new Set(most_first.flatMap(([, , , , number]) => drawings_by_food.get(number) ?? []));
  // `on_plate` has places for three, four or five drawings: a recipe that yields just one or two
  // would throw.
  const parts = [...names].slice(0, 5);
  return parts.map((name, i) => drawing(name, on_plate[parts.length][i])).join('');
}

for (const [name, numbers] of Object.entries(foods))
  for (const number of numbers) await write(`foods/${number}`, arranged([name]), food_size);
// A code `100` names the file `0100`, but stands in the shipped list as the number 100.
for (const [code, names] of Object.entries(food_groups))
  await write(`food_groups/${code.padStart(4, '0')}`, arranged(names), food_size);
for (const [target, names] of Object.entries(recommended_foods))
  writeImage(
    `nutrition/recommended_foods/${target}.png`,
    await raster.png(picture(arranged(names)), 216, 216),
  );
for (const [meal, name] of Object.entries(meals))
  writeImage(`system_icons/meal/meal_${meal}.png`, await raster.png(picture(arranged([name])), 120, 120));
for (const recipe of recipes)
  await write(`meals/meal_${recipe.meal_id}`, served(recipe), meal_size, { dish: plate, strength: 0.55 });
await raster.close();

const shipped = {
  foods: Object.values(foods).flat(),
  food_groups: Object.keys(food_groups).map(Number),
  recommended_foods: Object.keys(recommended_foods),
  meals: recipes.map(recipe => recipe.meal_id),
};
// Written last: if a drawing throws, the old list stays as it was.
writeFileSync(
  new URL('../src/nutrition/foods/shipped_pictures.json', import.meta.url),
  `${JSON.stringify(shipped)}\n`,
);
