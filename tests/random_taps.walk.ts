import type { Locator, Page } from 'playwright';
import { expect } from 'vitest';
import type { Exercise } from '../protocol';
import { beBusy, busy_causes } from './busy_moments';
import { card, HastyFinger, type Outcome } from './hasty_finger';
import { keepPictures, whenStill } from './painted_pictures';
import { SeededRandom } from './random';
import { RandomPhone } from './random_phone';
import { playWalks, random_walk } from './random_runs';
import { slowAccount, slowStorage } from './random_world';
import { type App, walk } from './walk';

/*
 * The user has a slow phone, acts at random, and taps just when something has changed by itself: a rest has ended, a reply
 * or a question has come. A finger is late by the time that a person needs, so that it means what was painted then. Such a
 * tap may do nothing; it must never do anything else. For moments the phone is busy, and hears late of the finger. Longer,
 * or again: as in random.walk.ts.
 */

const scenes_of_a_walk = 6;

class HastyUser {
  private readonly random: SeededRandom;
  private phone!: RandomPhone;
  private finger!: HastyFinger;

  constructor(
    private readonly app: App,
    seed: number,
    private readonly story: string[],
    private readonly note: (outcome: Outcome) => Promise<void>,
  ) {
    this.random = new SeededRandom(seed);
  }

  private get page(): Page {
    return this.phone.page;
  }

  async go(): Promise<void> {
    await this.open();
    const possible = [
      this.swipeCards,
      this.rest,
      this.rest,
      this.hold,
      this.searchExercise,
      this.searchFood,
      this.beAsked,
      this.changeDay,
      this.lookAround,
      this.changeSettings,
    ];
    for (let count = 0; count < scenes_of_a_walk; count++) {
      const scene = this.random.of(possible);
      this.story.push(`-- ${scene.name}`);
      await this.app.simulator.removeRule();
      await this.release();
      const moment = { after: this.random.of(busy_causes), ms: 200 + this.random.below(400) };
      this.story.push(`busy after ${moment.after} for ${moment.ms} ms`);
      await beBusy(this.page, moment);
      await scene.call(this);
    }
  }

  private async open(): Promise<void> {
    const { app } = this;
    await app.simulator.reset({ accounts: [slowAccount()] });
    const page = await app.open({ storage: slowStorage, path: '/closed.html' });
    this.phone = new RandomPhone(page, this.random);
    await keepPictures(this.phone);
    const hand = await page.context().newCDPSession(page);
    await hand.send('Emulation.setCPUThrottlingRate', { rate: 4 });
    this.finger = new HastyFinger(this.phone, hand, this.random, this.note);
    await page.goto('/');
    await page.locator('#training_menu .workout_item').first().waitFor();
  }

  // Scenes

  private async swipeCards(): Promise<void> {
    if (!(await this.openCard('set_rep'))) return;
    // The day that was asked for last may come only now, without a workout.
    const button = this.page.locator(`${card} .completed_button`);
    const bounds = await button.boundingBox({ timeout: 5000 }).catch(() => null);
    if (!bounds) return;
    const tick = { x: bounds.x + bounds.width / 2, y: bounds.y + bounds.height / 2 };
    for (let count = 1 + this.random.below(3); count > 0; count--)
      await this.finger.tapAfterSwipe(this.random.chance(0.7) ? 1 : -1, tick);
  }

  /** A rest that ends by itself uncovers the card. */
  private async rest(): Promise<void> {
    for (let count = 0; count < 3; count++) {
      if (!(await this.openCard('set_rep')) || !(await this.press(`${card} .completed_button`))) return;
      await this.finger.tap(1);
    }
  }

  /** An exercise on time is followed by a rest, and that by the card. */
  private async hold(): Promise<void> {
    if ((await this.openCard('isometric_hold')) && (await this.press(`${card} .completed_button`)))
      await this.finger.tap(3);
  }

  private async searchExercise(): Promise<void> {
    const { random } = this;
    if (!(await this.toList())) return;
    if (!(await this.press('#training_menu .add_exercise_list_item'))) return;
    if (!(await this.press('#add_ex_search input'))) return;
    await this.type(random.of(['row', 'press', 'curl']));
    await whenStill(this.phone, 700);
    // The list changes half a second after the last key.
    await this.finger.tap(1, () => this.type(random.of([' b', ' m', ' c'])));
  }

  private async searchFood(): Promise<void> {
    if (!(await this.toList()) || !(await this.press('#nutrition_nav'))) return;
    if (!(await this.press('.add_food_button')) || !(await this.press('#food_search_input input'))) return;
    await this.holdReplies();
    await this.type(this.random.of(['egg', 'milk', 'bread']));
    await this.tapAsRepliesCome(3);
  }

  private async beAsked(): Promise<void> {
    if (!(await this.toList())) return;
    await this.finger.tap(2, () => phoneAsks(this.phone, this.random.below(3)));
  }

  private async changeDay(): Promise<void> {
    if (!(await this.toList())) return;
    await this.holdReplies();
    await this.press(`#date_header_${this.random.of(['forward', 'backward'])}_button`);
    await this.tapAsRepliesCome(3);
  }

