import { loadOnce } from '../platform/late_code';
import { MissingFile } from '../platform/missing_files';
import { loadTable } from '../platform/scripts';

/** Loads all texts of the app's language. The start brings only its own, and those of the first questions. */
export const loadAllTexts = loadOnce(async () => {
  const first = globalThis.s;
  await loadTable(`res/values-${document.documentElement.lang}/strings`);
  if (globalThis.s === first) throw new MissingFile();
});

/** Code that comes later shows any text. The build puts this around each import of such code. */
export async function withAllTexts<Code>(code: Promise<Code>): Promise<Code> {
  const [loaded] = await Promise.all([code, loadAllTexts()]);
  return loaded;
}

/** Loads the English texts beside those of another language. Few screens need them, and none of the first. */
export async function loadFallbackTexts(): Promise<void> {
  await loadAllTexts();
  const translation = globalThis.s;
  await loadTable('res/values-en/strings');
  if (globalThis.s !== translation) globalThis.s_en = globalThis.s;
  globalThis.s = translation;
}
