import { QVApp } from '../../app';
import { flags } from '../../common/device/flags';
import { emptyMessage, reloadButton } from '../../common/screen/empty_message';
import * as stored from '../../common/stored';
import { findStore } from '../../platform/data';
import { type Markup, markup, richText } from '../../platform/markup';
import { type AnyRecord, find, List } from '../../platform/screen';
import type { Insight } from '../records';
import { decorateInsight } from './decoration';

const tiers: { [Group in Insight['group']]?: number } = { guide: 1, goals: 2 };
export const course_template = '184';

/** From when the course is asked for until the next look its place is kept, also when it fails to come. */
let is_course_awaited = false;
let is_course_coming = false;
let course_place: AnyRecord | undefined;

const theList = () => findStore<Insight>('notifications_list');

/** Whether an insight is none, but stands on top in place of the course, so that nothing moves when that comes. */
export const isCoursePlace = (insight: AnyRecord): boolean => insight === course_place;

/** Whether the course is still on its way to its place. */
export const isCourseComing = (): boolean => is_course_coming;

/** Puts the insights into the phone's storage. */
export function saveInsights(): void {
  const list = theList();
  const place = list?.records().filter(isCoursePlace) ?? [];
  list?.remove(place);
  list?.saveInPlaceOfAll();
  list?.add(place);
}

/** Keeps the course's place while it is asked for. */
export async function awaitCourse<Result>(request: Promise<Result>): Promise<Result> {
  is_course_awaited = true;
  is_course_coming = true;
  stored.set_first_insights_data.forget();
  refreshInsightsList();
  const result = await request;
  is_course_coming = false;
  refreshInsightsList();
  return result;
}

/** For a new look: the course has a place if it is asked for again. */
export function endCoursePlace(): void {
  is_course_awaited = false;
  const place = theList()?.records().find(isCoursePlace);
  if (!place) return;
  theList()!.remove(place);
  refreshInsightsList();
}

/** Puts the course first and the goals next, when the list is first seen and when the course has come. */
export function orderInsights(): void {
  const list = theList();
  if (!list || !flags.insights_expanded_text) return;
  if (stored.set_first_insights_data.isOn() && !is_course_awaited) return;
  if (is_course_awaited && QVApp.net.isOnline() && !list.find('template_id', course_template)) {
    [course_place] = list.add(decorateInsight({ template_id: course_template, viewed: 1 }) as Insight);
  }
  if (list.count() === 0) return;
  // Each change would sort the list anew.
  list.sort([]);
  list.each(insight => insight.set('tier', tiers[insight.get('group')] ?? 3));
  list.sort([{ by: 'tier' }]);
  if (!is_course_coming) stored.set_first_insights_data.set();
}

/** Shows the open list as it is now. Somebody may be reading it, so the same insights aren't drawn again. */
export function refreshInsightsList(): void {
  const shown = find('notifications_list', List);
  if (!shown) return;
  orderInsights();
  const insights = theList()?.records() ?? [];
  const is_same =
    insights.length === shown.rowElements.length &&
    insights.every((insight, place) => looksLike(insight, shown.recordAt(place)!));
  if (is_same && insights.length > 0) return;
  shown.refresh();
  shown.letNewRowsBeSeen();
}

function looksLike(one: AnyRecord, other: AnyRecord): boolean {
  const fields = ['template_id', 'short_text', 'long_text', 'icon'];
  // The place tells what has become of the course.
  return !isCoursePlace(one) && fields.every(field => one.get(field) === other.get(field));
}

/** How the latest request for the list has ended; nothing before the first. */
let outcome: 'come' | 'refused' | undefined;
let under_way = 0;

export const wasListRefused = (): boolean => outcome === 'refused';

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
