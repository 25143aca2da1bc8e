import { now, RestartableTask } from '../tasks';
import { inNativeStore } from './native_store';
import { showReminder } from './notice_card';
import type { WaitingNotification } from './notices';
import { tapNotification } from './notifications';

/** So long, in ms, a clock that was set or a phone that slept may hold up a notice. */
const longest_wait = 60_000;

const watch = new RestartableTask(() => void showDue());
let is_watching = false;

export async function keep(waiting: WaitingNotification): Promise<void> {
  follow();
  await inNativeStore('notifications', table => table.put(waiting)).then(() => watch.start(0), ignore);
}

export function all(): Promise<WaitingNotification[]> {
  return inNativeStore<WaitingNotification[]>('notifications', table => table.getAll());
}

/** Waits for the next notice from now on. One that fell due before isn't shown any more, but a tap on it still counts. */
export function follow(): void {
  if (is_watching) return;
  is_watching = true;
  navigator.serviceWorker?.addEventListener('message', ({ data }) => {
    if (data?.tapped) tapNotification(data.tapped);
  });
  followSimulatedPhone();
  void take(isDue).then(earlier => {
    for (const notice of earlier) if (notice.is_tapped) tapNotification(notice);
    watch.start(0);
  }, ignore);
}

/** The page from which the phone can be used, too, tells of taps; without an answer it opens the app. */
function followSimulatedPhone(): void {
  const channel = new BroadcastChannel('phone');
  channel.onmessage = ({ data }) => {
    if (!data.tapped) return;
    channel.postMessage({ heard: data.tapped.id });
    tapNotification(data.tapped);
  };
}

/** A browser that keeps nothing for the app reminds of nothing. */
function ignore(): void {}

function isDue({ time }: WaitingNotification): boolean {
  return time <= now();
}

/** Takes out those that are wanted. Of several open pages only one gets each. */
export async function take(
  isWanted: (waiting: WaitingNotification) => boolean,
): Promise<WaitingNotification[]> {
  const taken: WaitingNotification[] = [];
  await inNativeStore<WaitingNotification[]>('notifications', table => {
    const all = table.getAll();
    all.addEventListener('success', () => {
      taken.push(...all.result.filter(isWanted));
      for (const { id } of taken) table.delete(id);
    });
    return all;
  });
  return taken;
}

async function showDue(): Promise<void> {
  for (const notice of await take(isDue)) showReminder(notice, () => tapNotification(notice));
  const times = (await all()).map(({ time }) => time);
  if (times.length > 0) watch.start(Math.min(longest_wait, Math.min(...times) - now()));
}
