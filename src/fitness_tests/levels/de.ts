import type { TestTexts } from '../built_in_tests';

export const names: TestTexts['names'] = { 148: 'Liegestütze', 887: 'Kniebeugen' };

export const levels: TestTexts['levels'] = {
  911: ['Schräger Liegestütz auf den Knien'],
  883: ['Liegestütz auf den Knien'],
  912: ['Schräger Liegestütz'],
  148: ['Liegestütz'],
  913: ['Liegestütz mit erhöhten Füßen'],
  914: ['Enger Liegestütz mit erhöhten Füßen'],
  915: ['Krähe'],
  916: ['Krähe mit gestreckten Armen'],
  917: ['Tuck Planche'],
  918: ['Straddle Planche'],
  919: ['Halbe Planche'],
  156: ['Planche'],
  932: ['Kniebeuge mit Festhalten'],
  931: ['Halbe Kniebeuge'],
  887: ['Tiefe Kniebeuge'],
  933: ['Einbeinige Kniebeuge mit Festhalten'],
  18: ['Einbeinige Kniebeuge'],
};
