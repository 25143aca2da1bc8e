import { followLine } from './connection';
import { followOtherTab, replayWrites, tryTroubled } from './offline_queue';
import { reportUsage } from './usage_events';

/** Has what waits go on when the server answers, and follows what other tabs make. */
export function startLink(): void {
  followLine({
    accepted: tryTroubled,
    changed(line) {
      if (line === 'back_online') replayWrites();
      reportUsage('network', line);
    },
  });
  window.addEventListener('storage', followOtherTab);
}
