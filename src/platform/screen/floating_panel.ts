import { placeBeside } from './beside';
import type { Component } from './component';
import { Container, type ContainerSettings } from './container';
import { viewport } from './viewport';

/** A small panel that opens beside a component and ends when it is hidden. */
export class FloatingPanel extends Container {
  static override css = `${Container.css} q-floating-panel`;
  static override starts_hidden = true;
  static override defaults: ContainerSettings = {
    laid_over: true,
    z: 20,
    show_motion: { kind: 'pop', duration: 125 },
    once_hidden: 'ends',
  };

  showBy(other: Component): void {
    if (this.isDestroyed || other.isDestroyed) return;
    if (this.parent !== viewport) viewport.add(this);
    this.show();
    placeBeside(this, other);
  }
}
