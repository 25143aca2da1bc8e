import { hideMissing, openKeptBuild, tellMissing } from '../common/start_page/missing_note';
import { MissingFile, untilThere } from '../platform/missing_files';
import { after } from '../platform/tasks';

declare global {
  /** The app runs: nobody has to watch over its start any more. */
  var noteLaunch: () => void;
}

/** In ms: a line that brings nothing for so long has probably been cut. */
const longest_silence = 30_000;
/** In ms: after an error in a script the app runs within so long, or not at all. */
const longest_recovery = 2000;

/** Until the app runs: says when it can't be had, and has the build before stand in for one whose scripts fail. */
export function watchStart(): void {
  const waits = [after(longest_silence, tellMissing)];
  const noteError = () =>
    waits.push(after(longest_recovery, openKeptBuild), after(2 * longest_recovery, tellMissing));
  const failures = ['error', 'unhandledrejection'];
  for (const failure of failures) window.addEventListener(failure, noteError);
  globalThis.noteLaunch = () => {
    for (const failure of failures) window.removeEventListener(failure, noteError);
    for (const wait of waits) wait.cancel();
    hideMissing();
  };
}

/**
 * Asks for the app's scripts and styles, which were put into the page together with this one, until they are there.
 * Settles with the styles: a script says by itself that it is there, and needn't wait for the page to hear of it.
 */
export async function loadAppFiles(): Promise<void> {
  const load = (kind: string) =>
    Promise.all(
      Array.from(document.querySelectorAll<HTMLElement>(`#prepared ~ [${kind}]`), file => loadFile(file)),
    );
  void load('type=module');
  await load('rel=stylesheet');
}

function loadFile(first: HTMLElement): Promise<void> {
  let file = first;
  return untilThereForStart(async failures => {
    if (failures > 0) file = replacedByCopy(file);
    await new Promise((resolve, reject) => {
      file.onload = resolve;
      file.onerror = () => reject(new MissingFile());
    });
    if (isEmptySheet(file)) throw new MissingFile();
  });
}

/** Asks for what no start can do without until it is there. It hears how often that has failed. */
export function untilThereForStart(ask: (failures: number) => Promise<void>): Promise<void> {
  return untilThere(ask, failures => {
    // A newer build, of which only the page has come: the one before may still be here, whole.
    if (failures === 2) void openKeptBuild();
    // The first ones pass before anybody minds.
    if (failures > 2) tellMissing();
  });
}

/** Some servers answer with a page in place of what they don't have. */
function isEmptySheet(file: HTMLElement): boolean {
  return file instanceof HTMLLinkElement && !file.sheet?.cssRules.length;
}

/** A script element asks once. */
function replacedByCopy(file: HTMLElement): HTMLElement {
  const copy = document.createElement(file.localName);
  for (const { name, value } of file.attributes) copy.setAttribute(name, value);
  file.replaceWith(copy);
  return copy;
}
