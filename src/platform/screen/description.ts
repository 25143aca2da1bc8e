import type { Carousel } from './carousel';
import type { Component } from './component';
import type { Container, ContainerSettings } from './container';
import type { Button, ButtonSettings } from './fields/button';
import type { Field } from './fields/field';
import type { Fieldset } from './fields/form';
import type { DropDownField, DropDownSettings, TimeField } from './fields/pickers';
import type { Slider, SliderSettings } from './fields/slider';
import type { TextField, TextFieldSettings } from './fields/text_field';
import type { Later, LaterSettings } from './later';
import type { List } from './lists/list';
import type { LongList, LongListSettings } from './lists/long_list';
import type { AnyRecord, RecordView } from './lists/record_view';
import type { MessageBox, MessageBoxSettings } from './message_box';
import type { PageFrame, PageFrameSettings } from './page_frame';
import type { ComponentClass } from './registry';
import type { Toolbar, ToolbarSettings } from './toolbar';

/** px as a number, or any CSS length. */
export type Length = number | string;

export type Edge = 'top' | 'bottom' | 'left' | 'right';

export interface Motion {
  /** What lifts comes from below the screen, and all that does so at a time moves as one. */
  kind: 'slide' | 'fade' | 'pop' | 'rise' | 'lift';
  /** Where a slide comes from or goes to. */
  edge?: Edge;
  /** ms; unless stated a page or sheet takes its usual time, and what fades or pops up 250. */
  duration?: number;
}

/** What a tap or the start of a touch hit. */
export interface Touch {
  /** The touched element; with `within`, the inner element that matched. */
  target: Element;
  /** The component that owns the touched element. */
  owner: Component | undefined;
  event: Event;
}

/** What a touch of a list's row hit. */
export interface RowTouch {
  /** The row's place, from 0. */
  place: number;
  row: HTMLElement;
  record: AnyRecord;
  target: Element;
  event: Event;
}

/** The events of all components with what a handler gets after the component itself. */
export interface EventArguments {
  initialize: [];
  painted: [];
  beforeshow: [];
  show: [];
  hide: [];
  destroy: [];
  touchstart: [touch: Touch];
  tap: [touch: Touch];
  /** A field's value changed; the field holds the new one already. */
  // biome-ignore lint/suspicious/noExplicitAny: each kind of field has its own type of value
  change: [value: any, before: any];
  focus: [];
  blur: [];
  /** A slider's thumb moves under the finger; `change` follows when it has come to rest. */
  drag: [value: number];
  /** A key was released in a search field, or text came in without keys: pasted, dictated. */
  keyup: [];
  /** The user pressed another tab of a segmented button: first the released tab is told, then the pressed one. */
  toggle: [tab: Component, is_pressed: boolean];
  /** An entry was confirmed: enter, go, or the keypad closed. */
  action: [];
  /** The keypad is about to leave this field, which still has the room for it. */
  keypadleave: [];
  /** The content moved under the finger or by code; `scrollend` when it has come to rest. */
  scroll: [];
  scrollend: [];
  /** A container got an item. */
  add: [item: Component];
  rowtouch: [touch: RowTouch];
  /** Comes before the selection; answering false keeps the row from being selected. */
  rowtap: [touch: RowTouch];
  /** Before each selection, by the user or by code; answering false refuses it. */
  beforeselect: [record: AnyRecord];
  select: [record: AnyRecord];
  deselect: [record: AnyRecord];
  /** A list is about to draw its rows anew, and has drawn them. */
  beforeredraw: [];
  redraw: [];
  /** A carousel turns to another page, and since when: told at once, before anything of it is drawn. */
  turn: [page: Component, since: number];
  /** A carousel shows another page. */
  activechange: [page: Component, before: Component | undefined, direction: Direction];
}

/** Which way a carousel went: to a later page or to an earlier one. */
export type Direction = 'next' | 'previous';

export type EventName = keyof EventArguments;

// biome-ignore lint/suspicious/noExplicitAny: a description may name the narrower component that it makes
export type Listener = (component: any, ...details: any[]) => unknown;

/** What screens remember on their components, apart from the layer's settings. The file that sets a name adds its type here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled beside the components
export interface OwnSettings {}

/** The names of all component classes. The file that defines some adds them here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled beside the classes
export interface ComponentNames {}

/**
 * What a component is made of. Plain data: it may be used again, and creating changes nothing in it. Its `type`, a class
 * or one of its names, decides which settings there are. Without one it makes a container when there are items, else a
 * component.
 */
export type Description =
  | Untyped
  | Typed<Component, 'component'>
  | Typed<Container, 'container' | 'sheet' | 'panel'>
  | Typed<Carousel, 'carousel'>
  | Typed<Toolbar, 'toolbar'>
  | Typed<Fieldset, 'form' | 'fieldset'>
  | Typed<MessageBox, 'messagebox'>
  | Typed<RecordView, 'dataview'>
  | Typed<List, 'list'>
  | Typed<LongList>
  | ButtonDescription
  | FieldDescription
  | Typed<TextField>
  | Typed<TimeField>
  | Typed<DropDownField>
  | Typed<Slider>
  | Typed<PageFrame>
  | LaterDescription;

export type ButtonDescription = Typed<Button, 'button'>;
export type FieldDescription = Typed<Field<unknown>, 'numpadfield'>;
export type LaterDescription = Typed<Later, 'later'>;

/** What a class knows, with that class as `type`, or a name that begins with one of these: "sheet", "sheet.destroy". */
type Typed<Class extends Component, Name extends string = never> = Class['settings'] & {
  type: Extract<keyof ComponentNames, Name | `${Name}.${string}`> | ComponentClass<Class>;
};

/** Without a type the compiler would take the settings of any class: so those of other classes are ruled out here. */
type Untyped = ContainerSettings & { [Name in Exclude<keyof Settings, keyof ContainerSettings>]?: undefined };

/** The settings of all classes, for what is handed on to any component. */
export interface Settings
  extends ContainerSettings,
    ToolbarSettings,
    MessageBoxSettings,
    LongListSettings,
    ButtonSettings,
    TextFieldSettings,
    DropDownSettings,
    SliderSettings,
    PageFrameSettings,
    LaterSettings {
  type?: keyof ComponentNames | ComponentClass;
}

/** An entry of a drop-down; its text is shown as text. */
export interface Option {
  value: string | number;
  text: string;
}

/** Imports the code of a screen and gives its description; several become the items of one container. */
export type Load = () => Promise<Description | Items>;

export type Item = Description | Component | false | null | undefined;
export type Items = readonly Item[];
