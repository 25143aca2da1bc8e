import { back_rank } from '../common/screen/back_rank';
import { richText } from '../platform/markup';
import { type Component, create, type Description, MessageBox, viewport } from '../platform/screen';
import { CheckBox } from '../platform/screen/fields/check_box';

/** The tick by which someone agrees to terms and privacy policy. */
export function termsCheckBox(): Description {
  return {
    type: CheckBox,
    cls: 'terms_privacy_check',
    label: richText('authenticate_terms_disclaimer_checkbox'),
    label_side: 'right',
  };
}

/** Asks someone who signs up with a Google account to agree; ticking goes on, closing leaves the form as it is. */
export function showTermsPanel(agreed: () => void): void {
  const panel: Component = create(MessageBox, {
    cls: 'terms_privacy_panel',
    back: { rank: back_rank.terms_question, go: () => panel.destroy() },
    items: [
      {
        ...termsCheckBox(),
        listeners: {
          change: () => {
            panel.destroy();
            agreed();
          },
        },
      },
    ],
    buttons: [{ type: 'button', item_id: 'close', text: richText('buttons_close') }],
  });
  viewport.add(panel);
}
