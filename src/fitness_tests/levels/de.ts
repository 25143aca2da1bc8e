/*
 * Gives the German names of the built-in tests and of their levels, without instructions.
 */
import type { TestTexts } from '../built_in_tests';

/**
 * Both ids are levels below as well: the test has the plural, its level the singular.
 */
export const names: TestTexts['names'] = { 148: 'Liegestütze', 887: 'Kniebeugen' };

/**
 * To be looked up by id; a loop over the keys would start with 18, not 911.
 */
export const levels: TestTexts['levels'] = {
  911: { name: 'Schräger Liegestütz auf den Knien' },
  883: { name: 'Liegestütz auf den Knien' },
  912: { name: 'Schräger Liegestütz' },
  148: { name: 'Liegestütz' },
  913: { name: 'Liegestütz mit erhöhten Füßen' },
  914: { name: 'Enger Liegestütz mit erhöhten Füßen' },
  915: { name: 'Krähe' },
  916: { name: 'Krähe mit gestreckten Armen' },
  917: { name: 'Tuck Planche' },
  918: { name: 'Straddle Planche' },
  919: { name: 'Halbe Planche' },
  156: { name: 'Planche' },
  932: { name: 'Kniebeuge mit Festhalten' },
  931: { name: 'Halbe Kniebeuge' },
  887: { name: 'Tiefe Kniebeuge' },
  933: { name: 'Einbeinige Kniebeuge mit Festhalten' },
  18: { name: 'Einbeinige Kniebeuge' },
};
