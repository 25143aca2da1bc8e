import type { Locator, Page } from 'playwright';
import type { Exercise } from '../simulator/world';
import type { Application } from '../src/app';
import type { SeededRandom } from './random';
import type { Edit, SeenDays } from './seen_days';

declare global {
  /** In builds for tests. */
  var QVApp: Application;
  var days: typeof import('../src/common/days');
  /** Tells the test of a set that the user has seen ticked. */
  var noteTick: (exercise: string, button_text: string) => void;
}

export interface PhoneDay {
  viewed: string;
  /** None while the phone still holds another day. */
  exercises: Exercise[];
}

const card = '.q-slot:not([inert]) > #exercises_carousel .q-slot:not([inert]) > .exercise';
const ways_to_confirm = ['confirm', 'picture', 'back', 'add', 'remove'] as const;

/** The hand on the phone. It may find that something can't be done now, and leaves it then. */
export class RandomPlayer {
  private added = 0;

  constructor(
    public page: Page,
    private readonly random: SeededRandom,
    private readonly seen: SeenDays,
  ) {}

  /** Has the ticks noted that show on the pages to come. */
  async watchTicks(): Promise<void> {
    const context = this.page.context();
    await context.exposeBinding('noteTick', (_, exercise: string, button_text: string) => {
      const [set, count] = button_text.match(/\d+/g)!.map(Number);
      this.seen.tick(exercise, set!, count!);
    });
    await context.addInitScript(observeTicks);
  }

  /** Ticks a set or a few, as far as timers let go of them. */
  async tick(exercise: number): Promise<void> {
    await this.toCards(exercise);
    const button = this.page.locator(`${card} .completed_button`);
    for (let count = this.random.below(3); count >= 0; count--) {
      if (!(await (this.random.chance(0.3) ? this.tapTwice(button) : tap(button)))) return;
      const skip = this.page.locator('#exercise_timer_skip');
      if (this.random.chance(0.5) && (await skip.isVisible())) await tap(skip);
    }
  }

  /** A finger that trembles means one set. */
  private async tapTwice(button: Locator): Promise<boolean> {
    const { ticks } = this.seen;
    const is_free = await button.tap({ trial: true, timeout: 1000 }).then(
      () => true,
      () => false,
    );
    const pause = is_free && (await button.evaluate(clickTwice).catch(() => undefined));
    if (!pause) return false;
    await this.page.waitForTimeout(200);
    // A busy phone may have heard them far apart.
    if (pause < 200 && this.seen.ticks > ticks + 1) throw new Error('Two taps in a row have ticked two sets');
    return true;
  }

  /** Types a value into the set in front, and confirms it in one of many ways, or adds or removes a set. */
  async edit(exercise: number, value: number, ways = ways_to_confirm.slice()): Promise<void> {
    await this.toCards(exercise);
    const keypad = this.page.locator('#numfielditem');
    const field = this.page.locator(`${card} .perf_input`).last();
    if (!(await tap(this.page.locator(`${card} .performance_value`).last()))) return;
    const typed = String(1 + (value % 9));
    if (!(await tap(keypad.getByText(typed, { exact: true })))) return;
    const [name, sets, id] = await Promise.all([
      this.page.locator(`${card} .ex_name`).textContent(),
      this.page.locator(`${card} .setnumbers_current`).textContent(),
      field.getAttribute('id'),
    ]);
    const [set, count] = sets!.match(/\d+/g)!.map(Number);
    const wanted = this.random.of(ways);
    const button = wanted === 'remove' && count === 1 ? 'picture' : wanted;
    const way = button === 'add' || button === 'remove' ? button : 'confirm';
    const edit: Edit = { exercise: name!, set: set!, field: id!.split('perfName')[1]!, value: typed, way };
    this.seen.type(edit);
    // Nobody leaves an open set: the app says so, and it stays open.
    if (button === 'back' && (await tap(this.page.locator('#floating_backbutton_navbar_back'))))
      await this.closeBoxes();
    const buttons = {
      confirm: keypad.locator('.q-key-confirm'),
      back: this.page.locator(`${card} .done_bar button`),
      picture: this.page.locator(`${card} .exercise_tab_image`),
      add: this.page.locator(`${card} .addset`),
      remove: this.page.locator(`${card} .removeset`),
    };
    if (!(await tap(buttons[button], button === 'picture' ? { x: 150, y: 20 } : undefined))) return;
    this.seen.edit(edit);
    if (button !== 'picture') return;
    await this.page.waitForTimeout(300);
    if (await this.page.locator('.q-slot:not([inert]) > #ex_info_sheet').isVisible()) {
      throw new Error('The tap that ended the editing has led away from the card');
    }
  }

