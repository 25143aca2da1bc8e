import { Button, RippleButton } from './button';
import { Carousel } from './carousel';
import { CheckBox, RadioField, ToggleField } from './check_box';
import { Component } from './component';
import { Container } from './container';
import { FloatingPanel } from './floating_panel';
import { Fieldset, Form } from './form';
import { Keypad } from './keypad';
import { KeypadField } from './keypad_field';
import { List } from './list';
import { MessageBox } from './message_box';
import { RecordView } from './record_view';
import { defineClass } from './registry';
import { Sheet } from './sheet';
import { EmailField, PasswordField, TextArea, TextField } from './text_field';
import { Toolbar } from './toolbar';

export { Button, RippleButton } from './button';
export { Carousel, type DragMove } from './carousel';
export { CheckBox, RadioField, ToggleField } from './check_box';
export { Component, cssLength, type Place } from './component';
export { Container } from './container';
export { defineTextLink } from './content';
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
  RowTouch,
  Touch,
} from './description';
export { Field } from './field';
export { FloatingPanel } from './floating_panel';
export { Fieldset, Form } from './form';
export { getNumpad, Keypad } from './keypad';
export { KeypadField } from './keypad_field';
export { List } from './list';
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
export { type AnyRecord, type AnyStore, RecordView } from './record_view';
export { allOf, defineClass, find, livingCount, ownerOf, withClass } from './registry';
export { Sheet } from './sheet';
export { EmailField, PasswordField, TextArea, TextField } from './text_field';
export { Toolbar } from './toolbar';
export { startScreen, Viewport, viewport } from './viewport';

/** Makes the layer's own classes known by their short names. */
export function defineBaseClasses(): void {
  defineClass('Component', 'component', Component);
  defineClass('Container', 'container', Container);
  defineClass('Carousel', 'carousel', Carousel);
  defineClass('DataView', 'dataview', RecordView);
  defineClass('List', 'list', List);
  defineClass('Button', 'button', Button);
  defineClass('RippleButton', 'button.ripple', RippleButton);
  defineClass('Toolbar', 'toolbar', Toolbar);
  defineClass('TextField', 'textfield', TextField);
  defineClass('EmailField', 'emailfield', EmailField);
  defineClass('PasswordField', 'passwordfield', PasswordField);
  defineClass('TextArea', 'textarea', TextArea);
  defineClass('CheckBox', 'checkbox', CheckBox);
  defineClass('ToggleField', 'togglefield', ToggleField);
  defineClass('RadioField', 'radiofield', RadioField);
  defineClass('KeypadField', 'numpadfield', KeypadField);
  defineClass('Keypad', 'numpad', Keypad);
  defineClass('Fieldset', 'fieldset', Fieldset);
  defineClass('Form', 'form', Form);
  defineClass('FloatingPanel', 'floatingpanel', FloatingPanel);
  defineClass('Sheet', 'sheet', Sheet);
  defineClass('MessageBox', 'messagebox', MessageBox);
}
