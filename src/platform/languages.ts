/** The languages that features are offered in, from the narrowest tier to the widest. */
export const primary_languages_supported: ReadonlySet<string> = new Set(['en']);
export const secondary_alpha_languages_supported: ReadonlySet<string> = new Set(['en', 'es']);
export const secondary_languages_supported: ReadonlySet<string> = new Set([
  'en',
  'es',
  'pt',
  'it',
  'fr',
  'de',
  'ru',
]);
export const all_languages_supported: ReadonlySet<string> = new Set([...secondary_languages_supported, 'zh']);

/** The language of the interface, for a device's language tag and the language that the user has set. */
export function interfaceLanguage(tag: string, chosen: string | null): string {
  const language = tag.split('-')[0]!;
  return chosen === 'en' || !all_languages_supported.has(language) ? 'en' : language;
}
