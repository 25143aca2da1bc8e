/** How all that belongs to the viewed day is fetched. It knows no screen. */

import type { Unread } from '../../protocol';
import { QVApp } from '../app';
import { viewed_day } from '../common/days';
import { languageFields } from '../common/device';
import { inTurn } from '../platform/in_turn';
import type { Moment } from '../platform/moment';
import { nutritionTargets } from './records';

interface DayDownload<Content> {
  script:
    | 'stringtest_nutrition_targets_retrieve'
    | 'stringtest_nutrition_food_log'
    | 'nutrition_food_custom_display'
    | 'stringtest_nutrition_recommendations_foods'
    | 'nutrition_meal_recommendation_generate';
  retry: Parameters<typeof QVApp.net.postWithRetry>[2];
  /** Nobody is offered what they may not eat: the server has to know all that the user refuses. */
  heeds_refusals?: true;
  /** What a reply holds; nothing when it is something else. */
  read(text: string): Content | undefined;
  takeIn(content: Content, asked_at: Moment): void;
}

/**
 * Makes a function that fetches something and takes it in. That tells whether it came; undefined when it no longer
 * matters, since the user has gone on to another day, or a later reply is in.
 */
export function dayDownload<Content>({ script, retry, read, ...download }: DayDownload<Content>) {
  const askInTurn = inTurn();
  return async (more: Record<string, number | string> = {}): Promise<boolean | undefined> => {
    const { net } = QVApp;
    const day = viewed_day;
    const isNews = askInTurn();
    const fields = () => ({ ...net.commonFields(), date_holder: day, ...languageFields(), ...more });
    // Before the nutrition was opened nobody waits for it.
    if (!nutritionTargets()) return void (await net.post(script, fields()));
    const isAnswer = (text: string) => read(text) !== undefined;
    const ask = () => net.postWithRetry(script, fields, { ...retry, isAnswer });
    const reply = await (download.heeds_refusals
      ? net.requestWithLatest('restricted_food_group', ask)
      : ask());
    const content = reply?.ok ? read(reply.text) : undefined;
    if (day !== viewed_day || !isNews(content !== undefined)) return undefined;
    if (content === undefined) return false;
    download.takeIn(content, reply!.asked_at);
    return true;
  };
}

/** The rows of a list of foods or meals. */
export function namedRows(text: string): object[] | undefined {
  return QVApp.net.decodeRows(
    text,
    ({ food_name, title }: Unread<{ food_name: string; title: string }>) => food_name || title,
  );
}
