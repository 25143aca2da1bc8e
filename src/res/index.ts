type Catalogue = Record<string, string>;

declare global {
  /** The texts of the current language. Read it directly only to see whether a key is there at all. */
  var s: Catalogue;
  /** The English texts, for what the current language lacks. */
  var s_en: Catalogue | undefined;
}

const warned = new Set<string>();

/** The text of a key in the current language, else in English, else the key itself. */
export function text(key: string): string {
  const found = globalThis.s?.[key] ?? globalThis.s_en?.[key];
  if (found !== undefined) return found;
  if (!warned.has(key)) console.warn(`There is no text for ${key}`);
  warned.add(key);
  return key;
}
