import type { Component } from '../platform/screen';

/** Calls back with the muscle that a finger or a key chooses on the map in this component. */
export function hearMuscles(component: Component, choose: (muscle: string) => void): void {
  component.on('tap', (_, { target }) => choose(target.id.replace(/^.*_tap_(\w+)_\d$/, '$1')), {
    within: '.muscle_map_muscle',
  });
  component.element.addEventListener('keydown', event => {
    const target = event.target as Element;
    if ((event.key !== 'Enter' && event.key !== ' ') || !target.matches('.muscle_map_muscle')) return;
    event.preventDefault();
    target.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  });
}
