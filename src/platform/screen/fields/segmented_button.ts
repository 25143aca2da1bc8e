import './segmented_button.css';
import type { Component } from '../component';
import { Container } from '../container';
import type { Description } from '../description';
import { Button } from './button';

/**
 * Tabs side by side, one of them pressed. `toggle` tells what the user changes; a tap on the pressed tab and
 * `press` tell nothing.
 */
export class SegmentedButton extends Container {
  static override css = `${Container.css} q-segmented`;
  static override defaults: Description = { layout: 'horizontal' };

  private pressed_tab: Component | undefined;

  constructor(settings: Description) {
    super({ ...settings, item_defaults: { type: Button, flex: 1, ...settings.item_defaults } });
  }

  override build(): void {
    this.element.role = 'group';
    super.build();
    this.press(this.pages.find(tab => tab.settings.pressed));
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
    // Who heard of the released tab may have refused the change.
    if (this.pressed_tab === tab) this.fire('toggle', tab, true);
  }
}
