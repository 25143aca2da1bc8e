import { QVApp } from '../app';
import type { Content, Markup } from '../platform/markup';
import type { Description } from '../platform/screen';

/**
 * The line in which the questionnaire says what an answer does to the plan: the picture of the answer, and a text.
 * The banner's own code makes the items for insights.
 */
export function loadNotificationBannerItem(
  i: 'status',
  _sub_type: unknown,
  text: Content,
  type: string,
  value: string,
): [item: Description, markup: Markup | undefined] {
  const item: Description = {
    id: `new_notification_${i}`,
    cls: 'new_notification plan_change_notification',
    layout: 'horizontal',
    align: 'center',
    pack: 'center',
    own: { type, text: value },
    items: [
      {
        type: 'component',
        id: `notification_icon_${i}`,
        cls: 'notification_icon',
        content: QVApp.onboarding.getProjectedPlanIcon(type, value, true, 750) || '',
      },
      { type: 'component', id: `notification_text_${i}`, cls: 'notification_text', content: text },
    ],
  };
  return [item, undefined];
}
