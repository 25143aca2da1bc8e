// Draws the pictures of foods: `node scripts/run.mjs food_pictures [name]…`, what is missing or changed if none is named. What they show: food/foods.ts.
//
// The app learns from protocol/food_pictures.json which picture a food has. Foods that look alike share
// the file of the best known among them. The meals are drawn by meal_pictures.ts.
//
// The drawings are large, so they are fetched only for drawing: `npm install --no-save @iconify-json/fluent-emoji@1.2.7`
import { readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { by_name, food_groups, meals, recoloured, recommended_foods } from './food/foods';
import { own_foods } from './food/own_foods';
import { drawPictures, type Pictures } from './pictures/raster';

const read = (path: string) => readFileSync(new URL(`../${path}`, import.meta.url), 'utf8');
const { icons } = JSON.parse(read('node_modules/@iconify-json/fluent-emoji/icons.json'));

/** Shown at up to 104 px, on screens of up to three pixels to one. */
const size = 312;
const quality = 82;
/** As below the exercises and the meals. */
const ground = '#f1f7fc';

/** Where drawings lie on a picture of 100 x 100: left, top and size, the last one in front. */
type Place = [left: number, top: number, size: number];
const arrangements: Record<number, Place[]> = {
  1: [[14, 14, 72]],
  2: [
    [10, 12, 52],
    [38, 36, 52],
  ],
  3: [
    [28, 9, 44],
    [9, 46, 44],
    [47, 46, 44],
  ],
};

function drawing(name: string, [left, top, width]: Place): string {
  const [icon, filter] = recoloured[name] ?? [name, 'none'];
  const body = own_foods[icon] ?? icons[icon]?.body;
  if (!body) throw new Error(`nothing draws ${name}`);
  return `<g transform="translate(${left} ${top}) scale(${width / 32})"><g style="filter:${filter}">${body}</g></g>`;
}

const picture = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">${content}</svg>`;
const arranged = (names: string[]) =>
  names.map((name: string, place: number) => drawing(name, arrangements[names.length]![place]!)).join('');

const onGround = (names: string[]) => ({
  svg: picture(`<path fill="${ground}" d="M0 0h100v100H0z"/>${arranged(names)}`),
  width: size,
  quality,
});

const dishes: { number: number; name: string }[] = JSON.parse(read('simulator/data/dishes.json'));
const table = read('simulator/data/foods.tsv')
  .trimEnd()
  .split('\n')
  .slice(1)
  .map(line => line.split('\t'))
  .map(([number, rank, , name = '']) => ({ number: Number(number), rank: Number(rank) || 3, name }))
  .concat(dishes.map(dish => ({ ...dish, rank: 3 })))
  .map(food => ({ ...food, name: food.name.toLowerCase() }))
  .sort((a, b) => a.number - b.number)
  .map(food => ({ ...food, drawing: by_name.find(([, names]) => names.test(food.name))?.[0] }));

/** The number that a drawing's file is called by. */
const files = new Map(
  by_name.flatMap(([name]) => {
    const [known] = table.filter(food => food.drawing === name).sort((a, b) => a.rank - b.rank);
    return known ? [[name, known.number] as const] : [];
  }),
);

const pictures: Pictures = {};
for (const [name, number] of files) pictures[`nutrition/foods/${number}.jpg`] = onGround([name]);
for (const [code, names] of Object.entries(food_groups)) {
  pictures[`nutrition/food_groups/${code.padStart(4, '0')}.jpg`] = onGround(names);
}
for (const [target, names] of Object.entries(recommended_foods)) {
  pictures[`nutrition/recommended_foods/${target}.png`] = {
    svg: picture(arranged(names)),
    width: 144,
    shades: 'all',
  };
}
for (const [meal, name] of Object.entries(meals)) {
  pictures[`system_icons/meal/meal_${meal}.png`] = {
    svg: picture(arranged([name])),
    width: 120,
    shades: 'all',
  };
}

const folder = new URL('../public/resources/images/nutrition/foods/', import.meta.url);
for (const file of readdirSync(folder)) {
  if (!pictures[`nutrition/foods/${file}`]) rmSync(new URL(file, folder));
}
await drawPictures(pictures);

/** From which food on, in the order of their numbers, they look like which; 0: like their group. */
const foods = [...table, { number: table.at(-1)!.number + 1, drawing: undefined }]
  .map(({ number, drawing }) => [number, files.get(drawing ?? '') ?? 0])
  .filter(([, file], i, all) => file !== all[i - 1]?.[1]);

const recipes: { meal_id: number }[] = JSON.parse(read('simulator/data/recipes.json'));
const shipped = {
  foods,
  food_groups: Object.keys(food_groups).map(Number),
  recommended_foods: Object.keys(recommended_foods),
  meals: recipes.map(recipe => recipe.meal_id),
};
writeFileSync(new URL('../protocol/food_pictures.json', import.meta.url), `${JSON.stringify(shipped)}\n`);
