/*
 * Derives the app's own sheets, panels, carousels, toolbars and buttons from the platform's
 * classes and registers them under the names that screen descriptions use as their type. Most
 * differ from their base in default settings alone and are made by one helper; a few override
 * members as well. The same table of names feeds the type declaration, so descriptions are checked
 * against what is registered.
 */
import {
  type ButtonSettings,
  type ComponentClass,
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

/** A class that differs from another one in its settings alone. */
function variant(base: ComponentClass, settings: ComponentClass['defaults']): ComponentClass {
  // Each call makes a new class, so the base keeps its own defaults and can serve several
  // variants, as TopSheet does.
  return class extends base {
    static override defaults = settings;
  };
}

const whole_screen = { full_screen: true, layout: 'vertical' } as const;
const from_top = { kind: 'slide', edge: 'top' } as const;

/**
 * Built on the carousel with drag limits, so the full-screen one made from it also refuses drags
 * while a set is edited.
 */
const BaseCarousel = variant(NoOverDragCarousel, { width: '100%', height: '100%' });
const TopSheet = variant(Sheet, { show_motion: from_top, hide_motion: from_top });
const FullScreenSheet = variant(TopSheet, whole_screen);
/**
 * Hiding such a sheet also removes it, once it has slid out; to show it again it must be added
 * anew. The variants without this setting can be kept and reopened.
 */
const FullScreenDestroySheet = variant(FullScreenSheet, { once_hidden: 'ends' });
const StillSheet = variant(FullScreenDestroySheet, { show_motion: false, hide_motion: false });

/** Lies over the screen like a sheet, but is there as soon as it is added, and doesn't slide. */
class Panel extends Sheet {
  /**
   * Keeps the sheet's style classes and adds one, so rules written for sheets also reach panels.
   */
  static override css = `${Sheet.css} q-panel`;
  static override starts_hidden = false;
  static override defaults: ContainerSettings = { z: 0, show_motion: false, hide_motion: false };
}

const FullScreenPanel = variant(Panel, whole_screen);

/** Shows nothing but the markup that it is given. */
class CircleButton extends RippleButton {
  static override defaults: ButtonSettings = { cls: 'button_circle button_nostyle image_button' };

  protected override buildParts(): void {}
}

/**
 * Repeats the classes of CircleButton, because the buttons that use it derive from RippleButton
 * and keep the parts that CircleButton leaves out.
 */
const light_circle = 'button_circle button_nostyle image_button button_light_background';

/** Some have no screen yet. */
const own_classes = {
  'carousel.nodrag': NoDragCarousel,
  'carousel.nooverdrag': NoOverDragCarousel,
  'carousel.base': BaseCarousel,
  'carousel.fullscreen': variant(BaseCarousel, { full_screen: true, direction: 'horizontal' }),
  'toolbar.ExperienceBar': variant(Toolbar, { layout: 'horizontal', pack: 'center' }),
  'toolbar.EquallySpaced': variant(Toolbar, { layout: 'horizontal', item_defaults: { flex: 1 } }),
  'container.ExerciseItem': variant(Container, { once_hidden: 'returns' }),
  sheet: TopSheet,
  'sheet.destroy': variant(TopSheet, { once_hidden: 'ends' }),
  'sheet.fullscreen.nodestroy': FullScreenSheet,
  'sheet.fullscreen.oversettings': FullScreenSheet,
  'sheet.fullscreen': FullScreenDestroySheet,
  'sheet.fullscreen.noanim': StillSheet,
  'sheet.fullscreen.noanim.destroydelay': variant(StillSheet, { once_hidden: 'ends_later' }),
  'panel.destroy': variant(Panel, { once_hidden: 'ends' }),
  'panel.fullscreen.nodestroy': FullScreenPanel,
  'panel.fullscreen.destroy': variant(FullScreenPanel, { once_hidden: 'ends' }),
  'panel.fullscreen.destroydelay': variant(FullScreenPanel, { once_hidden: 'ends_later' }),
  'button.circle': CircleButton,
  'button.circle.lightbackground': variant(RippleButton, { cls: light_circle }),
  'button.circle.icononly': variant(RippleButton, { cls: `${light_circle} button_circle_icononly` }),
  'messagebox.base': MessageBox,
};

/**
 * Adds the keys of the table to the names the platform's types accept. This works at compile time
 * only; a name means something at run time after defineOwnClasses.
 */
declare module '../platform/screen/description' {
  interface ComponentNames extends Record<keyof typeof own_classes, true> {}
}

/** Makes the app's own component classes known by their names. */
export function defineOwnClasses(): void {
  // Has to run before the first description with one of these types is added.
  defineClasses(own_classes);
}
