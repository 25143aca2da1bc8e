/*
 * Shows the training days of the week in two lists, one with the muscles of each day and one with
 * its kind of cardio, and a strip of small bodies for the whole week. Both lists draw from one
 * store, filled with the day preferences whose text is "1". A tap on a muscle row opens the
 * muscles of that day, while a cardio row has a drop-down whose change becomes an answer. After
 * changes refreshScheduleLists fills the store again and redraws the strip.
 */
import './weekday_lists.css';
import type { AnswerGroups } from '../../../protocol';
import { QVApp } from '../../app';
import { weekdayName, weekdays } from '../../common/days';
import { current_lang } from '../../common/device';
import { questionHeading, withSubhead } from '../../common/screen/questions';
import { rowOpener } from '../../common/screen/row_opener';
import { createStore, findStore } from '../../platform/data';
import { primary_languages_supported } from '../../platform/languages';
import { type Markup, markup, richText } from '../../platform/markup';
import {
  type AnyRecord,
  type Component,
  type Description,
  type Items,
  type RowTouch,
  the,
} from '../../platform/screen';
import { dropDown } from '../../platform/screen/fields/pickers';
import type { Preference } from '../../preferences';
import { text } from '../../res';
import { musclesOfDay } from './muscle_schedule';
import { refreshMusclesOfDay, showMusclesOfDay } from './muscles_of_day';

const store_id = 'schedule_training_days';

/** What is trained on each training day: muscles, and in English a kind of cardio too. */
export function weekdayLists(): Items {
  // Has to come before the lists, which refer to the store by its id. The sorter puts the days in
  // display order, whatever order the preferences come in.
  createStore<Preference>({
    id: store_id,
    record: 'Settings_Selections',
    sorters: [{ by: 'display_order' }],
    records: trainingDays(),
  });
  const has_cardio = primary_languages_supported.has(current_lang);
  return [
    questionHeading(richText('settings_header_muscles_schedule'), 'muscles_schedule_header'),
    {
      ...dayList('muscles_schedule_list', muscleRow),
      listeners: { rowtap: (_list, { record }: RowTouch) => showMusclesOfDay(record.get('type')) },
    },
    has_cardio &&
      questionHeading(
        withSubhead(richText('settings_header_cardio_schedule'), 'settings_header_cardio_schedule_sub'),
        'cardio_schedule_header',
      ),
    has_cardio && {
      ...dayList('cardio_schedule_list', cardioRow),
      listeners: {
        // One listener on the list hears the change events that bubble up from the drop-downs of
        // all rows, so rows that are drawn again need none of their own.
        initialize: ({ element }: Component) =>
          element.addEventListener('change', ({ target }) => changeCardioDay(target as HTMLSelectElement)),
      },
    },
  ];
}

function trainingDays() {
  const days = QVApp.preferences.preferencesWhere('group', 'day_of_week');
  return days.filter(day => day.get('text') === '1').map(day => day.data());
}

/** Shows the training days and their muscles as they are now. */
export function refreshScheduleLists(): void {
  // The store is missing until weekdayLists has run, and is then passed over. The strip on the
  // next line is looked up without such a way out.
  findStore<Preference>(store_id)?.replaceAll(trainingDays());
  the('schedule_week_muscles').setContent(bodiesOfWeek());
  refreshMusclesOfDay();
}

function dayList(id: string, template: (day: AnyRecord) => Markup): Description {
  return {
    type: 'dataview',
    id,
    cls: 'framed_card settings_rows day_list',
    store: store_id,
    scroll: false,
    selection: 'none',
    template,
  };
}

/** The day with a small body that shows its muscles. */
function muscleRow(day: AnyRecord): Markup {
  return markup`<div class="in_row day_row leads_on"><span class="day_name">${rowOpener(weekdayName(day.get('type')))}</span>${smallBody(day, 'muscles_by_day') || markup`<span class="day_choice">${text('basic_words_all')}</span>`}</div>`;
}

