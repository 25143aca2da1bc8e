import { Container, type ContainerSettings } from './container';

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

  private spoken_title: HTMLElement | undefined;

  /** A title for screen readers alone. */
  protected override get spokenElement(): HTMLElement {
    if (!this.spoken_title) {
      this.spoken_title = document.createElement('h1');
      this.spoken_title.className = 'q-spoken';
      this.element.prepend(this.spoken_title);
    }
    return this.spoken_title;
  }
}
