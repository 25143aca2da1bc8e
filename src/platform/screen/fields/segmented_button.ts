import './segmented_button.css';
import type { Component } from '../component';
import { Container, type ContainerSettings } from '../container';
import { Button } from './button';

/**
 * Buttons side by side as tabs, one of them pressed. `toggle` tells what the user changes; a tap on the pressed tab
 * and `press` tell nothing.
 */
export class SegmentedButton extends Container {
  static override css = `${Container.css} q-segmented`;
  static override defaults: ContainerSettings = { layout: 'horizontal', item_defaults: { flex: 1 } };

  private pressed_tab: Component | undefined;

  override build(): void {
    this.element.role = 'group';
    super.build();
    this.press(this.pages.find(tab => tab instanceof Button && tab.settings.pressed));
    this.element.addEventListener('click', event => {
      const tab = this.pages.find(item => item.element.contains(event.target as Element));
      if (tab && !tab.isDisabled && !this.isDisabled) this.choose(tab);
    });
  }

  get pressed(): Component | undefined {
    return this.pressed_tab;
  }

  /** Presses a tab in place of the pressed one; without a tab, none is pressed. */
  press(tab: Component | undefined): void {
    this.pressed_tab = tab;
    for (const item of this.pages) item.element.ariaPressed = String(item === tab);
  }

  private choose(tab: Component): void {
    const before = this.pressed_tab;
    if (tab === before) return;
    this.press(tab);
    if (before) this.fire('toggle', before, false);
    // A listener that heard of the released tab may have refused the change.
    if (this.pressed_tab === tab) this.fire('toggle', tab, true);
  }
}
