/** What a call gives and nobody takes, though somebody has to wait for it or to end it. */
import { type CallExpression, type Node, SyntaxKind } from 'typescript/ast';
import { isCallExpression, isExpressionStatement, isFunctionLikeDeclaration } from 'typescript/ast/is';
import { API, type Type } from 'typescript/sync';

const own_folders = /^(src|protocol|simulator|scripts|drawing|tests)\//;
const app_code = /^src\/(?!.*\.(test|screen)\.ts$)/;

interface LoneCall {
  call: CallExpression;
  /** Its function could wait for it. */
  is_in_async: boolean;
}

function isAsync(node: Node): boolean {
  const { modifiers } = node as { modifiers?: readonly Node[] };
  return modifiers?.some(({ kind }) => kind === SyntaxKind.AsyncKeyword) ?? false;
}

/** The calls that are a statement of their own. */
function loneCalls(node: Node, is_in_async = true): LoneCall[] {
  const found: LoneCall[] = [];
  if (isExpressionStatement(node) && isCallExpression(node.expression)) {
    found.push({ call: node.expression, is_in_async });
  }
  const is_async = isFunctionLikeDeclaration(node) ? isAsync(node) : is_in_async;
  node.forEachChild(child => void found.push(...loneCalls(child, is_async)));
  return found;
}

/** Also where there is one only now and then, as after `sheet?.close()`. */
function isPromise(type: Type): boolean {
  if (type.isUnionType()) return type.getTypes().some(isPromise);
  return type.isObjectType() && type.getSymbol()?.name === 'Promise';
}

/** A function that nobody keeps is the way to stop what the call has begun. */
const isWayToStop = (type: Type): boolean => type.isObjectType() && type.getCallSignatures().length > 0;

/**
 * Lost awaits, and followers that outlive their component. The linter has a rule for the first, which doesn't know the
 * types of what is called through the application object.
 */
export function lostResultFaults(): string[] {
  using types = new API({ cwd: process.cwd() });
  const [project] = types.createSnapshot({ openProjects: ['tsconfig.json'] }).getProjects();
  const { program, checker } = project!;
  const faultsOf = (path: string) => {
    const file = program.getSourceFile(path)!;
    const calls = loneCalls(file);
    const results = checker.getTypeAtLocation(calls.map(({ call }) => call));
    return calls.flatMap(({ call, is_in_async }, place) => {
      const name = `${path} calls ${call.expression.getText(file)}()`;
      if (is_in_async && isPromise(results[place]!))
        return `${name} without await: write void if that is meant`;
      if (app_code.test(path) && isWayToStop(results[place]!))
        return `${name} and can never stop that: give it to a component's destroy, or write void if it is for good`;
      return [];
    });
  };
  const root = `${types.getCurrentDirectory()}/`;
  const paths = program.getSourceFileNames().map(name => name.replace(root, ''));
  return paths.filter(path => own_folders.test(path)).flatMap(faultsOf);
}
