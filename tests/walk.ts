import { existsSync, readFileSync } from 'node:fs';
import { extname, join } from 'node:path';
import {
  type Browser,
  type BrowserContext,
  type BrowserContextOptions,
  chromium,
  type Locator,
  type Page,
} from 'playwright';
import { type Plugin, preview } from 'vite';
import { test as base, expect } from 'vitest';
import type { Script } from '../protocol';
import { findChromium } from '../scripts/chromium';
import { coachingServer } from '../simulator';
import { formatYmd } from '../src/platform/dates';
import { build_folder } from './build';
import { file_types } from './file_server';
import { watchFollowers } from './followers';
import { isKnownMove, watchMoves } from './moves';
import { type LogEntry, Simulator } from './simulator_client';
import { shiftDates } from './world_time';

/** The scripts that were asked the very same more than 20 times in 10 s: no user does so, but an app in a circle does. */
function askedInCircles(log: readonly LogEntry[]): string[] {
  const times = new Map<string, number[]>();
  for (const { path, fields, arrived } of log) {
    const question = `${path} ${JSON.stringify(fields)}`;
    times.set(question, [...(times.get(question) ?? []), arrived]);
  }
  return [...times]
    .filter(([, all]) => all.some((time, n) => all[n + 20]! - time < 10_000))
    .map(([name]) => name);
}

/** What the phone of the ready account has stored. No questions stand before and after its workouts. */
export const signed_in = {
  session: '100001',
  ab_test_type: 'settled',
  healthkit_authorized: 'true',
  recovery_disabled: '1',
  fatigue_disabled: '1',
};

/** What the network of a hotel gives in place of everything, until its guest has logged in. */
export const portal_page = '<!doctype html><title>Grand Hotel</title><h1>Your room number, please</h1>';

/** The app reports a file that can't be had, which is no fault of its scripts. */
const missing_file = /Unable to preload CSS|Failed to fetch dynamically imported module|can't be had/;

type Box = NonNullable<Awaited<ReturnType<Locator['boundingBox']>>>;

/** Runs in the page: whether no page slides, and no layer or way on comes or goes. */
export const isAtRest = (): boolean =>
  !document.getAnimations().some(({ effect, playState }) => {
    // What moves for ever, or with a scroll, does so in its place.
    const is_brief = Number.isFinite(effect!.getComputedTiming().endTime);
    const is_screen = (effect as KeyframeEffect).target?.matches('.q-strip, .q-laid-over, .way_on');
    return playState === 'running' && is_brief && is_screen;
  });

/** Runs in the page: whether a finger that comes down there would count. */
const isTaken = ([x, y]: [number, number]): boolean => globalThis.takesTap?.(x, y) ?? true;

/** Runs in the page: what around an element is scrolled though no finger can do that, and how far. */
const hiddenScrolls = (element: Element): string[] => {
  const found: string[] = [];
  for (let holder = element.parentElement; holder; holder = holder.parentElement) {
    const { overflowX, overflowY } = getComputedStyle(holder);
    const across = overflowX === 'hidden' ? holder.scrollLeft : 0;
    const down = overflowY === 'hidden' ? holder.scrollTop : 0;
    if (across || down)
      found.push(`${holder.id || holder.className || holder.tagName} by ${across}, ${down}`);
  }
  return found;
};

/** Where and when the finger last was on a page. */
const last_taps = new WeakMap<Page, { x: number; y: number; time: number }>();

/**
 * A touch that begins while the app slides in a page does nothing, nor does a second tap that the first one wasn't meant
 * for. So a walk waits as a user does, and no longer. A walk in a hurry taps by `page.touchscreen`.
 */
function tapAtRest(page: Page): void {
  const locators = Object.getPrototypeOf(page.locator('body')) as Locator;
  const { tap } = locators;
  if (tap.name === 'waitAndTap') return;
  locators.tap = async function waitAndTap(this: Locator, options) {
    await this.waitFor();
    // What slides can't be hit yet, and would be scrolled about in search of a place to hit.
    await this.page().waitForFunction(isAtRest);
    if (options?.trial) return tap.call(this, options);
    const before = await this.evaluate(hiddenScrolls);
    // Brings it into view, also where a user could not.
    await tap.call(this, { ...options, trial: true });
    const moved = (await this.evaluate(hiddenScrolls)).filter(scroll => !before.includes(scroll));
    if (moved.length > 0) throw new Error(`No finger reaches ${this}: that scrolled ${moved.join(' and ')}`);
    const box = await this.boundingBox();
    // It may have gone meanwhile: the tap itself says so.
    if (box) await waitForPlace(this.page(), box, options?.position);
    await tap.call(this, options);
  };
}

/** Waits until a tap there would count, and can't be taken for the second half of a double tap. */
async function waitForPlace(
  page: Page,
  box: Box,
  position = { x: box.width / 2, y: box.height / 2 },
): Promise<void> {
  const [x, y] = [box.x + position.x, box.y + position.y];
  const last = last_taps.get(page);
  if (last && Math.hypot(x - last.x, y - last.y) < 40)
    await page.waitForTimeout(Math.max(0, last.time + 550 - Date.now()));
  await page.waitForFunction(isTaken, [x, y] as [number, number]);
  last_taps.set(page, { x, y, time: Date.now() });
}

export interface OpenOptions extends BrowserContextOptions {
  /** Local storage before the first page: `{ session: '100001' }` is a signed-in user. */
  storage?: Record<string, string>;
  path?: string;
}

/** The served app with a coaching server of its own, and browsers to walk through it. */
export class App {
  /** What went wrong in a script without being caught there. */
  readonly errors: string[] = [];
  /** What has moved by itself where a finger may have aimed at it. */
  readonly moves = new Set<string>();
  /** What listens to the page again and again, and never leaves. */
  readonly followers = new Set<string>();
  private readonly contexts: BrowserContext[] = [];

