/** How the code names elements: the classes that it gives them, and the classes and ids that it looks for. */
import { HOLE, type SyntaxNode, syntax, textOf, textsIn, walk } from './syntax';

const by_selector = /^(query(SelectorAll|Selector)?|closest|matches)$/;
const by_id = /^(find|the|setShown|findStore|recordsAsJson|getElementById)$/;

/** What an expression looks for elements, components or stores by, such as 'settings' in `find('settings')`. */
function lookedFor(node: SyntaxNode): SyntaxNode[] {
  const called = node.type === 'CallExpression' && (node.callee.name ?? node.callee.property?.name);
  if (called && by_id.test(called) && !isMethodFind(node)) return node.arguments.slice(0, 1);
  if (node.type === 'Property' && node.key.name === 'store') return [node.value];
  const compared = node.type === 'BinaryExpression' && (node.left.property?.name ?? node.left.name);
  return compared === 'id' ? [node.right] : [];
}

/** Stores and lists have a `find` of their own. */
const isMethodFind = ({ callee }: SyntaxNode) => !callee.name && callee.property.name !== 'getElementById';

const looksBySelector = (node: SyntaxNode) =>
  node.type === 'CallExpression' && by_selector.test(node.callee.property?.name);

/** The selectors that a file looks elements up by, those of ids among them. */
export function lookUpsOf(program: SyntaxNode): string[] {
  const found: string[] = [];
  walk(program, node => {
    if (looksBySelector(node)) found.push(...node.arguments.flatMap((each: SyntaxNode) => textsIn(each)));
    for (const id of lookedFor(node).map(textOf)) if (id) found.push(`#${id}`);
  });
  return found;
}

/** All texts of the code but for those that it only looks for. */
export const given_texts = [...syntax.values()].flatMap(program =>
  textsIn(program, node => !looksBySelector(node) && !lookedFor(node).some(textOf)),
);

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
