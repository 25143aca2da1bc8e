import {
  type Component,
  Container,
  type Description,
  defineClasses,
  find,
  RippleButton,
  Sheet,
} from '../platform/screen';
import { after } from '../platform/tasks';
import { NoDragCarousel, NoOverDragCarousel } from './drag_limits';
import './round_buttons.css';

/** So long, in ms, a hidden screen waits to be opened again before it ends. */
const hidden_life = 2000;

// What becomes of a component that is hidden. A screen's own hide listener takes the place of these.
const destroy = { hide: (component: Component) => component.destroy() };
const show_again = { hide: (component: Component) => component.show() };
const destroy_later = {
  hide({ id }: Component): void {
    after(hidden_life, () => {
      const found = find(id);
      if (found?.isHidden) found.destroy();
    });
  },
};

const whole_screen: Description = { full_screen: true, layout: 'vertical' };

class BaseCarousel extends NoOverDragCarousel {
  static override defaults: Description = { width: '100%', height: '100%' };
}

class FullScreenCarousel extends BaseCarousel {
  static override defaults: Description = { full_screen: true, direction: 'horizontal' };
}

class ExerciseItem extends Container {
  static override defaults: Description = { listeners: show_again };
}

class TopSheet extends Sheet {
  static override defaults: Description = {
    show_motion: { kind: 'slide', edge: 'top' },
    hide_motion: { kind: 'slide', edge: 'top' },
  };
}

class DestroySheet extends TopSheet {
  static override defaults: Description = { listeners: destroy };
}

class FullScreenSheet extends TopSheet {
  static override defaults = whole_screen;
}

class FullScreenDestroySheet extends FullScreenSheet {
  static override defaults: Description = { listeners: destroy };
}

/** Lies over the screen like a sheet, but is there as soon as it is added, and doesn't slide. */
class Panel extends Sheet {
  static override css = `${Sheet.css} q-panel`;
  static override starts_hidden = false;
  static override defaults: Description = { z: 0, show_motion: false, hide_motion: false };
}

class FullScreenPanel extends Panel {
  static override defaults = whole_screen;
}

class LingeringPanel extends FullScreenPanel {
  static override defaults: Description = { listeners: destroy_later };
}

/** Shows nothing but the markup that it is given. */
class CircleButton extends RippleButton {
  static override defaults: Description = { cls: 'button_circle button_nostyle image_button' };

  protected override buildParts(): void {}
}

const own_classes = {
  'carousel.nodrag': NoDragCarousel,
  'carousel.nooverdrag': NoOverDragCarousel,
  'carousel.base': BaseCarousel,
  'carousel.fullscreen': FullScreenCarousel,
  'container.ExerciseItem': ExerciseItem,
  sheet: TopSheet,
  'sheet.destroy': DestroySheet,
  'sheet.fullscreen.nodestroy': FullScreenSheet,
  'sheet.fullscreen': FullScreenDestroySheet,
  'panel.fullscreen.nodestroy': FullScreenPanel,
  'panel.fullscreen.destroydelay': LingeringPanel,
  'button.circle': CircleButton,
};

declare module '../platform/screen/description' {
  interface ComponentNames extends Record<keyof typeof own_classes, true> {}
}

/** Makes the app's own component classes known by their names. */
export function defineOwnClasses(): void {
  defineClasses(own_classes);
}
