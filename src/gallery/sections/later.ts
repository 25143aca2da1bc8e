/*
 * Shows what stands in for content that is still loading, with loads that never end, take two
 * seconds, end at once, fill a sheet, or fail at first.
 */
import { type Component, later, viewport } from '../../platform/screen';
import type { Section } from '../section';

const gym = { content: 'Power rack, bench, dumbbells up to 30 kg', style: 'padding: 16px' };
const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));

const ends_at_a_tap = { tap: (sheet: Component) => sheet.hide() };
let tries = 0;

export const section: Section = {
  'On its way': later(() => new Promise(() => {}), { min_height: 160 }),
  'After two seconds': later(() => wait(2000).then(() => gym), { min_height: 160 }),
  'Too quick to be noticed': later(async () => gym),
  'A whole sheet': () => {
    const load = () =>
      wait(1000).then(() => ({ type: 'sheet.fullscreen' as const, ...gym, listeners: ends_at_a_tap }));
    viewport.add(later(load, { laid_over: true, full_screen: true }));
  },
  'A second try helps': later(
    async () => {
      await wait(500);
      // `tries++` compares before it counts: the first load sees 0 and throws, the second sees 1
      // and gets the content.
      if (tries++ === 0) throw new Error('Shown on purpose');
      return gym;
    },
    { min_height: 160 },
  ),
};
