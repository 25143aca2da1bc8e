/** Holds the ids that the code and the start page give to those that anybody looks for. */

import { marked_ids } from './marks';
import { code, named, pages, style_sheets, tests } from './sources';
import { all_texts, HOLE, type SyntaxNode, syntax, textOf, walk } from './syntax';

const start_page = pages.get('index.html')!;

/** The ids that a file gives to components and elements, where they stand whole. */
function givenIds(program: SyntaxNode): string[] {
  const found: string[] = [];
  walk(program, node => {
    if (node.type === 'Property' && node.key.name === 'id') found.push(textOf(node.value) ?? '');
    for (const [, id] of textOf(node)?.matchAll(/\bid="([^"]*)"/g) ?? []) found.push(id!);
  });
  return found.filter(id => /^[a-z]\w*$/i.test(id));
}

/** Ids that stand at one place alone: nobody looks for them, styles them or tries them. */
export function givenIdFaults(): string[] {
  const uses = new Map<string, number>();
  for (const text of [...code.values(), ...style_sheets.values(), ...tests.values(), ...pages.values()])
    for (const word of text.match(/\w+/g) ?? []) uses.set(word, (uses.get(word) ?? 0) + 1);
  const templates = all_texts
    .flatMap(text => text.match(/[\w\0]{4,}/g) ?? [])
    .filter(each => each.includes(HOLE));
  const shapes = [...new Set(templates)]
    .filter(each => each.replaceAll(HOLE, '').length > 3)
    .map(each => new RegExp(`^${each.replaceAll(HOLE, '(\\w+)')}$`));
  const isComposed = (id: string) =>
    shapes.some(shape =>
      shape
        .exec(id)
        ?.slice(1)
        .every(part => /^\d+$/.test(part) || uses.has(part)),
    );
  const isVain = (id: string) => uses.get(id) === 1 && !isComposed(id) && !marked_ids.includes(id);
  const given = [...syntax]
    .filter(([path]) => !path.startsWith('src/gallery/'))
    .map(([path, program]) => [path, givenIds(program)] as const);
  const all = [...given, ['index.html', named(start_page, /\bid="(\w+)"/g)] as const];
  return [
    ...all.flatMap(([path, ids]) =>
      ids.filter(isVain).map(id => `${path} has the id '${id}', which nobody looks for`),
    ),
    ...marked_ids
      .filter(id => !all.some(([, ids]) => ids.includes(id)))
      .map(id => `scripts/checks/marks.ts lists the id '${id}', which nothing has`),
  ];
}
