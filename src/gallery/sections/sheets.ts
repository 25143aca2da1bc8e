import { viewport } from '../../platform/screen';
import { loadToolbar, showProtocolBlockedMessage, showTimerBlockedMessage } from '../../ui';
import type { Section } from '../section';

export const section: Section = {
  'Whole screen': () =>
    void viewport.add({
      type: 'sheet.fullscreen',
      id: 'gallery_sheet',
      items: [loadToolbar('gallery_sheet', 'Terms'), { content: 'Everything in here', padding: 16 }],
    }),
  'Timer still runs': showTimerBlockedMessage,
  'Set is being edited': showProtocolBlockedMessage,
};
