import {
  type ButtonSettings,
  Container,
  type ContainerSettings,
  defineClasses,
  MessageBox,
  RippleButton,
  Sheet,
  Toolbar,
} from '../platform/screen';
import { NoDragCarousel, NoOverDragCarousel } from './drag_limits';
import '../styles/round_buttons.css';

const whole_screen: ContainerSettings = { full_screen: true, layout: 'vertical' };

class BaseCarousel extends NoOverDragCarousel {
  static override defaults: ContainerSettings = { width: '100%', height: '100%' };
}

class FullScreenCarousel extends BaseCarousel {
  static override defaults: ContainerSettings = { full_screen: true, direction: 'horizontal' };
}

class CentredBar extends Toolbar {
  static override defaults: ContainerSettings = { layout: 'horizontal', pack: 'center' };
}

class EquallySpacedBar extends Toolbar {
  static override defaults: ContainerSettings = { layout: 'horizontal', item_defaults: { flex: 1 } };
}

class ExerciseItem extends Container {
  static override defaults: ContainerSettings = { once_hidden: 'returns' };
}

class TopSheet extends Sheet {
  static override defaults: ContainerSettings = {
    show_motion: { kind: 'slide', edge: 'top' },
    hide_motion: { kind: 'slide', edge: 'top' },
  };
}

class DestroySheet extends TopSheet {
  static override defaults: ContainerSettings = { once_hidden: 'ends' };
}

class FullScreenSheet extends TopSheet {
  static override defaults = whole_screen;
}

class FullScreenDestroySheet extends FullScreenSheet {
  static override defaults: ContainerSettings = { once_hidden: 'ends' };
}

class StillSheet extends FullScreenDestroySheet {
  static override defaults: ContainerSettings = { show_motion: false, hide_motion: false };
}

class LingeringSheet extends StillSheet {
  static override defaults: ContainerSettings = { once_hidden: 'ends_later' };
}

/** Lies over the screen like a sheet, but is there as soon as it is added, and doesn't slide. */
class Panel extends Sheet {
  static override css = `${Sheet.css} q-panel`;
  static override starts_hidden = false;
  static override defaults: ContainerSettings = { z: 0, show_motion: false, hide_motion: false };
}

class DestroyPanel extends Panel {
  static override defaults: ContainerSettings = { once_hidden: 'ends' };
}

class FullScreenPanel extends Panel {
  static override defaults = whole_screen;
}

class FullScreenDestroyPanel extends FullScreenPanel {
  static override defaults: ContainerSettings = { once_hidden: 'ends' };
}

class LingeringPanel extends FullScreenDestroyPanel {
  static override defaults: ContainerSettings = { once_hidden: 'ends_later' };
}

/** Shows nothing but the markup that it is given. */
class CircleButton extends RippleButton {
  static override defaults: ButtonSettings = { cls: 'button_circle button_nostyle image_button' };

  protected override buildParts(): void {}
}

const light_circle = 'button_circle button_nostyle image_button button_light_background';

class LightCircleButton extends RippleButton {
  static override defaults: ButtonSettings = { cls: light_circle };
}

class IconCircleButton extends RippleButton {
  static override defaults: ButtonSettings = { cls: `${light_circle} button_circle_icononly` };
}

/** Some have no screen yet. */
const own_classes = {
  'carousel.nodrag': NoDragCarousel,
  'carousel.nooverdrag': NoOverDragCarousel,
  'carousel.base': BaseCarousel,
  'carousel.fullscreen': FullScreenCarousel,
  'toolbar.ExperienceBar': CentredBar,
  'toolbar.EquallySpaced': EquallySpacedBar,
  'container.ExerciseItem': ExerciseItem,
  sheet: TopSheet,
  'sheet.destroy': DestroySheet,
  'sheet.fullscreen.nodestroy': FullScreenSheet,
  'sheet.fullscreen.oversettings': FullScreenSheet,
  'sheet.fullscreen': FullScreenDestroySheet,
  'sheet.fullscreen.noanim': StillSheet,
  'sheet.fullscreen.noanim.destroydelay': LingeringSheet,
  'panel.destroy': DestroyPanel,
  'panel.fullscreen.nodestroy': FullScreenPanel,
  'panel.fullscreen.destroy': FullScreenDestroyPanel,
  'panel.fullscreen.destroydelay': LingeringPanel,
  'button.circle': CircleButton,
  'button.circle.lightbackground': LightCircleButton,
  'button.circle.icononly': IconCircleButton,
  'messagebox.base': MessageBox,
};

declare module '../platform/screen/description' {
  interface ComponentNames extends Record<keyof typeof own_classes, true> {}
}

/** Makes the app's own component classes known by their names. */
export function defineOwnClasses(): void {
  defineClasses(own_classes);
}
