export { defineBaseClasses } from './base_classes';
export { areScreensMoving, Carousel } from './carousel';
export { Component } from './component';
export { Container, type ContainerSettings } from './container';
export { defineTextLink } from './content';
export { create } from './create';
export type {
  ButtonDescription,
  Description,
  FieldDescription,
  Items,
  Listener,
  RowTouch,
  Touch,
} from './description';
export { Button, type ButtonSettings, RippleButton } from './fields/button';
export { Field, type FieldSettings } from './fields/field';
export { Form } from './fields/form';
export { theKeypad } from './fields/keypad';
export { KeypadField } from './fields/keypad_field';
export { failureNote, Later, later, laterPanes, loadBeforeLater, NoReply } from './later';
export { layer_changes } from './layers';
export { List } from './lists/list';
export { type AnyRecord, RecordView } from './lists/record_view';
export { isMasked, mask, unmask } from './mask';
export {
  boxButtons,
  MessageBox,
  openBoxes,
  showAlert,
  showConfirm,
} from './message_box';
export { gliding, page_duration, page_easing, page_easing_reversed, wantsCalm } from './motion';
export { PageWatch } from './page_watch';
export { afterPainting, isLaidOut } from './painting';
export type { ComponentClass } from './registry';
export { defineClasses, find, livingCount, ownerOf, setShown, the, withClass } from './registry';
export { Sheet } from './sheet';
export { say } from './spoken';
export { double_tap, touchTime } from './taps';
export { Toolbar, type ToolbarSettings } from './toolbar';
export { letBeSeen, letLeaveBeSeen, longest_delay, showUnasked } from './unseen';
export { startScreen, viewport } from './viewport';
export { type WayBack, waysBack } from './way_back';