  /** Hits the tick twice, and ends the change of a set by a tap on the picture. */
  async tremble(): Promise<void> {
    await this.toCards(0);
    await this.page.locator(`${card} .completed_button`).tap({ trial: true });
    await this.tapTwice(this.page.locator(`${card} .completed_button`));
    await this.page.locator(`${card} .performance_value`).last().tap({ trial: true });
    await this.edit(0, 4, ['picture']);
  }

  /** Does the last two exercises of a day, a set each, and corrects the first one while the last rest runs. */
  async finishCorrecting(day: string): Promise<void> {
    const { page, seen } = this;
    const button = page.locator(`${card} .completed_button`);
    const key = (digit: string) => page.locator('#numfielditem').getByText(digit, { exact: true });
    await this.toCards(0);
    await button.tap();
    await page.locator(`${card} .ex_name`, { hasText: `${day} 2` }).waitFor();
    await button.tap();
    await page.locator('#exercise_timer_skip').waitFor();
    await page.evaluate(() => QVApp.workout.switchTrainingCarouselLocation(1));
    await page.locator(`${card} .performance_value`).last().tap();
    await key('4').tap();
    await page.locator('#completed_workout').waitFor({ state: 'attached' });
    await page.waitForTimeout(500);
    await key('1').tap();
    await page.locator('#numfielditem .q-key-confirm').tap();
    seen.edit({ exercise: `${day} 1`, set: 1, field: 'weight', value: '41', way: 'confirm' });
  }

  /** Goes to the day before or after, within these days. */
  async changeDay(by: 1 | -1, days: readonly string[]): Promise<void> {
    const at = days.indexOf((await this.look()).viewed);
    await this.showDay(days[at + by] ?? days[at - by]!);
  }

  /** Goes one day towards this one. */
  async showDay(day: string): Promise<void> {
    await this.toList();
    const way = day > (await this.look()).viewed ? 'forward' : 'backward';
    await tap(this.page.locator(`#date_header_${way}_button`));
  }

  async addExercise(): Promise<void> {
    const sets = { 1: { recorded: '0', reps: '12', weight: '30' } };
    const name = await this.inPage(changeExercises, { number: ++this.added, sets });
    if (name) this.seen.add(name, sets);
  }

  async removeExercise(exercise: number): Promise<void> {
    const name = await this.inPage(changeExercises, exercise);
    if (name) this.seen.remove(name);
  }

  /** The viewed day as the phone holds it; nothing while the page loads. */
  async look(): Promise<PhoneDay> {
    return (await this.inPage(readDay, undefined)) ?? { viewed: '', exercises: [] };
  }

  /** Closes what the app has to say, and leaves a day that can't be had by the only way there is. */
  async closeBoxes(): Promise<void> {
    const button = this.page.locator('dialog.q-box[open] .q-box-buttons button').last();
    while ((await button.isVisible()) && (await tap(button))) await this.page.waitForTimeout(200);
    const reload = this.page.locator('#exercise_today_button');
    if (!(await reload.isVisible())) return;
    const opened = this.page.waitForEvent('framenavigated', { timeout: 5000 }).catch(() => undefined);
    await tap(reload);
    await opened;
  }

