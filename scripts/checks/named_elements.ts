/** How the code names elements: the classes that it gives them, and the selectors that it looks them up by. */
import { HOLE, type SyntaxNode, textOf, textsIn, walk } from './syntax';

/** Whether an expression looks for elements by a selector. */
export const isLookUp = (node: SyntaxNode) =>
  node.type === 'CallExpression' &&
  /^(query(SelectorAll|Selector)?|closest|matches)$/.test(node.callee.property?.name);

/** The selectors that a file looks elements up by. */
export function lookUpsOf(program: SyntaxNode): string[] {
  const found: string[] = [];
  walk(program, node => {
    if (isLookUp(node)) found.push(...node.arguments.flatMap((each: SyntaxNode) => textsIn(each)));
  });
  return found;
}

/** The classes that a file gives to what it makes, or asks for. */
export function classesOf(program: SyntaxNode): string[] {
  const found: string[] = [];
  const take = (text: string) => found.push(...text.split(/\s+/).filter(name => name && name !== HOLE));
  walk(program, node => {
    if (node.type === 'Property' && node.key.name === 'cls') given(node.value).forEach(take);
    if (node.type === 'CallExpression' && isAboutClasses(node.callee))
      node.arguments.flatMap(given).forEach(take);
    for (const [, classes] of textOf(node)?.matchAll(/\bclass="([^"]*)"/g) ?? []) take(classes!);
  });
  return found;
}

const isAboutClasses = ({ name, object, property }: SyntaxNode): boolean =>
  object?.property?.name === 'classList' ||
  /^(add|remove|toggle|has)(Body)?Class$/.test(name ?? property?.name);

/** The texts that an expression can give: not those it compares with or hands on. */
function given(node: SyntaxNode): string[] {
  const text = textOf(node);
  if (text !== undefined) return [text, ...(node.expressions ?? []).flatMap(given)];
  if (node.type === 'ConditionalExpression') return [...given(node.consequent), ...given(node.alternate)];
  if (node.type === 'LogicalExpression') return [...given(node.left), ...given(node.right)];
  return [];
}
