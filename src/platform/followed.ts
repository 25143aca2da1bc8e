import { guarded } from './guarded';
import { after } from './tasks';

type Follower<Value> = (now: Value, before: Value) => void;

/** A value that tells its followers of each change. One that throws holds up no other. */
export class Followed<Value> {
  private readonly followers = new Set<Follower<Value>>();

  constructor(private value: Value) {}

  get now(): Value {
    return this.value;
  }

  /** Takes the value a step on. The same one again is no change. */
  readonly change = (step: (before: Value) => Value): void => {
    const before = this.value;
    const now = step(before);
    if (now === before) return;
    this.value = now;
    for (const follower of [...this.followers]) guarded(() => follower(now, before));
  };

  /** Gives the way to stop: `destroy: value.follow(draw)` follows it for as long as a component lives. */
  readonly follow = (follower: Follower<Value>): (() => void) => {
    this.followers.add(follower);
    return () => this.followers.delete(follower);
  };

  /** Runs at once, or when the value is like that after a change and all that came with it. */
  readonly when = (isReady: (now: Value) => boolean, run: () => void): void => {
    if (isReady(this.value)) return run();
    const stop = this.follow(() => {
      stop();
      after(0, () => this.when(isReady, run));
    });
  };
}

/** The step of a value that only counts how often something has changed. */
export const onceMore = (times: number): number => times + 1;
