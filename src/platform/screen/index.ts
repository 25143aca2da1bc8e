import { Button, RippleButton } from './button';
import { Carousel } from './carousel';
import { Component } from './component';
import { Container } from './container';
import { MessageBox } from './message_box';
import { defineClass } from './registry';
import { Sheet } from './sheet';
import { Toolbar } from './toolbar';

export { Button, RippleButton } from './button';
export { Carousel, type DragMove } from './carousel';
export { Component, cssLength, type Place } from './component';
export { Container } from './container';
export { create } from './create';
export type {
  Description,
  Direction,
  Edge,
  Item,
  Items,
  Length,
  Listener,
  Motion,
  OwnSettings,
  Touch,
} from './description';
export { defineTextLink } from './links';
export { isMasked, mask, unmask } from './mask';
export {
  type BoxCallback,
  boxButtons,
  MessageBox,
  openBoxes,
  setBoxButtonTexts,
  showAlert,
  showConfirm,
} from './message_box';
export { allOf, defineClass, find, livingCount, ownerOf, withClass } from './registry';
export { Sheet } from './sheet';
export { Toolbar } from './toolbar';
export { startScreen, Viewport, viewport } from './viewport';

/** Makes the layer's own classes known by their short names. */
export function defineBaseClasses(): void {
  defineClass('Component', 'component', Component);
  defineClass('Container', 'container', Container);
  defineClass('Carousel', 'carousel', Carousel);
  defineClass('Button', 'button', Button);
  defineClass('RippleButton', 'button.ripple', RippleButton);
  defineClass('Toolbar', 'toolbar', Toolbar);
  defineClass('Sheet', 'sheet', Sheet);
  defineClass('MessageBox', 'messagebox', MessageBox);
}
