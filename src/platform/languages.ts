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
/** Where three letters of a weekday's name are no abbreviation of it. */
export const languages_with_two_letter_days: ReadonlySet<string> = new Set(['ru']);
const all_languages_supported: ReadonlySet<string> = new Set([...secondary_languages_supported, 'zh']);

/** The language of the interface, for a device's language tag and the language that the user has set. */
export function interfaceLanguage(tag: string, chosen: string | null): string {
  const language = tag.split('-')[0]!;
  return chosen === 'en' || !all_languages_supported.has(language) ? 'en' : language;
}

/** What follows from a device's language tag. A tag without a country gets one. */
export function describeLanguage(tag: string, utc_offset: number, chosen: string | null) {
  const in_america = tag === 'en' && utc_offset >= -10 && utc_offset <= -4;
  const whole = tag.includes('-') ? tag : in_america ? 'en-us' : `${tag}-${tag}`;
  const [spoken = '', country = ''] = whole.split('-');
  return {
    language: whole,
    locale_uppercase: `${spoken}-${spoken.toUpperCase()}`,
    current_lang: interfaceLanguage(whole, chosen),
    device_lang: all_languages_supported.has(spoken) ? spoken : 'en',
    current_country: country,
  };
}
