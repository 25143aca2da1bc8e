import { QVApp } from '../../app';
import { find } from '../../platform/screen';

/** A setting and its value, in small letters. */
export interface Answer {
  type: string;
  value: string;
}

/** What was given, or without a type what the banner's status line tells of. */
export function latestAnswer(type?: string, text?: string): Answer {
  const status = find('new_notification_status')?.own;
  const answer = type ? { type, text } : { type: status?.type ?? '', text: status?.text };
  const value = answer.text === '[selection]' ? QVApp.preferences.preferenceText(answer.type) : answer.text;
  return { type: answer.type.toLowerCase(), value: String(value ?? '').toLowerCase() };
}
