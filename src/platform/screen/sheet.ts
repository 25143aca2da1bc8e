import { Container } from './container';
import type { Description, Motion } from './description';

/** Lies over its container and slides in and out. It masks nothing beneath it. */
export class Sheet extends Container {
  static override css = `${Container.css} q-sheet`;
  static override starts_hidden = true;
  static override defaults: Description = {
    laid_over: true,
    layout: 'vertical',
    z: 20,
    show_motion: { kind: 'slide', edge: 'bottom' },
    hide_motion: { kind: 'slide', edge: 'bottom' },
  };

  // Of two sheets with equal stacking, the one shown last is in front.
  override show(motion?: Motion | false): void {
    if (this.isHidden && this.element.nextElementSibling) this.parent?.element.append(this.element);
    super.show(motion);
  }
}
