import { setTimeout as pause } from 'node:timers/promises';
import type { Locator, Page } from 'playwright';
import { expect } from 'vitest';
import type { Application } from '../src/app';
import type { ExerciseInfo } from '../src/training/session/exercises';
import type { SeededRandom } from './random';
import { type RandomPhone, tap } from './random_phone';
import type { Edit, SeenDays, ShownExercise } from './seen_days';

declare global {
  /** In builds for tests. */
  var QVApp: Application;
  var days: typeof import('../src/common/days');
  var workout_day: typeof import('../src/training/session/day');
  var workout_session: typeof import('../src/training/session/session');
  /** Tells the test of a set that the user has seen ticked. */
  var noteTick: (tick: SeenTick) => void;
}

interface SeenTick {
  /** On the card: the name of an exercise, and which of its sets is done. */
  name: string;
  button_text: string;
  exercise: ShownExercise;
  is_last_of_day: boolean;
}

export interface PhoneDay {
  viewed: string;
  /** Undefined while the phone still holds another day. */
  exercises?: ExerciseInfo[] | undefined;
}

const card = '.q-slot:not([inert]) > #exercises_carousel .q-slot:not([inert]) > .exercise';
const ways_to_confirm = ['confirm', 'picture', 'back', 'add', 'remove'] as const;

/** The hand that works out. It may find that something can't be done now, and leaves it then. */
export class RandomPlayer {
  /** Whether the hand has touched a tick: nothing else may tick a set. */
  is_ticking = false;

  constructor(
    private readonly phone: RandomPhone,
    private readonly random: SeededRandom,
    private readonly seen: SeenDays,
  ) {}

  private get page(): Page {
    return this.phone.page;
  }

  /** Has the ticks noted that show on the pages to come. */
  async watchTicks(): Promise<void> {
    const { context } = this.phone;
    await context.exposeBinding('noteTick', (_, tick: SeenTick) => {
      const { name, button_text, exercise } = tick;
      const [set, count] = button_text.match(/\d+/g)!.map(Number);
      // Where it is timed, a set is over some time after its tap.
      const is_timed = button_text.startsWith('start');
      this.seen.tick(exercise, set!, count!, { is_timed, is_last_of_day: tick.is_last_of_day });
      if ((!this.is_ticking && !is_timed) || name !== exercise.ex_name)
        this.phone.faults.push(`Nobody has ticked ${exercise.ex_name} at ${name}: ${button_text}`);
    });
    await context.addInitScript(observeTicks);
  }

  /** Ticks a set or a few, as far as timers let go of them. */
  async tick(exercise: number): Promise<void> {
    await this.toCards(exercise);
    this.is_ticking = true;
    const button = this.page.locator(`${card} .completed_button`);
    const skip = this.page.locator('#exercise_timer_skip');
    for (let count = this.random.below(3); count >= 0; count--) {
      if (this.random.chance(0.8) && (await skip.isVisible())) await this.phone.leave(skip);
      if (!(await (this.random.chance(0.3) ? this.tapTwice(button) : tap(button)))) return;
    }
  }

  /** A finger that trembles means one set. */
  private async tapTwice(button: Locator): Promise<boolean> {
    const { ticks } = this.seen;
    if (!(await this.phone.tapTwice(button))) return false;
    await pause(200);
    if (this.seen.ticks > ticks + 1) throw new Error('Two taps in a row have ticked two sets');
    return true;
  }

  /** Types a value into the set in front, and confirms it in one of many ways, or adds or removes a set. */
  async edit(exercise: number, value: number, ways = ways_to_confirm.slice()): Promise<void> {
    await this.toCards(exercise);
    const keypad = this.page.locator('#numfielditem');
    if (!(await tap(this.page.locator(`${card} .performance_value`).last()))) return;
    const typed = String(1 + (value % 9));
    if (!(await tap(this.key(typed), { trial: true }))) return;
    const [shown, sets, field] = await Promise.all([
      this.page.evaluate(readExerciseInFront),
      this.page.locator(`${card} .setnumbers_current`).textContent(),
      this.editedField(),
    ]);
    const [set, count] = sets!.match(/\d+/g)!.map(Number);
    const wanted = this.random.of(ways);
    const button = wanted === 'remove' && count === 1 ? 'picture' : wanted;
    const way = button === 'add' || button === 'remove' ? button : 'confirm';
    const edit: Edit = { exercise: shown, set: set!, field, value: typed, way };
    this.seen.type(edit);
    if (!(await tap(this.key(typed)))) return;
    // Nobody leaves an open set: the app says so, and it stays open.
    if (button === 'back' && (await tap(this.page.locator('#floating_backbutton_navbar_back'))))
      await this.phone.closeBoxes();
    const { phone } = this;
    const leave = {
      confirm: () => phone.leave(keypad.locator('.q-key-confirm')),
      back: () => phone.leave(this.page.locator(`${card} .done_bar button`)),
      picture: () => tap(this.page.locator(`${card} .exercise_tab_image`), { position: { x: 150, y: 20 } }),
      add: () => tap(this.page.locator(`${card} .addset`)),
      remove: () => phone.leave(this.page.locator(`${card} .removeset`)),
    };
    if (!(await leave[button]())) return;
    this.seen.edit(edit);
    if (button !== 'picture') return;
    await pause(300);
    if (await this.page.locator('.q-slot:not([inert]) > #ex_info_sheet').isVisible()) {
      throw new Error('The tap that ended the editing has led away from the card');
    }
  }

