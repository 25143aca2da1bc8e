import { setTimeout as pause } from 'node:timers/promises';
import type { CDPSession, Page } from 'playwright';

/** Where a finger comes down. */
export interface Spot {
  x: number;
  y: number;
}

/**
 * A real finger: it doesn't wait until the phone has heard of it. What a busy page hears late keeps the time at which it
 * was done.
 */
export class Finger {
  constructor(private readonly hand: CDPSession) {}

  static async on(page: Page): Promise<Finger> {
    return new Finger(await page.context().newCDPSession(page));
  }

  async tap(spot: Spot, held = 70): Promise<void> {
    this.touch('touchStart', spot);
    await pause(held);
    this.touch('touchEnd');
  }

  /** Turns the exercise cards in 100 ms: 1 leads to the next one, -1 to the one before. */
  async swipe(step: 1 | -1 = 1): Promise<void> {
    for (let part = 0; part <= 6; part++) {
      this.touch(part === 0 ? 'touchStart' : 'touchMove', { x: 195, y: 400 + step * (120 - part * 40) });
      await pause(16);
    }
    this.touch('touchEnd');
  }

  private touch(type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Spot[]): void {
    // The page may be gone when it would answer.
    this.hand.send('Input.dispatchTouchEvent', { type, touchPoints }).catch(() => {});
  }
}
