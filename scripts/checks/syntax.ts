/** What is written in the code, read from its syntax: the texts, and which of them are names of style classes. */
import { parseSync } from 'vite';
import { code } from './sources';

/** A part of the syntax; its own parts lie in its fields. */
export interface SyntaxNode {
  type: string;
  // biome-ignore lint/suspicious/noExplicitAny: each type has fields of its own
  [field: string]: any;
}

/** Stands in a text where a value is put in. */
export const HOLE = '\0';

function syntaxOf(path: string, text: string): SyntaxNode {
  return parseSync(path, text).program as SyntaxNode;
}

/** Each file's syntax. */
export const syntax: ReadonlyMap<string, SyntaxNode> = new Map(
  [...code].map(([path, text]) => [path, syntaxOf(path, text)]),
);

/** A node and all that lies in it; a visitor that returns false goes no deeper there. */
export function walk(node: SyntaxNode, visit: (node: SyntaxNode) => unknown): void {
  if (visit(node) === false) return;
  for (const field in node) {
    const value = node[field];
    if (Array.isArray(value)) {
      for (const each of value) if (each?.type) walk(each, visit);
    } else if (value?.type) walk(value, visit);
  }
}

/** The text that a node is, if it is one, with holes where values are put in. */
export function textOf(node: SyntaxNode): string | undefined {
  if (node.type === 'Literal' && typeof node.value === 'string') return node.value;
  if (node.type !== 'TemplateLiteral') return undefined;
  return node.quasis.map((part: SyntaxNode) => part.value.cooked ?? '').join(HOLE);
}

/** All texts in a node, but for those in what isn't `looked` into. */
export function textsIn(node: SyntaxNode, looked: (node: SyntaxNode) => boolean = () => true): string[] {
  const found: string[] = [];
  walk(node, each => {
    if (!looked(each)) return false;
    const text = textOf(each);
    if (text !== undefined) found.push(text);
    return true;
  });
  return found;
}
