import type { Locator } from 'playwright';
import { expect } from 'vitest';
import { recipes } from '../simulator/recipes';
import type { SeededRandom } from './random';
import { type RandomPhone, tap } from './random_phone';
import type { SeenFood, SeenFoods } from './seen_foods';

/** What leads to a page from the menu, and what shows that it is there. */
const pages = {
  Today: '.add_food_button',
  'Food Log': '#food_log_list',
  'Recommended Meals': '#recommended_meals .q-item',
};

const searches = ['egg', 'milk', 'bread', 'rice'];

/** A day's food log as the phone holds it. */
interface PhoneLog {
  viewed: string;
  foods: SeenFood[];
}

/** The hand that logs what was eaten. */
export class RandomEater {
  constructor(
    private readonly phone: RandomPhone,
    private readonly random: SeededRandom,
    private readonly seen: SeenFoods,
  ) {}

  /** Opens a food that was searched for; false without one. */
  async findFood(): Promise<boolean> {
    const { phone, random } = this;
    if (!(await this.openPage('Today'))) return false;
    await tap(phone.page.locator('.add_food_button'));
    await tap(phone.page.locator('#food_search_input input'));
    await phone.page.keyboard.type(random.of(searches));
    if (await tap(phone.page.locator('#food_search_list .food_list_item').nth(random.below(4)))) return true;
    await phone.goBack();
    return false;
  }

  /** Logs the food that is open. */
  async addFood(): Promise<void> {
    const { phone } = this;
    const viewed = await this.viewedDay();
    await this.typeServings(1 + this.random.below(9));
    const food = await this.openFood();
    if (viewed && food && (await phone.leave(phone.page.locator('#food_item_add'))))
      this.seen.add(viewed, food);
    else await phone.goBack();
  }

  /** Opens a food of the log, and changes its servings or takes it out. */
  async changeFood(share: number, servings: number | undefined): Promise<void> {
    const { phone, seen } = this;
    if (!(await this.openPage('Food Log'))) return;
    const rows = phone.page.locator('#food_log_list .food_list_item');
    if (!(await tap(rows.nth(Math.floor(share * (await rows.count())))))) return;
    const viewed = await this.viewedDay();
    const food = await this.openFood();
    if (!viewed || !food) return;
    if (servings === undefined) {
      if (await phone.leave(phone.page.locator('#food_item_remove'))) seen.remove(viewed, food);
      return;
    }
    if (await this.typeServings(servings)) {
      seen.remove(viewed, food);
      seen.add(viewed, { ...food, serving_number: servings });
    }
    await phone.leave(phone.page.locator('#food_item_done'));
  }

  /** Opens a recipe, and gives the number of its ingredients and the day that it would be logged on. */
  async openRecipe(): Promise<{ viewed: string; ingredients: number }> {
    const { page } = this.phone;
    await expect.poll(() => this.openPage('Recommended Meals'), { timeout: 30_000 }).toBe(true);
    await page.locator(pages['Recommended Meals']).nth(this.random.below(3)).tap();
    const title = await page.locator('#food_name_label').textContent();
    const { ingredients } = recipes.find(recipe => recipe.title === title)!;
    return { viewed: (await this.viewedDay())!, ingredients: ingredients.length };
  }

  /** Nothing while the day is on its way, or nutrition isn't open. */
  look(): Promise<PhoneLog | undefined> {
    return this.phone.inPage(readLog, undefined);
  }

  /** On a phone a menu stands before the pages. */
  private async openPage(name: keyof typeof pages): Promise<boolean> {
    const { phone } = this;
    if (!(await phone.openTab('nutrition'))) return false;
    const target = phone.page.locator(pages[name]).first();
    if (await isInSight(target)) return true;
    const menu = phone.page.locator('#nutrition_menu .menu_row');
    if (!(await isInSight(menu.first()))) await tap(phone.page.getByRole('button', { name: 'Back' }).first());
    await tap(menu.filter({ hasText: name }));
    return target.waitFor({ timeout: 2000 }).then(
      () => true,
      () => false,
    );
  }

  private viewedDay(): Promise<string | undefined> {
    return this.phone.inPage(() => globalThis.days.viewed_day, undefined);
  }

  private async typeServings(servings: number): Promise<boolean> {
    const digits = this.phone.page.locator('#numfielditem');
    return tap(digits.getByText(String(servings), { exact: true }));
  }

  private async openFood(): Promise<SeenFood | undefined> {
    const { page } = this.phone;
    const name = page.locator('#food_name_label');
    const food_name = await name.textContent({ timeout: 1000 }).catch(() => undefined);
    if (!food_name) return undefined;
    const servings = page.locator('#food_item_serving_number input');
    return { food_name, serving_number: Number(await servings.getAttribute('placeholder')) };
  }
}

/** Not beside the screen. */
async function isInSight(target: Locator): Promise<boolean> {
  const bounds = (await target.isVisible()) && (await target.boundingBox());
  return bounds !== false && bounds !== null && bounds.x >= 0 && bounds.x < 300;
}

/** Runs in the page. */
function readLog(): PhoneLog | undefined {
  const viewed = globalThis.days?.viewed_day;
  const is_there =
    document.querySelector('#nutrition_targets:not(.is_waiting) #nutrition_targets_contents') !== null;
  if (!is_there) return undefined;
  return { viewed, foods: JSON.parse(QVApp.net.recordsAsJson('food_log') || '[]') };
}
