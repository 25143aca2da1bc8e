import type { HostileMode } from '../simulator/encode';
import type { LogEntry, LogQuery } from '../simulator/log';
import type { Partly } from '../simulator/merge';
import type { Rule } from '../simulator/rules';
import type { World } from '../simulator/world';

export type { LogEntry, Rule, World };

/** The switches of a running coaching server. */
export class Simulator {
  constructor(private readonly address: string) {}

  /** A fresh world with `state` merged in; rules, log, clock and hostile texts go back to normal. */
  async reset(state?: Partly<World>, now?: string | number): Promise<void> {
    await this.call('POST', 'reset', { state, now });
  }

  state(): Promise<World> {
    return this.call('GET', 'state');
  }

  /** Merges a part into the world: accounts by `user_id`, preferences by `type`; null takes a value out. */
  patch(state: Partly<World>): Promise<World> {
    return this.call('PATCH', 'state', state);
  }

  /** Gives an account twelve weeks of workouts, foods, steps, sleep and weight before today. */
  async past(user_id = 100001): Promise<void> {
    await this.call('POST', 'past', { user_id: user_id });
  }

  /** Sets the server's time, which then runs on; null is real time. */
  async clock(now: string | number | null): Promise<void> {
    await this.call('POST', 'clock', { now });
  }

  /** Adds a rule and tells its id; the newest one that matches a request wins. */
  async rule(rule: Rule): Promise<number> {
    const { id } = await this.call<{ id: number }>('POST', 'rules', rule);
    return id;
  }

  /** Ends one rule, or all of them. */
  async removeRule(id?: number): Promise<void> {
    await this.call('DELETE', id === undefined ? 'rules' : `rules/${id}`);
  }

  /** The requests whose replies are held, in order of arrival. */
  held(): Promise<LogEntry[]> {
    return this.call('GET', 'held');
  }

  /** Answers one held request by the `n` of its entry, or all. */
  async release(id?: number): Promise<void> {
    await this.call('POST', 'release', { id });
  }

  /** What came in. With `count` it waits until so many match, and rejects at the time-out. */
  log(query: LogQuery = {}): Promise<LogEntry[]> {
    const sent = Object.entries(query).filter(([, value]) => value !== undefined);
    return this.call('GET', `log?${new URLSearchParams(sent.map(([name, value]) => [name, String(value)]))}`);
  }

  async hostile(mode: HostileMode): Promise<void> {
    await this.call('POST', 'hostile', { mode });
  }

  private async call<Result>(method: string, path: string, body?: unknown): Promise<Result> {
    const reply = await fetch(new URL(`/__simulator/${path}`, this.address), {
      method,
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const result = (await reply.json()) as Result & { error?: string };
    if (!reply.ok) throw new Error(`${method} ${path}: ${result.error}`);
    return result;
  }
}
