import type { Locator, Page } from 'playwright';
import { expect } from 'vitest';
import type { Exercise } from '../protocol';
import { card, HastyFinger, type Outcome } from './hasty_finger';
import { keepPictures, whenStill } from './painted_pictures';
import { SeededRandom } from './random';
import { RandomPhone } from './random_phone';
import { longest_run, playWalks } from './random_runs';
import { slowAccount, slowStorage } from './random_world';
import { type App, walk } from './walk';

/*
 * Somebody uses a slow phone at random, and taps just when something has changed by itself: a rest has ended, a reply
 * or a question has come. A finger is late by the time that a person needs, so that it means what was painted then.
 * Such a tap may do nothing; it must never do anything else. Longer, or again: as in random.walk.ts.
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
      const delay = 200 + this.random.below(2800);
      if (this.random.chance(0.7)) await this.app.simulator.rule({ path: '*', delay });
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
    if (!(await this.openCard())) return;
    const place = await this.page.locator(`${card} .completed_button`).boundingBox();
    if (!place) return;
    const tick = { x: place.x + place.width / 2, y: place.y + place.height / 2 };
    for (let count = 1 + this.random.below(3); count > 0; count--)
      await this.finger.tapAfterSwipe(this.random.chance(0.7) ? 1 : -1, tick);
  }

  /** A rest that ends by itself uncovers the card. */
  private async rest(): Promise<void> {
    for (let count = 0; count < 3; count++) {
      if (!(await this.openCard('Press')) || !(await this.press(`${card} .completed_button`))) return;
      await this.finger.tap(1);
    }
  }

  /** An exercise on time is followed by a rest, and that by the card. */
  private async hold(): Promise<void> {
    if ((await this.openCard('Hold')) && (await this.press(`${card} .completed_button`)))
      await this.finger.tap(3);
  }

  private async searchExercise(): Promise<void> {
    const { page, random } = this;
    if (!(await this.toList())) return;
    if (!(await this.press(page.locator('#training_menu .add_exercise_list_item')))) return;
    if (!(await this.press(page.locator('#add_ex_search input')))) return;
    await this.type(random.of(['row', 'press', 'curl']));
    await whenStill(this.phone, 700);
    await this.type(random.of([' b', ' m', ' c']));
    await this.finger.tap(2);
  }

  private async searchFood(): Promise<void> {
    const { page, random } = this;
    if (!(await this.toList()) || !(await this.press('#nutrition_nav'))) return;
    if (!(await this.press(page.locator('.add_food_button')))) return;
    if (!(await this.press(page.locator('#food_search_input input')))) return;
    await this.type(random.of(['egg', 'milk', 'bread']));
    await this.finger.tap(3);
  }

  private async beAsked(): Promise<void> {
    if (!(await this.toList())) return;
    await whenStill(this.phone, 500);
    await phoneAsks(this.page, this.random.below(3));
    await this.finger.tap(2);
  }

  private async changeDay(): Promise<void> {
    if (!(await this.toList())) return;
    await this.press(this.page.locator(`#date_header_${this.random.of(['forward', 'backward'])}_button`));
    await this.finger.tap(3);
  }

  private async lookAround(): Promise<void> {
    await this.phone.lookAround();
    await this.finger.tap(3);
  }

  private async changeSettings(): Promise<void> {
    const { page, random } = this;
    if (!(await this.toList()) || !(await this.press('#settings_nav'))) return;
    const rows = page.locator('#settings_list .q-item');
    await this.press(rows.nth(random.below(await rows.count())));
    await this.finger.tap(4);
  }

  // Ways

  private async type(words: string): Promise<void> {
    await this.page.keyboard.type(words, { delay: 80 });
  }

  /** Brings an exercise of that name in front. */
  private async openCard(name = ''): Promise<boolean> {
    if (!(await this.toList())) return false;
    const opened = await this.phone.inPage(showExercise, { name, share: this.random.next() });
    await whenStill(this.phone, 400);
    return opened === true;
  }

  /** Goes back to the day's list, by starting anew where the way isn't free. */
  private async toList(): Promise<boolean> {
    const { page, phone } = this;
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
    this.story.push(`starts anew: ${await inTheWay()}`);
    await page.goto('/', { waitUntil: 'commit' });
    return isThere(page, '#training_menu .workout_item', 20_000);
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
function showExercise({ name, share }: { name: string; share: number }): boolean {
  const exercises: Exercise[] = JSON.parse(QVApp.net.recordsAsJson('exercises_store') || '[]');
  const possible = exercises.filter(({ ex_name }) => ex_name.startsWith(name));
  const wanted = possible[Math.floor(share * possible.length)];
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
  return QVApp.workout.isListInFront() ? 'nothing' : 'page';
}

const isThere = (page: Page, selector: string, timeout = 3000): Promise<boolean> =>
  page
    .locator(selector)
    .waitFor({ timeout })
    .then(
      () => true,
      () => false,
    );

/** The phone or the coach comes with something that nobody has asked for. */
async function phoneAsks(page: Page, which: number): Promise<void> {
  await page.evaluate(place => {
    const [forget, ...asks] = [
      () => localStorage.removeItem('healthkit_authorized'),
      () => QVApp.onboarding.askForPhoneAccess(),
      () => void QVApp.onboarding.askForTestsWhenFree(),
      () => QVApp.notifications.showNotice('184'),
    ];
    forget!();
    asks[place]!();
  }, which);
}

// Only by hand, until the app holds to it.
walk.runIf(process.env.WALK_MINUTES)(
  'a tap does what was seen under the finger, or nothing',
  { timeout: longest_run },
  async ({ app }) => {
    const differences: string[] = [];
    let [taps, counted] = [0, 0];
    const play = async (seed: number, story: string[]) => {
      const note = async ({ told, acted, is_different }: Outcome) => {
        story.push(told);
        taps++;
        if (acted) counted++;
        if (!is_different) return;
        const pictures = await app.takePictures(`.cache/random_use/taps_${seed}_${taps}`);
        differences.push(`WALK_SEED=${seed}, ${told}; ${pictures}`);
        // A long run tells at once.
        console.info(differences.at(-1));
      };
      await new HastyUser(app, seed, story, note).go();
    };
    await playWalks(app, 1, play, 0.3);
    console.info(`${taps} taps, of which ${counted} did something`);
    expect(differences).toEqual([]);
    expect(counted).toBeGreaterThan(0);
  },
);