  /** Nothing while the page loads. */
  private inPage<Result, Value>(run: (value: Value) => Result, value: Value): Promise<Result | undefined> {
    return this.page.evaluate(run as never, value as never).catch(() => undefined) as Promise<
      Result | undefined
    >;
  }

  private async toCards(exercise: number): Promise<void> {
    const cards = this.page.locator(card);
    if (await cards.isVisible()) {
      if (this.random.chance(0.7)) return;
      await this.toList();
    }
    const rows = this.page.locator('#training_menu .workout_item:not(.exercise_operations)');
    await tap(rows.nth(Math.floor(exercise * (await rows.count()))));
    await cards.waitFor({ timeout: 1500 }).catch(() => undefined);
  }

  /** Ends what keeps the user on a card, an open editor and a timer, and goes back to the list. */
  private async toList(): Promise<void> {
    for (const button of [
      `${card} .done_bar button`,
      '#exercise_timer_skip',
      '#floating_backbutton_navbar_back',
    ]) {
      const target = this.page.locator(button);
      if (await target.isVisible()) await tap(target);
    }
  }
}

/** False when the finger can't get there soon. */
function tap(target: Locator, position?: { x: number; y: number }): Promise<boolean> {
  return target.tap({ timeout: 1000, position }).then(
    () => true,
    () => false,
  );
}

// What follows runs in the page.

/** Gives the ms between the two clicks. */
async function clickTwice(button: Element): Promise<number> {
  const start = performance.now();
  (button as HTMLElement).click();
  await new Promise(resolve => setTimeout(resolve, 100));
  (button as HTMLElement).click();
  return performance.now() - start;
}

function observeTicks(): void {
  new MutationObserver(changes => {
    for (const { target, oldValue } of changes) {
      const button = target as HTMLElement;
      if (!button.matches('.completed_button.just_ticked') || oldValue?.includes('just_ticked')) continue;
      const name = button.closest('.exercise')!.querySelector('.ex_name')!;
      noteTick(name.textContent!, button.textContent!);
    }
  }).observe(document, { subtree: true, attributeFilter: ['class'], attributeOldValue: true });
}

function readDay(): PhoneDay | undefined {
  const viewed = globalThis.days?.todays_date;
  if (!viewed) return undefined;
  const is_there = localStorage.getItem('downloaded_exercise_date') === viewed;
  const exercises = is_there && QVApp.net.dataStoreToJson('exercises_store');
  return { viewed, exercises: exercises ? JSON.parse(exercises) : [] };
}

/** Adds an exercise to the day in front, or removes the one at this share of it, and gives its name. */
function changeExercises(
  change: { number: number; sets: Record<string, object> } | number,
): string | undefined {
  const { exercises: library, net, plan, timers, workout } = QVApp;
  const day = globalThis.days.todays_date;
  const exercises: Exercise[] = JSON.parse(net.dataStoreToJson('exercises_store') || '[]');
  const is_there = localStorage.getItem('downloaded_exercise_date') === day && exercises.length > 1;
  if (!is_there || timers.exercise_timer_running || workout.block_all_navigation) return undefined;
  if (typeof change === 'number') {
    const { ex_name, ex_ord } = exercises[Math.floor(change * exercises.length)]!;
    library.removeExercise(ex_ord);
    return ex_name;
  }
  // The library has no exercise with a name that tells its day.
  const { number, sets } = change;
  const ex_ord = Math.max(...exercises.map(exercise => exercise.ex_ord)) + 1;
  const name = `${day} +${number}`;
  net.addExerciseToServer(90_000 + number, 'set_rep', name, ex_ord, 'power', day, '', sets, 4);
  const library_version = localStorage.getItem('library_version');
  plan.handleNewWorkoutData(JSON.stringify([{ library_version }, ...exercises]));
  workout.showAddedExercise(ex_ord);
  return name;
}
