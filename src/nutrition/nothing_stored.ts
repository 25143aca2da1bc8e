import { QVApp } from '../app';
import { dayNotStored } from '../common/screen/empty_message';
import { richText } from '../platform/markup';
import { type Component, Container, find } from '../platform/screen';
import { fetchTargets } from './day_state';
import { openNutrition } from './index';
import { pageHeader } from './page_header';

/** Says in place of the pages that the viewed day isn't on the phone, and offers another try. Gives that page. */
export function showNothingStored(): Component | undefined {
  const pages = find('nutrition_carousel', Container);
  if (!pages) return undefined;
  const [page] = pages.replaceItems([
    {
      id: 'no_workout',
      cls: 'no_workout_page',
      items: [
        { docked: 'top', items: [pageHeader('basic_words_nutrition')] },
        dayNotStored('nutrition_no_data_reload', () => openNutrition()),
      ],
    },
  ]);
  QVApp.net.whenServerIsWell(openAgain);
  QVApp.ui.changeFloatingBar({
    title: richText('basic_words_nutrition'),
    right_button: undefined,
    is_back_hidden: true,
  });
  return page;
}

/** As soon as the server has the day again, it takes the place of that page. */
async function openAgain(): Promise<void> {
  const isShown = () => find('nutrition_carousel', Container)?.findInside('no_workout');
  const is_missing = isShown() && (await fetchTargets()) === false;
  if (is_missing) QVApp.net.whenServerIsWell(openAgain);
  else if (isShown()) openNutrition();
}
