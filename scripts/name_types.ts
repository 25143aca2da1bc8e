/** Writes the types of names that stand outside the code, so that a typing error in one is found by `npm run check`. */
import { readdirSync } from 'node:fs';
import { readCatalogue } from './languages/catalogue';
import { pathOf, writeChanged } from './written';

/**
 * Sorted, so that the order in which folders or files are read doesn't change the result.
 */
const union = (names: Iterable<string>) => [...names].sort().map(name => `\n  | '${name}'`);

function textTypes(): string {
  const languages = readdirSync(pathOf('public/res')).map(name => name.replace('values-', ''));
  const english = new Set(readCatalogue('en').keys());
  // `languages` includes English too; the loop below takes its keys out again, which leaves those
  // that only translations have. Faults in the files go unreported here.
  const others = new Set(languages.flatMap(language => [...readCatalogue(language).keys()]));
  for (const key of english) others.delete(key);
  return `export type TextKey =${union(english).join('')};

/** Texts that only translations have. */
export type TranslationKey =${union(others).join('')};
`;
}

/** The names that have a picture in each of the folders. */
function pictures(...folders: string[]): string {
  // The first folder gives the candidates, and a name stays only if every other folder has the
  // same file. The `.png` test also drops subfolders such as `selected`.
  const [first = [], ...others] = folders.map(folder =>
    readdirSync(pathOf(`public/resources/images/${folder}`)),
  );
  const names = first.filter(name => name.endsWith('.png') && others.every(other => other.includes(name)));
  return union(names.map(name => name.replace('.png', ''))).join('');
}

/**
 * `SettingsPicture` asks for a file in four folders, two of them those of `MenuPicture`, so each
 * of its names is a `MenuPicture` as well.
 */
function pictureTypes(): string {
  const menu = ['system_icons/menu', 'system_icons/menu/selected'];
  const colourful = ['visualizations/settings/list', 'visualizations/settings/list/selected'];
  return `/** Pictures of a menu's rows, plain and selected. */
export type MenuPicture =${pictures(...menu)};

/** Those that the settings' menu has in its colourful form, too. */
export type SettingsPicture =${pictures(...menu, ...colourful)};

/** Pictures of the tabs, plain and selected. */
export type TabPicture =${pictures('system_icons/nav_bar', 'system_icons/nav_bar/selected')};

export type DialogPicture =${pictures('system_icons/dialog')};
`;
}

export function writeNameTypes(): void {
  writeChanged('src/res/text_key.generated.ts', textTypes());
  writeChanged('src/res/picture.generated.ts', pictureTypes());
}
