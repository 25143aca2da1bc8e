import { scriptAddress } from '../common/server';
import { guarded } from '../platform/guarded';
import { type Reply, send } from '../platform/http';
import { noteLineBack } from '../platform/missing_files';
import { phone } from '../platform/phone';
import { after, RestartableTask, steadyTime } from '../platform/tasks';

/** Hears of the line to the server. */
interface LineFollower {
  /** A request was accepted. */
  accepted(): void;
  changed(line: 'offline' | 'back_online'): void;
}

let follower: LineFollower | undefined;

/** To be called at launch. */
export function followLine(given: LineFollower): void {
  follower = given;
}

const probe_again_delay = 5000;
/** The longer the server is away, the more rarely it is asked, unless the user is active: after a share of that time. */
const share_of_absence = 0.2;
const longest_probe_delay = 60_000;
/** A line that comes and goes asks for what waits no more often, in ms. */
const returns_apart = 15_000;

let pinged_sites_completed = true;
let pinged_sites_working = true;
/** The event "offline" was logged, and "back_online" is still due. */
let sqm_log_network_offline = false;
const probe_again = new RestartableTask(probeServer, probe_again_delay);

/** How many requests the server has answered. */
let answers = 0;
let last_question = Number.NEGATIVE_INFINITY;
/** Since when the server hasn't answered, or the user has been active without it. */
let away_since = 0;

/** Asks the coaching server whether it can be reached, unless that question is still out. */
export function probeServer(): void {
  if (!pinged_sites_completed) return;
  pinged_sites_completed = false;
  pinged_sites_working = true;
  last_question = steadyTime();
  const answers_before = answers;
  void serverAnswers().then(is_there => {
    pinged_sites_completed = true;
    if (is_there) noteReachable();
    else if (answers === answers_before) noteUnreachable();
    // It has answered something else meanwhile: only the next question tells.
    else probe_again.start();
  });
}

/**
 * Asks after a failed request. Many fail at once, and further ones say nothing new: the next question then waits until
 * it would be due anyhow.
 */
export function probeAfterFailure(): void {
  if (probe_again.isPending) return;
  const pause = last_question + probe_again_delay - steadyTime();
  if (pause > 0) probe_again.start(pause);
  else probeServer();
}

/** Takes note of a reply. Any answer says that the server is there, also one with an error status. */
export function noteReply({ ok, status }: Reply): void {
  if (status === 0) return;
  answers++;
  if (sqm_log_network_offline) noteReachable();
  if (ok) follower?.accepted();
}

/** Whether the server answers at this moment. Any answer will do, also one with an error status. */
export async function serverAnswers(): Promise<boolean> {
  const rand = Math.floor(Math.random() * 1_000_000_000);
  const address = `${scriptAddress('server_check')}?rand=${rand}`;
  const { status } = await send(address, { method: 'HEAD', credentials: false });
  return status > 0;
}

/** The next question doesn't wait where the user does something, or the phone has a network again. */
const signs = ['pointerdown', 'keydown', 'online'];

function askAtSign({ type }: Event): void {
  // A network that is just back may still fail at first.
  away_since = steadyTime();
  if (type === 'online' || steadyTime() - last_question > probe_again_delay) probeServer();
}

function noteUnreachable(): void {
  pinged_sites_working = false;
  if (!sqm_log_network_offline) noteAway();
  const delay = Math.max(probe_again_delay, share_of_absence * (steadyTime() - away_since));
  probe_again.start(Math.min(longest_probe_delay, delay));
}

function noteAway(): void {
  sqm_log_network_offline = true;
  away_since = steadyTime();
  for (const sign of signs) window.addEventListener(sign, askAtSign, true);
  follower?.changed('offline');
}

function noteReachable(): void {
  const was_away = sqm_log_network_offline;
  sqm_log_network_offline = false;
  for (const sign of signs) window.removeEventListener(sign, askAtSign, true);
  pinged_sites_working = true;
  probe_again.cancel();
  if (!was_away) return;
  follower?.changed('back_online');
  noteLineBack();
  if (!run_waiting.isPending)
    run_waiting.start(Math.min(returns_apart, last_return + returns_apart - steadyTime()));
}

/** What stands where the connection is missing. */
const waiting = new Set<() => void>();
let last_return = 0;
const run_waiting = new RestartableTask(() => {
  // Gone again meanwhile: the next return starts it anew.
  if (sqm_log_network_offline) return;
  last_return = steadyTime();
  const due = [...waiting];
  waiting.clear();
  for (const run of due) guarded(run);
});

/** Runs a function once when the server answers again, after a time in which it didn't. */
export function whenServerIsBack(run: () => void): void {
  waiting.add(run);
  probeServer();
}

/** The pauses before a download that fails alone, in ms. */
const lone_pauses = { first: 8000, longest: 600_000 };
const lone_failures = new Map<() => void, { pause: number; time: number }>();

/**
 * The same for what comes without a word. It may also have failed alone, while the server answered all else: then it is
 * asked for after a pause, which grows from failure to failure.
 */
export function whenServerIsWell(run: () => void): void {
  const is_due = waiting.has(run);
  // Where nothing has answered, the server is being asked already, unless the phone had no network to ask it.
  waiting.add(run);
  if (!isOnline()) probeServer();
  if (is_due) return;
  const last = lone_failures.get(run);
  const time = steadyTime();
  const has_failed_again = last && time - last.time < last.pause + longest_probe_delay;
  const pause = has_failed_again ? Math.min(lone_pauses.longest, 2 * last.pause) : lone_pauses.first;
  lone_failures.set(run, { pause, time });
  after(pause, () => {
    if (!sqm_log_network_offline && waiting.delete(run)) run();
  });
}

/** Whether the server is known not to answer: as soon as it does, followers hear of it. */
export const isServerAway = (): boolean => sqm_log_network_offline;

/** Whether the app counts as online: the phone is connected, and the server answered when last asked. */
export function isOnline(): boolean {
  return phone.network.type !== 'none' && pinged_sites_working;
}
