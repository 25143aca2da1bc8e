const english = 'en-EN';
let number_locale = english;
const formats = new Map<number, Intl.NumberFormat>();

/** Sets the locale in which numbers are written: that of the phone, since countries of one language differ. English is one. */
export function setNumberLocale(locale: string): void {
  number_locale = /^en\b/.test(locale) ? english : locale;
  formats.clear();
}

/** The number as the user reads it: at most so many decimals, halves rounded up, no trailing zeros. */
export function formatNumber(value: number, decimals: number): string {
  // The first formatter of a page takes longer than drawing a workout, and most sets need none.
  if (isWrittenAsItIs(value, decimals)) return String(value);
  if (number_locale === english && Number.isSafeInteger(value) && value > 0) {
    return String(value).replace(/\B(?=(\d{3})+$)/g, ',');
  }
  return formatOf(decimals).format(value);
}

/** Whether the language has a form of its own for so few things. */
export function areFew(number: number): boolean {
  return new Intl.PluralRules(number_locale).select(number) === 'few';
}

/** English writes small numbers as a script does, other languages the whole ones. */
function isWrittenAsItIs(value: number, decimals: number): boolean {
  if (!(value >= 0 && value < 1000)) return false;
  if (Number.isInteger(value)) return true;
  const fraction = String(value).split('.')[1];
  return number_locale === english && value >= 0.001 && fraction!.length <= decimals;
}

function formatOf(decimals: number): Intl.NumberFormat {
  const format = formats.get(decimals) ?? newFormat(decimals);
  formats.set(decimals, format);
  return format;
}

function newFormat(decimals: number): Intl.NumberFormat {
  const options = {
    maximumFractionDigits: decimals,
    roundingMode: 'halfCeil',
    signDisplay: 'negative',
    // The keypad has no others.
    numberingSystem: 'latn',
  } as const;
  try {
    return new Intl.NumberFormat(number_locale, options);
  } catch {
    // A device may report a language that is no valid locale.
    return new Intl.NumberFormat(english, options);
  }
}

/** "3 x 12" as the server writes it, with the sign that people read as "times". */
export function withTimesSign(text: string): string {
  return text.replace(/(^|\s)x(?=\s|$)/g, '$1×');
}

/** The decimal sign of the user's numbers, which the keypad types. */
export function decimalSign(): string {
  return formatNumber(10.01, 2).charAt(2);
}

/** What parts thousands in the user's numbers. */
export function thousandsSign(): string {
  const parts = formatOf(0).formatToParts(1e6);
  return parts.find(({ type }) => type === 'group')?.value ?? ',';
}

/** A number of the records as the user would type it: with their decimal sign, and no other. */
export function asTyped(value: number | string): string {
  return String(value).replace('.', decimalSign());
}

/** A typed number as records and the server have it: with a point, whatever the user's decimal sign is. */
export function withPoint(typed: string): string {
  return typed.replaceAll(',', '.').replace(/\.$/, '');
}
