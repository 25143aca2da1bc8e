import { MissingFile, untilThere } from '../platform/missing_files';
import { loadScript } from '../platform/scripts';
import { type TextKey, text } from '../res';

/** Loads the texts of a language. When they can't be had twice in a row, English ones will do. */
export async function loadCatalogue(current_lang: string): Promise<void> {
  let asked = 0;
  await untilThere(async () => {
    asked++;
    const lang = asked % 3 > 0 ? current_lang : 'en';
    document.documentElement.lang = lang;
    await loadScript(`res/values-${lang}/first_strings`);
    if (!globalThis.s) throw new MissingFile();
  });
}

/** Writes the texts that stand in the page itself. */
export function showPageTexts(): void {
  for (const element of document.querySelectorAll<HTMLElement>('[data-text]')) {
    element.textContent = text(element.dataset.text as TextKey);
  }
}
