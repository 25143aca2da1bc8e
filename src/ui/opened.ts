import { back_rank, type Layer, layerOfRank } from '../common/screen/back_rank';
import { Followed } from '../platform/followed';
import { type Component, openBoxes, waysBack } from '../platform/screen';

/** What the bar leads to. Training and nutrition stand in the main view, the others lie over them. */
export type Tab = 'training' | 'nutrition' | 'dashboard' | 'settings' | 'insights';

interface TabInFront {
  readonly tab: Tab;
  /** While its screen is still coming: the tab whose screen stands meanwhile. */
  readonly left?: Tab;
}

export interface Opened extends TabInFront {
  /** What lies over the tab's screen, the topmost first: it is there as soon as it is asked for. */
  readonly over: readonly Layer[];
}

/** A tap, the back key and the phone change where the user is, and nothing else does. */
export const in_front = new Followed<TabInFront>({ tab: 'training' });

/** Where the user is, from the moment of the tap. */
export const chosenTab = (): Tab => in_front.now.tab;

/** The tab whose screen stands. */
export const standingTab = (): Tab => in_front.now.left ?? in_front.now.tab;

/** Whether the user sees the screen of that tab. */
export function isAt(tab: Tab): boolean {
  return standingTab() === tab;
}

/** What is open. */
export function opened(): Opened {
  const { tab, left = tab } = in_front.now;
  const is_part_of_experience = left === 'training' || left === 'nutrition';
  return {
    ...in_front.now,
    over: layersOver(is_part_of_experience ? undefined : first_covered).map(({ name }) => name),
  };
}

/** Whether the user is asked, on the page of the list, how long they can train. */
export function isWorkoutFormOpen(): boolean {
  return waysBack().some(({ rank }) => rank === back_rank.extra_workout);
}

/** Settings and insights cover what the back key reaches after them. */
const first_covered = back_rank.insights;

function layersOver(end = Infinity): { name: Layer; component: Component }[] {
  return waysBack().flatMap(({ rank, component }) => {
    const name = rank < end && layerOfRank(rank);
    return name ? [{ name, component }] : [];
  });
}

/** The user leaves what lies over the settings or the insights, or is about to be covered by them. */
export function closeLayersOnTop(): void {
  for (const { component } of layersOver(first_covered)) component.hide(false);
}

/** Closes every message box without an answer, but for those with a way back of their own. */
export function closeBoxes(): boolean {
  const boxes = openBoxes().filter(box => !box.settings.back);
  for (const box of boxes) box.close('');
  return boxes.length > 0;
}

/** The user leaves an experience, with all that lies over it. */
export function closeAllLayers(): void {
  for (const { component } of layersOver()) component.hide(false);
}
