import { Button, RippleButton } from './button';
import { Carousel } from './carousel';
import { CheckBox, RadioField, ToggleField } from './check_box';
import { Component } from './component';
import { Container } from './container';
import { FloatingPanel } from './floating_panel';
import { Fieldset, Form } from './form';
import { Keypad } from './keypad';
import { KeypadField } from './keypad_field';
import { Later } from './later';
import { List } from './list';
import { MessageBox } from './message_box';
import { RecordView } from './record_view';
import { defineClass } from './registry';
import { Sheet } from './sheet';
import { EmailField, PasswordField, TextArea, TextField } from './text_field';
import { Toolbar } from './toolbar';

/** Makes the layer's own classes known by their short names. */
export function defineBaseClasses(): void {
  defineClass(Component, 'component');
  defineClass(Container, 'container');
  defineClass(Later, 'later');
  defineClass(Carousel, 'carousel');
  defineClass(RecordView, 'dataview');
  defineClass(List, 'list');
  defineClass(Button, 'button');
  defineClass(RippleButton, 'button.ripple');
  defineClass(Toolbar, 'toolbar');
  defineClass(TextField, 'textfield');
  defineClass(EmailField, 'emailfield');
  defineClass(PasswordField, 'passwordfield');
  defineClass(TextArea, 'textarea');
  defineClass(CheckBox, 'checkbox');
  defineClass(ToggleField, 'togglefield');
  defineClass(RadioField, 'radiofield');
  defineClass(KeypadField, 'numpadfield');
  defineClass(Keypad, 'numpad');
  defineClass(Fieldset, 'fieldset');
  defineClass(Form, 'form');
  defineClass(FloatingPanel, 'floatingpanel');
  defineClass(Sheet, 'sheet');
  defineClass(MessageBox, 'messagebox');
}
