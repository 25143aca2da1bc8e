import type { Content } from '../../markup';
import { Component, type ComponentSettings } from '../component';
import { showContent } from '../content';
import type { Listener } from '../description';

export interface ButtonSettings extends ComponentSettings {
  text?: Content;
  icon?: string;
  /** What it does when tapped, unless it is disabled. */
  handler?: Listener;
  /** The tab of a segmented button that is pressed from the start. */
  pressed?: boolean;
}

/** An icon, then a text that is hidden until there is one; or markup of the screen's own in place of both. */
export class Button extends Component {
  static override tag = 'button';
  static override css = `${Component.css} q-button`;

  declare readonly settings: ButtonSettings;

  private icon_element: HTMLElement | undefined;
  private text_element: HTMLElement | undefined;

  override build(): void {
    const { content, text, icon, handler } = this.settings;
    (this.element as HTMLButtonElement).type = 'button';
    this.buildParts();
    super.build();
    if (content === undefined && text !== undefined) this.setText(text);
    if (icon) this.setIcon(icon);
    this.element.addEventListener('click', event => {
      if (!this.isDisabled) handler?.(this, event);
    });
  }

  protected buildParts(): void {
    this.icon_element = document.createElement('span');
    this.icon_element.className = 'x-button-icon';
    this.icon_element.hidden = true;
    this.text_element = document.createElement('span');
    this.text_element.className = 'q-button-text';
    this.text_element.hidden = true;
    this.element.append(this.icon_element, this.text_element);
  }

  setText(text: Content): void {
    if (!this.text_element) return;
    showContent(this.text_element, text);
    this.text_element.hidden = !this.text_element.innerHTML;
  }

  /** Shows the icon of that class; an empty name takes it away. */
  setIcon(icon: string): void {
    if (!this.icon_element) return;
    this.icon_element.className = `x-button-icon ${icon}`.trim();
    this.icon_element.hidden = !icon;
  }
}

/** A button that answers the finger with a ripple from where it touched. */
export class RippleButton extends Button {
  static override css = `${Button.css} q-ripple`;

  override build(): void {
    super.build();
    this.element.addEventListener('pointerdown', event => {
      if (this.isDisabled) return;
      const { left, top } = this.bounds();
      // A style of the element itself would count as a change of the screen.
      const touched = `translate(${event.clientX - left}px, ${event.clientY - top}px)`;
      this.element.animate(
        [
          { opacity: 0.16, transform: `${touched} scale(0)` },
          { opacity: 0, transform: `${touched} scale(1)` },
        ],
        { duration: 400, easing: 'ease-out', pseudoElement: '::after' },
      );
    });
  }
}
