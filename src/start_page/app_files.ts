import { hideMissing, openKeptBuild, tellMissing } from '../common/start_page/missing_note';
import { fetchScript, MissingFile, restartForFiles, untilThere } from '../platform/missing_files';
import { after } from '../platform/tasks';

declare global {
  /** The app runs: its start isn't watched any more. */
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
    const is_script = file instanceof HTMLScriptElement;
    // Not sooner: by then a build that the browser keeps stands in.
    if (is_script && failures > 1) await fetchScripts();
    if (failures > 0) file = replacedByCopy(file);
    const is_there = await new Promise(resolve => {
      file.onload = () => resolve(!isEmptySheet(file));
      file.onerror = () => resolve(false);
    });
    if (is_there) return;
    // Most browsers remember what the page lacked, also for a copy. If a new start hasn't helped, the next one has time.
    const restarts_after = globalThis.index_load_source === 'missing_script' ? 4 : 2;
    if (!is_script || failures < restarts_after || !(await restartForFiles())) throw new MissingFile();
  });
}

/** All of the page's: each fails for want of another, too. */
async function fetchScripts(): Promise<void> {
  const files = document.querySelectorAll('#prepared ~ :is([type=module], [rel=modulepreload])');
  const addresses = Array.from(files, file => file.getAttribute('src') ?? file.getAttribute('href')!);
  await Promise.all(addresses.map(fetchScript));
}

/** Asks for a file that every start needs, until it is there. `ask` is told how often that has failed. */
export function untilThereForStart(ask: (failures: number) => Promise<void>): Promise<void> {
  return untilThere(ask, failures => {
    // Perhaps only the page of a newer build has come over. The build before may still be here, whole.
    if (failures === 2) void openKeptBuild();
    // The first ones pass before the user notices.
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
