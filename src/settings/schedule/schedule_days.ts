import './schedule_days.css';
import type { Weekday } from '../../../protocol';
import { QVApp } from '../../app';
import { weekdayName, weekdays } from '../../common/days';
import { shortWeekday } from '../../common/days/weekday_text';
import { takeInBackground } from '../../common/screen/typed_entry';
import { markup, richText } from '../../platform/markup';
import { asTyped, withPoint } from '../../platform/numbers';
import { type Description, find, KeypadField } from '../../platform/screen';
import { RestartableTask } from '../../platform/tasks';

/** So long after a key, in ms, what is typed is taken. */
const typing_pause = 1500;

/** The week as a row of buttons: those of training days are pressed. */
export function dayButtons(): Description {
  return { id: 'schedule_days', cls: 'week_row', layout: 'horizontal', items: weekdays.map(dayButton) };
}

function dayButton(day: Weekday): Description {
  return {
    type: 'button.ripple',
    id: day,
    cls: 'light_button',
    flex: 1,
    text: shortWeekday(day),
    listeners: { initialize: () => showStoredDay(day) },
    handler: () => {
      QVApp.preferences.giveAnswer({ type: day, text: isTrainingDay(day) ? '0' : '1' });
      showStoredDay(day);
    },
  };
}

function isTrainingDay(day: Weekday): boolean {
  return QVApp.preferences.preferenceText(day) === '1';
}

/** The minutes of each training day, beneath its button. */
export function dayMinutes(): Description {
  return {
    id: 'days_time_available',
    cls: 'week_row',
    layout: 'horizontal',
    items: weekdays.map(minutesField),
  };
}

const storedMinutes = (day: Weekday): string =>
  asTyped(QVApp.preferences.findPreference(day)?.get('detail') ?? '');

/** Shows the minutes of all days as they are stored, in place of what was typed before. */
export function showDayMinutes(): void {
  for (const day of weekdays) {
    const field = find(`time_available_${day}`, KeypadField);
    field?.setValue('');
    field?.setPlaceHolder(storedMinutes(day));
  }
}

function minutesField(day: Weekday): Description {
  return {
    type: 'numpadfield',
    id: `time_available_${day}`,
    cls: 'proposal day_time_input',
    flex: 1,
    placeholder: storedMinutes(day),
    label: markup`<span class="day_time_name">${weekdayName(day)}</span> ${richText('measurements_min')}`,
    label_side: 'bottom',
    opacity: isTrainingDay(day) ? 1 : 0,
    listeners: { initialize: (field: KeypadField) => takeEntries(field, day) },
  };
}

/** Every edit is taken after a pause. Confirming or leaving the entry takes it at once. */
function takeEntries(field: KeypadField, day: Weekday): void {
  const waiting: RestartableTask[] = [];
  const finish = () => {
    for (const taking of waiting.splice(0)) taking.finish();
  };
  field.on('change', () => {
    const taking = new RestartableTask(() => takeMinutes(field, day), typing_pause);
    waiting.push(taking);
    taking.start();
    takeInBackground(finish);
  });
  field.on('action', finish);
  field.on('blur', finish);
  field.on('destroy', finish);
}

function takeMinutes(field: KeypadField, day: Weekday): void {
  const minutes = withPoint(field.getValue());
  if (!minutes) return;
  const { giveAnswer, setPreference } = QVApp.preferences;
  // The minutes that are sent are those of the record.
  setPreference(day, { detail: minutes });
  giveAnswer({ type: day, text: '1', detail: minutes });
  field.setPlaceHolder(field.getValue());
  showStoredDay(day);
}

/** The minutes of a rest day keep their place unseen. */
function showStoredDay(day: Weekday): void {
  const trains = isTrainingDay(day);
  const button = find(day);
  button?.toggleClass('toggled', trains);
  if (button) button.element.ariaPressed = String(trains);
  find(`time_available_${day}`)?.setOpacity(trains ? 1 : 0);
}

/** Shows in the row which days are training days. */
export function markTrainingDays(): void {
  for (const day of weekdays) showStoredDay(day);
}
