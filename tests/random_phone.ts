import { setTimeout as pause } from 'node:timers/promises';
import type { BrowserContext, Locator, Page } from 'playwright';
import { expect } from 'vitest';
import type { SeededRandom } from './random';
import { write_scripts } from './random_use';

/** The app dies after the reply to a script, when it has stored so many things since. */
interface Death {
  script: string;
  stores: number;
}

/** In ms, for what has to be there on a busy machine, too. */
const patience = 30_000;

/** The tabs by their buttons, with their screens. */
const tabs = {
  training_nav: '#training_carousel',
  nutrition_nav: '#nutrition_carousel',
  settings_nav: '#training_settings',
  more_context_button: '#contextmenu',
};

/** What people open here. The app shows other things by itself, and then nobody has asked for them. */
const wanted_layers = ['coming', 'keypad', 'add_exercise', 'nutrition_sheet'];

declare global {
  var coming_death: Death | undefined;
}

/** A phone whose app loads anew, is closed, or dies, at any moment. */
export class RandomPhone {
  has_died = false;
  /** What has happened that the user didn't want. */
  readonly faults: string[] = [];

  constructor(
    public page: Page,
    private readonly random: SeededRandom,
  ) {
    page.setDefaultTimeout(patience);
    this.watch();
  }

  get context(): BrowserContext {
    return this.page.context();
  }

  /** Prepares the pages to come. */
  async prepare(): Promise<void> {
    await this.context.addInitScript(dieAfterReply);
  }

  /** Loads the page anew, or closes the app and opens it, or loses its process before it can do a thing. */
  async reload(): Promise<void> {
    const way = this.random.of(['load', 'close', 'crash'] as const);
    if (way === 'crash') await this.crash();
    if (way === 'load') await this.load();
    else await this.openAgain();
  }

  /** Opens the app again if it has died, or was left by the back key. */
  async revive(): Promise<void> {
    if (this.has_died || this.page.url().includes('closed')) await this.openAgain();
  }

  /** Lets the app die with the next reply to some write. */
  async doom(): Promise<void> {
    const death: Death = { script: this.random.of(write_scripts), stores: this.random.below(6) };
    await this.inPage(coming => {
      globalThis.coming_death = coming;
    }, death);
  }

  async spare(): Promise<void> {
    await this.inPage(() => {
      globalThis.coming_death = undefined;
    }, undefined);
  }

  /** Runs a function in the page; gives nothing while the page loads. */
  inPage<Result, Value>(
    run: (value: Value) => Result | Promise<Result>,
    value: Value,
  ): Promise<Result | undefined> {
    return this.page.evaluate(run as never, value as never).catch(() => undefined) as Promise<
      Result | undefined
    >;
  }

  /** False when the app has something against it. */
  async openTab(name: 'training' | 'nutrition' | 'settings'): Promise<boolean> {
    const tab = this.page.locator(`#${name}_nav`);
    const isOpen = () =>
      tab
        .evaluate(element => element.matches('.current_experience'), undefined, { timeout: 1000 })
        .catch(() => false);
    if (await isOpen()) return true;
    await this.closeBoxes();
    // The keypad of a food that was left open covers the tabs.
    if (await this.page.locator('#nutrition_sheet .q-editing').isVisible()) await this.goBack();
    await tap(tab);
    await pause(300);
    return isOpen();
  }

  /** The phone's back key. */
  async goBack(): Promise<void> {
    await this.inPage(() => history.back(), undefined);
    await pause(300);
  }

  /** Looks at one tab after the other, and doesn't always wait for what it shows. */
  async lookAround(): Promise<void> {
    const library = this.page.locator('#training_menu .add_exercise_list_item');
    if (this.random.chance(0.5) && (await library.isVisible()) && (await tap(library)))
      await tap(this.page.locator('#nutrition_nav'));
    for (let count = this.random.below(3); count >= 0; count--) {
      await tap(this.page.locator(`#${this.random.of(Object.keys(tabs))}`));
      await pause(this.random.below(900));
    }
  }

  /** What is wrong with the screen: another one than the tab's is in front, or something that nobody has opened. */
  async strayScreens(): Promise<string[]> {
    return (await this.inPage(findStrayScreens, { tabs, wanted_layers })) ?? [];
  }

  /**
   * Taps what closes something, often twice as people in haste do. The second tap lands on whatever lies there by then,
   * and must not count for that.
   */
  async leave(target: Locator): Promise<boolean> {
    if (this.random.chance(0.5)) return tap(target);
    const viewedDay = () => this.inPage(() => globalThis.days?.viewed_day, undefined);
    const day = await viewedDay();
    const is_tapped = await this.tapTwice(target);
    const next = await viewedDay();
    if (day && next && next !== day) this.faults.push(`Two taps on ${target} led from ${day} to ${next}`);
    return is_tapped;
  }

  /** The same where the walk can't go on without: on a busy machine the finger may need a few tries. */
  async leaveAtLast(target: Locator): Promise<void> {
    await expect.poll(() => this.leave(target), { timeout: patience }).toBe(true);
  }

