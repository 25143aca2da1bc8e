import { QVApp } from '../app';
import { titleOfDay } from '../common/days/day_title';
import { back_rank } from '../common/screen/back_rank';
import { toolbar_background_color } from '../common/screen/constants';
import './nutrition_sheet.css';
import type { Content } from '../platform/markup';
import {
  type Container,
  type ContainerSettings,
  type Description,
  find,
  Toolbar,
  viewport,
} from '../platform/screen';
import { closeFood, isFoodOpen } from './index';

declare module '../platform/screen/description' {
  interface OwnSettings {
    /** What a sheet that adds to the viewed day is called on the day itself. */
    title_today: Content;
  }
}

/** All that comes and goes with the sheet moves like this. */
export const sheet_motion = { kind: 'lift', duration: 200 } as const;

/**
 * Opens the sheet for what lies over the pages: a search, a food, a page of the server's. It ends when it is hidden.
 * `contents` fills the container `context_sheet_contents`; the title stands in `nutrition_sheet_title`.
 */
export function openNutritionSheet(
  title: Content,
  contents: Description,
  { z = 10, ...more }: ContainerSettings = {},
): void {
  find('nutrition_sheet')?.destroy();
  const room = viewport.add({
    type: 'container',
    cls: 'room_of_sheet',
    laid_over: true,
    width: '100%',
    ...QVApp.ui.roomAboveTabs(),
    z,
  }) as Container;
  const sheet = room.add({
    type: 'sheet.destroy',
    id: 'nutrition_sheet',
    back: { rank: back_rank.nutrition_sheet, go: leaveSheet },
    full_screen: true,
    show_motion: sheet_motion,
    hide_motion: sheet_motion,
    items: [
      QVApp.ui.contextBar(
        { id: 'nutrition_sheet_title', cls: toolbar_background_color, title },
        { handler: leaveSheet },
      ),
      { id: 'context_sheet_contents', layout: 'fit', flex: 1, items: [contents] },
    ],
    ...more,
  });
  sheet.on('destroy', () => room.destroy());
  sheet.show();
}

/** Opens it for what adds to the viewed day, which the title then names. */
export function openSheetOfDay(
  title: Content,
  contents: Description,
  listeners?: Description['listeners'],
): void {
  openNutritionSheet(titleOfDay(title), contents, { own: { title_today: title }, listeners });
}

/** Names the viewed day once it isn't today any more. */
export function nameDayInSheet(): void {
  const title = find('nutrition_sheet')?.own.title_today;
  if (title !== undefined) find('nutrition_sheet_title', Toolbar)?.setTitle(titleOfDay(title));
}

function leaveSheet(): void {
  if (isFoodOpen()) closeFood();
  else find('nutrition_sheet')?.hide();
}
