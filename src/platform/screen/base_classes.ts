import { Carousel } from './carousel';
import { Component } from './component';
import { Container } from './container';
import { Button, RippleButton } from './fields/button';
import { CheckBox, RadioField, ToggleField } from './fields/check_box';
import { Fieldset, Form } from './fields/form';
import { Keypad } from './fields/keypad';
import { KeypadField } from './fields/keypad_field';
import { EmailField, PasswordField, TextArea, TextField } from './fields/text_field';
import { FloatingPanel } from './floating_panel';
import { Later } from './later';
import { List } from './lists/list';
import { RecordView } from './lists/record_view';
import { MessageBox } from './message_box';
import { defineClass } from './registry';
import { Sheet } from './sheet';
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
