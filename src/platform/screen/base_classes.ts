/*
 * Ties short names to the layer's own classes in one table, which serves twice: its keys become
 * the names that the type checker accepts, and its classes go to the registry once
 * defineBaseClasses is called.
 */
import { Carousel } from './carousel';
import { Component } from './component';
import { Container } from './container';
import { Button, RippleButton } from './fields/button';
import { Fieldset, Form } from './fields/form';
import { KeypadField } from './fields/keypad_field';
import { Later } from './later';
import { List } from './lists/list';
import { RecordView } from './lists/record_view';
import { defineClasses } from './registry';
import { Sheet } from './sheet';
import { Toolbar } from './toolbar';

const base_classes = {
  component: Component,
  container: Container,
  later: Later,
  carousel: Carousel,
  dataview: RecordView,
  list: List,
  button: Button,
  'button.ripple': RippleButton,
  toolbar: Toolbar,
  numpadfield: KeypadField,
  fieldset: Fieldset,
  form: Form,
  sheet: Sheet,
};

/**
 * A key added to the table is thereby a known name, without a second list to keep in step.
 */
declare module './description' {
  interface ComponentNames extends Record<keyof typeof base_classes, true> {}
}

/** Makes the layer's own classes known by their short names. */
export function defineBaseClasses(): void {
  defineClasses(base_classes);
}
