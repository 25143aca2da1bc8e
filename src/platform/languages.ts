/** What the interface speaks. */
export type Language = 'en' | 'es' | 'pt' | 'it' | 'fr' | 'de' | 'ru' | 'zh';
type Languages = ReadonlySet<Language>;

/** The languages that features are offered in, from the narrowest tier to the widest. */
export const primary_languages_supported: Languages = new Set(['en']);
export const secondary_alpha_languages_supported: Languages = new Set(['en', 'es']);
export const secondary_languages_supported: Languages = new Set(['en', 'es', 'pt', 'it', 'fr', 'de', 'ru']);
const all_languages_supported: Languages = new Set([...secondary_languages_supported, 'zh']);
const isSupported = (language: string): language is Language =>
  (all_languages_supported as ReadonlySet<string>).has(language);

/** The language of the interface, for a device's language tag and the language that the user has set. */
export function interfaceLanguage(tag: string, chosen: string | null): Language {
  const language = tag.split('-')[0]!;
  return chosen !== 'en' && isSupported(language) ? language : 'en';
}

/** What follows from a device's language tag. A tag without a country gets one. */
export function describeLanguage(tag: string, utc_offset: number, chosen: string | null) {
  const in_america = tag === 'en' && utc_offset >= -10 && utc_offset <= -4;
  const whole = tag.includes('-') ? tag : in_america ? 'en-us' : `${tag}-${tag}`;
  const [spoken = '', country = ''] = whole.split('-');
  return {
    language: whole,
    current_lang: interfaceLanguage(whole, chosen),
    device_lang: isSupported(spoken) ? spoken : 'en',
    current_country: country,
  };
}