  /** Two taps at one place in quick succession; false when the finger can't get there soon. */
  async tapTwice(target: Locator): Promise<boolean> {
    const hand = await this.context.newCDPSession(this.page);
    const point = (await tap(target, { trial: true })) && (await pointOfFinger(target));
    if (!point) return false;
    // The finger has a clock of its own: on a busy machine the taps may arrive far apart.
    const now = () => Date.now() - world_offset;
    const first = now();
    for (const time of [first, first + 200 + this.random.below(250)]) {
      await pause(time - now());
      await hand.send('Input.dispatchTouchEvent', {
        type: 'touchStart',
        touchPoints: [point],
        timestamp: time / 1000,
      });
      await hand.send('Input.dispatchTouchEvent', {
        type: 'touchEnd',
        touchPoints: [],
        timestamp: time / 1000 + 0.05,
      });
    }
    await hand.detach();
    return true;
  }

  /** Closes what the app has to say. */
  async closeBoxes(): Promise<void> {
    const button = this.page.locator('dialog.q-box[open] .q-box-buttons button').last();
    while ((await button.isVisible()) && (await tap(button))) await pause(200);
  }

  /** Asks again for a day that couldn't be had. */
  async fetchDay(): Promise<void> {
    const reload = this.page.locator('#exercise_today_button');
    if (await reload.isVisible()) await tap(reload);
  }

  private async load(): Promise<void> {
    // The files of an installed app are there without a connection.
    await this.context.setOffline(false);
    await this.page.goto('/', { waitUntil: 'commit' });
  }

  private async openAgain(): Promise<void> {
    const { context } = this;
    await this.page.close();
    this.page = await context.newPage();
    this.has_died = false;
    this.watch();
    await this.load();
  }

  private watch(): void {
    const { page } = this;
    page.on('dialog', () => {
      this.has_died = true;
      void page.close();
    });
  }

  private async crash(): Promise<void> {
    const { page } = this;
    const session = await this.context.newCDPSession(page);
    const crashed = page.waitForEvent('crash');
    void session.send('Page.crash').catch(() => {});
    await crashed;
  }
}

/** False when the finger can't get there soon. */
export async function tap(
  target: Locator,
  options: { position?: { x: number; y: number }; trial?: true } = {},
): Promise<boolean> {
  try {
    await target.waitFor({ timeout: 1000 });
    await target.tap({ timeout: 1000, ...options, trial: true });
    // Once it can be done it is waited for: on a busy machine a tap may count that seems to have failed.
    if (!options.trial) await target.tap({ timeout: 10_000, ...options });
    return true;
  } catch {
    return false;
  }
}

/** Where a finger hits that, as long as it is there: the app may have gone on by itself since the user has aimed. */
function pointOfFinger(target: Locator): Promise<{ x: number; y: number } | undefined> {
  const hit = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    const [x, y] = [left + width / 2, top + height / 2];
    return element.contains(document.elementFromPoint(x, y)) ? { x, y } : undefined;
  };
  return target.evaluate(hit, undefined, { timeout: 1000 }).catch(() => undefined);
}

/** Runs in the page. */
function findStrayScreens(known: { tabs: Record<string, string>; wanted_layers: string[] }): string[] {
  const marked = document.querySelector('.current_experience')?.id;
  if (!marked) return [];
  const { over, left } = QVApp.ui.opened();
  const unwanted = over.filter(layer => !known.wanted_layers.includes(layer));
  const in_front = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
  const is_covered = over.length > 0 || left !== undefined || document.querySelector('dialog[open]') !== null;
  const is_right = is_covered || in_front?.closest(known.tabs[marked]!);
  const stray = is_right ? [] : [`${marked} is marked, and ${in_front?.closest('[id]')?.id} in front`];
  return [...stray, ...unwanted.map(layer => `nobody has opened ${layer}`)];
}

/** Runs in the page. Where the app is to die it waits for an answer: it stands still, wherever it was. */
function dieAfterReply(): void {
  const { fetch } = window;
  const { setItem, removeItem } = Storage.prototype;
  let stores_left = Number.POSITIVE_INFINITY;
  window.fetch = async (...request) => {
    const reply = await fetch(...request);
    const { coming_death } = globalThis;
    if (coming_death && String(request[0]).includes(coming_death.script)) {
      // The test has to note first what the user has seen.
      await new Promise(resolve => setTimeout(resolve, 500));
      stores_left = coming_death.stores;
    }
    return reply;
  };
  let is_dead = false;
  // Nobody could say what became of a tap that the app dies of. A tick is kept one frame after it.
  let taps = 0;
  const noteTap = () => {
    taps++;
    setTimeout(() => taps--, 50);
  };
  window.addEventListener('click', noteTap, true);
  const isAlive = () => {
    if (!is_dead && !window.event && taps === 0 && stores_left-- <= 0) {
      is_dead = true;
      alert('The app dies.');
    }
    // What is closed may run on for a moment.
    return !is_dead;
  };
  Storage.prototype.setItem = function (key, value) {
    if (isAlive()) setItem.call(this, key, value);
  };
  Storage.prototype.removeItem = function (key) {
    if (isAlive()) removeItem.call(this, key);
  };
}
