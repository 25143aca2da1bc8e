import { QVApp } from '../app';
import { back_rank } from '../common/back_rank';
import { button_xtype, toolbar_background_color } from '../common/constants';
import { current_lang } from '../common/device';
import { send } from '../platform/http';
import { type Markup, markup, richText, trusted } from '../platform/markup';
import { type Component, type Description, find, openBoxes, viewport } from '../platform/screen';
import { text } from '../res';

/** Opens the "terms" or the "privacy" text over whatever is on the screen. */
export async function openTerms(type: string): Promise<void> {
  QVApp.net.reportUsage('wizard', `show_${type}`);
  const content = await readText(type);
  if (!content || find('terms_sheet')) return;
  const sheet = viewport.add(termsSheet(type, content));
  // Beneath an open message box nothing can be touched.
  openBoxes().at(-1)?.element.append(sheet.element);
}

/** The text in the user's language, or in English where it isn't translated. */
async function readText(type: string): Promise<Markup | undefined> {
  for (const language of new Set([current_lang, 'en'])) {
    const reply = await send(`resources/textfiles/${language}/${type}.txt`);
    if (reply.ok) return trusted(reply.text);
  }
  return undefined;
}

function termsSheet(type: string, content: Markup): Description {
  const back = `resources/images/system_icons/back_context.png`;
  return {
    type: 'sheet.fullscreen',
    id: 'terms_sheet',
    back: { rank: back_rank.terms, go: (sheet: Component) => sheet.hide() },
    z: 1000,
    scroll: 'vertical',
    items: [
      {
        type: 'toolbar',
        docked: 'top',
        cls: `context_toolbar ${toolbar_background_color}`,
        title: richText(type === 'terms' ? 'authenticate_header_terms' : 'authenticate_header_privacy'),
        items: [
          {
            type: button_xtype,
            id: 'back_to_trainmain',
            docked: 'left',
            cls: 'menu_button',
            content: markup`<img class="context_icon_menu back_button" src="${back}" alt="${text('buttons_close')}">`,
            handler: () => find('terms_sheet')?.hide(),
          },
        ],
      },
      { cls: 'terms_text', content },
    ],
  };
}