/** The muscles of a day; nothing when the plan is free to choose them. */
function smallBody(day: AnyRecord, map_id: 'muscles_by_day' | 'muscles_of_week'): Markup | false {
  // The muscles are looked up by the day's display order, not by its name.
  const muscles = musclesOfDay(day.get('display_order'));
  if (muscles.length === 0) return false;
  // Every chosen muscle gets the same weight: two muscles a and b become { a: 1, b: 1 }.
  const muscle_group_array = Object.fromEntries(muscles.map(muscle => [muscle, 1]));
  const exercise = { ex_phase_class: 'main_workout', muscle_group_array } as const;
  const names = muscles.map(muscle => QVApp.bodymaps.maps.muscleLabel(muscle)).join(', ');
  // The prefix map_id keeps the two drawings of one day apart, as the list and the strip can both
  // show it. The label names the muscles for those who cannot see the picture.
  return markup`<div class="day_muscles" role="img" aria-label="${names}">${QVApp.bodymaps.maps.muscleMap(`${map_id}_${day.get('type')}`, { exercise })}</div>`;
}

/** The muscles of the week at a glance, beneath the buttons of their days. */
export function weekOfMuscles(): Description {
  return { id: 'schedule_week_muscles', content: bodiesOfWeek() };
}

function bodiesOfWeek(): Markup {
  // Mapped and not filtered, so that a day without training or without chosen muscles still takes
  // up its cell and the bodies stay beneath their own buttons.
  const bodies = weekdays.map(weekday => {
    const day = QVApp.preferences.findPreference(weekday);
    return day?.get('text') === '1' && smallBody(day, 'muscles_of_week');
  });
  // With no body at all the strip is left out, rather than drawn as a row of empty cells.
  if (!bodies.some(Boolean)) return markup``;
  // The list of the days says it.
  return markup`<div class="week_of_muscles" aria-hidden="true">${bodies.map(body => markup`<div>${body}</div>`)}</div>`;
}

/**
 * From the value of an answer to the end of its text key, which differ for HIIT. The order here is
 * also the order in the drop-down.
 */
const cardio_types = {
  any_cardio: 'any',
  HIIT: 'hiit',
  intervals: 'intervals',
  steady_state: 'steady_state',
} as const satisfies Partial<Record<AnswerGroups['cardio_day'][1], string>>;

/**
 * No answer yet and "not_selected" both have no entry in the table, and so read as none.
 */
function cardioName(type: string | undefined): string {
  const word = cardio_types[type as keyof typeof cardio_types];
  return word ? text(`settings_option_cardio_type_${word}`) : text('basic_words_no_none');
}

/** The day with its kind of cardio. The drop-down lies over both, unseen: it opens wherever the row is tapped. */
function cardioRow(day: AnyRecord): Markup {
  const name = weekdayName(day.get('type'));
  const preference = `cardio_day_${day.get('type')}`;
  const chosen = QVApp.preferences.preferenceText(preference);
  const choices = dropDown({
    id: `${preference}_select`,
    label: name,
    value: chosen,
    options: [
      { value: 'not_selected', text: name },
      ...Object.keys(cardio_types).map(value => ({ value, text: `${name} - ${cardioName(value)}` })),
    ],
  });
  // The visible choice must stand directly before the drop-down, since changeCardioDay writes to
  // the element before it. Both visible texts are hidden from screen readers because the drop-down
  // has the day's name as its label.
  return markup`<div class="in_row day_row leads_on"><span class="day_name" aria-hidden="true">${name}</span><span class="day_choice" aria-hidden="true">${cardioName(chosen)}</span>${choices}</div>`;
}

function changeCardioDay(choices: HTMLSelectElement): void {
  const { id, value } = choices;
  // Writes the new choice into the row at once, without waiting for the list to be drawn again.
  choices.previousElementSibling!.textContent = cardioName(value);
  // Undoes the id made in cardioRow: what is left, "cardio_day_" and the day, is the preference to
  // answer.
  const type = id.replace(/_select$/, '');
  QVApp.preferences.giveAnswer({ type, kind: 'cardio_day', text: value });
}
