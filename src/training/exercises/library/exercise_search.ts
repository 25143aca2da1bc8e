import type { LibraryExercise } from './library_store';

type Exercise = Pick<LibraryExercise, 'ex_id' | 'ex_name' | 'ex_alias' | 'ex_type'>;

const most_hits = 16;

/** People type "лежа" for "лёжа", "extension" for "extensión" and "push up" for "push-up". */
function plain(text: string): string {
  return text.toLowerCase().normalize('NFD').replace(/\p{M}/gu, '').replaceAll('-', ' ');
}

/** The words of a search, none for an empty text; undefined while it can't be one: with two blanks in a row. */
export function searchWords(typed: string): string[] | undefined {
  const words = plain(typed.trim()).split(' ');
  if (typed && words.includes('')) return undefined;
  return words.filter(Boolean);
}

/**
 * The library ids of the first exercises with words that begin as was typed, then of those whose names hold it, and of those
 * that are also called so. Where there are none, each word may hold a slip.
 */
export function searchByName(words: readonly string[], exercises: readonly Exercise[]): Set<number> {
  const stems = words.map(withoutEnding);
  const rows = exercises
    .filter(({ ex_type }) => ex_type !== 'assessment')
    .map(({ ex_id, ex_name, ex_alias }) => ({
      ex_id,
      name: plain(ex_name),
      other_names: plain(`, ${ex_alias}`),
    }));
  type Row = (typeof rows)[number];
  const rowsWhere = (fits: (row: Row, word: string) => boolean, wanted: readonly string[] = stems) =>
    rows.filter(row => wanted.every(word => fits(row, word))).map(({ ex_id }) => ex_id);

  const isCalled = ({ name, other_names }: Row, stem: string) =>
    isIn(name, stem) || other_names.includes(` ${stem}`);
  const isMeant = (row: Row, stem: string) =>
    isCalled(row, stem) || isNearlyIn(row.name + row.other_names, stem);
  const found = new Set([
    ...rowsWhere(({ name }, word) => ` ${name}`.includes(` ${word}`), words),
    ...rowsWhere(({ name }, stem) => isIn(name, stem)),
    ...rowsWhere(isCalled),
  ]);
  return new Set([...(found.size > 0 ? found : rowsWhere(isMeant))].slice(0, most_hits));
}

/** Without what tells one from many, in any language: "squats", "Kniebeugen", "flexiones", "отжимания". */
function withoutEnding(word: string): string {
  return word.replace(/(?<=.{4})[aeiouyаеиоуыэюя]*[sn]?$|(?<=...|^up)s$/u, '');
}

/** A long word may stand apart in the name: "benchpress", "pushup". */
function isIn(name: string, stem: string): boolean {
  return name.includes(stem) || (stem.length > 4 && name.replaceAll(' ', '').includes(stem));
}

function isNearlyIn(name: string, stem: string): boolean {
  return stem.length > 3 && name.split(/[ ,]+/).some(word => beginsNearlySo(word, stem));
}

/** Whether one letter was typed wrong, too much or too little, or two have changed places. */
function beginsNearlySo(word: string, typed: string): boolean {
  let same = 0;
  while (same < typed.length && word[same] === typed[same]) same++;
  const [meant, rest] = [word.slice(same), typed.slice(same)];
  return [
    [meant.slice(1), rest.slice(1)],
    [meant, rest.slice(1)],
    [meant.slice(1), rest],
    [meant.slice(2), meant[0] === rest[1] && meant[1] === rest[0] ? rest.slice(2) : '-'],
  ].some(([end, typed_end]) => end!.startsWith(typed_end!));
}
