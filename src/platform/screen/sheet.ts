import { Container } from './container';
import type { Description } from './description';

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
}
