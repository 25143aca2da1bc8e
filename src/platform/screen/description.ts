import type { Content } from '../markup';
import type { Component } from './component';

/** px as a number, or any CSS length. */
export type Length = number | string;

export type Edge = 'top' | 'bottom' | 'left' | 'right';

export interface Motion {
  kind: 'slide' | 'fade' | 'pop';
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
  /** A container got an item. */
  add: [item: Component];
}

export type EventName = keyof EventArguments;

// biome-ignore lint/suspicious/noExplicitAny: a description may name the narrower component that it makes
export type Listener = (component: any, ...details: any[]) => unknown;

/** Settings of a screen's own: any name, kept apart from those of the layer. */
// biome-ignore lint/suspicious/noExplicitAny: only the screen that sets them knows their types
export type OwnSettings = Record<string, any>;

/** What a component is made of. Plain data: it may be used again, and creating changes nothing in it. */
export interface Description {
  /** The class by its short or full name; without one, a container when there are items, else a component. */
  type?: string;
  id?: string | number;
  /** A second name, for those who know the component's surroundings: which button of a message box. */
  item_id?: string;
  /** Style classes, separated by blanks; those of the class stay. */
  cls?: string;
  content?: Content;
  own?: OwnSettings;
  listeners?: { [E in EventName]?: Listener };
  /** What a button does when tapped, unless it is disabled. */
  handler?: Listener;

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
  bottom?: Length;
  /** One to four lengths, as in CSS; numbers without a unit are px. */
  margin?: Length;
  padding?: Length;
  opacity?: number;
  /** Stacking order among the items of one container; higher is in front. */
  z?: number;
  /** An inline style text. */
  style?: string;

  // In a container
  items?: Items;
  /** Settings for every item that doesn't set them itself. */
  item_defaults?: Description;
  layout?: 'vertical' | 'horizontal' | 'fit';
  pack?: 'start' | 'center' | 'end' | 'justify';
  align?: 'start' | 'center' | 'end' | 'stretch';
  scroll?: 'vertical' | 'horizontal' | false;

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
  /** Those of a message box, left to right; it closes with the `item_id` of the one pressed. */
  buttons?: readonly Description[];
}

export type Item = Description | Component | false | null | undefined;
export type Items = readonly Item[];
