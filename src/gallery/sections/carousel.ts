/*
 * Shows a carousel across, down, and with pages taller than itself, each with freshly made
 * coloured pages.
 */
import type { Description } from '../../platform/screen';
import type { Section } from '../section';

function pages(...colours: string[]): Description[] {
  return colours.map((colour, place) => ({
    content: String(place + 1),
    style: `background: var(${colour}); padding: var(--space-6); font-size: var(--text-number-big)`,
  }));
}

const colours = ['--blue-pale', '--orange-pale', '--red-pale'];

/**
 * In the last entry a page of 900 stands in a carousel of 160, so each wrapper has something to
 * scroll.
 */
export const section: Section = {
  Horizontal: { type: 'carousel', height: 160, items: pages(...colours) },
  Vertical: { type: 'carousel', direction: 'vertical', height: 160, items: pages(...colours) },
  'Pages that scroll across': {
    type: 'carousel',
    height: 160,
    items: pages(...colours).map(page => ({ scroll: 'vertical', items: [{ ...page, height: 900 }] })),
  },
};