  constructor(
    readonly address: string,
    readonly simulator: Simulator,
    private readonly browser: Browser,
  ) {}

  /** Opens the app as a phone of its own would. An error that no script caught fails the walk. */
  async open({ storage = {}, path = '', ...options }: OpenOptions = {}): Promise<Page> {
    const context = await this.browser.newContext({
      baseURL: this.address,
      viewport: { width: 390, height: 844 },
      hasTouch: true,
      locale: 'en-US',
      timezoneId: Intl.DateTimeFormat().resolvedOptions().timeZone,
      // The walks see every request.
      serviceWorkers: 'block',
      ...options,
    });
    this.contexts.push(context);
    context.on('weberror', event => {
      const error = event.error();
      if (!missing_file.test(error.message)) this.errors.push(error.stack || error.message);
    });
    await context.exposeFunction('tellMove', (move: string) => isKnownMove(move) || this.moves.add(move));
    await context.addInitScript(watchMoves);
    await context.exposeFunction('tellFollower', (follower: string) => this.followers.add(follower));
    await context.addInitScript(watchFollowers);
    await context.addInitScript(shiftDates, world_offset);
    // Once: a page that the app reloads must find what it stored itself.
    await context.addInitScript(entries => {
      // The browser's own pages have no storage.
      if (origin === 'null' || sessionStorage.getItem('prepared')) return;
      sessionStorage.setItem('prepared', 'yes');
      for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
    }, storage);
    const page = await context.newPage();
    tapAtRest(page);
    page.setDefaultTimeout(10_000);
    // On a busy machine the first page of a file takes its time.
    await page.goto(path || '/', { timeout: 30_000 });
    return page;
  }

  /** A second page load as after closing and opening the app. */
  async reopen(page: Page): Promise<Page> {
    const context = page.context();
    await page.close();
    const opened = await context.newPage();
    opened.setDefaultTimeout(10_000);
    await opened.goto('/', { timeout: 30_000 });
    return opened;
  }

  /** Sends what another device of the same user's would send. */
  async sendFromOther(script: Script, fields: Record<string, string>): Promise<void> {
    await fetch(`${this.address}Scripts/${script}.php`, {
      method: 'POST',
      body: new URLSearchParams({
        user_id: signed_in.session,
        date_holder: formatYmd(new Date()),
        ...fields,
      }),
    });
  }

  /** Keeps what the open pages show, and tells where. */
  async takePictures(path: string): Promise<string[]> {
    const pages = this.contexts.flatMap(context => context.pages());
    const files = pages.map((_, place) => `${path}_${place}.png`);
    await Promise.all(pages.map((page, place) => page.screenshot({ path: files[place]! }).catch(() => {})));
    return files;
  }

  async closeBrowsers(): Promise<void> {
    const closeOne = async (context: BrowserContext) => {
      // What its pages still ask for concerns nobody any more.
      await context.unrouteAll({ behavior: 'ignoreErrors' });
      await context.close();
    };
    await Promise.all(this.contexts.splice(0).map(closeOne));
  }
}

const kept_files = new Map<string, Buffer>();

function builtFile(path: string): Buffer | undefined {
  const file = join(build_folder, path);
  if (!kept_files.has(path) && existsSync(file)) kept_files.set(path, readFileSync(file));
  return kept_files.get(path);
}

/** Hundreds of pages want some hundred files each: they come from memory, and uncompressed. */
const usual_server: Plugin = {
  name: 'usual-server',
  configurePreviewServer({ middlewares }) {
    middlewares.use(({ headers, url }, response, next) => {
      delete headers['accept-encoding'];
      const path = decodeURIComponent(url!.replace(/\?.*/, ''));
      const type = /^\/(assets|resources)\//.test(path) && file_types[extname(path)];
      const file = type && builtFile(path);
      if (!file) return next();
      response.writeHead(200, { 'content-type': type, 'cache-control': 'max-age=86400' }).end(file);
    });
  },
};

/** A test that walks through the app: `walk('…', async ({ app }) => { const page = await app.open(); … })`. */
export const walk = base.extend<{ served: App; app: App }>({
  served: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads what a fixture needs from its first parameter
    async ({}, use) => {
      const server = await preview({
        configFile: false,
        logLevel: 'warn',
        build: { outDir: build_folder },
        preview: { port: 20_000 + Math.floor(Math.random() * 20_000) },
        plugins: [usual_server, coachingServer()],
      });
      const browser = await chromium.launch({ executablePath: findChromium() });
      const address = server.resolvedUrls!.local[0]!;
      await use(new App(address, new Simulator(address), browser));
      await browser.close();
      await server.close();
    },
    // A process runs several files of walks, one after the other.
    { scope: 'worker' },
  ],
  app: async ({ served }, use) => {
    await served.simulator.reset();
    await use(served);
    await served.closeBrowsers();
    expect(served.errors.splice(0)).toEqual([]);
    for (const found of [served.moves, served.followers]) {
      const all = [...found];
      found.clear();
      expect(all).toEqual([]);
    }
    expect(askedInCircles(await served.simulator.log())).toEqual([]);
  },
});

/** The user has looked at something else, and comes back to the app. */
export const comeBack = (page: Page): Promise<void> => page.evaluate(() => phone_test!.raise('resume'));

/** A part of the exercise card in front. */
export const inFront = (page: Page, inner = ''): Locator =>
  page.locator(`.q-slot:not([inert]) > .exercise ${inner}`);

/** The cards have slid in. */
export const atRest = (page: Page): Promise<void> =>
  expect
    .poll(async () => (await page.locator('#exercises_carousel').boundingBox())?.x, { timeout: 10_000 })
    .toBe(0);
