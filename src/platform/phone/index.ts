import { LateCode } from '../late_code';
import { type AppEvent, app, raiseAppEvent } from './app';
import { device } from './device';
import { emptyNativeStore } from './native_store';
import { network } from './network';
import type { Notice } from './notices';
import { notifications, tapNotification } from './notifications';
import { plugins } from './plugins';
import { report } from './report';
import { store } from './store';
import { for_tests, offerDriver } from './test_driver';
import { watchkit as watch_bridge } from './watchkit';

export type { LocalNotification } from './notifications';

/**
 * What the app gets from the phone. A call returns at once and throws nothing; of its callbacks at most one runs, once,
 * after the call has returned. Few screens need `audio`, `browser`, `credentials`, `google`, `health`, `share` and `timer`:
 * they import those from the files of that name.
 */
export const phone = {
  app,
  device,
  network,
  notifications,
  plugins,
  report,
  store,
};

declare global {
  /** The bridge to a watch. It is there from the page's first script on, plug-ins or not. */
  var watchkit: typeof watch_bridge;
}

globalThis.watchkit = watch_bridge;

if (for_tests) {
  const { startPage } = new LateCode(() => import('./browser')).whenThere;
  offerDriver({
    raise(event, value) {
      if (event === 'tap') tapNotification(value as Notice);
      else if (event === 'page') startPage(String(value));
      else raiseAppEvent(event as AppEvent);
    },
    reset: emptyNativeStore,
  });
}
