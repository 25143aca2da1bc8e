import shippedPictures from '../protocol/food_pictures.json';
import type { Call } from './call';
import { nutrientTitle, serverWord, text, unitTitle } from './catalogue';
import { daysWith, latestDays } from './dashboard_body';
import { everydayName, shelves } from './food_shelves';
import { type Food, findFood, foodRecord, totalNutrients } from './food_table';
import { unitOf } from './nutrient_targets';
import { escaped, Page } from './page';

/** What energy comes from, each with the kcal of a gram, in the order in which the app's charts stack them. */
const fuels = [
  [205, 4],
  [204, 9],
  [203, 4],
] as const;

type Amounts = Record<string, number>;

/** The page of the food that was asked for, or the shelves. */
export function foodExplorer(call: Call<'food_id'>): Page {
  const food = findFood(call.account, Number(call.text('food_id')));
  return food ? foodPage(call, food) : foodsPage(call);
}

function foodPage({ language }: Call, food: Food): Page {
  const { serving_number, serving_type, quantity_in_grams, nutrients } = foodRecord(food);
  const others = Object.keys(nutrients)
    .map(Number)
    .filter(
      number => number !== 208 && !fuels.some(([fuel]) => fuel === number) && nutrients[number]! >= 0.05,
    )
    .map(
      number =>
        `<div><dt>${titleOf(number, language)}</dt><dd>${amountOf(nutrients, number, language)}</dd></div>`,
    );
  const [name, details] = nameOf(food);
  return new Page(
    food.food_name,
    `<div class="food">${pictureOf(food)}<div><h1>${name}</h1><small>${details}</small></div></div>
<div class="card"><small>${serving_number} ${escaped(serving_type)} (${Number(quantity_in_grams.toFixed(quantity_in_grams < 10 ? 1 : 0))} g)</small>${amountOf(nutrients, 208, language)}
${sharesOf(nutrients)}${figuresOf(nutrients, language)}</div>
<dl>${others.join('\n')}</dl>`,
    language,
  );
}

const titleOf = (number: number, language: string): string =>
  escaped(nutrientTitle(String(number), language));

function amountOf(amounts: Amounts, number: number, language: string): string {
  const value = amounts[number] ?? 0;
  const shown = value.toLocaleString(language, {
    maximumFractionDigits: value < 10 ? 1 : 0,
    useGrouping: false,
  });
  return `<b>${shown}</b> <small>${escaped(unitTitle(unitOf(number), language))}</small>`;
}

/** A bar that is divided as the energy is between carbohydrate, fat, protein, and what is known of by its calories alone. */
function sharesOf(amounts: Amounts, percent = 100, along: 'width' | 'height' = 'width'): string {
  const energies = fuels.map(
    ([number, energy]) => [number, Math.round((amounts[number] ?? 0) * energy)] as const,
  );
  const known = energies.reduce((sum, [, energy]) => sum + energy, 0);
  const rest = Math.round((amounts[208] ?? 0) - known);
  // A gram brings a little more in one food than in another.
  const parts = [...energies, [208, rest > known / 10 ? rest : 0] as const]
    .filter(([, energy]) => energy > 0)
    .map(([number, energy]) => `<i class="n${number}" style="flex:${energy}"></i>`);
  return `<div class="shares" style="${along}:${percent}%">${parts.join('')}</div>`;
}

/** The key to that bar, with the amounts. */
function figuresOf(amounts: Amounts, language: string): string {
  const figures = fuels.map(
    ([number]) =>
      `<div><small><i class="n${number}"></i>${titleOf(number, language)}</small>${amountOf(amounts, number, language)}</div>`,
  );
  return `<div class="figures">${figures.join('')}</div>`;
}

/** Marks the chip of the shelf that is being looked at, and brings it to the middle of its row. */
const following_chips = `
  const row = document.querySelector('nav');
  const chips = [...row.children];
  const shelves = [...document.querySelectorAll('section')];
  let marked = 0;
  function mark(place) {
    chips[marked].ariaCurrent = null;
    marked = place;
    chips[place].ariaCurrent = true;
    row.scrollTo({ left: chips[place].offsetLeft + (chips[place].offsetWidth - row.clientWidth) / 2 });
  }
  const watcher = new IntersectionObserver(changes => {
    const place = shelves.indexOf(changes.findLast(change => change.isIntersecting)?.target);
    // The last shelves never get to the top: a tap on one of their chips holds.
    const is_at_end = scrollY + innerHeight >= document.documentElement.scrollHeight - 1;
    if (place >= (is_at_end ? marked : 0)) mark(place);
  }, { root: document, rootMargin: '-20% 0px -80%' });
  for (const shelf of shelves) watcher.observe(shelf);
  chips.forEach((chip, place) => chip.addEventListener('click', () => mark(place)));
`;

