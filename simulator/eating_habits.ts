import type { LoggedFood, Meal } from '../protocol';
import { serverWord } from './catalogue';
import { addDays } from './dates';
import { type Food, findFood, totalNutrients, wholeAmounts } from './food_table';
import { isAllowed } from './refused_foods';
import { type Account, type RememberedFood, timeWhereTheyAre } from './world';

/** The numbers that logged foods have for them. */
const meals = { breakfast: 1, lunch: 3, dinner: 5 };
type MealName = keyof typeof meals;

/** What people eat next at a time like "2026-01-05 09:30:00". */
export function mealAt(time: string): MealName {
  const hour = Number(time.slice(11, 13));
  if (hour < 11) return 'breakfast';
  return hour < 17 ? 'lunch' : 'dinner';
}

const days_back = 14;

/** What was logged on each of the last days, the latest first. */
const lastDays = ({ food_log }: Account, date: string): RememberedFood[][] =>
  Array.from({ length: days_back }, (_, back) => food_log[addDays(date, -1 - back)] ?? []);

/** Of that, what the user may want again. */
const daysBefore = (account: Account, date: string, meal?: number): LoggedFood[][] =>
  lastDays(account, date).map(foods =>
    foods.filter(food => (meal === undefined || isOfMeal(food, meal)) && isStillEaten(account, food)),
  );

/** Of that, what they have eaten on more than one of them. */
function habitsBefore(account: Account, date: string, meal?: number): LoggedFood[][] {
  const days = daysBefore(account, date, meal);
  const isHabit = ({ NDB_no }: LoggedFood) =>
    days.filter(day => day.some(food => food.NDB_no === NDB_no)).length > 1;
  return days.map(day => day.filter(isHabit));
}

const isOfMeal = (food: RememberedFood, meal: number) => food.meal_class_number === meal && !food.is_late;

/** Nobody looks again for the raw rice of a recipe. */
function isStillEaten(account: Account, { NDB_no, meal_identifier }: LoggedFood): boolean {
  const food = findFood(account, NDB_no);
  return !meal_identifier && food !== undefined && isAllowed(account, food);
}

/** So many of the foods that the user has built are offered first, also before they have eaten any. */
const newest_own = 10;

/**
 * The newest foods that the user has built, then those that they log again and again and those of their last day, since
 * there may be some left: first those of the present meal, and last what they have had today.
 */
export function habitualFoods(account: Account, now: Date): Food[] {
  const time = timeWhereTheyAre(now, account);
  const date = time.slice(0, 10);
  const meal = meals[mealAt(time)];
  const todays_foods = account.food_log[date] ?? [];
  const last_foods = lastFoods(account, date);
  const foods = [
    ...habitsBefore(account, date, meal).flat(),
    ...last_foods.filter(food => isOfMeal(food, meal)),
    ...habitsBefore(account, date).flat(),
    ...last_foods,
    ...todays_foods.filter(food => isStillEaten(account, food)).reverse(),
  ];
  const eaten = new Set(todays_foods.map(food => food.NDB_no));
  const own = account.custom_foods.slice(-newest_own).reverse();
  const others = foods.map(food => food.NDB_no).sort((a, b) => Number(eaten.has(a)) - Number(eaten.has(b)));
  return [...new Set([...own.map(food => food.NDB_no), ...others])].map(number => findFood(account, number)!);
}

/** What the user ate on the last day before that one that they have logged. */
function lastFoods(account: Account, date: string): RememberedFood[] {
  const days = Object.entries(account.food_log).filter(([day, foods]) => day < date && foods.length > 0);
  const [, foods] = days.sort(([a], [b]) => a.localeCompare(b)).at(-1) ?? ['', []];
  return foods.filter(food => isStillEaten(account, food));
}

/** What two meals share, if that is three fifths of both: an onion and some oil are in many dishes. */
function sharedFoods(meal: LoggedFood[], other: LoggedFood[]): LoggedFood[] {
  const shared = meal.filter(({ NDB_no }) => other.some(food => food.NDB_no === NDB_no));
  return 5 * shared.length >= 3 * Math.max(2, meal.length, other.length) ? shared : [];
}

/** The numbers of the recipes that the user has made on more than one of the last days, and hasn't eaten on this one. */
export function habitualRecipes(account: Account, date: string): Set<number | undefined> {
  const made = lastDays(account, date).flatMap(foods => [
    ...new Set(foods.map(food => food.meal_identifier)),
  ]);
  const eaten = account.food_log[date]?.map(food => food.meal_identifier);
  return new Set(made.filter((id, place) => made.indexOf(id) < place && !eaten?.includes(id)));
}

/** The meals that the user has again and again, as they were last, to log them at once: those that the day still lacks. */
export function habitualMeals(account: Account, date: string, language: string): Meal[] {
  const eaten = new Set((account.food_log[date] ?? []).map(food => food.NDB_no));
  return (Object.keys(meals) as MealName[]).flatMap(meal => {
    const days = daysBefore(account, date, meals[meal]);
    const pairs = days.flatMap((day, i) => days.slice(i + 1).map(earlier => sharedFoods(day, earlier)));
    const foods = pairs.find(shared => shared.length > 0) ?? [];
    const open = foods.filter(food => !eaten.has(food.NDB_no));
    return open.length > foods.length / 2 ? mealOf(open, meal, language) : [];
  });
}

function mealOf(foods: LoggedFood[], meal: MealName, language: string): Meal {
  const ingredients = foods.map(food => ({
    serving_size: food.serving_number,
    serving_type: food.serving_type,
    name: food.food_name,
    serving_weight: food.quantity_in_grams / food.serving_number,
    NDB_no: food.NDB_no,
  }));
  return {
    // Recipes have small numbers.
    meal_id: 9000 + meals[meal],
    title: serverWord(`Your usual ${meal}`, language),
    prep_time: 0,
    cuisine: 'Global',
    breakfast: meal === 'breakfast',
    lunch: meal === 'lunch',
    dinner: meal === 'dinner',
    nutrients: wholeAmounts(totalNutrients(foods)),
    instructions: [],
    food_details: Object.fromEntries(ingredients.map((each, index) => [String(index + 1), each])),
  };
}
