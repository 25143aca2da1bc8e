/*
 * Checks which texts the app loads for a German phone, and that its screens follow when the user
 * switches to English and back. Listeners on the page gather the requested catalogues and the
 * complaints about lacking texts, and both lists are compared once the English texts are there.
 */
import type { Page } from 'playwright';
import { expect } from 'vitest';
import { signed_in, walk } from './walk';

const tabs = (page: Page) =>
  page.locator('#main_navbar button:visible').evaluateAll(tabs => tabs.map(tab => tab.textContent!.trim()));

walk(
  'a phone speaks its own language with one catalogue, then English, and its own again',
  async ({ app }) => {
    // A page without the app comes first, so that the listeners hear the very first request.
    const page = await app.open({ path: 'closed.html', storage: signed_in, locale: 'de-DE' });
    const catalogues: string[] = [];
    const missing: string[] = [];
    // Keeps the part from "values-" to "strings", as in "values-de/strings". Other requests match
    // nothing, and null becomes an empty list.
    page.on('request', request => catalogues.push(...(/values-.+strings/.exec(request.url()) ?? [])));
    page.on('console', message => void (/no text/.test(message.text()) && missing.push(message.text())));
    await page.goto('/');
    await page.getByText('Workout starten').waitFor();
    const weekday = new Intl.DateTimeFormat('de', { weekday: 'short' }).format(new Date());
    expect(await page.locator('#date_header_maintraining').innerText()).toContain(weekday);
    // The insights speak English alone.
    expect(await tabs(page)).toEqual(['Training', 'Essen', 'Anpassen']);
    // What German has no text for is there once the first screen stands.
    await page.waitForFunction(() => globalThis.s_en !== undefined);
    expect(await page.evaluate(() => [s.nav_train, s_en!.nav_train])).toEqual(['Training', 'train']);
    // Order and number both count: a catalogue fetched twice would fail here.
    expect([catalogues, missing]).toEqual([
      ['values-de/first_strings', 'values-de/strings', 'values-en/strings'],
      [],
    ]);

    const choose = async (menu: string, language: string, start: string) => {
      await page.locator('#settings_nav').tap();
      await page.locator('#settings_list').getByText(menu).tap();
      await page.getByText(language, { exact: true }).tap();
      await page.getByText(start).waitFor();
    };
    await choose('App-Einstellungen', 'English', 'start workout');
    // English has one tab more than the three of German.
    expect(await tabs(page)).toHaveLength(4);
    await choose('App Preferences', 'Deutsch', 'Workout starten');
  },
);
