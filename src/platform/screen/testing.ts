import '../../styles/tokens.css';
import './screen.css';
import { afterEach, beforeEach } from 'vitest';
import { clearStored } from '../storage';
import { resetClock } from '../tasks';
import { defineBaseClasses, startScreen, viewport } from './index';

// Every screen test starts on an empty screen in real time, with nothing stored. The text of a key is the key itself.
defineBaseClasses();
beforeEach(() => {
  clearStored();
  globalThis.s = new Proxy({}, { get: (_, key) => String(key) });
  startScreen();
});
afterEach(() => {
  viewport.destroy();
  resetClock();
});
