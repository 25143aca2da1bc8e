import type { TextKey, TranslationKey } from './text_key.generated';

export type { TextKey };

/** What follows a beginning that several keys share: `TextEnd<'nutrient_'>` is 203, 204 and so on. */
export type TextEnd<Beginning extends string> = TextKey extends infer Key
  ? Key extends `${Beginning}${infer End}`
    ? End
    : never
  : never;

type Catalogue = Record<string, string>;

declare global {
  /** The texts of the current language; `hasText` tells whether a key is among them. */
  var s: Catalogue;
  /** The English texts, for what the current language lacks. */
  var s_en: Catalogue | undefined;
}

const warned = new Set<string>();

/** The text of a key in the current language, else in English, else the key itself. */
export function text(key: TextKey | TranslationKey): string {
  const found = globalThis.s?.[key] ?? globalThis.s_en?.[key];
  if (found !== undefined) return found;
  if (!warned.has(key)) console.warn(`There is no text for ${key}`);
  warned.add(key);
  return key;
}

/** Whether the current language has a text of its own for a key. */
export function hasText(key: string): key is TextKey {
  return globalThis.s?.[key] !== undefined;
}
