import { QVApp } from '../../app';
import { emptyMessage, reloadButton } from '../../common/empty_message';
import { flags } from '../../common/flags';
import * as stored from '../../common/stored';
import { findStore } from '../../platform/data';
import { type Markup, markup, richText } from '../../platform/markup';
import { find, List } from '../../platform/screen';
import type { Insight } from '../records';
import { decorateInsight } from './decoration';

const tiers: Record<string, number> = { guide: 1, goals: 2 };
export const course_template = '184';

let is_course_coming = false;
let course_place: unknown;

const theList = () => findStore<Insight>('notifications_list');

/** Whether an insight is none, but stands on top until the course comes, so that nothing moves then. */
export const isCoursePlace = (insight: unknown): boolean => insight === course_place;

/** Puts the insights into the phone's storage, unless the course is still to come to them. */
export function saveInsights(): void {
  if (!theList()?.records().some(isCoursePlace)) theList()?.saveInPlaceOfAll();
}

/** Keeps the course's place for as long as it is asked for. */
export async function awaitCourse<Result>(request: Promise<Result>): Promise<Result> {
  is_course_coming = true;
  stored.set_first_insights_data.forget();
  const result = await request;
  is_course_coming = false;
  const place = theList()?.records().find(isCoursePlace);
  if (!place) orderInsights();
  else {
    theList()?.remove(place);
    refreshInsightsList();
    saveInsights();
  }
  return result;
}

/** Puts the course first and the goals next, when the list is first seen and when the course has come. */
export function orderInsights(): void {
  const list = theList();
  if (!list?.count() || !flags.insights_expanded_text || stored.set_first_insights_data.isOn()) return;
  if (is_course_coming && QVApp.net.isOnline() && !list.find('template_id', course_template)) {
    // As the list will stand that brings the course
    list.sort([{ by: 'tier' }]);
    [course_place] = list.add(decorateInsight({ template_id: course_template, viewed: 1 }) as Insight);
  }
  list.each(insight => insight.set('tier', tiers[insight.get('group')] ?? 3));
  list.sort([{ by: 'tier' }]);
  if (!is_course_coming) stored.set_first_insights_data.set();
}

/** Shows the open list as it is now. */
export function refreshInsightsList(): void {
  const shown = find('notifications_list', List);
  if (!shown) return;
  orderInsights();
  shown.settings.empty_text = whyEmpty();
  shown.refresh();
}

/** How the latest request for the list has ended; nothing before the first. */
let outcome: 'come' | 'refused' | undefined;
let under_way = 0;

export function noteListOutcome(has_come: boolean): void {
  outcome = has_come ? 'come' : 'refused';
}

/** Until a request that may bring insights has ended, an empty list is awaited. */
export async function awaitInsights<Result>(request: Promise<Result>): Promise<Result> {
  under_way++;
  try {
    return await request;
  } finally {
    under_way--;
    if (findStore('notifications_list')?.count() === 0) refreshInsightsList();
  }
}

/** What stands in place of the insights: why there are none, or their shapes while they are on their way. */
export function whyEmpty(): Markup {
  if (!QVApp.net.isOnline())
    return emptyMessage('qv-icon-no-wifi', richText('dialogs_no_internet_connection'));
  const shapes = markup`<div class="awaited_insight"></div>`;
  if (under_way > 0 || !outcome) return markup`${shapes}${shapes}`;
  if (outcome === 'come') return emptyMessage('ion-lightbulb');
  return markup`${emptyMessage('ion-lightbulb', richText('dialogs_body_text_basic_error'))}${reloadButton()}`;
}
