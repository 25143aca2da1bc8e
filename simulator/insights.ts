import type { Insight, PreferenceType } from '../protocol';
import { adult_from, bodyOf } from './body';
import type { Call, Endpoints } from './call';
import { text } from './catalogue';
import { strainingPart, wasTooMuch } from './coach/history';
import data from './data/insights.json';
import { addDays, weekdayIndex } from './dates';
import { templateFor } from './insight_templates';
import { runShippedScript } from './shipped';
import { type Account, type Day, type GivenAnswer, type Planner, preference } from './world';

const texts: Record<string, string[]> = data.texts;
const sources: Record<string, string> = data.sources;
/** What is said after a workout, in turn. */
const after_workouts = Object.keys(texts).filter(id => id.startsWith('workout_'));
const ordinals = ['first', 'second', 'third', 'fourth', 'fifth', 'sixth', 'seventh'];

/** What the coach explains after a change, and whether it has been read. */
export const insight_endpoints = {
  notifications_display_all_mobile: call => call.account.insights,
  notifications_display_single: call => {
    const answer = { type: call.text('type'), text: call.text('text'), category: call.text('category') };
    const insight = insightFor(call, call.text('text_explanation_key'), answer);
    if (!insight) forgetTakenBack(call.account, answer);
    if (!insight || isToldAlready(call.account, insight)) return 'not_tier_1_not';
    addInsight(call.account, insight);
    return [insight];
  },
  notifications_display_bulk: call => {
    const sent = Object.values(call.json('notifications_bulk') as Record<string, GivenAnswer>);
    const answers = sent.map(answer => ({ ...answer, text: String(answer.text) }));
    // Nothing says more about a new plan than the goal.
    const isGoal = ({ type }: GivenAnswer) => Number(type === 'goal');
    const first_answers = answers.toSorted((a, b) => isGoal(b) - isGoal(a));
    // One is enough for the first day, and the day after the others are no news.
    for (const answer of first_answers) {
      const insight = holds(call.account, answer) && insightFor(call, '', answer);
      if (!insight) continue;
      addInsight(call.account, withSafetyNote(insight));
      break;
    }
    return '';
  },
  notifications_check_single: call => {
    const { account } = call;
    const pending = account.pending_insights ?? [];
    delete account.pending_insights;
    for (const insight of pending) addInsight(account, insight);
    return pending.length > 0 ? pending : 'no_notifications';
  },
  notifications_mark_as_viewed: call => {
    for (const insight of call.account.insights) insight.viewed = '1';
    return '';
  },
} satisfies Partial<Endpoints>;

/** Whether the user hasn't changed their mind since. */
function holds(account: Account, { type, text }: GivenAnswer): boolean {
  const latest = preference(account, type as PreferenceType);
  return latest === '' || latest === text.toLowerCase();
}

/** Puts it first; an older one of the same template goes. */
function addInsight(account: Account, insight: Insight): void {
  const others = account.insights.filter(each => each.template_id !== insight.template_id);
  account.insights = [insight, ...others];
}

/** What was said of an answer doesn't hold any more once that is taken back. */
function forgetTakenBack(account: Account, { type, text, category }: GivenAnswer): void {
  if (text !== '0' || category === 'muscles_schedule') return;
  account.insights = account.insights.filter(each => each.type !== type);
}

function insightFor(call: Call, key: string, change: GivenAnswer): Insight | undefined {
  if (key === 'quorva_101_full') {
    return { ...newInsight('184', key), short_text: 'Everything a good start needs.', long_text: course() };
  }
  if (key === 'completed_workout') {
    const nth = ordinals[Math.max(0, workoutsThisWeek(call.account, call.day()) - 1)]!;
    const earlier = Object.entries(call.account.days).filter(
      ([day, { completed }]) => completed && day < call.day(),
    );
    const text = isStillTooMuch(call.account, call.day())
      ? 'still_too_much'
      : after_workouts[earlier.length % after_workouts.length]!;
    return explained(newInsight('64', key), text, { nth });
  }
  if (isTakenOffDay(call.account, change)) return undefined;
  return explanationOf(call.account, call.day(), change);
}

/** Whether all was too much a fortnight ago, and is so now that there is less of it. */
function isStillTooMuch({ days }: Account, date: string): boolean {
  return [-13, 1].every(days_later => wasTooMuch(days, addDays(date, days_later)));
}

/** What the coach says about an answer, if it is worth a word. */
export function explanationOf(person: Planner, date: string, answer: GivenAnswer): Insight | undefined {
  const template = templateFor(person, date, answer);
  if (!template) return undefined;
  // Users who are growing don't read of eating less, or of what men and women lift.
  const for_young = `${template.id}_up_to_17`;
  const is_young = bodyOf(person).age < adult_from && Object.hasOwn(texts, for_young);
  const text_id = is_young ? for_young : (template.text ?? template.id);
  return explained(newInsight(template.id, answer.type), text_id, template.words);
}

/** A user who steps on the scales each morning knows by now what follows from it. */
function isToldAlready({ insights }: Account, { type, short_text }: Insight): boolean {
  return type === 'weight' && insights.some(each => each.short_text === short_text);
}

/** The same answer puts a muscle on a weekday and takes it off again. */
function isTakenOffDay({ muscles_schedule }: Account, { type, text, category }: GivenAnswer): boolean {
  if (category !== 'muscles_schedule') return false;
  return !muscles_schedule.some(each => each.type === type && each.day_of_week === Number(text));
}

function newInsight(template: string, type: string): Insight {
  return { template_id: template, type, viewed: '0', short_text: '', long_text: '' };
}

/** What everybody should know before they begin. */
function withSafetyNote(insight: Insight): Insight {
  const note = `<p>${text('auth_wizard_safety', 'en')}</p>`;
  return { ...insight, long_text: insight.long_text.replace('<p id="footnote1">', `${note}$&`) };
}

/** A sentence, two paragraphs and where the second one comes from. */
function explained(insight: Insight, text_id: string, words: Record<string, string> = {}): Insight {
  const [short = '', first = '', second = '', source = ''] = texts[text_id]!.map(text =>
    text.replace(/\{(\w+)\}/g, (_, name: string) => words[name] ?? ''),
  );
  const footnote = `<p id="footnote1">1) ${sources[source]}</p>`;
  return { ...insight, short_text: short, long_text: `<p>${first}</p><p>${second} (1)</p>${footnote}` };
}

function workoutsThisWeek(account: Account, date: string): number {
  const days = Array.from({ length: 7 }, (_, day) => addDays(date, day - weekdayIndex(date)));
  const hasTrained = (day: Day = {}) => day.completed || strainingPart(day).length > 0;
  return days.filter(day => hasTrained(account.days[day])).length;
}

/** The course is the one that the app shows as a notice, too. */
function course(): string {
  const file = 'resources/big_objects_general/notifications_oneoff_display_content';
  const shipped = { notifications_oneoff_display_content: {} as Record<string, { long_text: string }> };
  return runShippedScript(file, shipped).notifications_oneoff_display_content['184']!.long_text;
}
