/*
 * Describes the list of insight cards and draws each row from the record at its place in the
 * `notifications_list` store. The store is filled and put in order before the description is
 * handed back. A tap on a row goes on to the opened insight, and a redraw of the list refreshes
 * the dashboard's tab as well.
 */
import './insights_screen.css';
import { QVApp } from '../app';
import type { Markup } from '../platform/markup';
import { type AnyRecord, type Description, List, type RowTouch } from '../platform/screen';
import { drawColours, insightCard } from './insight_card';
import { manuallySetInsightOrder } from './insight_order';
import { getInsightsListText } from './insight_text';
import { viewFullNotification } from './opened_insight';
import { loadStoredInsights, type Notification } from './records';

/** The insights as cards. One that is cut grows over the list. */
export function insightsScreen(): Description {
  loadStoredInsights();
  manuallySetInsightOrder();
  return {
    layout: 'vertical',
    items: [
      {
        type: List,
        id: 'notifications_list',
        flex: 1,
        store: 'notifications_list',
        selection: 'none',
        redraw_on_refresh_only: true,
        template: (record: AnyRecord, place: number) => rowOf(record.data(), place),
        listeners: {
          rowtap: (_list: List, touch: RowTouch) => viewFullNotification(touch),
          redraw: () => QVApp.dashboard.refreshRecsTab(),
        },
      },
    ],
  };
}

function rowOf(insight: Notification, place: number): Markup {
  // Places count from 0: the second card, at place 1, is the first to get this class.
  const side = place % 2 === 1 ? 'even_numbered_element' : '';
  const seen = insight.viewed === 1 ? 'viewed_list_item' : '';
  return insightCard(insight, getInsightsListText(insight).html, `${drawColours()} ${side} ${seen}`);
}
