/*
 * Shows what is laid over other content: a sheet, a busy mask and a floating panel. The same
 * `sheet` description serves twice, once inside a container of limited height and once added to
 * the viewport.
 */
import { loading_indicator } from '../../common/screen/constants';
import { markup } from '../../platform/markup';
import { create, type Description, mask, viewport } from '../../platform/screen';
import { FloatingPanel } from '../../platform/screen/floating_panel';
import { sheetBar } from '../../ui';
import type { Section } from '../section';

const sheet: Description = {
  type: 'sheet.fullscreen',
  items: [sheetBar('gallery_sheet', 'Terms'), { content: 'Everything in here', style: 'padding: 16px' }],
};

export const section: Section = {
  'Over its container': { cls: 'stage', height: 200, items: [{ ...sheet, hidden: false }] },
  'How one comes and goes': () => void viewport.add({ ...sheet, id: 'gallery_sheet' }),
  'Busy mask': {
    cls: 'stage',
    height: 160,
    style: 'padding: 16px',
    content: 'What lies beneath can be seen, but not touched.',
    listeners: {
      // The mask needs the component it covers, so it is put on from the listener that receives
      // it.
      initialize: stage => mask(stage, markup`<div class="busy_mask">${loading_indicator}</div>`),
    },
  },
  'Floating panel': {
    type: 'button',
    text: 'Open',
    // A new panel is created at each tap.
    handler: button =>
      create(FloatingPanel, {
        width: 200,
        style: 'padding: 16px',
        content: 'Stands beside what opened it; a tap ends it.',
        listeners: { tap: panel => panel.hide() },
      }).showBy(button),
  },
};
