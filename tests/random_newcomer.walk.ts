import { setTimeout as pause } from 'node:timers/promises';
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { fillSignUp, paneInFront, swipe } from './questionnaire';
import { SeededRandom } from './random';
import { holdBackFiles } from './random_files';
import { RandomPhone } from './random_phone';
import { playWalks, random_walk } from './random_runs';
import { type App, walk } from './walk';

/*
 * A new user answers the questions at random and in haste, while code and replies come late. Each tap must count for its
 * own question, and the way on must stay free. Longer, or again: as in random.walk.ts.
 */

/** Those that are asked whatever is answered. */
const questions = [
  'gym',
  'gender',
  'goal',
  'my_body',
  'preferencessplit_1',
  'preferencessplit_2',
  'schedule',
];

/** What a button answers by its id, such as "gym_0", "difficulty_level3" or "female". */
function answerOf(id: string): [type: string, text: string] | undefined {
  if (id === 'male' || id === 'female') return ['gender', id];
  const [, type, text] =
    /^(gym|difficulty_level|experience_level|quorva_managed_schedule)_?(\d)$/.exec(id) ?? [];
  return type && text ? [type, text] : undefined;
}

class Newcomer {
  private readonly answers = new Map<string, string>();
  private readonly random: SeededRandom;
  private readonly phone: RandomPhone;

  constructor(
    private readonly app: App,
    private readonly page: Page,
    seed: number,
    private readonly story: string[],
  ) {
    this.random = new SeededRandom(seed);
    this.phone = new RandomPhone(page, this.random);
  }

  async go(): Promise<void> {
    const { app, page, random } = this;
    const noteStart = await holdBackFiles(page.context(), random, ['there', 'late']);
    await page.goto('/');
    await page.locator('#first_pane_get_started_button_hardcoded').tap();
    await page.locator('#register_container').waitFor({ state: 'attached' });
    noteStart();
    await app.simulator.rule({ path: 'stringtest_profile_preferences*', delay: random.of([0, 900, 3000]) });
    const asked: string[] = [];
    for (let pane = await paneInFront(page); pane !== 'register_container'; pane = await paneInFront(page)) {
      asked.push(pane!);
      await this.goOn(pane!);
    }
    expect(asked.filter(pane => questions.includes(pane))).toEqual(questions);
    await this.signUp();
  }

  /** Answers, maybe thinks better of it, and goes to the next question. */
  private async goOn(pane: string): Promise<void> {
    const { page, phone, random } = this;
    if (pane === 'my_body') return swipe(page);
    const options = page.locator(
      '#wizard_carousel .q-slot:not([inert]) :is(.q-item:has(.option_row), button)',
    );
    await options.first().waitFor();
    const ids = await options.evaluateAll(buttons => buttons.map(button => button.id));
    for (let count = random.below(3); count >= 0; count--) {
      const place = random.below(ids.length);
      this.story.push(`${pane}: option ${place}`);
      await options.nth(place).tap();
      const answer = answerOf(ids[place]!);
      if (answer) this.answers.set(...answer);
      await pause(random.below(400));
    }
    // Nothing lies over the way on.
    await page.locator('#wizard_next_button').tap({ trial: true });
    await phone.leaveAtLast(page.locator('#wizard_next_button'));
    await expect.poll(() => paneInFront(page), { timeout: 10_000 }).not.toBe(pane);
  }

  private async signUp(): Promise<void> {
    const { app, page } = this;
    await fillSignUp(page);
    await page.locator('#register_get_started_button').tap();
    // The server gets the answers first, one after the other.
    await page.locator('#app_guide_page').waitFor({ timeout: 40_000 });
    const { accounts } = await app.simulator.state();
    const held = Object.fromEntries(accounts[1]!.preferences.map(({ type, text }) => [type, text]));
    expect(held).toMatchObject(Object.fromEntries(this.answers));
    expect(app.errors).toEqual([]);
  }
}

walk('whatever comes late, a new user answers each question and signs up', random_walk, async ({ app }) => {
  await playWalks(app, 2, async (seed, story) => {
    await app.simulator.reset();
    await new Newcomer(app, await app.open({ path: '/closed.html' }), seed, story).go();
  });
});
