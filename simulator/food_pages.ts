import shippedPictures from '../src/nutrition/foods/shipped_pictures.json';
import type { Call } from './call';
import { nutrientTitle, serverWord, text, unitTitle } from './catalogue';
import { addDays } from './dates';
import { type Food, findFood, foodRecord, table_foods, totalNutrients } from './food_table';
import { unitOf } from './nutrient_targets';
import { escaped, Page } from './page';
import { localDate } from './world';

/** Where people look for a food, and the groups of the table that lie there. */
const shelves: [title: string, groups: number[]][] = [
  ['Fruits', [900]],
  ['Vegetables', [1100]],
  ['Dairy & Eggs', [100]],
  ['Meat', [500, 700, 1000, 1300, 1700]],
  ['Fish', [1500]],
  ['Beans & Soy', [1600]],
  ['Nuts & Seeds', [1200]],
  ['Bread & Grains', [800, 1800, 2000]],
  ['Sauces & Fats', [200, 400, 600]],
  ['Sweets & Snacks', [1900, 2100, 2500]],
  ['Drinks', [1400]],
];

/** What a page shows large; the rest follows in a list. */
const main_nutrients = [208, 203, 205, 204];

/** The page of the food that was asked for, or of all that people have at home. */
export function foodExplorer(call: Call): Page {
  const food = findFood(call.account, Number(call.text('food_id')));
  return food ? foodPage(call, food) : foodsPage(call);
}

function foodPage(call: Call, food: Food): Page {
  const { serving_type, quantity_in_grams, nutrients } = foodRecord(food);
  const amount = (number: string | number) => {
    const value = nutrients[number] ?? 0;
    const shown = value.toLocaleString(call.language, { maximumFractionDigits: value < 10 ? 1 : 0 });
    return `${shown} ${escaped(unitTitle(unitOf(Number(number)), call.language))}`;
  };
  const title = (number: string | number) => escaped(nutrientTitle(String(number), call.language));
  const figures = main_nutrients.map(
    number => `<div><b>${amount(number)}</b><small>${title(number)}</small></div>`,
  );
  const others = Object.keys(nutrients)
    .filter(number => !main_nutrients.includes(Number(number)) && nutrients[number]! > 0)
    .map(number => `<div><dt>${title(number)}</dt><dd>${amount(number)}</dd></div>`);
  const [name, details] = nameOf(food);
  return new Page(
    food.food_name,
    `<div class="food">${pictureOf(food)}<div><h1>${name}</h1><small>${details}</small><small>1 ${escaped(serving_type)} (${quantity_in_grams} g)</small></div></div>
<div class="figures">${figures.join('\n')}</div>
<dl>${others.join('\n')}</dl>`,
    call.language,
  );
}

function foodsPage(call: Call): Page {
  const { language } = call;
  const row = (food: Food) => {
    const [name, details] = nameOf(food);
    const energy = Math.round(foodRecord(food).nutrients[208] ?? 0);
    return `<a class="row" href="?user_id=${call.userId}&food_id=${food.NDB_no}">${pictureOf(food)}<span>${name}<small>${details}</small></span><b>${energy} ${escaped(unitTitle('kcal', language))}</b></a>`;
  };
  const known = table_foods.filter(food => food.rank === 1);
  const sections = shelves.map(([title, groups]) => {
    const foods = known.filter(food => groups.includes(food.food_group));
    return `<h2>${escaped(serverWord(title, language))}</h2>\n${foods.map(row).join('\n')}`;
  });
  return new Page(text('nutrition_menu_food_explorer', language), sections.join('\n'), language);
}

/** "Apples, raw, with skin" by its two parts. */
function nameOf({ food_name }: Food): [name: string, details: string] {
  const [name = '', ...details] = food_name.split(', ');
  return [escaped(name), escaped(details.join(', '))];
}

/** The app's own picture of a food, or of its group. */
function pictureOf({ NDB_no, food_group }: Food): string {
  const like = shippedPictures.foods.findLast(([from]) => from! <= NDB_no)?.[1];
  const group = shippedPictures.food_groups.includes(food_group) && String(food_group).padStart(4, '0');
  const file = like ? `foods/${like}` : group && `food_groups/${group}`;
  return file ? `<img src="/resources/images/nutrition/${file}.jpg" alt="" loading="lazy">` : '';
}

/** What the user has eaten on each of the last 30 days. */
export function caloriesPage(call: Call): Page {
  const { account, language } = call;
  const today = localDate(call.now);
  const days = Array.from({ length: 30 }, (_, back) => addDays(today, -back))
    .map(date => ({ date, calories: Math.round(totalNutrients(account.food_log[date] ?? [])[208] ?? 0) }))
    .filter(({ calories }) => calories > 0);
  const most = Math.max(1, ...days.map(({ calories }) => calories));
  const day_name = new Intl.DateTimeFormat(language, {
    weekday: 'short',
    month: 'short',
    day: 'numeric',
    timeZone: 'UTC',
  });
  const rows = days.map(({ date, calories }) => {
    const bar = `<i style="width:${Math.round((calories / most) * 100)}%"></i>`;
    return `<div class="day">${day_name.format(Date.parse(date))}${bar}<b>${calories.toLocaleString(language)}</b></div>`;
  });
  const title = escaped(nutrientTitle('208', language));
  const none = escaped(serverWord('No foods yet.', language));
  return new Page(title, rows.length ? `<h2>${title}</h2>\n${rows.join('\n')}` : `<p>${none}</p>`, language);
}
