/** What an async function starts and goes on without, though it may have to wait for it. */
import { type CallExpression, type Node, SyntaxKind } from 'typescript/ast';
import { isCallExpression, isExpressionStatement, isFunctionLikeDeclaration } from 'typescript/ast/is';
import { API, type Type } from 'typescript/sync';

const own_folders = /^(src|protocol|simulator|scripts|drawing|tests)\//;

function isAsync(node: Node): boolean {
  const { modifiers } = node as { modifiers?: readonly Node[] };
  return modifiers?.some(({ kind }) => kind === SyntaxKind.AsyncKeyword) ?? false;
}

/** The calls in async functions whose results nobody takes. */
function loneCalls(node: Node, is_async: boolean): CallExpression[] {
  const is_within = isFunctionLikeDeclaration(node) ? isAsync(node) : is_async;
  const own = is_within && isExpressionStatement(node) && isCallExpression(node.expression);
  const found = own ? [node.expression as CallExpression] : [];
  node.forEachChild(child => void found.push(...loneCalls(child, is_within)));
  return found;
}

/** Also where there is one only now and then: `sheet?.close()`. */
function isPromise(type: Type): boolean {
  if (type.isUnionType()) return type.getTypes().some(isPromise);
  return type.isObjectType() && type.getSymbol()?.name === 'Promise';
}

/** The linter has such a rule, which doesn't know the types of what is called through the application object. */
export function lostAwaitFaults(): string[] {
  using types = new API({ cwd: process.cwd() });
  const [project] = types.createSnapshot({ openProjects: ['tsconfig.json'] }).getProjects();
  const { program, checker } = project!;
  const root = `${types.getCurrentDirectory()}/`;
  const paths = program.getSourceFileNames().map(name => name.replace(root, ''));
  return paths
    .filter(path => own_folders.test(path))
    .flatMap(path => {
      const file = program.getSourceFile(path)!;
      const calls = loneCalls(file, true);
      const results = checker.getTypeAtLocation(calls);
      return calls
        .filter((_, place) => isPromise(results[place]!))
        .map(
          call =>
            `${path} calls ${call.expression.getText(file)}() without await: write void if that is meant`,
        );
    });
}
