import { QVApp } from '../app';
import { find } from '../platform/screen';
import { type DashboardData, takeInCharts } from './dashboard_data';
import { downloadCharts } from './index';

let newest = 0;
let last_reply = '';
/** A reply is on its way. */
export let is_downloading = false;

/** Fetches the data of all charts. True when others have come than before. */
export async function download(): Promise<boolean> {
  const mine = ++newest;
  is_downloading = true;
  // What was logged just now is to be seen just now.
  await QVApp.net.whenWritesArrived();
  const text = await request();
  if (mine !== newest) return false;
  is_downloading = false;
  // A user who looks at the charts sees there later what the server doesn't have yet.
  const is_complete = text !== undefined && !QVApp.net.hasUnsentWrites();
  if (!is_complete && find('dashboard')) QVApp.net.whenServerIsWell(downloadCharts);
  if (text === undefined || text === last_reply) return false;
  last_reply = text;
  takeInCharts(JSON.parse(text).dashboard_data);
  return true;
}

/** The text of a good reply; a page of an error that claims to be one counts as a failure. */
async function request(): Promise<string | undefined> {
  const { postWithRetry, commonFields } = QVApp.net;
  const retry = { counter: 'download_dashboard_data', isAnswer: holdsCharts } as const;
  const { ok, text } = await postWithRetry('dashboard_data_wenlo', commonFields, retry);
  return ok ? text.replaceAll('plyometric', 'speed') : undefined;
}

function holdsCharts(text: string): boolean {
  const reply = QVApp.net.decodeReply(text) as { dashboard_data?: DashboardData } | null;
  const data = reply?.dashboard_data;
  return typeof data === 'object' && data !== null && !Array.isArray(data);
}
