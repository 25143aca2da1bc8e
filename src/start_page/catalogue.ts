import { readNamed } from '../common/stored/stored_by_name';
import { MissingFile } from '../platform/missing_files';
import { loadTable } from '../platform/scripts';
import { type TextKey, text } from '../res';
import { untilThereForStart } from './app_files';

/** Loads the texts of a language. When they can't be had twice in a row, English ones will do. */
export function loadCatalogue(current_lang: string): Promise<void> {
  const is_new = Number(readNamed('session')) === 0;
  return untilThereForStart(async failures => {
    const lang = failures % 3 < 2 ? current_lang : 'en';
    document.documentElement.lang = lang;
    await loadTable(`res/values-${lang}/${is_new ? 'new_user' : 'first'}_strings`);
    if (!globalThis.s) throw new MissingFile();
  });
}

/** Writes the texts that stand in the page itself. */
export function showPageTexts(): void {
  for (const element of document.querySelectorAll<HTMLElement>('[data-text]')) {
    element.textContent = text(element.dataset.text as TextKey);
  }
}
