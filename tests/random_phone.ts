import { setTimeout as pause } from 'node:timers/promises';
import type { BrowserContext, Locator, Page } from 'playwright';
import type { SeededRandom } from './random';
import { write_scripts } from './random_use';

/** The app dies after the reply to a script, when it has stored so many things since. */
interface Death {
  script: string;
  stores: number;
}

declare global {
  var coming_death: Death | undefined;
  /** Tells the test that the app was unable to do something, and says so. */
  var noteRegret: () => void;
}

/** A phone whose app loads anew, is closed, or dies, at any moment. */
export class RandomPhone {
  /** The app has said that it was unable to do something. */
  has_regretted = false;
  has_died = false;

  constructor(
    public page: Page,
    private readonly random: SeededRandom,
  ) {
    this.watch();
  }

  get context(): BrowserContext {
    return this.page.context();
  }

  /** Prepares the pages to come. */
  async prepare(): Promise<void> {
    await this.context.exposeBinding('noteRegret', () => {
      this.has_regretted = true;
    });
    await this.context.addInitScript(observeBoxes);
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
  inPage<Result, Value>(run: (value: Value) => Result, value: Value): Promise<Result | undefined> {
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
    await tap(tab);
    await pause(300);
    return isOpen();
  }

  /** The phone's back key. */
  async goBack(): Promise<void> {
    await this.inPage(() => history.back(), undefined);
    await pause(300);
  }

  /** Closes what the app has to say, and leaves a day that can't be had by the only way there is. */
  async closeBoxes(): Promise<void> {
    const button = this.page.locator('dialog.q-box[open] .q-box-buttons button').last();
    while ((await button.isVisible()) && (await tap(button))) await pause(200);
    const reload = this.page.locator('#exercise_today_button');
    if (!(await reload.isVisible())) return;
    const opened = this.page.waitForEvent('framenavigated', { timeout: 5000 }).catch(() => undefined);
    await tap(reload);
    await opened;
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
    session.send('Page.crash').catch(() => {});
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

/** Runs in the page. */
function observeBoxes(): void {
  new MutationObserver(() => {
    const said = document.querySelector('dialog.q-box[open]')?.textContent;
    if (said?.includes('We encountered an error')) noteRegret();
  }).observe(document, { subtree: true, attributeFilter: ['open'] });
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
