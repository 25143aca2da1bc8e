/** Writes the type of all text keys from the catalogues, so that a typing error in a key is found by `npm run check`. */
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { readCatalogue } from './languages/catalogue.mjs';

const file = fileURLToPath(new URL('../src/res/text_key.generated.ts', import.meta.url));

const union = keys => [...keys].sort().map(key => `\n  | '${key}'`);

export function writeTextKeys() {
  const languages = readdirSync(new URL('../public/res', import.meta.url)).map(name =>
    name.replace('values-', ''),
  );
  const english = new Set(readCatalogue('en').keys());
  const others = new Set(languages.flatMap(language => [...readCatalogue(language).keys()]));
  for (const key of english) others.delete(key);
  const types = `export type TextKey =${union(english).join('')};

/** Texts that only translations have. */
export type TranslationKey =${union(others).join('')};
`;
  if (!existsSync(file) || readFileSync(file, 'utf8') !== types) writeFileSync(file, types);
}
