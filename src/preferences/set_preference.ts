import { QVApp } from '../app';
import { is_questionnaire_open } from '../common/screen/questionnaire';
import { formatYmd } from '../platform/dates';
import { guarded } from '../platform/guarded';
import { now, today } from '../platform/tasks';
import { isOwnAnswer, keepAnswer, kindOf } from './answer_kinds';
import { tell } from './followers';
import { type GivenAnswer, type PreferenceChange, sourcePage, valueText } from './preference_change';
import { noteAnswered } from './preference_store';
import { sendChange } from './preference_writes';

type Answer = Pick<PreferenceChange, 'type' | 'text' | 'category' | 'category_2nd_tier'>;

/** The latest answer to each question of a questionnaire, for the insights that follow the sign-up. */
export const latest_answers: Record<string, Answer> = {};

/**
 * Sets one preference: keeps the answer, has it sent, and tells all followers. The screen has marked it. Never waits and
 * never throws. False for a value that can't be meant, such as a weight of 5 kg, which changes nothing.
 */
export function giveAnswer(answer: GivenAnswer): boolean {
  const change = changeFrom(answer);
  const { saveAsSetting, isMistaken } = kindOf(change);
  if (isMistaken?.(change)) return false;
  tell('given', change);
  guarded(() => keepAnswer(change));
  if (saveAsSetting) guarded(() => saveAsSetting(change));
  else {
    guarded(() => sendChange(change));
    guarded(() => tellOthers(change));
  }
  const feature = is_questionnaire_open ? 'wizard' : 'auth_settings';
  guarded(() => QVApp.net.reportUsage(feature, `set_${change.type}`, String(answer.text ?? '')));
  return true;
}

function changeFrom(answer: GivenAnswer): PreferenceChange {
  const given: PreferenceChange = {
    type: answer.type,
    text: valueText(answer.text),
    detail: valueText(answer.detail),
    category: answer.kind ?? '',
    category_2nd_tier: answer.category_2nd_tier ?? '',
    is_on: answer.is_on ?? false,
    source: answer.source ?? '',
    source_page: sourcePage(),
    bypass_plan_change: answer.is_computed ?? false,
    time: now(),
    given_on: formatYmd(today()),
  };
  return { ...given, ...kindOf(given).completed?.(given) };
}

function tellOthers(change: PreferenceChange): void {
  const { type, text, category, category_2nd_tier } = change;
  if (is_questionnaire_open) latest_answers[type] = { type, text, category, category_2nd_tier };
  guarded(() => kindOf(change).follow?.(change));
  if (!isOwnAnswer(change)) return;
  noteAnswered(type);
  tell('answered', change);
}
