let number_locale = 'en-EN';
const formats = new Map<number, Intl.NumberFormat>();

/** Sets the locale in which numbers are written, such as "de-DE". One that the phone doesn't know changes nothing. */
export function setNumberLocale(locale: string): void {
  try {
    new Intl.NumberFormat(locale);
  } catch {
    return;
  }
  number_locale = locale;
  formats.clear();
}

/** The number as the user reads it: at most so many decimals, halves rounded up, no trailing zeros. */
export function formatNumber(value: number, decimals: number): string {
  let format = formats.get(decimals);
  if (!format) {
    format = new Intl.NumberFormat(number_locale, {
      maximumFractionDigits: decimals,
      roundingMode: 'halfCeil',
      signDisplay: 'negative',
    });
    formats.set(decimals, format);
  }
  return format.format(value);
}

/** The decimal sign of the user's numbers, which the keypad types. */
export function decimalSign(): string {
  return formatNumber(10.01, 2).charAt(2);
}

/** A typed number as records and the server have it: with a point, whatever the user's decimal sign is. */
export function withPoint(typed: string): string {
  return typed.replaceAll(',', '.').replace(/\.$/, '');
}
