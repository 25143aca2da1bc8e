/*
 * Shows cards of which one is active, and frames that load an address, once with a page of the
 * gallery and once with one that cannot be reached.
 */
import type { Description } from '../../platform/screen';
import { PageFrame } from '../../platform/screen/page_frame';
import type { Section } from '../section';

const page = (name: string): Description => ({
  content: name,
  style: 'display: grid; place-items: center; background: var(--blue-pale)',
});

/**
 * The remainder leads back to the start: from place 2, (2 + 1) % 3 is 0.
 */
export const section: Section = {
  'One page at a time; a tap shows the next': {
    layout: 'card',
    height: 120,
    items: [page('One'), page('Two'), page('Three')],
    listeners: { tap: cards => cards.setActive((cards.activeIndex + 1) % 3) },
  },
  "A page of the server's": {
    height: 200,
    items: [{ type: PageFrame, address: '/gallery.html?section=buttons', title: 'Buttons' }],
    layout: 'fit',
  },
  'A page that cannot be had': {
    height: 200,
    items: [{ type: PageFrame, address: 'https://localhost:1/', title: 'Nothing' }],
    layout: 'fit',
  },
};
