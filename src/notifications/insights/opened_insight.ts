import { QVApp } from '../../app';
import { phone } from '../../platform/phone';
import {
  type Component,
  Container,
  type Description,
  find,
  page_duration,
  page_easing,
  page_easing_reversed,
  type RowTouch,
  the,
  wantsCalm,
} from '../../platform/screen';
import { after } from '../../platform/tasks';
import { primer_reminder } from '../taps';
import { insightCard } from './insight_card';
import { course_template } from './insight_order';
import { wholeInsight } from './insight_text';

let growth: Animation[] = [];

const theOpened = () => find('notification_expanded_list_panel', Container);

/** Lets a cut insight grow from its place over the whole list. */
export function openInsight({ row, record }: RowTouch): void {
  const screen = find('contextmenu', Container);
  const card = row.querySelector('.insight_card');
  if (!screen || !card || !row.querySelector('.read_more:not(.q-again)')) return;
  theOpened()?.destroy();
  const insight = record.data();
  // The picture of the first one stands right above, on the tab.
  const look = row.previousElementSibling?.matches('.q-item') ? insight : { ...insight, icon: '' };
  const over_all = { laid_over: true, full_screen: true } as const;
  const page: Description = {
    ...over_all,
    cls: 'expanded_insight_page insight_page',
    layout: 'vertical',
    items: [
      QVApp.ui.contextBar({ id: 'notifications_back_button' }, { handler: closeInsight }),
      {
        id: 'expanded_insight',
        flex: 1,
        scroll: 'vertical',
        items: [{ content: insightCard(look, wholeInsight(insight), card.className) }],
      },
    ],
  };
  const opened = screen.add({
    ...over_all,
    id: 'notification_expanded_list_panel',
    items: [{ ...over_all, cls: 'expanded_insight_frame', items: [page] }],
  }) as Container;
  grow(opened, card);
  QVApp.net.reportUsage('notifications', 'show_details', insight.type);
  if (insight.template_id === course_template) phone.notifications.cancel(primer_reminder);
}

/**
 * The panel cuts off what is above the card, its frame what is below, and both open up. Only whole layers move, so the
 * browser paints nothing anew. As long as it is small, it fades between the card and itself, which look different.
 */
function grow(opened: Container, card: Element): void {
  const whole = opened.element.getBoundingClientRect();
  const from = card.getBoundingClientRect();
  const text = opened.query('.expanded_insight_page .insight_card')!;
  const above = from.top - whole.top;
  const below = from.bottom - whole.bottom;
  const slide = (way: number) => ({ transform: [`translateY(${way}px)`, 'none'] });
  const changes: [HTMLElement, PropertyIndexedKeyframes][] = [
    [opened.element, slide(above)],
    [opened.query('.expanded_insight_frame')!, slide(below - above)],
    [opened.query('.expanded_insight_page')!, slide(-below)],
    [text, slide(from.top - text.getBoundingClientRect().top)],
    [opened.element, { opacity: [0, 1, 1], offset: [0, 0.4, 1] }],
  ];
  growth = changes.map(([element, frames]) =>
    element.animate(frames, { duration: growthLength(), easing: page_easing, fill: 'both' }),
  );
}

function growthLength(): number {
  return wantsCalm() ? 1 : page_duration;
}

let closing: Component | undefined;

/** Lets the open insight shrink back to its place in the list. */
export function closeInsight(): void {
  const opened = theOpened();
  if (!opened || opened === closing) return;
  closing = opened;
  the('expanded_insight', Container).scrollTo({ top: 0 });
  for (const motion of growth) {
    // The same way back, as quick at its start. One that is still under way turns round where it is.
    if (motion.playState === 'finished') motion.effect!.updateTiming({ easing: page_easing_reversed });
    motion.reverse();
  }
  after(growthLength(), () => opened.destroy());
}
