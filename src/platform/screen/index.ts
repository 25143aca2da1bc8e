export { defineBaseClasses } from './base_classes';
export { Button, RippleButton } from './button';
export { Carousel, type DragMove } from './carousel';
export { CheckBox, RadioField } from './check_box';
export { Component } from './component';
export { Container } from './container';
export { defineTextLink } from './content';
export { create } from './create';
export type { Description, Items, Length, Listener, RowTouch, Touch } from './description';
export { Field } from './field';
export { FloatingPanel } from './floating_panel';
export { Form } from './form';
export { getNumpad } from './keypad';
export { KeypadField } from './keypad_field';
export { later, loadBeforeLater } from './later';
export { List } from './list';
export { isMasked, mask, unmask } from './mask';
export {
  boxButtons,
  MessageBox,
  openBoxes,
  setBoxButtonTexts,
  showAlert,
  showConfirm,
} from './message_box';
export { type AnyRecord, RecordView } from './record_view';
export { defineClass, find, livingCount, ownerOf, setShown, withClass } from './registry';
export { Sheet } from './sheet';
export { PasswordField, TextArea, TextField } from './text_field';
export { Toolbar } from './toolbar';
export { startScreen, viewport } from './viewport';
export { type WayBack, waysBack } from './way_back';
