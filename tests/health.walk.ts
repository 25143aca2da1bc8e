/*
 * Feeds a simulated phone from a page of its own and checks what the app beside it makes of that:
 * a short night, sets ticked on a watch, a tap on a reminder. Both pages share one browser context
 * and so its storage, which is why the phone can go on while the app is closed. The results are
 * read in the app's page and in the server's state.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { formatYmd } from '../src/platform/dates';
import { type App, walk } from './walk';

/**
 * Exists in the simulator's page only, so it is called inside `phone.evaluate`.
 */
declare const simulated_phone: {
  health(known: object): Promise<void>;
  watch(step: string): void;
  tap(id: string): Promise<void>;
};

const signed_in = { session: '100001', ab_test_type: 'settled' };
/**
 * Counts over all of today's exercises, and takes both 1 and "1" as recorded. It throws if the
 * account has no workout today.
 */
const recordedSets = async (app: App) => {
  const { exercises } = (await app.simulator.state()).accounts[0]!.days[formatYmd(new Date())]!;
  const sets = exercises!.flatMap(({ protocol }) => Object.values(protocol));
  return sets.filter(({ recorded }) => Number(recorded) === 1).length;
};

/** The page from which the phone itself is fed; the app opens beside it. */
const openPhone = (app: App, storage: Record<string, string> = signed_in) =>
  app.open({ path: '/__simulator/', storage });

async function openApp(phone: Page): Promise<Page> {
  const page = await phone.context().newPage();
  await page.goto('/');
  return page;
}

walk('after a short night the workout is lighter and says why; an account is asked once', async ({ app }) => {
  const phone = await openPhone(app);
  const sleep_record = JSON.stringify({ [formatYmd(new Date())]: 240 });
  const path = 'stringtest_healthdata_save_bulk';
  // The first upload is kept by the server but its reply is lost, so the app has to send the same
  // night again. The 240 are minutes, the 4 hours of the message.
  await app.simulator.rule({ path, when: { sleep_record }, times: 1, then: 'cut', apply: true });
  await phone.evaluate(() => simulated_phone.health({ sleep: { today: 240 } }));
  const page = await openApp(phone);
  const box = page.locator('dialog.q-box');
  await box.getByRole('button', { name: 'Yes' }).tap({ timeout: 20_000 });
  await box.getByText('You slept only 4 hours').waitFor();
  const uploads = await app.simulator.log({ path });
  expect(uploads.at(-1)!.json.sleep_record).toEqual({ [formatYmd(new Date())]: 240 });

  const other = await app.open({ storage: signed_in });
  await other.waitForFunction(() => localStorage.getItem('healthkit_authorized') === 'true');
  // No box is there at first either, so the count means something only after the question has had
  // time to come.
  await other.waitForTimeout(1500);
  expect(await other.locator('dialog.q-box').count()).toBe(0);
});

walk('a watch holds the phone, and its sets arrive, also when the app was closed', async ({ app }) => {
  const phone = await openPhone(app, { ...signed_in, healthkit_authorized: 'true' });
  const watch = (...steps: string[]) =>
    phone.evaluate(all => {
      for (const step of all) simulated_phone.watch(step);
    }, steps);
  let page = await openApp(phone);
  await page.locator('#get_started_button').waitFor();
  await watch('connect');
  // The workout must have reached the watch before it runs.
  await phone.waitForFunction(() => localStorage.getItem('simulated_watch')!.includes('ex_ord'));
  await watch('run');
  await page.locator('#stop_blocking_phone').tap();
  await page.locator('#block_phone_mask').waitFor({ state: 'detached' });
  await watch('tick', 'hand_over');
  await expect.poll(() => recordedSets(app)).toBe(1);
  await page.close();
  await watch('tick', 'tick');
  page = await openApp(phone);
  // The two sets ticked while the app was closed join the first one: 1 + 2 = 3, with none counted
  // twice.
  await expect.poll(() => recordedSets(app), { timeout: 15_000 }).toBe(3);
});

walk(
  'a tap on the reminder of the intro lessons opens them, although the app was closed',
  async ({ app }) => {
    const phone = await openPhone(app, { ...signed_in, healthkit_authorized: 'true' });
    // Listens before the tap, as the app's page may open before the call returns.
    const opened = phone.waitForEvent('popup');
    await phone.evaluate(() => simulated_phone.tap('6'));
    await (await opened).getByText('This is a short course').waitFor();
  },
);