  private async lookAround(): Promise<void> {
    await this.holdReplies();
    await this.phone.lookAround();
    await this.tapAsRepliesCome(3);
  }

  /** An answer brings another plan. */
  private async changeSettings(): Promise<void> {
    if (!(await this.toList()) || !(await this.press('#settings_nav'))) return;
    await this.holdReplies();
    const rows = this.page.locator('#settings_list .q-item');
    await this.press(rows.nth(this.random.below(await rows.count())));
    await this.tapAsRepliesCome(5);
  }

  // Ways

  /** What the app asks for from now on isn't answered yet. */
  private async holdReplies(): Promise<void> {
    await this.app.simulator.rule({ path: '*', hold: true });
  }

  private async tapAsRepliesCome(times: number): Promise<void> {
    await this.finger.tap(times, () => this.release());
  }

  private async release(): Promise<void> {
    await this.app.simulator.release();
  }

  private async type(words: string): Promise<void> {
    await this.page.keyboard.type(words, { delay: 80 });
  }

  /** Brings an exercise of that kind in front. */
  private async openCard(protocol_type: string): Promise<boolean> {
    if (!(await this.toList())) return false;
    const opened = await this.phone.inPage(showExercise, { protocol_type, share: this.random.next() });
    await whenStill(this.phone, 400);
    // A day far away may have none of them.
    if (!opened) await this.startAnew();
    return opened === true;
  }

  /** Goes back to the day's list, by starting anew where the way isn't free. */
  private async toList(): Promise<boolean> {
    const { phone } = this;
    const inTheWay = () => phone.inPage(whatIsInTheWay, undefined);
    for (let tries = 0; tries < 6; tries++) {
      const way = await inTheWay();
      if (way === 'nothing') return true;
      if (way === 'box') await phone.closeBoxes();
      else if (way === 'timer') await this.press('#exercise_timer_skip');
      else if (way === 'tab') await this.press('#training_nav');
      else if (way) await phone.goBack();
      else break;
      await whenStill(phone, 300);
    }
    return this.startAnew();
  }

  private async startAnew(): Promise<boolean> {
    this.story.push('starts anew');
    // After a change of the units the app does so by itself.
    await this.page.goto('/', { waitUntil: 'commit' }).catch(() => {});
    const row = this.page.locator('#training_menu .workout_item').first();
    return row.waitFor({ timeout: 20_000 }).then(
      () => true,
      () => false,
    );
  }

  /** A tap without haste; false when there is nothing to tap. */
  private press(target: string | Locator): Promise<boolean> {
    const found = typeof target === 'string' ? this.page.locator(target).first() : target;
    return found.tap({ timeout: 5000 }).then(
      () => true,
      () => false,
    );
  }
}

/** Runs in the page. */
function showExercise(wish: { protocol_type: string; share: number }): boolean {
  const exercises: Exercise[] = JSON.parse(QVApp.net.recordsAsJson('exercises_store') || '[]');
  const possible = exercises.filter(({ protocol_type }) => protocol_type === wish.protocol_type);
  const wanted = possible[Math.floor(wish.share * possible.length)];
  if (wanted) QVApp.workout.showExercise(wanted.ex_ord);
  return wanted !== undefined;
}

/** Runs in the page: what keeps the user from the day's list. */
function whatIsInTheWay(): 'nothing' | 'box' | 'timer' | 'layer' | 'tab' | 'page' {
  if (document.querySelector('dialog[open]')) return 'box';
  const { over, left, tab } = QVApp.ui.opened();
  if (over.length > 0 || left !== undefined) return 'layer';
  if (tab !== 'training') return 'tab';
  if (QVApp.timers.isTimerShown()) return 'timer';
  return QVApp.workout.isListInSight() ? 'nothing' : 'page';
}

/** The phone or the coach comes with something that nobody has asked for. */
async function phoneAsks(phone: RandomPhone, which: number): Promise<void> {
  await phone.inPage(place => {
    const [forget, ...asks] = [
      () => localStorage.removeItem('healthkit_authorized'),
      () => QVApp.health.askForHealthData(),
      () => void QVApp.onboarding.askForTestsWhenFree(),
      () => QVApp.notifications.showNotice('184'),
    ];
    forget!();
    asks[place]!();
  }, which);
}

walk('a tap does what was seen under the finger, or nothing', random_walk, async ({ app }) => {
  const differences: string[] = [];
  let [taps, counted] = [0, 0];
  const play = async (seed: number, story: string[]) => {
    const note = async ({ told, acted, is_different }: Outcome) => {
      story.push(told);
      taps++;
      if (acted) counted++;
      if (!is_different) return;
      const pictures = await app.takePictures(`.cache/random_use/taps_${seed}_${taps}`);
      const busy = story.findLast(line => line.startsWith('busy'));
      differences.push(`WALK_SEED=${seed}, ${busy}, ${told}; ${pictures}`);
      // A long run tells at once.
      console.info(differences.at(-1));
    };
    await new HastyUser(app, seed, story, note).go();
  };
  await playWalks(app, 1, play);
  console.info(`${taps} taps, of which ${counted} did something`);
  expect(differences).toEqual([]);
  expect(counted).toBeGreaterThan(0);
});
