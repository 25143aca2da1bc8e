import { loadScript } from '../platform/scripts';

/** Loads the English texts beside those of another language. Few screens need them, and none of the first. */
export async function loadFallbackTexts(): Promise<void> {
  const translation = globalThis.s;
  await loadScript('res/values-en/strings');
  if (globalThis.s !== translation) globalThis.s_en = globalThis.s;
  globalThis.s = translation;
}
