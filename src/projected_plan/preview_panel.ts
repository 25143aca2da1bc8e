/*
 * Describes the list that shows the projected week, from its headings and tiles to the button that
 * closes it, and what happens around a redraw. Rows come from the store, which may already hold a
 * newer plan than the one in sight. Before a redraw the visible exercises are counted and the day
 * in front is noted; after it both are used, to scroll back to that day and to let added exercises
 * come in one by one. The count is shared by the whole module, so it holds for one panel at a
 * time.
 */
import type { ExerciseInfo } from '../training/session/exercises';
import './preview_panel.css';
import type { ProtocolType, Weekday } from '../../protocol';
import { QVApp } from '../app';
import { shortWeekday } from '../common/days/weekday_text';
import { exercisePicture } from '../common/server/media';
import { type Markup, markup, richText } from '../platform/markup';
import { withTimesSign } from '../platform/numbers';
import { plainLines } from '../platform/plain_lines';
import type { Description, List } from '../platform/screen';
import { text } from '../res';
import { changePlan, close } from './coming_plan';
import { bringUpDay, keepDayInFront, noteDayInFront } from './day_in_front';
import { hasStatusLine, type Room } from './rooms';
import { followRoom, placeTiles } from './tiles';

/** So long in ms it takes until all exercises that a redraw has added are there. */
const arrival = 2000;

/** The preview for a place, hidden. */
export function previewPanel(kind: Room['kind']): Description {
  const close_name = `${text('workout_your_projected_regimen')}: ${text('buttons_close')}`;
  const slide = { kind: 'slide', edge: 'bottom', duration: 125 } as const;
  return {
    type: 'list',
    id: 'wizard_training_plan',
    docked: 'bottom',
    hidden: true,
    show_motion: slide,
    hide_motion: slide,
    store: 'wizard_exercises_store',
    // A new plan is walked to.
    redraw_on_refresh_only: true,
    keep_scroll: true,
    selection: 'none',
    // A walk calls template and groupText as well, to draw single tiles and headings between
    // redraws. Both must therefore work from the record alone.
    template: record => exerciseTile(record.data()),
    groupText: record => dayHeading(record.data()),
    empty_text: markup`<span class="ion-android-calendar" aria-hidden="true"></span>${richText('training_plan_empty')}`,
    items: [
      !hasStatusLine({ kind }) && {
        cls: 'plan_title',
        laid_over: true,
        content: richText('workout_your_projected_regimen'),
      },
      { cls: 'plan_place', laid_over: true },
      {
        id: 'plan_offline',
        cls: 'plan_offline',
        laid_over: true,
        hidden: true,
        content: richText('dialogs_no_internet_connection'),
      },
      {
        type: 'button.ripple',
        cls: 'close_preview',
        laid_over: true,
        read: 'first',
        text: markup`<span class="ion-ios-close" role="img" aria-label="${close_name}"></span>`,
        handler: closePreview,
      },
    ],
    listeners: {
      // Without a plan to compare with, bringUpDay goes to the viewed day, or to the first one if
      // that has no exercises.
      initialize: (panel: List) => followRoom(panel, () => bringUpDay(panel)),
      show: QVApp.notifications.placeBannerAbove,
      hide: QVApp.notifications.placeBannerAbove,
      beforeredraw: panel => {
        // This has to be read while the old rows still stand. Hidden rows are exercises that a
        // walk has taken away, so they don't count as having been there.
        exercises_before = panel.element.querySelectorAll('.q-item:not(.hidden_opacity)').length;
        noteDayInFront(panel);
      },
      redraw: panel => {
        // Tiles are placed first, so that the offset to which keepDayInFront scrolls is the one
        // the day has with its tiles in place.
        placeTiles(panel);
        keepDayInFront(panel);
        letArrive(panel);
      },
    },
  };
}

/** A day's short name is seen, the whole one heard. */
function dayHeading({ day_of_week, day_of_week_display }: ExerciseInfo): Markup {
  const short = shortWeekday(day_of_week as Weekday);
  return markup`<span class="day_heading" data-short="${short}">${plainLines(day_of_week_display)}</span>`;
}

function exerciseTile(exercise: ExerciseInfo): Markup {
  const { ex_id, ex_name, img_url, day_of_week, protocol_summary } = exercise;
  const spoken = `${ex_name}, ${spokenSets(exercise)}`;
  // The picture's alt text says the name and the sets in full; the short text beneath is hidden
  // from screen readers, which would otherwise read the sets twice.
  return markup`<div class="workout_item ${day_of_week}" group_id="${day_of_week}" ex_id="${ex_id}"><div class="list_image_container"><img class="list_image" src="${exercisePicture(img_url)}" alt="${spoken}"></div><div class="name" aria-hidden="true">${withTimesSign(protocol_summary)}</div></div>`;
}

/**
 * The types whose amount is a time in minutes. Any other type that doesn't begin with "set_rep" is
 * read out in seconds.
 */
const timed_in_minutes: readonly ProtocolType[] = ['sets_time_pace', 'time_distance'];

/** "3 x 12" says to the eye alone what it counts. */
function spokenSets({ protocol_summary, protocol_type }: ExerciseInfo): string {
  // "3 x 12" splits into 3 and 12 and is spoken as sets and an amount with its unit. "3 x " leaves
  // an empty amount, so the sets are said alone; "20 min" has no " x " at all and is returned as
  // it stands.
  const [count, amount] = protocol_summary.split(' x ');
  const sets = `${count} ${text(count === '1' ? 'basic_words_workout_set' : 'basic_words_workout_sets')}`;
  if (!amount) return amount === '' ? sets : protocol_summary;
  const timed = timed_in_minutes.includes(protocol_type)
    ? 'measurements_full_minutes'
    : 'measurements_full_seconds';
  const unit = protocol_type.startsWith('set_rep') ? 'spoken_repetitions' : timed;
  return `${sets}, ${amount} ${text(unit)}`;
}

/** It comes back with the next answer. */
function closePreview(): void {
  changePlan(close);
  QVApp.notifications.hideBanner();
}

/** How many there were before a redraw. */
let exercises_before = 0;

/** What a redraw has added comes one after the other, from the last exercise that was there before. */
function letArrive(panel: List): void {
  const rows = panel.rowElements;
  // With no rows before, as in a first draw, all appear at once; the slice below would otherwise
  // start at -1 and take the last row. With as many rows as before, or fewer, there is nothing to
  // bring in.
  if (exercises_before === 0 || exercises_before >= rows.length) return;
  rows.slice(exercises_before - 1).forEach((row, place) => {
    row.classList.add('arriving');
    // Going from 5 rows to 8, the fifth to the eighth wait 250, 500, 750 and 1000 ms. Since at
    // least one row was there before, no delay exceeds the whole arrival time.
    row.style.animationDelay = `${((place + 1) * arrival) / rows.length}ms`;
  });
}
