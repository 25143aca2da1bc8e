import type { Component } from './component';

/** Room to what it stands beside, and to the edges of the screen, where its column ends; in px. */
const [gap, margin] = [8, 16];

/** Puts a component with a fixed place below another one, else above or beside it, always within the screen. */
export function placeBeside(component: Component, other: Component): void {
  // Not the drawn size, which is smaller while it pops up.
  const { offsetWidth: width, offsetHeight: height } = component.element;
  const at = other.bounds();
  const [right, bottom] = [innerWidth - width - margin, innerHeight - height - gap];
  const [below, above] = [at.bottom + gap, at.top - height - gap];
  const top = below <= bottom ? below : above >= gap ? above : bottom;
  const has_room = below <= bottom || above >= gap;
  const at_side = [at.right + gap, at.left - gap - width].find(left => left >= margin && left <= right);
  const left = (has_room ? undefined : at_side) ?? leftBeside(other, width);
  component.setSizes({ left: Math.max(margin, Math.min(left, right)), top: Math.max(gap, top) });
}

/** In line with the other's outer edge, so that it stays in their column; in the column's middle, centred on it. */
function leftBeside(other: Component, width: number): number {
  const at = (other.query('.q-input') ?? other.element).getBoundingClientRect();
  const column = (other.element.closest('.q-scroll-vertical') ?? document.body).getBoundingClientRect();
  const off_middle = (at.left + at.right - column.left - column.right) / 2;
  if (Math.abs(off_middle) < at.width / 2) return (at.left + at.right - width) / 2;
  return off_middle < 0 ? at.left : at.right - width;
}
