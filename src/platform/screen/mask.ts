/*
 * Keeps no state beside the DOM: the cover element among a component's own children is what
 * unmasking and asking look for.
 */
import type { Content } from '../markup';
import type { Component } from './component';
import { showContent } from './content';

/**
 * Direct children only, so the mask of a nested component isn't taken for this one's.
 */
const maskOf = (component: Component): HTMLElement | null => component.query(':scope > .q-mask');

/** Covers a component, so that nothing beneath can be touched. Masking again replaces the mask. */
export function mask(component: Component, content: Content = '', z = 1): void {
  // Lookup yields a single cover, so a second one would outlast the next `unmask`.
  unmask(component);
  const cover = document.createElement('div');
  cover.className = 'q-mask';
  cover.style.zIndex = String(z);
  showContent(cover, content);
  component.element.append(cover);
  component.element.classList.add('q-masked');
}

export function unmask(component: Component): void {
  // Without a mask both steps change nothing.
  maskOf(component)?.remove();
  component.element.classList.remove('q-masked');
}

export function isMasked(component: Component): boolean {
  return maskOf(component) !== null;
}
