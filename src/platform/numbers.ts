let number_locale = 'en-EN';
const formats = new Map<number, Intl.NumberFormat>();

/** Sets the locale in which numbers are written, such as "de-DE". */
export function setNumberLocale(locale: string): void {
  number_locale = locale;
  formats.clear();
}

/** The number as the user reads it: at most so many decimals, halves rounded up, no trailing zeros. */
export function formatNumber(value: number, decimals: number): string {
  // The first formatter of a page takes longer than drawing a workout, and most sets are small whole numbers.
  if (Number.isInteger(value) && value >= 0 && value < 1000) return String(value);
  let format = formats.get(decimals);
  if (!format) {
    format = newFormat(decimals);
    formats.set(decimals, format);
  }
  return format.format(value);
}

function newFormat(decimals: number): Intl.NumberFormat {
  const options = {
    maximumFractionDigits: decimals,
    roundingMode: 'halfCeil',
    signDisplay: 'negative',
  } as const;
  try {
    return new Intl.NumberFormat(number_locale, options);
  } catch {
    // A device may report a language that is no valid locale.
    return new Intl.NumberFormat('en-EN', options);
  }
}

/** The decimal sign of the user's numbers, which the keypad types. */
export function decimalSign(): string {
  return formatNumber(10.01, 2).charAt(2);
}

/** A typed number as records and the server have it: with a point, whatever the user's decimal sign is. */
export function withPoint(typed: string): string {
  return typed.replaceAll(',', '.').replace(/\.$/, '');
}
