import type { Content } from '../markup';
import { Container } from './container';
import { showContent } from './content';
import type { Description } from './description';

/** A bar with a title in its middle and buttons, docked or in the row. */
export class Toolbar extends Container {
  static override css = `${Container.css} q-toolbar`;
  static override defaults: Description = { layout: 'horizontal', align: 'center' };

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
  }
}
