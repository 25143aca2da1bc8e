/**
 * Holds each folder's styles to its own elements. What those of another folder should look like within them is a class
 * that the other one offers, or a token that it reads.
 */
import { roomOf } from './layers';
import { isLookUp } from './named_elements';
import { named, pages, style_sheets } from './sources';
import { namesOf, selectorsOf } from './style_names';
import { syntax, textsIn } from './syntax';

/** What every screen is built of, lowest first. Whoever stands above may name their classes, though never their ids. */
const offering = ['styles', 'platform', 'common', 'ui'];

/** Classes by which a folder tells all others where they are, so that they can suit it. */
const signals = new Set([
  '.wizard_panes', // in a questionnaire, which asks above its panes
  '.with_plan', // on a screen that the coming plan lies over
  '.has_music_button', // with the button of the music floating over all
]);

/** Puts all on one page to look at it. */
const onlooker = 'gallery';

const sheets = [...style_sheets]
  .map(([path, sheet]) => ({ path, room: roomOf(path), names: namesOf(selectorsOf(sheet)) }))
  .filter(({ room }) => room !== onlooker);

export function foreignStyleFaults(): string[] {
  const makers = makersOfNames();
  const describers = collect(sheets.map(({ room, names }) => [room, names]));
  /** Whose element it is: a class that its makers have no styles for is offered by whoever has them. */
  const ownersOf = (name: string) => {
    const made_by = [...(makers.get(name.slice(1)) ?? [])];
    return name.startsWith('#') ? made_by : made_by.filter(room => describers.get(name)!.has(room));
  };
  const isOffered = (name: string, room: string) => {
    const lower = offering.includes(room) ? offering.slice(0, offering.indexOf(room)) : offering;
    const has = (each: string) => describers.get(name)!.has(each) || makers.get(name.slice(1))?.has(each);
    return name.startsWith('.') && (signals.has(name) || lower.some(has));
  };
  return sheets.flatMap(({ path, room, names }) =>
    names
      .filter(name => {
        const owners = ownersOf(name);
        return room !== 'styles' && owners.length > 0 && !owners.includes(room) && !isOffered(name, room);
      })
      .map(name => `${path} must not name ${name}, which belongs to ${ownersOf(name).join(', ')}`),
  );
}

/** Which folders have a name in their texts, but for those that they only look for. */
function makersOfNames(): Map<string, Set<string>> {
  const start_page = named(pages.get('index.html')!, /(?:id|class)="([^"]*)"/g);
  return collect(
    [
      ...[...syntax]
        .map(([path, program]) => [roomOf(path), textsIn(program, node => !isLookUp(node))] as const)
        .filter(([room]) => room !== onlooker && room !== 'res'),
      ['start_page', start_page] as const,
    ].map(([room, texts]) => [room, texts.flatMap(text => text.split(/[^\w-]+/))]),
  );
}

/** For each name the folders that have it. */
function collect(found: (readonly [room: string, names: string[]])[]): Map<string, Set<string>> {
  const rooms = new Map<string, Set<string>>();
  for (const [room, names] of found)
    for (const name of names) rooms.set(name, (rooms.get(name) ?? new Set()).add(room));
  return rooms;
}
