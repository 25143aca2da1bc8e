import type { Component } from './component';

/** Room to what it stands beside, and to the edges of the screen, where its column ends; in px. */
const [gap, margin] = [8, 16];

/** Puts a component with a fixed place below another one, or else above it, always within the screen. */
export function placeBeside(component: Component, other: Component): void {
  // Not the drawn size, which is smaller while it pops up.
  const { offsetWidth: width, offsetHeight: height } = component.element;
  const at = other.place();
  const [right, bottom] = [innerWidth - width - margin, innerHeight - height - gap];
  const [below, above] = [at.bottom + gap, at.top - height - gap];
  const top = below <= bottom ? below : above >= gap ? above : bottom;
  const left = (at.left + at.right - width) / 2;
  component.setSizes({ left: Math.max(margin, Math.min(left, right)), top: Math.max(gap, top) });
}
