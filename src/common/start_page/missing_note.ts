import { askForMissingFiles, restartForFiles } from '../../platform/missing_files';

const id = 'missing_files';

/** Asks the offline worker for its own page. */
const kept_build = 'kept_build';

/** Says in the page's own words that the app can't be had at the moment, and offers another try. */
export function tellMissing(): void {
  hideMissing();
  const { content } = document.querySelector<HTMLTemplateElement>(`#${id}_note`)!;
  const note = document.importNode(content, true).firstElementChild!;
  note.querySelector(navigator.onLine ? '.offline' : '.failed')!.remove();
  const { lang } = document.documentElement;
  for (const words of note.querySelectorAll<HTMLElement>('[lang]')) if (words.lang !== lang) words.remove();
  note.querySelector('button')!.onclick = () => void tryAgain();
  document.body.append(note);
}

export function hideMissing(): void {
  document.getElementById(id)?.remove();
}

async function tryAgain(): Promise<void> {
  hideMissing();
  void openKeptBuild();
  if (!(await restartForFiles())) askForMissingFiles();
}

/** Whether this build stands in for a newer one that can't be had, or can't start. */
export const standsIn = (): boolean => globalThis.index_load_source === kept_build;

/** Opens the build that the browser keeps whole, if it does; once, since the files may be missing there, too. */
export async function openKeptBuild(): Promise<void> {
  if (!navigator.serviceWorker?.controller || standsIn()) return;
  // Earlier versions kept whatever a network with a log in gave them as the page.
  const page = await caches.match(location.pathname, { ignoreSearch: true });
  if (!(await page?.text())?.includes(document.title)) return;
  location.replace(`${location.pathname}?s=${kept_build}`);
}
