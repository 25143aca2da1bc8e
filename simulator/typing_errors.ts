/**
 * How many letters were typed wrong, too much or too little on the way to a word. Two that changed places, and one that
 * was doubled or wasn't, count half: they are soon typed. Of a long word, the beginning is enough.
 */
export function typingErrors(typed: string, word: string): number {
  const width = word.length + 1;
  /** The errors between so many letters typed and so many of the word, row by row. */
  const errors = Array.from({ length: width }, (_, letters) => letters);
  const at = (row: number, column: number) => errors[row * width + column]!;
  for (let row = 1; row <= typed.length; row++) {
    errors.push(row);
    for (let column = 1; column < width; column++) {
      const [letter, meant] = [typed[row - 1], word[column - 1]];
      const [letter_before, meant_before] = [typed[row - 2], word[column - 2]];
      const swapped = letter === meant_before && letter_before === meant && row > 1 && column > 1;
      errors.push(
        Math.min(
          at(row - 1, column - 1) + (letter === meant ? 0 : 1),
          at(row - 1, column) + (letter === letter_before ? 0.5 : 1),
          at(row, column - 1) + (meant === meant_before ? 0.5 : 1),
          swapped ? at(row - 2, column - 2) + 0.5 : Number.POSITIVE_INFINITY,
        ),
      );
    }
  }
  const last = errors.slice(-width);
  return typed.length < 6 ? last.at(-1)! : Math.min(...last);
}

/** With few letters, another letter soon makes another food: "soba" is no "soda". */
export function mostErrors({ length }: string): number {
  if (length < 5) return 0.5;
  return length < 8 ? 1 : 2;
}
