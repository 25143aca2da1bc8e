import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { back_rank } from '../common/screen/back_rank';
import { toolbar_background_color } from '../common/screen/constants';
import { send } from '../platform/http';
import { type Markup, richText, trusted } from '../platform/markup';
import { type Component, type Description, find, openBoxes, the, viewport } from '../platform/screen';

/** Opens the "terms" or the "privacy" text over whatever is on the screen. */
export function openTerms(type: string): void {
  QVApp.net.reportUsage('wizard', `show_${type}`);
  QVApp.ui.openLate(
    () => readText(type),
    content => {
      if (!content || find('terms_sheet')) return;
      const sheet = viewport.add(termsSheet(type, content));
      // Beneath an open message box nothing can be touched.
      openBoxes().at(-1)?.element.append(sheet.element);
    },
  );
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
  return {
    type: 'sheet.fullscreen',
    id: 'terms_sheet',
    back: { rank: back_rank.terms, go: (sheet: Component) => sheet.hide() },
    z: 1000,
    scroll: 'vertical',
    items: [
      QVApp.ui.contextBar(
        {
          cls: toolbar_background_color,
          title: richText(type === 'terms' ? 'authenticate_header_terms' : 'authenticate_header_privacy'),
        },
        { id: 'back_to_trainmain', handler: () => the('terms_sheet').hide() },
      ),
      { cls: 'terms_text', content },
    ],
  };
}
