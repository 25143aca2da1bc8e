import { vi } from 'vitest';
import { Call, Refusal } from '../simulator/call';
import { encodeReply } from '../simulator/encode';
import { findEndpoint } from '../simulator/endpoints';
import { freshWorld } from '../simulator/world';
import { MemoryStorage } from './memory_storage';

/** What becomes of one request. Times are in ms, each way. */
export interface Fate {
  there?: number;
  back?: number;
  /** The server carries it out so much later, also when the app has given up on it. */
  carried_out_after?: number;
  /** The phone changes its network: the request fails after so many ms, and the server goes on with it. */
  breaks_after?: number;
  gives_up_after?: number;
  /** The browser sends it again by itself on a new connection after so many ms. */
  resent_after?: number;
  /** Also when the app was closed meanwhile. */
  outlives_app?: boolean;
  /** Where it ends: on its way, refused by the server, or with its reply lost. Else it is answered. */
  lost?: 'request' | 'reply';
  status?: number;
  /** The connection breaks at once; without it a lost request or reply shows by the time-out. */
  cut?: boolean;
  /** An error page comes with status 200 in place of the reply, whether the server has taken the request in or not. */
  page?: 'taken' | 'refused';
  /** A text comes in place of the reply, with status 200 unless told, and nothing was taken in. */
  sentence?: string;
  /** The reply is the last thing that the app gets: it dies when it has stored so many changes after it. */
  changes_before_death?: number;
}

export interface Request {
  path: string;
  fields: Record<string, string>;
  fate: Fate;
  /** The app has had the reply. */
  answered: boolean;
}

/**
 * A phone without a screen, and the coaching server at the other end of a bad line. Time stands still until it
 * is told to pass, so that a run is the same each time and minutes take an instant.
 */
export class NodePhone<App> {
  readonly storage = MemoryStorage.install();
  readonly world;
  readonly requests: Request[] = [];
  app!: App;
  fateOf: (path: string, fields: Record<string, string>) => Fate = () => ({});
  /** The app has died, and must be opened anew. */
  is_dead = false;
  private run = 0;
  private passClock: (ms: number) => void = () => {};
  private events: { time: number; happen: () => void }[] = [];

  constructor(public time: number) {
    this.world = freshWorld(new Date(time));
    vi.stubGlobal('navigator', { onLine: true, language: 'en-US' });
    vi.stubGlobal('fetch', (address: string, options: RequestInit) => this.fetch(address, options));
  }

  /** Opens the app anew. What ran before is gone, but for what it stored and the requests on their way. */
  async open(start: () => Promise<App>): Promise<App> {
    this.run++;
    // What the closed app is still loading would run in the new one.
    this.storage.changes_left = 0;
    await vi.dynamicImportSettled();
    this.is_dead = false;
    this.storage.changes_left = Number.POSITIVE_INFINITY;
    await this.openWindow(start);
    return this.app;
  }

  /** Opens the app in a second tab of the browser. Both go on, and hear of what the other one stores. */
  async openTab(start: () => Promise<App>): Promise<App> {
    const [first, passFirst] = [window, this.passClock];
    await this.openWindow(start);
    const [second, passSecond] = [window, this.passClock];
    this.passClock = ms => {
      passFirst(ms);
      passSecond(ms);
    };
    this.storage.onChange = key =>
      this.later(0, () => {
        for (const tab of [first, second]) tab.dispatchEvent(Object.assign(new Event('storage'), { key }));
      });
    return this.app;
  }

  private async openWindow(start: () => Promise<App>): Promise<void> {
    vi.stubGlobal('window', Object.assign(new EventTarget(), { innerWidth: 390, innerHeight: 844 }));
    vi.resetModules();
    const { stopClock, moveClock } = await import('../src/platform/tasks');
    stopClock(this.time);
    this.passClock = moveClock;
    this.app = await start();
  }

  /** Lets time pass for app and server. A longer step makes a long time short, and what happens in it less exact. */
  async pass(ms: number, step = 50): Promise<void> {
    await settle();
    for (const end = this.time + ms; this.time < end; ) {
      this.time += step;
      this.passClock(step);
      for (const event of this.events.filter(({ time }) => time <= this.time)) {
        this.events.splice(this.events.indexOf(event), 1);
        event.happen();
      }
      await settle();
      if (this.storage.changes_left !== Number.POSITIVE_INFINITY) this.die();
    }
  }

  sent(path: string): Record<string, string>[] {
    return this.requests.filter(request => request.path === path).map(request => request.fields);
  }

  private die(): void {
    this.is_dead = true;
    this.storage.changes_left = 0;
    this.run++;
  }

  private fetch(address: string, { body, signal }: RequestInit): Promise<Response> {
    // After the last change that it could store, the app sends nothing either.
    if (this.storage.changes_left <= 0) return new Promise(() => {});
    const path = /\/Scripts\/(\w+)/.exec(address)![1]!;
    const fields = Object.fromEntries((body as URLSearchParams | undefined) ?? []);
    const fate = this.fateOf(path, fields);
    const request: Request = { path, fields, fate, answered: false };
    this.requests.push(request);
    const run = this.run;
    return new Promise((resolve, reject) => {
      signal?.addEventListener('abort', () => reject(new DOMException('Aborted', 'AbortError')));
      if (fate.breaks_after !== undefined)
        this.later(fate.breaks_after, () => run === this.run && reject(new TypeError('Failed to fetch')));
      if (fate.gives_up_after !== undefined)
        this.later(fate.gives_up_after, () => run === this.run && resolve(new Response('', { status: 504 })));
      this.later(fate.there, () => {
        // What hasn't arrived when its connection is closed never does.
        if (run !== this.run || signal?.aborted) return;
        const carryOut = () => {
          if (run !== this.run && !fate.outlives_app) return;
          const reply = fate.lost === 'request' ? undefined : this.answer(request);
          this.later(fate.back, () => {
            // An app that was closed hears nothing more.
            if (run !== this.run) return;
            if (reply && fate.lost !== 'reply') {
              request.answered = !signal?.aborted;
              if (fate.changes_before_death !== undefined)
                this.storage.changes_left = fate.changes_before_death;
              resolve(reply);
            } else if (fate.cut) reject(new TypeError('Failed to fetch'));
          });
        };
        if (fate.resent_after !== undefined) {
          this.later(fate.resent_after, () => run === this.run && resolve(this.answer(request)));
          this.later(fate.carried_out_after, () => this.answer(request));
        } else if (fate.carried_out_after) this.later(fate.carried_out_after, carryOut);
        else carryOut();
      });
    });
  }

  private later(delay = 20, happen: () => void): void {
    this.events.push({ time: this.time + delay, happen });
  }

  private answer({ path, fields, fate }: Request): Response {
    if (fate.sentence || fate.status) return new Response(fate.sentence, { status: fate.status });
    if (fate.page) {
      if (fate.page === 'taken') this.answer({ path, fields, fate: {}, answered: false });
      return new Response('<!doctype html><h1>We are back soon</h1>');
    }
    const endpoint = findEndpoint(path);
    if (!endpoint) return new Response('Unknown path', { status: 404 });
    try {
      return new Response(encodeReply(endpoint(new Call(this.world, fields, 'phone', new Date(this.time)))));
    } catch (error) {
      if (error instanceof Refusal) return new Response(error.message, { status: error.status });
      throw error;
    }
  }
}

/** Lets everything run that waits for no clock. */
function settle(): Promise<void> {
  return new Promise(resolve => setImmediate(resolve));
}
