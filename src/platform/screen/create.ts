import { Component } from './component';
import type { Description, EventName, Listener, Settings } from './description';
import { type ComponentClass, classNamed, enter } from './registry';

const class_settings = new WeakMap<ComponentClass, Settings>();

/** What stands later wins, but style classes and listeners add up, and own settings are merged by name. */
export function merge(base: Settings, over: Settings): Settings {
  const merged: Settings = { ...base };
  for (const [name, value] of Object.entries(over)) {
    if (value !== undefined) (merged as Record<string, unknown>)[name] = value;
  }
  if (base.cls && over.cls) merged.cls = `${base.cls} ${over.cls}`;
  if (base.own && over.own) merged.own = { ...base.own, ...over.own };
  if (base.listeners && over.listeners) merged.listeners = joined(base.listeners, over.listeners);
  return merged;
}

type GivenListeners = NonNullable<Settings['listeners']>;

/** Each listener once, though settings may be merged again for what takes a place. */
function joined(base: GivenListeners, over: GivenListeners): GivenListeners {
  const all: GivenListeners = { ...base };
  for (const [event, listeners] of Object.entries(over) as [EventName, Listener | Listener[]][])
    all[event] = [...new Set([all[event] ?? [], listeners ?? []].flat())];
  return all;
}

/** Settings that all instances of a class start from: its own over those of its bases. */
function settingsOf(made: ComponentClass): Settings {
  const known = class_settings.get(made);
  if (known) return known;
  const base = Object.getPrototypeOf(made) as ComponentClass;
  const inherited = made === Component ? {} : settingsOf(base);
  const settings = Object.hasOwn(made, 'defaults') ? merge(inherited, made.defaults) : inherited;
  class_settings.set(made, settings);
  return settings;
}

/** Makes a component from a description, or an instance of a class with a few settings of its own. */
export function create<C extends Component>(kind: ComponentClass<C>, settings?: C['settings']): C;
export function create(description: Description): Component;
export function create(given: Description | ComponentClass, settings: Settings = {}): Component {
  return typeof given === 'function' ? make(given, settings) : make(classFor(given), given);
}

function make(kind: ComponentClass, settings: Settings): Component {
  const made: Component = new kind(merge(settingsOf(kind), settings));
  enter(made);
  made.build();
  made.fire('initialize');
  return made;
}

function classFor({ type, items }: Settings): ComponentClass {
  if (typeof type === 'function') return type;
  return classNamed(type ?? (items ? 'container' : 'component'));
}

/** A component as it is, or one made from its description with the settings that its container gives to all. */
export function createItem(item: Component | Settings, for_all: Settings = {}): Component {
  if (item instanceof Component) return item;
  const settings = merge(for_all, item);
  return make(classFor(settings), settings);
}
