import '../../styles/tokens.css';
import './screen.css';
import { afterEach, beforeEach } from 'vitest';
import { resetClock } from '../tasks';
import { defineBaseClasses, startScreen, viewport } from './index';

// Every screen test starts on an empty screen in real time.
defineBaseClasses();
beforeEach(() => void startScreen());
afterEach(() => {
  viewport.destroy();
  resetClock();
});
