/** Nobody looks up a component that another folder makes, or that nobody makes. */
import { lower, roomOf } from './layers';
import { code, named } from './sources';

export function idFaults(): string[] {
  const makers = new Map<string, Set<string>>();
  for (const [path, text] of code) {
    for (const id of givenIds(text)) makers.set(id, (makers.get(id) ?? new Set()).add(roomOf(path)));
  }
  return [...[...code].flatMap(([path, text]) => strangeLookUps(path, text, makers)), ...lookUpsInVain()];
}

/** The ids that a file gives to components, written out or with a changing end. */
function givenIds(text: string): string[] {
  const written = text.matchAll(/\b(?:id: ?|\w+_id = )(['"`])([\w$]+?)(?:\$\{.*?)?\1/g);
  return [...written].map(([, , id]) => id!);
}

const look_up =
  /(?:(?<![.\w])(?:find|the|findStore(?:<\w+>)?|recordsAsJson|setShown)\(|\bid [!=]== )(['"`])([\w$]+?)(?:\$\{.*?)?\1/g;

/** The look-ups of components that only other folders make. */
function strangeLookUps(path: string, text: string, makers: Map<string, Set<string>>): string[] {
  return [...text.matchAll(look_up)]
    .filter(([whole]) => !/^(findStore|recordsAsJson|id)/.test(whole)) // Everybody reads the stores, and may compare.
    .map(([, , id]) => ({ id, rooms: makers.get(id!) }))
    .filter(({ rooms }) => rooms && ![roomOf(path), ...lower].some(room => rooms.has(room)))
    .map(({ id, rooms }) => `${path} must not find '${id}' of ${[...rooms!].join(', ')}: ask its face`);
}

/** The stores that lists name, which they look up by themselves. */
const named_store = /\bstore: (')(\w+)'/g;
/** Look-ups whose beginning changes: the end tells. */
const look_up_by_end = /(?<![.\w])(?:find|the|setShown)\(`\$\{[^`}]*\}(\w+)`/g;

/** The look-ups of ids that stand nowhere else, neither whole nor as a template that could give them. */
function lookUpsInVain(): string[] {
  const others = [...code.values()]
    .map(text => text.replace(look_up, '').replace(named_store, '').replace(look_up_by_end, ''))
    .join('\n');
  const words = new Set([...named(others, /['"]([\w$]+)['"]/g), ...named(others, /\b(\w+): /g)]);
  const templates = [...others.matchAll(/`(\w{4,})\$\{[^`]*?\}(\w*)`/g)].map(([, start, end]) => ({
    start: start!,
    end: end!,
  }));
  // What a template puts in is a number, or a word that stands somewhere.
  const isPutIn = (part: string) => /^\d+$/.test(part) || words.has(part);
  const isGiven = (id: string) =>
    words.has(id) ||
    templates.some(
      ({ start, end }) =>
        id.startsWith(start) && id.endsWith(end) && isPutIn(id.slice(start.length, id.length - end.length)),
    );
  const isBeginning = (id: string) =>
    [...words, ...templates.map(({ start }) => start)].some(word => word.startsWith(id));
  const isEnd = (id: string) => others.includes(`}${id}\``) || [...words].some(word => word.endsWith(id));
  return [...code].flatMap(([path, text]) =>
    [
      ...[...text.matchAll(look_up), ...text.matchAll(named_store)]
        .filter(([whole, , id]) => (whole.includes('${') ? !isBeginning(id!) : !isGiven(id!)))
        .map(([, , id]) => id),
      ...named(text, look_up_by_end).filter(id => !isEnd(id)),
    ].map(id => `${path} looks for '${id}', an id that nothing has`),
  );
}
