import './insights_screen.css';
import { QVApp } from '../../app';
import { type Markup, markup } from '../../platform/markup';
import { type AnyRecord, type Description, find, List, type RowTouch } from '../../platform/screen';
import { RestartableTask } from '../../platform/tasks';
import { type Insight, readStoredInsights } from '../records';
import { addCourse } from './course';
import { downloadInsights } from './downloads';
import { drawColours, insightCard } from './insight_card';
import { isCoursePlace, orderInsights, refreshInsightsList, whyEmpty } from './insight_order';
import { first_cards, listText } from './insight_text';
import { isNew } from './new_insights';
import { openInsight } from './opened_insight';

/** The cards below the first screen follow a few at a time, so that the list is there at once. */
const fill_rest = new RestartableTask(fillNextCards);

/** The insights as cards. One that is cut grows over the list. */
export function insightsScreen(): Description {
  readStoredInsights();
  orderInsights();
  if (!QVApp.net.isOnline()) QVApp.net.whenServerIsBack(showMissedInsights);
  return {
    layout: 'vertical',
    items: [
      {
        type: List,
        id: 'notifications_list',
        flex: 1,
        store: 'notifications_list',
        selection: 'none',
        empty_text: whyEmpty(),
        redraw_on_refresh_only: true,
        template: (record: AnyRecord, place: number) => (place < first_cards ? cardOf(record, place) : ''),
        listeners: {
          initialize: ({ element }: List) =>
            element.addEventListener('click', ({ target }) => {
              if ((target as Element).closest('.q-again')) showMissedInsights();
            }),
          rowtap: (_list: List, touch: RowTouch) => openInsight(touch),
          redraw: () => {
            QVApp.dashboard.refreshInsightsTab();
            fill_rest.start(300);
          },
        },
      },
    ],
  };
}

function showMissedInsights(): void {
  void downloadInsights();
  void addCourse();
  refreshInsightsList();
}

function fillNextCards(): void {
  const list = find('notifications_list', List);
  const rows = list?.rowElements ?? [];
  const next = rows.findIndex(row => !row.hasChildNodes());
  if (!list || next < 0) return;
  for (const [place, row] of rows.slice(next, next + 2).entries()) {
    row.innerHTML = cardOf(list.recordAt(next + place)!, next + place).text;
  }
  fill_rest.start(16);
}

/** It takes the room of a long one. */
const awaited_words = { html: markup`<div class="awaited_words"></div>`, more: true };

function cardOf(record: AnyRecord, place: number): Markup {
  const insight: Insight = record.data();
  const side = place % 2 === 1 ? 'even_numbered_element' : '';
  const seen = insight.viewed === 1 && !isNew(record) ? 'viewed_list_item' : '';
  const { html, more } = isCoursePlace(record) ? awaited_words : listText(record);
  return insightCard(insight, html, `${drawColours()} ${side} ${seen} ${more ? 'cut_insight' : ''}`);
}
