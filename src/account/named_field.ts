/** A text's letters alone, so that "e-mail" is "Email". */
const lettersOf = (text: string): string => text.toLowerCase().replace(/\P{L}/gu, '');

/** So much of a name is in another form of it, too: "почта" in "почтой". */
const least_letters = 4;

/** How many of a name's first letters stand together in a sentence; none when they are too few to be the name. */
function lettersShared(name: string, sentence: string): number {
  let count = name.length;
  while (count > 0 && !sentence.includes(name.slice(0, count))) count--;
  return count < Math.min(least_letters, name.length) ? 0 : count;
}

/**
 * The field that a sentence of the server's speaks of: the one whose name it says, in whatever case or form that has.
 * Another word may begin like a name, such as "correcta" like "correo": the one that it says most of is meant.
 */
export function namedField<Field extends string>(
  sentence: string,
  names: Readonly<Record<Field, string>>,
): Field | undefined {
  const letters = lettersOf(sentence);
  const fields = Object.keys(names) as Field[];
  const shared = fields.map(field => lettersShared(lettersOf(names[field]), letters));
  const most = Math.max(...shared);
  return most > 0 ? fields[shared.indexOf(most)] : undefined;
}
