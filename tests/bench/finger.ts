import type { CDPSession } from 'playwright';

/** A finger that moves up and down in the middle of the screen, as quickly as it is told to. */
export const fingerOn =
  (session: CDPSession) => (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x: 195, y }] });
