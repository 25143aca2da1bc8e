import './menu.css';
import { QVApp } from '../app';
import { isPhone } from '../common/device';
import { menu_next_timeout_delay } from '../common/screen/constants';
import { tellOffline } from '../common/screen/dialogs';
import { loadRowPictures, menuRow } from '../common/screen/menu_row';
import { createStore, defineRecord } from '../platform/data';
import { Container, type Description, find, type List, type RowTouch } from '../platform/screen';
import { after } from '../platform/tasks';
import { text } from '../res';
import { offeredPages, openPage, pageNamed, titleOf } from './pages';

/** So that the row is seen to answer before its page is built. In ms. */
const paint_delay = 50;

/** The list of all pages; beside them on a tablet, in front of them on a phone. */
export function menuPage(): Description {
  defineRecord<{ name: string }>('Nutrition_Menu_Row', { fields: { name: 'text' } });
  const records = offeredPages().map(({ name }) => ({ name }));
  return {
    id: 'nutrition_menu_carousel_item',
    layout: 'vertical',
    items: [
      !isPhone() && dayHeader(),
      {
        type: 'list',
        opens: true,
        id: 'nutrition_menu',
        cls: 'menu_list',
        spoken_name: text('basic_words_nutrition'),
        flex: 1,
        store: createStore({ record: 'Nutrition_Menu_Row', records }),
        template: row => {
          const page = pageNamed(row.get('name'))!;
          return menuRow(page.icon, titleOf(page));
        },
        listeners: { rowtap: tapRow },
      },
    ],
  };
}

function dayHeader(): Description {
  return {
    id: 'nutrition_menu_header',
    layout: 'horizontal',
    align: 'center',
    pack: 'center',
    items: [QVApp.ui.dayButton('backward'), QVApp.ui.viewedDayText(), QVApp.ui.dayButton('forward')],
  };
}

/** Fetches ahead what stands beside the rows. */
export const loadMenuPictures = (): Promise<void> => loadRowPictures(offeredPages().map(({ icon }) => icon));

/** Answering false leaves the row of the open page marked. */
function tapRow(menu: List, { record }: RowTouch): boolean {
  const page = pageNamed(record.get('name'))!;
  if (menu.isSelected(record)) {
    after(menu_next_timeout_delay, showPage);
    return false;
  }
  if (!page.works_offline && !QVApp.net.isOnline()) {
    tellOffline('dialogs_body_text_no_internet');
    return false;
  }
  after(paint_delay, () => {
    openPage(page);
    QVApp.net.reportUsage(page.name, 'show');
    if (page.make) after(menu_next_timeout_delay, showPage);
  });
  // What opens over the screen leaves the page as it is.
  return page.make !== undefined;
}

/** Unless the user has gone to another tab at once. */
function showPage(): void {
  if (isPhone()) find('nutrition_carousel', Container)?.setActive(1);
}
