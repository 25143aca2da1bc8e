/*
 * Shows one of the app's own notices as a card on a full-screen sheet. The notice is looked up by
 * id in a global table, which has to be loaded before. One sheet serves notice after notice as
 * long as it can be found, and the colours drawn for it are kept beside it.
 */
import { closeNotice } from './index';
import './one_off.css';
import { QVApp } from '../app';
import { back_rank } from '../common/screen/back_rank';
import { Container, find, the, viewport } from '../platform/screen';
import { articleMarkup } from './insights/article';
import { drawColours, insightCard } from './insights/insight_card';

/** Those of the sheet that is there. */
let colours = '';

/** Shows one of the app's own notices over the whole screen; opened as part of the insights, it marks their tab. */
export function openNotice(id: string, viewing_insights: boolean): void {
  const notice = globalThis.notifications_oneoff_display_content?.[id];
  if (!notice) return;
  // Has to come before the card is made: makeSheet draws the colours that the card reads. A sheet
  // found again keeps its own.
  const sheet = find('notification_expanded_oneoff', Container) ?? makeSheet(viewing_insights);
  const { icon = '', group = '', group_title = '', long_text = '' } = notice;
  const look = { icon, icon_array: icon, group, group_title };
  the('notification_expanded_oneoff_content').setContent(
    insightCard(look, articleMarkup(long_text), colours),
  );
  if (viewing_insights) {
    sheet.show(false);
    QVApp.ui.markInsightsTab(true);
  } else sheet.show();
}

function makeSheet(viewing_insights: boolean): Container {
  colours = drawColours();
  return viewport.add({
    type: 'sheet.fullscreen',
    id: 'notification_expanded_oneoff',
    cls: 'insight_page',
    z: 30,
    ...QVApp.ui.roomAboveTabs(),
    back: { rank: back_rank.one_off_notice, go: (sheet: Container) => sheet.hide() },
    items: [
      QVApp.ui.contextBar({}, { handler: () => closeNotice() }),
      {
        flex: 1,
        scroll: 'vertical',
        items: [{ id: 'notification_expanded_oneoff_content' }],
      },
    ],
    listeners: {
      // Taking the mark off here, not in the back action, covers each way of hiding the sheet.
      hide: () => {
        if (viewing_insights) QVApp.ui.markInsightsTab(false);
      },
    },
  }) as Container;
}
