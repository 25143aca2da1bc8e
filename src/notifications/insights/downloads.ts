import type { Sent } from '../../../protocol';
import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { current_lang } from '../../common/device';
import type { FailureCounter } from '../../common/stored';
import { findStore } from '../../platform/data';
import { inTurn } from '../../platform/in_turn';
import { primary_languages_supported } from '../../platform/languages';
import { moment } from '../../platform/moment';
import { after, RestartableTask, type Task } from '../../platform/tasks';
import { groundHeight } from '../banner_place';
import { showBanner } from '../index';
import { loadNoticeTables } from '../notice_tables';
import { type Insight, readStoredInsights } from '../records';
import { showNewInsightCount } from './badge';
import { decorateInsight, readInsights, type SentInsight, withSafeLook } from './decoration';
import { awaitInsights, noteListOutcome, refreshInsightsList, saveInsights } from './insight_order';
import { prepareFirstCards } from './insight_text';
import { noteNewInsights } from './new_insights';

/** The server has a new insight among the others so long after it was asked for, or has heard of what it is about. */
const list_delay = 2000;

const speaksHere = () => primary_languages_supported.has(current_lang);
const fields = () => ({ ...QVApp.net.commonFields(), date_holder: viewed_day });

const askForListInTurn = inTurn();
let seen_at = moment();

/** Fetches all insights of the user. Until a reply is in, the stored ones stand. */
export async function downloadInsights(): Promise<void> {
  if (speaksHere()) await awaitInsights(fetchList());
}

const renewal = new RestartableTask(() => void downloadInsights(), list_delay);

/** Fetches them soon: once after several answers, which may all have waited for a connection. */
export const renewInsights = (): void => renewal.start();

async function fetchList(): Promise<void> {
  readStoredInsights();
  if (are_answers_due && !(await tellAnswers())) return noteListOutcome(false);
  const isNews = askForListInTurn();
  const { postWithRetry, decodeReply } = QVApp.net;
  const [reply] = await Promise.all([
    postWithRetry('notifications_display_all_mobile', fields, {
      counter: 'download_notifications_list',
      delay: 2000,
    }),
    loadNoticeTables(),
  ]);
  const insights = reply.ok ? readInsights(decodeReply(reply.text)) : undefined;
  const list = findStore<Insight>('notifications_list');
  noteListOutcome(!!insights);
  if (!insights || !list || !isNews()) return prepareFirstCards();
  list.replaceAll(insights.map(decorateInsight));
  // The list may be older than the look at it, or come while the user looks.
  if (seen_at.place > reply.asked_at.place || QVApp.ui.opened().tab === 'insights') {
    noteNewInsights('before');
    void sendInsightsSeen();
  }
  prepareFirstCards();
  refreshInsightsList();
  saveInsights();
  after(2000, showNewInsightCount);
}

/** The first insights of a new user follow from the answers, which the server gets together. */
let are_answers_due = false;

export async function downloadFirstInsights(): Promise<void> {
  are_answers_due = true;
  await downloadInsights();
}

/** True once the server knows them; else the next request for the list tries again. */
async function tellAnswers(): Promise<boolean> {
  are_answers_due = false;
  const form = () => ({
    ...fields(),
    notifications_bulk: JSON.stringify(QVApp.preferences.latest_answers),
  });
  const counter = 'download_notifications_bulk';
  const { ok } = await QVApp.net.postWithRetry('notifications_display_bulk', form, { counter });
  are_answers_due = !ok;
  return ok;
}

/** What an insight is to be about: a moment such as "completed_workout", or a setting and its value. */
const any_occasion = { text_explanation_key: '', type: '', text: '', category: '', category_2nd_tier: '' };

/** Asks for the insight that fits, and shows it in the banner or in the list alone. True when there was an answer. */
export async function downloadSingle(
  occasion: Partial<typeof any_occasion>,
  block_banner = false,
): Promise<boolean> {
  if (!speaksHere()) return false;
  if (!block_banner) renewInsights();
  const had_plan = groundHeight() > 0;
  const insights = await ask('notifications_display_single', 'download_notification_single', {
    ...any_occasion,
    ...occasion,
  });
  if (insights === 'again') return downloadSingle(occasion, block_banner);
  if (!insights) return false;
  const [first, ...others] = insights;
  if (!first) return true;
  if (block_banner) {
    await downloadInsights();
    return true;
  }
  // A plan that has just come up is seen first.
  const has_new_plan = !had_plan && groundHeight() > 0;
  const said = [decorateInsight(first), ...others.map(withSafeLook)];
  after(has_new_plan ? 500 : 1, () => sayWhenFree(said));
  return true;
}

let unsaid: Task | undefined;

/** Shows insights in the banner when it doesn't disturb the user; newer ones take the place of those that still wait. */
function sayWhenFree(insights: SentInsight[]): void {
  unsaid?.cancel();
  unsaid = QVApp.ui.whenUserIsFree(['exercise_list', 'exercises', 'nutrition', 'settings'], () => {
    findStore<Insight>('notification_single')?.replaceAll(insights);
    showBanner();
  });
}

/** Shows what the server has kept back for this start. */
export async function downloadWaitingInsight(): Promise<void> {
  if (!speaksHere()) return;
  const insights = await ask('notifications_check_single', 'check_notification_single', {});
  if (insights === 'again') return downloadWaitingInsight();
  if (!insights || insights.length === 0) return;
  // The list may have come before it.
  void downloadInsights();
  sayWhenFree(insights.map(withSafeLook));
}

/** The insights of a reply, none when the server has nothing to say; undefined when there was no answer. */
async function ask<Name extends 'notifications_display_single' | 'notifications_check_single'>(
  script: Name,
  counter: FailureCounter,
  details: Omit<Sent<Name>, keyof ReturnType<typeof fields>>,
) {
  const { post, decodeReply, clearFailures, countFailure } = QVApp.net;
  const [reply] = await Promise.all([
    post(script, { ...fields(), ...details } as Sent<Name>),
    loadNoticeTables(),
  ]);
  if (!reply.ok) return countFailure(counter) ? 'again' : undefined;
  clearFailures(counter);
  if (['not_tier_1_not', 'no_notifications'].includes(reply.text.trim())) return [];
  return readInsights(decodeReply(reply.text));
}

/** Marks all insights as seen, here and on the server. A report that fails goes again with the next replay. */
export async function sendInsightsSeen(): Promise<void> {
  seen_at = moment();
  findStore<Insight>('notifications_list')?.each(insight => insight.set('viewed', 1));
  const { post, clearFailures, countFailure } = QVApp.net;
  const { ok } = await post('notifications_mark_as_viewed', fields());
  if (ok) clearFailures('notifications_viewed_offline');
  else countFailure('notifications_viewed_offline');
}
