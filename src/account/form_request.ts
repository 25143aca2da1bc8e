import { QVApp } from '../app';
import { isSignedOut } from '../common/device';
import { endBusy, showBusy } from '../common/screen/busy_mask';
import type { Reply } from '../platform/http';
import { after } from '../platform/tasks';

/** So long the busy mask gets to show before the work begins, in ms. */
const mask_delay = 50;

/** What the server says of the form; empty where that is neither a word nor a number. */
export function readVerdict(reply: string): string {
  const verdict = QVApp.net.decodeReply(reply);
  return typeof verdict === 'string' || typeof verdict === 'number' ? String(verdict) : '';
}

/** Posts what was entered in the form. Until the reply is there, the form is covered. */
export async function postFromForm(...request: Parameters<typeof QVApp.net.post>): Promise<Reply> {
  const area = isSignedOut() ? 'register_tab' : 'login_sheet';
  showBusy(area);
  await new Promise<void>(resolve => after(mask_delay, resolve));
  const reply = await QVApp.net.post(...request);
  endBusy(area);
  return reply;
}
