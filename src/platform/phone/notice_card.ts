import './notice_card.css';
import { markup, richText } from '../markup';
import { RestartableTask } from '../tasks';
import { mayShowNotices, showNotice, type WaitingNotification } from './notices';

/** So long it stays in sight, in ms. */
const patience = 12_000;
/** So far a finger wipes it away, in px. */
const wipe = 32;

let shown: HTMLElement | undefined;
const leave = new RestartableTask(() => shown?.remove(), patience);

/** Shows a reminder outside the page, where the user allows that. */
export function showReminder(reminder: WaitingNotification, onTap: () => void): void {
  if (mayShowNotices()) showNotice(reminder, onTap);
  else showCard(reminder, onTap);
}

/** Shows it at the top edge of the page: to be tapped or wiped away. */
function showCard({ title, text, icon, progress }: WaitingNotification, onTap: () => void): void {
  shown?.remove();
  const card = document.createElement('div');
  shown = card;
  card.className = 'notice_card';
  card.role = 'alert';
  card.innerHTML = markup`<button type="button" class="notice_open">
      <img src="${icon || 'resources/images/system_icons/app_icon.png'}" alt="">
      <b>${title || document.title}</b><span>${text}</span>
      ${progress !== undefined && markup`<progress value="${progress}" max="100"></progress>`}
    </button>
    <button type="button" class="notice_wipe" aria-label="${richText('buttons_close')}">\u00d7</button>`.text;
  card.addEventListener('click', event => {
    card.remove();
    if ((event.target as Element).closest('.notice_open')) onTap();
  });
  followFinger(card);
  document.body.append(card);
  waitUntilSeen();
}

/** A user who comes back to the page after hours still finds it. */
function waitUntilSeen(): void {
  leave.cancel();
  if (document.hidden) document.addEventListener('visibilitychange', waitUntilSeen, { once: true });
  else leave.start();
}

function followFinger(card: HTMLElement): void {
  let start: PointerEvent | undefined;
  card.addEventListener('pointerdown', event => {
    start = event;
  });
  card.addEventListener('pointermove', event => {
    if (!start || event.buttons === 0) return;
    const [x, y] = [event.clientX - start.clientX, Math.min(0, event.clientY - start.clientY)];
    card.style.translate = Math.abs(x) > -y ? `${x}px` : `0 ${y}px`;
    if (Math.hypot(x, y) < wipe) return;
    start = undefined;
    card.inert = true;
    const way_out = Math.abs(x) > -y ? `${Math.sign(x) * 120}% 0` : '0 -150%';
    card.animate({ translate: way_out }, 125).onfinish = () => card.remove();
  });
  card.addEventListener('pointerup', () => {
    start = undefined;
    card.style.translate = '';
  });
}
