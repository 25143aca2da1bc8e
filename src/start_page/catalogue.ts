import { loadScript } from '../platform/scripts';
import { type TextKey, text } from '../res';

/** Loads the texts of a language. Without a translation the app speaks English. */
export async function loadCatalogue(current_lang: string): Promise<void> {
  await loadScript(`res/values-${current_lang}/strings`);
  if (globalThis.s) document.documentElement.lang = current_lang;
  else await loadScript('res/values-en/strings');
}

/** Writes the texts that stand in the page itself. */
export function showPageTexts(): void {
  for (const element of document.querySelectorAll<HTMLElement>('[data-text]')) {
    element.textContent = text(element.dataset.text as TextKey);
  }
}
