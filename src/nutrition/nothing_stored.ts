import { QVApp } from '../app';
import { dayNotStored } from '../common/empty_message';
import { richText } from '../platform/markup';
import { type Component, Container, find } from '../platform/screen';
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
  QVApp.net.whenServerIsBack(openAgain);
  QVApp.ui.changeFloatingBar({
    title: richText('basic_words_nutrition'),
    right_button: undefined,
    is_back_hidden: true,
  });
  return page;
}

function openAgain(): void {
  if (find('nutrition_carousel', Container)?.findInside('no_workout')) openNutrition();
}
