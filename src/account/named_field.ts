/** A text's letters alone, so that "e-mail" is "Email". */
const lettersOf = (text: string): string => text.toLowerCase().replace(/\P{L}/gu, '');

/** The field that a sentence of the server's speaks of: the one whose name it says, in whatever case or form that has. */
export function namedField<Field extends string>(
  sentence: string,
  names: Readonly<Record<Field, string>>,
): Field | undefined {
  const letters = lettersOf(sentence);
  const fields = Object.keys(names) as Field[];
  return fields.find(field => letters.includes(lettersOf(names[field]).slice(0, 4)));
}
