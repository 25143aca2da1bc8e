import {
  type Component,
  Container,
  type Description,
  defineClass,
  find,
  MessageBox,
  RippleButton,
  Sheet,
  Toolbar,
} from '../platform/screen';
import { after } from '../platform/tasks';
import { NoDragCarousel, NoOverDragCarousel } from './drag_limits';
import { SlideSelect } from './slide_select';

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

class ExperienceBar extends Toolbar {
  static override defaults: Description = { layout: 'horizontal', pack: 'center' };
}

class EquallySpacedBar extends Toolbar {
  static override defaults: Description = { layout: 'horizontal', item_defaults: { flex: 1 } };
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

class StillSheet extends FullScreenDestroySheet {
  static override defaults: Description = { show_motion: false, hide_motion: false };
}

class LingeringSheet extends StillSheet {
  static override defaults: Description = { listeners: destroy_later };
}

/** Lies over the screen like a sheet, but is there as soon as it is added, and doesn't slide. */
class Panel extends Sheet {
  static override css = `${Sheet.css} q-panel`;
  static override starts_hidden = false;
  static override defaults: Description = { z: 0, show_motion: false, hide_motion: false };
}

class DestroyPanel extends Panel {
  static override defaults: Description = { listeners: destroy };
}

class FullScreenPanel extends Panel {
  static override defaults = whole_screen;
}

class FullScreenDestroyPanel extends FullScreenPanel {
  static override defaults: Description = { listeners: destroy };
}

class LingeringPanel extends FullScreenDestroyPanel {
  static override defaults: Description = { listeners: destroy_later };
}

/** Holds the first questionnaire or the login: while it is there, nobody is signed in. */
class RegisterView extends FullScreenPanel {
  static override defaults: Description = {
    hide_motion: { kind: 'fade' },
  };
}

const round = 'button_circle button_nostyle image_button';

/** Shows nothing but the markup that it is given. */
class CircleButton extends RippleButton {
  static override defaults: Description = { cls: round };

  protected override buildParts(): void {}
}

class LightCircleButton extends RippleButton {
  static override defaults: Description = { cls: `${round} button_light_background` };
}

class IconCircleButton extends RippleButton {
  static override defaults: Description = {
    cls: `${round} button_light_background button_circle_icononly`,
  };
}

/** Makes the app's own component classes known by their names. */
export function defineOwnClasses(): void {
  defineClass(SlideSelect, 'QVApp.dataview.SlideSelect', 'dataview.slideselect');
  defineClass(NoDragCarousel, 'QVApp.carousel.NoDrag', 'carousel.nodrag');
  defineClass(NoOverDragCarousel, 'QVApp.carousel.NoOverDrag', 'carousel.nooverdrag');
  defineClass(BaseCarousel, 'QVApp.carousel.Base', 'carousel.base');
  defineClass(FullScreenCarousel, 'QVApp.carousel.FullScreen', 'carousel.fullscreen');
  defineClass(ExperienceBar, 'QVApp.toolbar.ExperienceBar', 'toolbar.ExperienceBar');
  defineClass(EquallySpacedBar, 'QVApp.toolbar.EquallySpaced', 'toolbar.EquallySpaced');
  defineClass(ExerciseItem, 'QVApp.container.ExerciseItem', 'container.ExerciseItem');
  defineClass(TopSheet, 'QVApp.sheet', 'sheet');
  defineClass(DestroySheet, 'QVApp.sheet.Destroy', 'sheet.destroy');
  defineClass(FullScreenSheet, 'QVApp.sheet.FullScreen.NoDestroy', 'sheet.fullscreen.nodestroy');
  defineClass(FullScreenSheet, 'QVApp.sheet.FullScreen.OverSettings', 'sheet.fullscreen.oversettings');
  defineClass(FullScreenDestroySheet, 'QVApp.sheet.FullScreen', 'sheet.fullscreen');
  defineClass(StillSheet, 'QVApp.sheet.FullScreen.NoAnim', 'sheet.fullscreen.noanim');
  defineClass(
    LingeringSheet,
    'QVApp.sheet.FullScreen.NoAnim.DestroyDelay',
    'sheet.fullscreen.noanim.destroydelay',
  );
  defineClass(DestroyPanel, 'QVApp.panel.Destroy', 'panel.destroy');
  defineClass(FullScreenPanel, 'QVApp.panel.FullScreen.NoDestroy', 'panel.fullscreen.nodestroy');
  defineClass(FullScreenDestroyPanel, 'QVApp.panel.FullScreen.Destroy', 'panel.fullscreen.destroy');
  defineClass(LingeringPanel, 'QVApp.panel.FullScreen.DestroyDelay', 'panel.fullscreen.destroydelay');
  defineClass(CircleButton, 'QVApp.button.Circlebutton', 'button.circle');
  defineClass(
    LightCircleButton,
    'QVApp.button.Circlebutton.LightBackground',
    'button.circle.lightbackground',
  );
  defineClass(IconCircleButton, 'QVApp.button.Circlebutton.IconOnly', 'button.circle.icononly');
  defineClass(MessageBox, 'QVApp.MessageBox.Base', 'messagebox.base');
  defineClass(RegisterView, 'QVApp.view.Register');
}