/** The page is shown without waiting for its pictures; then all are fetched, for a jump to a far shelf. */
const fetching_pictures = `
  addEventListener('load', () => { for (const picture of document.images) picture.loading = 'eager'; });
`;

function foodsPage({ account, language, userId }: Call): Page {
  const tile = (number: number) => {
    const food = findFood(account, number)!;
    const energy = `${Math.round(food.nutrients[208] ?? 0)} ${escaped(unitTitle('kcal', language))}`;
    return `<a class="tile" href="?user_id=${userId}&food_id=${number}">${pictureOf(food)}<b>${nameOf(food)[0]}</b><span>${energy} <small>/&nbsp;100&nbsp;g</small></span></a>`;
  };
  const titles = Object.keys(shelves).map(title => escaped(serverWord(title, language)));
  const chips = titles.map((title, place) => `<a href="#shelf${place}">${title}</a>`);
  const sections = Object.values(shelves).map(
    (foods, place) =>
      `<section id="shelf${place}"><h2>${titles[place]}</h2>\n<div class="shelf">${Object.values(foods).map(tile).join('\n')}</div></section>`,
  );
  return new Page(
    text('nutrition_menu_food_explorer', language),
    `<header><nav>${chips.join('')}</nav></header>\n${sections.join('\n')}\n<script>${following_chips}${fetching_pictures}</script>`,
    language,
  );
}

/** "Beans, kidney, red, cooked" as people call it, and what the table says after that. */
function nameOf({ NDB_no, food_name }: Food): [name: string, details: string] {
  const parts = food_name.split(', ');
  const name = everydayName(NDB_no) ?? parts[0] ?? '';
  const details = parts.slice(parts.findIndex(part => part.toLowerCase() === name.toLowerCase()) + 1);
  return [escaped(name), escaped(details.join(', '))];
}

/** The app's own picture of a food, or of its group. */
function pictureOf({ NDB_no, food_group }: Pick<Food, 'NDB_no' | 'food_group'>): string {
  const like = shippedPictures.foods.findLast(([from]) => from! <= NDB_no)?.[1];
  const group = shippedPictures.food_groups.includes(food_group) && String(food_group).padStart(4, '0');
  const file = like ? `foods/${like}` : group && `food_groups/${group}`;
  return file ? `<img src="/resources/images/nutrition/${file}.jpg" alt="" loading="lazy">` : '';
}

/** What the user has eaten in the last 30 days, or in those before a longer break: on an average day, and on each. */
export function caloriesPage({ account, language, today }: Call): Page {
  const eaten = daysWith(account.food_log, foods => Number(totalNutrients(foods)[208]) > 0);
  const days = latestDays(today, 30, eaten).map(date => {
    const amounts = totalNutrients(account.food_log[date] ?? []);
    return { date, amounts, calories: amounts[208] ?? 0 };
  });
  days.reverse();
  const logged = days.filter(({ calories }) => calories > 0);
  const title = nutrientTitle('208', language);
  if (logged.length === 0) {
    const apple = pictureOf({ NDB_no: 9003, food_group: 900 });
    return new Page(
      title,
      `<p class="nothing">${apple}${escaped(serverWord('No foods yet.', language))}</p>`,
      language,
    );
  }
  // After breakfast a day isn't over.
  const over = logged.filter(({ date }) => date !== today);
  const counted = over.length > 0 ? over : logged;
  const mean = (number: number) =>
    counted.reduce((sum, { amounts }) => sum + (amounts[number] ?? 0), 0) / counted.length;
  const average = Object.fromEntries(
    [208, ...fuels.map(([number]) => number)].map(number => [number, mean(number)]),
  );
  const most = Math.max(...logged.map(({ calories }) => calories));
  const percent = (calories: number) => Math.round((calories / most) * 100);
  const dayName = (date: string, weekday?: 'short') =>
    new Date(date).toLocaleDateString(language, { weekday, month: 'short', day: 'numeric', timeZone: 'UTC' });
  const columns = days
    .map(({ amounts, calories }) => (calories ? sharesOf(amounts, percent(calories), 'height') : '<i></i>'))
    .reverse();
  const rows = logged.map(
    ({ date, amounts, calories }) =>
      `<div class="day"><dt>${dayName(date, 'short')}</dt><dd>${amountOf(amounts, 208, language)}</dd>${sharesOf(amounts, percent(calories))}</div>`,
  );
  return new Page(
    title,
    `<div class="card"><small>${escaped(serverWord('Daily average', language))}</small>${amountOf(average, 208, language)}
<div class="columns" aria-hidden="true">${columns.join('')}<small style="bottom:${percent(mean(208))}%"><span>${Math.round(mean(208))}</span></small></div>
<div class="ends"><small>${dayName(days.at(-1)!.date)}</small><small>${dayName(days[0]!.date)}</small></div>
${figuresOf(average, language)}</div>
<dl>${rows.join('\n')}</dl>`,
    language,
  );
}
