/** How smoothly one projected plan turns into the next on a slow phone's processor. */
import type { Browser } from 'playwright';
import type { ExerciseInfo } from '../../src/training/session/exercises';
import { openPhone } from './accounts';
import { framesPerSecond, watchFrames } from './frames';
import { type Figures, slowDown } from './slowed';

/** Runs in the page: a plan of 40 exercises, numbered from the given one, comes from the server. */
async function receivePlan(first_id: number): Promise<void> {
  // The path sits in a variable typed as plain string, so the compiler doesn't resolve it. The
  // page's own browser fetches the module at run time, and the typeof import gives back its types.
  const data: string = '/src/platform/data/index.ts';
  const { findStore }: typeof import('../../src/platform/data') = await import(data);
  // Places 0 to 39 in eights give five days: place 7 is still in day_0, place 8 begins day_1 and
  // place 39 falls in day_4.
  const exercises = Array.from({ length: 40 }, (_, place) => ({
    ex_index: place + 1,
    ex_id: first_id + place,
    img_url: String(first_id + place),
    protocol_summary: `${first_id} x 10`,
    day_of_week: `day_${Math.floor(place / 8)}`,
    day_of_week_display: `Day ${Math.floor(place / 8)}`,
  }));
  findStore<ExerciseInfo>('wizard_exercises_store')!.replaceAll(exercises);
}

/** The figures by name, measured on the app in development at `address`. */
export async function measure(browser: Browser, address: string): Promise<Figures> {
  const page = await openPhone(browser, { ab_test_type: 'settled' });
  await page.goto(address);
  await page.locator('#register_tab').waitFor();
  // The page holds exercises 1 to 40 before the panel is shown, so the first measured round, from
  // 41, already is a change.
  await page.evaluate(receivePlan, 1);
  await page.evaluate(async () => {
    const [panel, screen]: string[] = [
      '/src/projected_plan/preview_panel.ts',
      '/src/platform/screen/index.ts',
    ];
    const { previewPanel }: typeof import('../../src/projected_plan/preview_panel') = await import(panel!);
    const { Container, find }: typeof import('../../src/platform/screen') = await import(screen!);
    const preview = find('register_tab', Container)!.add(previewPanel('questionnaire'));
    preview.show();
  });
  // Slowed only once the panel stands, so loading and building it run at full speed and stay out
  // of the rates.
  await slowDown(page);
  await page.evaluate(watchFrames);
  const rates = [];
  // Plan 41 holds ids 41 to 80 and plan 1 holds 1 to 40. They share none, so each round replaces
  // all 40 exercises.
  for (const first_id of [41, 1, 41, 1, 41]) {
    await page.evaluate(receivePlan, first_id);
    // This reading is dropped; the one that counts comes after the walk and its wait.
    await page.evaluate(() => globalThis.framesSeen());
    await page.evaluate(async () => {
      const plan_walk: string = '/src/projected_plan/plan_walk.ts';
      const { walkToPlan }: typeof import('../../src/projected_plan/plan_walk') = await import(plan_walk);
      walkToPlan('wizard_training_plan');
    });
    await page.waitForTimeout(2500);
    rates.push(framesPerSecond(await page.evaluate(() => globalThis.framesSeen())));
  }
  await page.context().close();
  rates.sort((one, other) => one - other);
  // The third of five sorted rates is the median, so one stuttering round doesn't decide the
  // figure.
  return { 'a plan of 40 exercises changing, frames a second (want: 50 and more)': rates[2]! };
}
