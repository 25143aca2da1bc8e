/*
 * Builds a bar that can hold one title in an element of its own, made at the first title and
 * filled anew by each later one. The content is shown first and its text measured afterwards, so
 * the length and the heading role follow from what was really put in.
 */
import type { Content } from '../markup';
import { Container, type ContainerSettings } from './container';
import { showContent } from './content';

export interface ToolbarSettings extends ContainerSettings {
  title?: Content;
}

/** A bar with a title in its middle and buttons, docked or in the row. */
export class Toolbar extends Container {
  static override css = `${Container.css} q-toolbar`;
  static override defaults: ToolbarSettings = { layout: 'horizontal', align: 'center' };

  declare readonly settings: ToolbarSettings;

  private title_element: HTMLElement | undefined;

  override build(): void {
    super.build();
    if (this.settings.title !== undefined) this.setTitle(this.settings.title);
  }

  setTitle(title: Content): void {
    if (!this.title_element) {
      this.title_element = document.createElement('div');
      const middle = document.createElement('div');
      middle.className = 'q-title';
      middle.append(this.title_element);
      this.element.append(middle);
    }
    showContent(this.title_element, title);
    // Counts UTF-16 units of the shown text: "Plan" gives 4.
    const letters = this.title_element.textContent.length;
    this.title_element.style.setProperty('--letters', String(letters));
    // An empty title is no heading: null takes role and level away again.
    const is_empty = letters === 0;
    this.title_element.role = is_empty ? null : 'heading';
    this.title_element.ariaLevel = is_empty ? null : '1';
  }
}
