import { current_lang } from '../../common/device';

/** What foods are counted in. Sizes and short units, such as "large" and "tbsp", stay as they are. */
const nouns =
  'bag|bar|bottle|can|container|cookie|cracker|cup|drumstick|egg|fillet|glass|item|leaf|link|package|packet|patty|piece|portion|roll|sandwich|scoop|serving|slice|stalk|steak|stick|tablespoon|teaspoon|unit|wing';
/** In "cup slices" the slices are many already. */
const counted = new RegExp(`\\b(${nouns})(?: or (${nouns}))?\\b(?! \\w+s\\b)`);

function plural(noun: string): string {
  if (noun.endsWith('y')) return `${noun.slice(0, -1)}ies`;
  if (noun.endsWith('af')) return `${noun.slice(0, -1)}ves`;
  return noun + (/(ch|ss)$/.test(noun) ? 'es' : 's');
}

/** "Can or bottle" has two. */
const plurals = (_: string, noun: string, other?: string): string =>
  plural(noun) + (other ? ` or ${plural(other)}` : '');

/** The measure of so many servings: "cup", but "2 cups". Other languages have no such words from the server. */
export function measureFor(servings: number, measure: string): string {
  return current_lang === 'en' && servings > 1 ? measure.replace(counted, plurals) : measure;
}
