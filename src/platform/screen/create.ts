import { Component } from './component';
import type { Description, Item } from './description';
import { type ComponentClass, classNamed, enter } from './registry';

const class_settings = new WeakMap<ComponentClass, Description>();

/** What stands later wins, but style classes add up, and own settings and listeners are merged by name. */
export function merge(base: Description, over: Description): Description {
  const merged: Description = { ...base };
  for (const [name, value] of Object.entries(over)) {
    if (value !== undefined) (merged as Record<string, unknown>)[name] = value;
  }
  if (base.cls && over.cls) merged.cls = `${base.cls} ${over.cls}`;
  if (base.own && over.own) merged.own = { ...base.own, ...over.own };
  if (base.listeners && over.listeners) merged.listeners = { ...base.listeners, ...over.listeners };
  return merged;
}

/** Settings that all instances of a class start from: its own over those of its bases. */
function settingsOf(made: ComponentClass): Description {
  const known = class_settings.get(made);
  if (known) return known;
  const base = Object.getPrototypeOf(made) as ComponentClass;
  const inherited = made === Component ? {} : settingsOf(base);
  const settings = Object.hasOwn(made, 'defaults') ? merge(inherited, made.defaults) : inherited;
  class_settings.set(made, settings);
  return settings;
}

/** Makes a component from a description, or an instance of a class with a few settings of its own. */
export function create(description: Description): Component;
export function create<C extends Component>(kind: ComponentClass<C>, description?: Description): C;
export function create(given: Description | ComponentClass, more: Description = {}): Component {
  const description = typeof given === 'function' ? more : given;
  const kind = typeof given === 'function' ? given : classFor(given);
  const made: Component = new kind(merge(settingsOf(kind), description));
  enter(made);
  made.build();
  made.fire('initialize');
  return made;
}

function classFor({ type, items }: Description): ComponentClass {
  if (typeof type === 'function') return type;
  return classNamed(type ?? (items ? 'container' : 'component'));
}

/** A component as it is, or one made from its description with the settings that its container gives to all. */
export function createItem(item: Exclude<Item, false | null | undefined>, for_all?: Description): Component {
  if (item instanceof Component) return item;
  return create(for_all ? merge(for_all, item) : item);
}
