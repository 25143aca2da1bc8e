import type { Content } from '../markup';
import type { Component } from './component';
import type { AnyRecord, AnyStore } from './lists/record_view';
import type { ComponentClass } from './registry';
import type { WayBack } from './way_back';

/** px as a number, or any CSS length. */
export type Length = number | string;

export type Edge = 'top' | 'bottom' | 'left' | 'right';

export interface Motion {
  kind: 'slide' | 'fade' | 'pop' | 'rise';
  /** Where a slide comes from or goes to. */
  edge?: Edge;
  /** ms; 250 unless stated. */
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
  /** A carousel shows another page. */
  activechange: [page: Component, before: Component | undefined, direction: Direction];
}

/** Which way a carousel went: to a later page or to an earlier one. */
export type Direction = 'next' | 'previous';

export type EventName = keyof EventArguments;

// biome-ignore lint/suspicious/noExplicitAny: a description may name the narrower component that it makes
export type Listener = (component: any, ...details: any[]) => unknown;

/** Settings of a screen's own: any name, kept apart from those of the layer. */
// biome-ignore lint/suspicious/noExplicitAny: only the screen that sets them knows their types
export type OwnSettings = Record<string, any>;

/** The names of all component classes: who defines some adds them here. */
// biome-ignore lint/suspicious/noEmptyInterface: filled beside the classes
export interface ComponentNames {}

/** What a component is made of. Plain data: it may be used again, and creating changes nothing in it. */
export interface Description {
  /** The class, or one of its names; without one, a container when there are items, else a component. */
  type?: keyof ComponentNames | ComponentClass;
  id?: string | number;
  /** A second name, for those who know the component's surroundings: which button of a message box. */
  item_id?: string;
  /** Style classes, separated by blanks; those of the class stay. */
  cls?: string;
  content?: Content;
  /** What it is to a screen reader, where its class doesn't say so. */
  role?: 'main' | 'navigation' | 'group' | 'img' | 'status' | 'alert';
  /** What a screen reader calls it, where no text on the screen names it. */
  spoken_name?: string;
  own?: OwnSettings;
  listeners?: { [E in EventName]?: Listener };
  /** What a button does when tapped, unless it is disabled. */
  handler?: Listener;

  /** What the phone's back key does while this is on the screen. */
  back?: WayBack;

  hidden?: boolean;
  disabled?: boolean;
  /** Style class of the disabled state, where the usual look doesn't fit. */
  disabled_class?: string;
  show_motion?: Motion | false;
  hide_motion?: Motion | false;

  width?: Length;
  height?: Length;
  min_height?: Length;
  top?: Length;
  left?: Length;
  right?: Length;
  /** One to four lengths, as in CSS; numbers without a unit are px. */
  margin?: Length;
  padding?: Length;
  opacity?: number;
  /** Stacking order among the items of one container; higher is in front. */
  z?: number;
  /** An inline style text. */
  style?: string;

  /** Brings what stands here once its code is there; see `later`. */
  load?: Load;

  // In a container
  items?: Items;
  /** Settings for every item that doesn't set them itself. */
  item_defaults?: Description;
  /** "fit": every item fills the container; "card": likewise, but one item is shown at a time. */
  layout?: 'vertical' | 'horizontal' | 'fit' | 'card';
  pack?: 'start' | 'center' | 'end' | 'justify';
  align?: 'start' | 'center' | 'end' | 'stretch';
  scroll?: 'vertical' | 'horizontal' | false;

  /** Which way a carousel's pages or a list's rows run. */
  direction?: 'horizontal' | 'vertical';

  // Lists
  store?: AnyStore | string;
  /** The markup of a record's row. */
  template?: (record: AnyRecord, place: number) => Content;
  /** The header of the record's group; records next to each other with equal headers are one group. */
  group_text?: (record: AnyRecord) => Content;
  /** One row, several (each tap selects a row or ends its selection), or none. */
  selection?: 'one' | 'many' | 'none';
  /** The height of every row of a long list, in px. */
  row_height?: number;
  /** Stays where it is scrolled to when it draws its rows anew. */
  keep_scroll?: boolean;
  /** Draws nothing anew by itself when the store changes. */
  redraw_on_refresh_only?: boolean;
  /** Stands in place of the rows while there are none. */
  empty_text?: Content;

  // As an item of a container
  docked?: Edge;
  /** The item's share of a horizontal or vertical layout. */
  flex?: number;
  /** Lies over the container's area: no page, and not moved with pages. Sheets always do. */
  laid_over?: boolean;
  full_screen?: boolean;

  // Buttons, fields, toolbars
  text?: Content;
  title?: Content;
  icon?: string;
  name?: string;
  label?: Content;
  /** Where a field's label stands; left unless stated. */
  label_side?: 'left' | 'right' | 'top' | 'bottom';
  /** On a form: that of all its fields. */
  label_width?: Length;
  /** A field's first value, which fires nothing. */
  value?: string | number | boolean;
  placeholder?: string | number;
  max_length?: number;
  /** A slider's ends, 0 and 100 unless stated. */
  min?: number;
  max?: number;
  /** What a drop-down offers. */
  options?: readonly Option[];
  /** Where the page of a page frame comes from. */
  address?: string;
  /** The id of the page's own input in a time field or drop-down, for those who look that up. */
  input_id?: string;
  /** The tab of a segmented button that is pressed from the start. */
  pressed?: boolean;
  /** What the phone may offer to fill in, in the words of the page's `autocomplete`. */
  autocomplete?: string;
  /** False keeps the phone's keyboard from beginning with a capital letter. */
  capitalize?: false;
  /** What the enter key of the phone's keyboard says. */
  enter_key?: 'next' | 'go' | 'done' | 'send' | 'search';
  /** Those of a message box, left to right; it closes with the `item_id` of the one pressed. */
  buttons?: readonly Description[];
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
