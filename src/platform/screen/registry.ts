import type { Component } from './component';
import type { Settings } from './description';

// biome-ignore lint/suspicious/noExplicitAny: any class of the family
export type ComponentClass<C extends Component = any> = (new (
  settings: Settings,
) => C) & {
  defaults: Settings;
};

/** What components can be asked for, a base class like `Field` too. */
// biome-ignore lint/suspicious/noExplicitAny: any class of the family
type ComponentKind<C extends Component = any> = abstract new (settings: Settings) => C;

const classes = new Map<string, ComponentClass>();
const by_id = new Map<string, Component>();
/** Those that live on without their id, the newest last. */
const overtaken = new Map<string, Component[]>();
const alive = new Set<Component>();
const owners = new WeakMap<Element, Component>();
let last_number = 0;

/** Makes classes known by their names. Giving a name again replaces the earlier class. */
export function defineClasses(named: Readonly<Record<string, ComponentClass>>): void {
  for (const [name, made] of Object.entries(named)) classes.set(name, made);
}

/** The class of that name. */
export function classNamed(name: string): ComponentClass {
  const found = classes.get(name);
  if (!found) throw new Error(`No component class "${name}"`);
  return found;
}

/** The component with that id until it is destroyed, shown or not; nothing is an ordinary answer. */
export function find(id: string | number): Component | undefined;
export function find<C extends Component>(id: string | number, kind: ComponentKind<C>): C | undefined;
export function find(id: string | number, kind?: ComponentKind): Component | undefined {
  const found = by_id.get(String(id));
  return !kind || found instanceof kind ? found : undefined;
}

const missed = new Set<string>();
/** Stands in for what is missing, and lets everything be done to it. */
const nobody: never = new Proxy(() => nobody, { get: () => nobody, set: () => true }) as never;

/**
 * The component with that id where only a mistake can explain that there is none, to change what it shows. A missing one
 * is reported once, and the app goes on. Whatever the user or a slow line may have closed, or not opened yet, takes `find`.
 */
export function the(id: string | number): Component;
export function the<C extends Component>(id: string | number, kind: ComponentKind<C>): C;
export function the(id: string | number, kind?: ComponentKind): Component {
  const found = kind ? find(id, kind) : find(id);
  if (found) return found;
  const name = String(id);
  if (!missed.has(name)) reportError(new Error(`The component "${name}" is missing`));
  missed.add(name);
  return nobody;
}

/** Shows or hides the component with that id, where there is one. */
export function setShown(id: string, is_shown: boolean): void {
  if (is_shown) find(id)?.show();
  else find(id)?.hide();
}

/** All living components with a style class. */
export function withClass(name: string): Component[] {
  return [...alive].filter(component => component.hasClass(name));
}

/** All living components of a class, in the order of their creation. */
export function allOf<C extends Component>(kind: ComponentKind<C>): C[] {
  return [...alive].filter((component): component is C => component instanceof kind);
}

/** The component that an element of the page belongs to. */
export function ownerOf(element: Element | null): Component | undefined {
  for (let at = element; at; at = at.parentElement) {
    const owner = owners.get(at);
    if (owner) return owner;
  }
  return undefined;
}

/** How many components live: what opens and closes must leave this number as it was. */
export function livingCount(): number {
  return alive.size;
}

export function newId(): string {
  return `q-${++last_number}`;
}

/** By which one element names another as its title or its text; web views up to 134 take no elements for that. */
export function idOf(element: Element): string {
  element.id ||= newId();
  return element.id;
}

export function enter(component: Component): void {
  alive.add(component);
  owners.set(component.element, component);
  takeId(component, component.id);
}

/** A newer component takes an id over until it ends; the element of the older one gives it up too. */
function takeId(component: Component, id: string): void {
  const before = by_id.get(id);
  if (before && before !== component) {
    before.element.removeAttribute('id');
    overtaken.set(id, [...(overtaken.get(id) ?? []), before]);
  }
  by_id.set(id, component);
  component.element.id = id;
}

/** What had the id before has it again. */
function freeId(component: Component, id: string): void {
  const others = overtaken.get(id)?.filter(other => other !== component) ?? [];
  if (by_id.get(id) === component) {
    const before = others.pop();
    if (before) {
      by_id.set(id, before);
      before.element.id = id;
    } else by_id.delete(id);
  }
  if (others.length > 0) overtaken.set(id, others);
  else overtaken.delete(id);
}

export function leave(component: Component): void {
  alive.delete(component);
  freeId(component, component.id);
}
