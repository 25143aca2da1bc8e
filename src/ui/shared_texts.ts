/*
 * Looks up the names of days and months and the labels of the box buttons, and hands them to the
 * platform, which has no words of its own here.
 */
import { setDateNames } from '../platform/dates';
import { richText } from '../platform/markup';
import { setBoxButtonTexts } from '../platform/screen';
import { text } from '../res';

/**
 * Sunday comes first, as in `Date.getDay()`, where 0 is Sunday.
 */
const days = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;
const months = [
  'january',
  'february',
  'march',
  'april',
  'may',
  'june',
  'july',
  'august',
  'september',
  'october',
  'november',
  'december',
] as const;

/** Gives dates and message boxes the words of the user's language. */
export function nameSharedTexts(): void {
  setDateNames(
    days.map(day => text(`shell_days_${day}`)),
    months.map(month => text(`shell_months_${month}`)),
  );
  const button = (id: 'ok' | 'yes' | 'no' | 'cancel') => richText(`shell_dialog_${id}`);
  setBoxButtonTexts({ ok: button('ok'), yes: button('yes'), no: button('no'), cancel: button('cancel') });
}
