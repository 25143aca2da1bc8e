import { Container, type ContainerSettings } from './container';
import type { Motion } from './description';
import { reachedByKeyboard } from './keyboard_focus';

/** Lies over its container and slides in and out. It masks nothing beneath it. */
export class Sheet extends Container {
  static override css = `${Container.css} q-sheet`;
  static override starts_hidden = true;
  static override defaults: ContainerSettings = {
    laid_over: true,
    layout: 'vertical',
    z: 20,
    show_motion: { kind: 'slide', edge: 'bottom' },
    hide_motion: { kind: 'slide', edge: 'bottom' },
  };

  /** Where the keyboard was when it opened. */
  private opener: HTMLElement | undefined;

  protected override appear(): void {
    this.opener = reachedByKeyboard();
    super.appear();
  }

  override hide(motion?: Motion | false): void {
    const reached = reachedByKeyboard();
    if (reached && this.element.contains(reached)) this.opener?.focus();
    super.hide(motion);
  }
}