  /** Hits the tick twice, and ends the change of a set by a tap on the picture. */
  async tremble(): Promise<void> {
    await this.openFirst();
    this.is_ticking = true;
    await this.page.locator(`${card} .completed_button`).tap({ trial: true });
    await this.tapTwice(this.page.locator(`${card} .completed_button`));
    await this.page.locator(`${card} .performance_value`).last().tap({ trial: true });
    await this.edit(0, 4, ['picture']);
  }

  /** That of an exercise from the library stays open until its sets are entered, and nobody leaves it. */
  async closeEditor(): Promise<void> {
    const done = this.page.locator(`${card} .done_bar button`);
    if (await done.isVisible()) await tap(done);
  }

  /** Does the last two exercises of a day, a set each, and corrects the first one while the last rest runs. */
  async finishCorrecting(day: string): Promise<void> {
    const { page, seen } = this;
    const button = page.locator(`${card} .completed_button`);
    await this.openFirst();
    this.is_ticking = true;
    await button.tap();
    await page.locator(`${card} .ex_name`, { hasText: `${day} 2` }).waitFor();
    await button.tap();
    await page.locator('#exercise_timer_skip').waitFor();
    await page.evaluate(() => QVApp.workout.bringExerciseInFront(1));
    // The rest has made way for the card by itself: a tap before that can be seen does nothing.
    await pause(800);
    await page.locator(`${card} .performance_value`).last().tap();
    await this.key('4').tap();
    await page.locator('#completed_workout').waitFor({ state: 'attached' });
    await pause(500);
    await this.key('1').tap();
    const exercise = await page.evaluate(readExerciseInFront);
    await page.locator('#numfielditem .q-key-confirm').tap();
    seen.edit({ exercise, set: 1, field: 'weight', value: '41', way: 'confirm' });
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

  /** What was left before its code came has to open the next time, or after "Reload". */
  async openLibrary(): Promise<void> {
    const { page } = this;
    const choice = page.locator('#search_list .exercise_choice').first();
    const again = page.locator('#ex_add_sheet .q-again');
    const isOpen = async () => {
      if (await again.isVisible()) await tap(again);
      await this.toList();
      await tap(page.locator('#training_menu .add_exercise_list_item'));
      await choice
        .or(again)
        .first()
        .waitFor({ timeout: 5000 })
        .catch(() => undefined);
      return choice.isVisible();
    };
    await expect.poll(isOpen, { timeout: 60_000 }).toBe(true);
    await this.phone.leaveAtLast(page.locator('#back_to_trainmain'));
  }

  /** Adds an exercise from the library, with a value or without, and leaves its sets in one of many ways. */
  async addExercise(): Promise<void> {
    const { page, random, seen } = this;
    await this.toList();
    if (!(await tap(page.locator('#training_menu .add_exercise_list_item')))) return;
    const choice = page.locator('#search_list .exercise_choice').nth(random.below(8));
    const name = await choice.innerText({ timeout: 3000 }).catch(() => undefined);
    // It is read first: at once, and where "Add Exercise" was, the tap would be the second of two.
    await page.waitForTimeout(550);
    const isIt = ({ ex_name, ex_phase_class }: ExerciseInfo) =>
      ex_name === name && ex_phase_class === 'added_exercises';
    const is_new = name && !(await this.look()).exercises?.some(isIt);
    const is_tapped = is_new && (await this.phone.leave(choice));
    const { viewed, exercises } = await this.look();
    // On a busy machine a tap may count that seems to have failed.
    const added = is_new && exercises?.find(isIt);
    if (!added) {
      if (is_tapped) throw new Error(`${name} was added on ${viewed}, and isn't there`);
      await this.phone.leave(page.locator('#back_to_trainmain'));
      return;
    }
    const exercise = { ...added, day: viewed };
    const value = String(1 + random.below(9));
    // A user who goes back without having typed anything takes it away again.
    if (random.chance(0.3) || !(await tap(this.key(value), { trial: true }))) return;
    seen.type({ exercise, set: 1, field: await this.editedField(), value, way: 'confirm' });
    if (!(await tap(this.key(value)))) return;
    seen.add(exercise);
    if (random.chance(0.7)) await this.phone.leave(page.locator('#numfielditem .q-key-confirm'));
    if (random.chance(0.3)) await this.phone.leave(page.locator(`${card} .done_bar button`));
  }

  async removeExercise(exercise: number): Promise<void> {
    const removed = await this.phone.inPage(removeExercise, exercise);
    if (removed) this.seen.remove(removed);
  }

  /** Has today planned anew: for the other place, without the workout that was missed, or with one after all. */
  async changePlan(): Promise<void> {
    await this.toList();
    const { page } = this;
    if (await tap(page.locator('#no_workout #exercise_today_button')))
      await tap(page.locator('#build_workout'));
    else if (this.random.chance(0.5)) await tap(page.locator('#location_toggle_button'));
    else if (await tap(page.locator('#training_menu .missed_workout_list_item')))
      await tap(page.getByRole('button', { name: 'Yes' }));
  }

  /** The viewed day as the phone holds it; nothing while the page loads. */
  async look(): Promise<PhoneDay> {
    return (await this.phone.inPage(readDay, undefined)) ?? { viewed: '' };
  }

  /** The last measurement of an open set: the keypad opens there. */
  private async editedField(): Promise<string> {
    const id = await this.page.locator(`${card} .perf_input`).last().getAttribute('id');
    return id!.split('perfName')[1]!;
  }

  private key(digit: string): Locator {
    return this.page.locator('#numfielditem').getByText(digit, { exact: true });
  }

  /** Opens the first exercise. The list takes no tap for a second after the one before: a user in a hurry tries again. */
  private async openFirst(): Promise<void> {
    const isOpen = async () => {
      await this.toCards(0);
      return this.page.locator(card).isVisible();
    };
    await expect.poll(isOpen, { timeout: 30_000 }).toBe(true);
  }

  private async toCards(exercise: number): Promise<void> {
    await this.phone.openTab('training');
    const cards = this.page.locator(card);
    if (await cards.isVisible()) {
      if (this.random.chance(0.7)) return;
      await this.toList();
    }
    const rows = this.page.locator('#training_menu .workout_item:not(.exercise_operations)');
    const row = rows.nth(Math.floor(exercise * (await rows.count())));
    const name = await row.evaluate(nameInRow, undefined, { timeout: 1000 }).catch(() => undefined);
    if (!name || !(await tap(row))) return;
    const opened = cards.locator('.ex_name');
    await opened
      .filter({ hasText: name })
      .waitFor({ timeout: 2000 })
      .catch(() => undefined);
    const shown = await opened.textContent({ timeout: 100 }).catch(() => name);
    if (shown === name) return;
    // Another day may have come just before the tap.
    const { exercises } = await this.look();
    if (exercises?.some(({ ex_name }) => ex_name === name))
      throw new Error(`A tap on ${name} has opened ${shown}`);
  }

  /** Ends what keeps the user on a card, an open editor and a timer, and goes back to the list. */
  private async toList(): Promise<void> {
    await this.phone.openTab('training');
    // A user who has put the keypad away may take an exercise for done.
    if (this.random.chance(0.3)) await tap(this.page.locator('#floating_backbutton_navbar_back'));
    await this.phone.closeBoxes();
    for (const button of [
      // On a busy machine the library may have come after the user had given it up.
      '#ex_add_sheet #back_to_trainmain',
      `${card} .done_bar button`,
      '#exercise_timer_skip',
      '#floating_backbutton_navbar_back',
    ]) {
      const target = this.page.locator(button);
      if (await target.isVisible()) await this.phone.leave(target);
    }
  }
}

// What follows runs in the page.

function nameInRow(row: Element): string {
  return row.querySelector('.workout_item_name')!.firstChild!.textContent!;
}

function observeTicks(): void {
  new MutationObserver(changes => {
    for (const { target, oldValue } of changes) {
      const button = target as HTMLElement;
      if (!button.matches('.completed_button.just_ticked') || oldValue?.includes('just_ticked')) continue;
      const exercise = workout_day.exerciseOf(workout_session.session.in_front)!.data();
      noteTick({
        name: button.closest('.exercise')!.querySelector('.ex_name')!.textContent!,
        button_text: button.textContent!,
        exercise: { ...exercise, day: workout_day.dayOfExercises() },
        is_last_of_day: workout_day.isWorkoutDone(),
      });
    }
  }).observe(document, { subtree: true, attributeFilter: ['class'], attributeOldValue: true });
}

function readExerciseInFront(): ShownExercise {
  const exercise = workout_day.exerciseOf(workout_session.session.in_front)!.data();
  return { ...exercise, day: workout_day.dayOfExercises() };
}

function readDay(): PhoneDay | undefined {
  const viewed = globalThis.days?.viewed_day;
  if (!viewed) return undefined;
  const is_there = localStorage.getItem('downloaded_exercise_date') === viewed;
  return { viewed, exercises: is_there ? workout_day.dayExercises() : undefined };
}

/** Removes the exercise at this share of the day in front, and gives it. */
function removeExercise(share: number): ShownExercise | undefined {
  const day = workout_day.dayOfExercises();
  const exercises = workout_day.dayExercises();
  const is_busy = workout_session.is_set_timer_running || workout_session.is_editing_set;
  // A user who has opened nothing but the nutrition since the start has no exercise to remove.
  const is_open = document.getElementById('training_menu_container') !== null;
  if (!is_open || day !== globalThis.days.viewed_day || exercises.length < 2 || is_busy) return undefined;
  const exercise = exercises[Math.floor(share * exercises.length)]!;
  QVApp.exercises.removeExercise(exercise.ex_ord);
  return { ...exercise, day };
}
