import type { Content } from '../markup';
import type { Component } from './component';
import { showContent } from './content';

const masks = new WeakMap<Component, HTMLElement>();

/** Covers a component, so that nothing beneath can be touched. Masking again replaces the mask. */
export function mask(component: Component, content: Content = '', z = 1): void {
  if (component.isDestroyed) return;
  unmask(component);
  const cover = document.createElement('div');
  cover.className = 'q-mask';
  cover.style.zIndex = String(z);
  showContent(cover, content);
  component.element.append(cover);
  masks.set(component, cover);
}

export function unmask(component: Component): void {
  masks.get(component)?.remove();
  masks.delete(component);
}

export function isMasked(component: Component): boolean {
  return masks.has(component);
}
