import { Component } from './component';
import { allOf } from './registry';

/** What the phone's back key does with a component while that is there and neither hidden nor on its way out. */
export interface WayBack {
  /** Of all ways back, a press takes the one with the lowest rank; of equal ones the newest. */
  rank: number;
  /** Gets the component. Answering false leaves the press to the next. */
  // biome-ignore lint/suspicious/noExplicitAny: a description may name the narrower component that it makes
  go: (component: any) => unknown;
}

/** The ways back that the screen offers, with what they lead back from, in the order in which a press tries them. */
export function waysBack(): (WayBack & { component: Component })[] {
  return allOf(Component)
    .flatMap(component => {
      const { back } = component.settings;
      const is_there = !component.isHidden && !component.isLeaving;
      return back && is_there ? [{ component, rank: back.rank, go: () => back.go(component) }] : [];
    })
    .reverse()
    .sort((one, other) => one.rank - other.rank);
}
