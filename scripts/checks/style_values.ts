import { type TokenOrValue, transform } from 'lightningcss';
import { style_sheets } from './sources';

/** Values that Lightning CSS doesn't know of some properties, and browsers do. */
const allowed = ['inherit', 'none', 'subgrid'];

/**
 * Values that their property can't have, such as `display: flexx`: a browser leaves such a line out. Those with tokens
 * aren't looked at.
 */
export function styleValueFaults(): string[] {
  const found: string[] = [];
  for (const [path, sheet] of style_sheets) {
    transform({
      filename: path,
      code: Buffer.from(sheet),
      visitor: {
        Declaration(line) {
          if (line.property !== 'unparsed') return;
          const { propertyId, value } = line.value;
          const words = value.flatMap(wordOf);
          if (value.some(({ type }) => type !== 'token') || words.some(word => allowed.includes(word)))
            return;
          found.push(`${path} has '${propertyId.property}: ${words.join(' ')}', which no browser knows`);
        },
      },
    });
  }
  return found;
}

const wordOf = (part: TokenOrValue) =>
  part.type === 'token' && part.value.type === 'ident' ? [part.value.value] : [];
