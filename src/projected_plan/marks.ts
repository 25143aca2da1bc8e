import type { List } from '../platform/screen';

/**
 * Marks a tile or row whose picture is new. The marks lie in a layer of their own, which fades as one, so that the phone
 * has next to nothing to do.
 */
export function mark(list: List, marked: HTMLElement): void {
  const sheet = list.query('.plan_marks:not(.fading)') ?? addSheet(list);
  const ring = document.createElement('span');
  ring.className = 'highlighted_listitem_image';
  const { left, top } = placeWithin(sheet.parentElement!, marked);
  const { offsetWidth: width, offsetHeight: height } = marked;
  ring.style.cssText = `left:${left}px;top:${top}px;width:${width}px;height:${height}px`;
  sheet.append(ring);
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
  for (const name of list.element.querySelectorAll('.highlighted_listitem_name'))
    name.classList.remove('highlighted_listitem_name');
}
