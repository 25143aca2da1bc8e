/*
 * Ticks the first of two sets of today's only exercise, then opens the training history and
 * expects a full bar and a note for today without a restart.
 */
import { formatYmd } from '../src/platform/dates';
import { atRest, inFront, signed_in, walk } from './walk';

const today = formatYmd(new Date());
const press = {
  ex_ord: 1,
  ex_id: 7,
  ex_name: 'Press',
  protocol_type: 'set_rep' as const,
  protocol: {
    1: { recorded: '0', reps: '10', weight: '45' },
    2: { recorded: '0', reps: '10', weight: '45' },
  },
  rest: 1,
};

walk('a set is in the charts as soon as it is ticked', async ({ app }) => {
  // The day is filed under the same key that the page will ask for, so it has to be seeded before
  // the page opens.
  await app.simulator.reset({ accounts: [{ user_id: 100001, days: { [today]: { exercises: [press] } } }] });
  const page = await app.open({ storage: signed_in });
  await page.locator('#get_started_button').tap();
  await atRest(page);
  await inFront(page, '.completed_button').first().tap();
  await page.locator('#more_context_button').tap();
  await page.locator('#category_number_train').tap();
  const history = page.locator('.history.train');
  await history.locator('.history_bars [style*="1.000"]').waitFor();
  await history.locator('.history_day').last().tap();
  await page.locator('.history_note', { hasText: '1 min Today' }).waitFor();
});
