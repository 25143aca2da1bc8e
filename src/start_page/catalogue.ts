import { loadScript } from '../platform/scripts';
import { text } from '../res';

/** Loads the texts of a language, and the English ones that stand in where a translation lacks one. */
export async function loadCatalogue(current_lang: string): Promise<void> {
  const english = loadScript('res/values-en/strings').then(() => {
    globalThis.s_en = globalThis.s;
  });
  // Without a translation the app speaks English.
  await Promise.all([english, current_lang !== 'en' && loadScript(`res/values-${current_lang}/strings`)]);
  if (globalThis.s !== globalThis.s_en) document.documentElement.lang = current_lang;
}

/** Writes the texts that stand in the page itself. */
export function showPageTexts(): void {
  for (const element of document.querySelectorAll<HTMLElement>('[data-text]')) {
    element.textContent = text(element.dataset.text!);
  }
}
