import { current_lang } from '../../common/device';

/** What foods are counted in, wherever it stands in the measure: "cup elbow shaped" has cups. */
const nouns =
  'bag|bar|bottle|can|container|cookie|cracker|cup|drumstick|egg|fillet|glass|item|leaf|link|package|packet|patty|piece|portion|roll|sandwich|scoop|serving|slice|stalk|steak|stick|tablespoon|teaspoon|unit|wedge|wing';
/** In "cup slices" the slices are many already. */
const counted = new RegExp(`\\b(${nouns})(?: or (${nouns}))?\\b(?! \\w+s\\b)`);

/** What is counted stands before the details, such as "date" in "date, pitted" or "thigh" in "thigh with skin". */
const before_details = /^.+?(?=\s*(?:[,(]|\s\d|\b(?:with|without|of|from|excluding)\b|$))/;
/** Fractions, short units, sizes and states have no plural, and words that end so are many already. */
const short_unit = /^(?:\d+\/\d+|oz|lb|fl|tbsp|tsp|each)\b/i;
const uncountable =
  /(?:[^s]s|ed|fish|whole|large|medium|small|jumbo|regular|frozen|average|individual|colossal)$/i;
const last_word = /(?<!\p{L})[a-z]{3,}$/iu;

function plural(noun: string): string {
  if (/[^aeiou]y$/.test(noun)) return `${noun.slice(0, -1)}ies`;
  if (/(?:leaf|loaf|half)$/.test(noun)) return `${noun.slice(0, -1)}ves`;
  return noun + (/(?:ch|sh|ss|x|potato|tomato)$/.test(noun) ? 'es' : 's');
}

/** "Can or bottle" has two. */
const plurals = (_: string, noun: string, other?: string): string =>
  plural(noun) + (other ? ` or ${plural(other)}` : '');

function pluralMeasure(measure: string): string {
  return measure.replace(before_details, words => {
    if (short_unit.test(words)) return words;
    const known = words.replace(counted, plurals);
    // The server's measures are English, and an own food has the user's words.
    if (known !== words || current_lang !== 'en') return known;
    return words.replace(last_word, word => (uncountable.test(word) ? word : plural(word)));
  });
}

/** In other languages the server says itself how one and several end: "Scheibe(n)", "raci(ón|ones)". */
const ends = /(?<=\p{L})\((?:(\p{Ll}+)\|)?(\p{Ll}+)\)/u;

/** The measure of so many servings: "cup", but "2 cups". Some people name that of their own food "1 glass". */
export function measureFor(servings: number, measure: string): string {
  const counted_thing = measure.replace(/^1 +(?=\p{L})/u, '').replace(ends, servings > 1 ? '$2' : '$1');
  return servings > 1 ? pluralMeasure(counted_thing) : counted_thing;
}
