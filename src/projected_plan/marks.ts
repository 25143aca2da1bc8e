import type { List } from '../platform/screen';

/**
 * Marks what is new in a list: parts by the class of their mark. The marks lie beneath the rows in a layer of their
 * own, which fades as one, so that the phone has next to nothing to do.
 */
export function mark(list: List, parts: Readonly<Record<string, HTMLElement | false>>): void {
  const sheet = list.query('.plan_marks:not(.fading)') ?? addSheet(list);
  const body = sheet.parentElement!;
  // All are measured before one is added, as the web view then lays out the list once.
  sheet.append(...Object.entries(parts).flatMap(([kind, part]) => (part ? markOf(body, part, kind) : [])));
}

function markOf(body: HTMLElement, part: HTMLElement, kind: string): HTMLElement {
  const element = document.createElement('span');
  element.className = kind;
  const { left, top } = placeWithin(body, part);
  const { offsetWidth: width, offsetHeight: height } = part;
  element.style.cssText = `left:${left}px;top:${top}px;width:${width}px;height:${height}px`;
  return element;
}

function addSheet(list: List): HTMLElement {
  const sheet = document.createElement('div');
  sheet.className = 'plan_marks';
  list.query('.q-body')!.append(sheet);
  return sheet;
}

/** Where a part stands when all that moves has come to rest. */
function placeWithin(body: HTMLElement, part: HTMLElement): { left: number; top: number } {
  let left = 0;
  let top = 0;
  for (let at: HTMLElement | null = part; at && at !== body; at = at.offsetParent as HTMLElement | null) {
    left += at.offsetLeft;
    top += at.offsetTop;
  }
  return { left, top };
}

/** Lets all marks of a list fade together. The next redraw takes them away. */
export function fadeMarks(list: List): void {
  list.query('.plan_marks:not(.fading)')?.classList.add('fading');
  for (const name of list.element.querySelectorAll('.new_name')) name.classList.remove('new_name');
}
