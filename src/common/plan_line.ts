import type { Content, Markup } from '../platform/markup';
import type { Description } from '../platform/screen';

interface PlanChange {
  /** The answer that changes the plan. */
  type: string;
  text: string;
  picture: Markup | '';
  title: Content;
}

/**
 * The line in which the questionnaire says what an answer does to the plan: the picture of the answer, and a text.
 * The notifications show it in their banner; the questionnaire and the preferences keep it up to date.
 */
export function loadNotificationBannerItem({ type, text, picture, title }: PlanChange): Description {
  return {
    id: 'new_notification_status',
    cls: 'new_notification plan_change_notification',
    layout: 'horizontal',
    align: 'center',
    pack: 'center',
    own: { type, text },
    items: [
      { type: 'component', id: 'notification_icon_status', cls: 'notification_icon', content: picture },
      { type: 'component', id: 'notification_text_status', cls: 'notification_text', content: title },
    ],
  };
}
