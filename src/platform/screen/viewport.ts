import type { Component } from './component';
import { Container, type ContainerSettings } from './container';
import { create } from './create';
import { opens_keyboard } from './keyboard_focus';
import { watchLayers } from './layers';
import { addVoice } from './spoken';
import { guardTaps } from './taps';

/** The root of all screens. */
class Viewport extends Container {
  static override css = `${Container.css} q-viewport`;
  static override defaults: ContainerSettings = { role: 'main' };

  /** Sheets and their like show as soon as they are added, unless their description says hidden. */
  protected override put(item: Component, at: number): void {
    super.put(item, at);
    const { starts_hidden } = item.constructor as typeof Component;
    if (starts_hidden && item.settings.hidden === undefined) item.show();
  }

  /** True while the phone's keyboard belongs to a field; right 1 ms after a focus event. */
  get hasFocusedInput(): boolean {
    return document.activeElement?.matches(opens_keyboard) ?? false;
  }
}

/** There once the screen layer has started. */
export let viewport: Viewport;

/** Starts the screen layer; what an earlier viewport held ends. */
export function startScreen(): Viewport {
  viewport?.destroy();
  viewport = create(Viewport, { id: 'viewport' });
  document.body.append(viewport.element);
  addVoice(viewport.element);
  watchLayers(viewport.element);
  guardTaps();
  return viewport;
}
