/** Names that nothing else in the project has, at places where the types let any name pass: they are misspelt. */
import { code, protocol, tests } from './sources';
import { type SyntaxNode, syntax, textOf, walk } from './syntax';

const by_key = /^(get|set|find)$/;

/** The names that a file uses where no type knows them: beside a spread, and as keys of records. */
function looseNames(program: SyntaxNode): string[] {
  const found: (string | undefined)[] = [];
  walk(program, node => {
    if (node.type === 'ObjectExpression' && node.properties.some(isSpread)) {
      found.push(...node.properties.map((each: SyntaxNode) => each.key?.name));
    }
    if (node.type === 'CallExpression' && by_key.test(node.callee.property?.name) && node.arguments[0]) {
      found.push(textOf(node.arguments[0]));
    }
    if (node.type === 'Property' && node.key.name === 'by') found.push(textOf(node.value));
  });
  return found.filter((name): name is string => name !== undefined && /^[a-z]\w+$/i.test(name));
}

const isSpread = ({ type }: SyntaxNode) => type === 'SpreadElement';

export function loneNameFaults(): string[] {
  const times = new Map<string, number>();
  for (const text of [...code.values(), ...protocol.values(), ...tests.values()]) {
    for (const word of text.match(/\w+/g) ?? []) times.set(word, (times.get(word) ?? 0) + 1);
  }
  // "gender_male" can be put together from an answer and its value.
  const isPutTogether = (name: string) =>
    [...name.matchAll(/_/g)].some(
      ({ index }) => times.has(name.slice(0, index)) && times.has(name.slice(index + 1)),
    );
  return [...syntax].flatMap(([path, program]) =>
    looseNames(program)
      .filter(name => times.get(name) === 1 && !isPutTogether(name))
      .map(name => `${path} has the name '${name}', which stands nowhere else`),
  );
}
