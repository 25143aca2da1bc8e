import type { Call, Endpoint } from './call';
import { nutrientTitle } from './catalogue';
import { addDays } from './dates';
import { findFood, foodRecord, tableFoods, totalNutrients } from './food_table';
import { unitOf } from './nutrient_targets';
import { type Account, localDate } from './world';

/** A whole page that the app shows in a frame or a browser window of its own. */
export class Page {
  readonly html: string;

  constructor(title: string, body: string) {
    this.html = `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escaped(title)}</title>
<style>
  body { font: 16px/1.5 system-ui, sans-serif; max-width: 560px; margin: 0 auto; padding: 16px; color: #004276 }
  h1 { font-size: 22px }
  table { width: 100%; border-collapse: collapse }
  td { padding: 8px 0; border-top: 1px solid #dfe5e8 }
  td:last-child { text-align: right; white-space: nowrap }
  a { display: block; padding: 10px 0; color: #2978ae }
  i { display: block; height: 8px; border-radius: 4px; background: #64abdb }
</style>
<h1>${escaped(title)}</h1>
${body}
</html>`;
  }
}

const wearableScripts = '/Scripts/Oauth/fitbit';

/** Pages at the server's root by their address, and those that link a wearable. */
export const pageEndpoints: Record<string, Endpoint> = {
  '/Food_Explorer_iphone_https.html': call => {
    const food = findFood(call.account, Number(call.text('food_id')));
    return food ? foodPage(call, food) : foodsPage(call);
  },
  '/Nutrition_Over_Time_wenlotest.html': call => caloriesPage(call.account, localDate(call.now)),
  '/Training.html': () => new Page('Training', '<p>You can go back to the app.</p>'),
  'Oauth/fitbit_authenticate_new_user': () =>
    new Page(
      'Connect your wearable',
      `<p>May your coach read your steps and your sleep?</p>
<a href="${wearableScripts}_confirm_new_user.php">Yes, connect it</a>
<a href="/Training.html?error=access_denied">No</a>`,
    ),
  'Oauth/fitbit_confirm_new_user': call => {
    const signedIn = call.world.accounts.find(account => account.user_id === call.visitor.user_id);
    if (!signedIn) return new Page('Nobody is signed in', '<p>Please sign in to the app first.</p>');
    signedIn.fitbit = 'connected';
    return new Page('Connected', '<p>You can go back to the app.</p>');
  },
};

function escaped(text: string): string {
  return text.replace(/[&<>"']/g, sign => `&#${sign.charCodeAt(0)};`);
}

function foodPage(call: Call, food: NonNullable<ReturnType<typeof findFood>>): Page {
  const { serving_type, quantity_in_grams, nutrients } = foodRecord(food);
  const { 208: energy = 0, ...others } = nutrients;
  const rows = [['208', energy] as const, ...Object.entries(others)].map(
    ([number, amount]) =>
      `<tr><td>${escaped(nutrientTitle(number, call.language))}<td>${amount} ${unitOf(Number(number))}`,
  );
  const serving = `<p>1 ${escaped(serving_type)} (${quantity_in_grams} g)</p>`;
  return new Page(food.food_name, `${serving}<table>${rows.join('\n')}</table>`);
}

function foodsPage(call: Call): Page {
  const links = tableFoods
    .filter(food => food.rank === 1)
    .map(food => `<a href="?user_id=${call.userId}&food_id=${food.NDB_no}">${escaped(food.food_name)}</a>`);
  return new Page('Everyday Foods', links.join('\n'));
}

function caloriesPage(account: Account, today: string): Page {
  const days = Array.from({ length: 30 }, (_, back) => addDays(today, -back)).map(date => ({
    date,
    calories: Math.round(totalNutrients(account.food_log[date] ?? [])[208] ?? 0),
  }));
  const most = Math.max(1, ...days.map(day => day.calories));
  const rows = days
    .filter(day => day.calories > 0)
    .map(({ date, calories }) => {
      const bar = `<i style="width:${Math.round((calories / most) * 100)}%"></i>`;
      return `<tr><td>${date}${bar}<td>${calories} kcal`;
    });
  return new Page(
    'Calories by Day',
    rows.length ? `<table>${rows.join('\n')}</table>` : '<p>No foods yet.</p>',
  );
}
