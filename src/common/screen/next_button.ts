import './next_button.css';
import { markup, richText } from '../../platform/markup';
import { type Button, type Container, double_tap, find } from '../../platform/screen';

declare module '../../platform/screen/description' {
  interface OwnSettings {
    /** Of a page with a question: whether something lacks there. It then says what, and the way on waits. */
    lacksAnswer: () => boolean;
    /** Whether something stands there that can't be meant. Then nobody gets on, by a finger neither. */
    holdsMistake: () => boolean;
  }
}

/** A host has this class while the way on is there. */
const with_way_on = 'with_way_on';

/** Offers the way on where something was answered. It lies over the answers, or else stands beneath them. */
export function showNextButton(host: Container, go: () => void, laid_over = false): void {
  const shown = find('wizard_next_button_container');
  const leave = () => host.removeClass(with_way_on);
  host.addClass(with_way_on);
  if (shown?.parent === host) return shown.show();
  shown?.destroy();
  host.add({
    id: 'wizard_next_button_container',
    cls: 'way_on',
    ...(laid_over ? { laid_over } : { docked: 'bottom' }),
    // The coming plan may follow, which is long.
    read: 'after_flow',
    show_motion: { kind: 'pop', duration: 125 },
    hide_motion: { kind: 'fade', duration: 125 },
    listeners: { hide: leave, destroy: leave },
    items: [
      {
        type: 'button.ripple',
        id: 'wizard_next_button',
        cls: 'single_button primary_button',
        text: markup`<span class="wizard_next_button_next capital_first">${richText('buttons_next')}</span><span class="wizard_next_button_finish capital_first">${richText('buttons_finish')}</span>`,
        handler: (button: Button) => {
          button.disableFor(double_tap.time);
          go();
        },
      },
    ],
  });
}

/** Takes the way on away until something is answered again. */
export function hideNextButton(): void {
  find('wizard_next_button_container')?.hide();
}
