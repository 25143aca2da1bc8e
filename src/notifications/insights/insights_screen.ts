import './insights_screen.css';
import { QVApp } from '../../app';
import { type Markup, markup, richText } from '../../platform/markup';
import { type AnyRecord, type Description, find, List, type RowTouch } from '../../platform/screen';
import { RestartableTask } from '../../platform/tasks';
import { type Insight, readStoredInsights } from '../records';
import { addCourse } from './course';
import { downloadInsights } from './downloads';
import { drawColours, insightCard } from './insight_card';
import {
  endCoursePlace,
  isCourseComing,
  isCoursePlace,
  orderInsights,
  refreshInsightsList,
  whyEmpty,
} from './insight_order';
import { first_cards, textOnCard } from './insight_text';
import { isNew } from './new_insights';
import { openInsight } from './opened_insight';
import { noteReadCard, returnToReadCard } from './reading_place';

/** The cards below the first screen follow a few at a time, so that the list is there at once. */
const fill_rest = new RestartableTask(fillNextCards);
/** So many screens ahead of the reader there are cards: no finger gets to the last one before the next is there. */
const screens_ahead = 4;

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
        empty_text: whyEmpty,
        redraw_on_refresh_only: true,
        template: (record: AnyRecord, place: number) => (place < first_cards ? cardOf(record, place) : ''),
        listeners: {
          initialize: ({ element }: List) =>
            element.addEventListener('click', ({ target }) => {
              if ((target as Element).closest('.q-again')) showMissedInsights();
            }),
          rowtap: (_list: List, touch: RowTouch) => openInsight(touch),
          scroll: () => fill_rest.isPending || fill_rest.start(),
          beforeredraw: noteReadCard,
          redraw: (list: List) => {
            returnToReadCard(list, place => drawCards(list, place));
            QVApp.dashboard.refreshInsightsTab();
            fill_rest.start(300);
          },
        },
      },
    ],
  };
}

function showMissedInsights(): void {
  endCoursePlace();
  void downloadInsights();
  void addCourse();
  refreshInsightsList();
}

function fillNextCards(): void {
  const list = find('notifications_list', List);
  const next = list?.rowElements.findIndex(row => !row.hasChildNodes()) ?? -1;
  if (!list || next < 0) return;
  const ahead = list.greatestOffset.top - list.scrollOffset.top;
  if (ahead > screens_ahead * innerHeight) return;
  drawCards(list, next + 2);
  fill_rest.start(16);
}

/** Draws the cards before a place that aren't there yet. */
function drawCards(list: List, end: number): void {
  for (const [place, row] of list.rowElements.slice(0, end).entries()) {
    if (!row.hasChildNodes()) row.innerHTML = cardOf(list.recordAt(place)!, place).text;
  }
}

/** What stands in the course's place, with the room of a long insight: its lines, or why it didn't come. */
function courseWords(): ReturnType<typeof textOnCard> {
  const html = isCourseComing()
    ? markup`<div class="awaited_words"></div>`
    : markup`${richText('dialogs_body_text_basic_error')} <button type="button" class="read_more q-again capital_first">${richText('buttons_reload')}</button>`;
  return { html, more: true };
}

function cardOf(record: AnyRecord, place: number): Markup {
  const insight: Insight = record.data();
  const side = place % 2 === 1 ? 'even_numbered_element' : '';
  const seen = insight.viewed === 1 && !isNew(record) ? 'viewed_list_item' : '';
  const { html, more } = isCoursePlace(record) ? courseWords() : textOnCard(record);
  return insightCard(insight, html, `${drawColours()} ${side} ${seen} ${more ? 'cut_insight' : ''}`);
}
