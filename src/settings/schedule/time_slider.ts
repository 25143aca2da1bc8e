/*
 * Builds the slider for the weekly training time and keeps its label, spoken value and colour in
 * step with the stored answer. Places from 1 to 100 are turned into minutes, and back, by a scale
 * that is read anew from storage at each use. Dragging only changes what is shown; coming to rest
 * gives the answer. In the other direction showWeeklyTime takes the stored answer, or the best
 * time, and moves the slider to it.
 */
import './time_slider.css';
import { QVApp } from '../../app';
import { app_horizontal_version, isSignedOut } from '../../common/device';
import { usualVolume, volumeFactor } from '../../common/device/editions';
import * as stored from '../../common/stored';
import { type Markup, markup, richText } from '../../platform/markup';
import { formatNumber, withPoint } from '../../platform/numbers';
import { type Component, type Description, find, the } from '../../platform/screen';
import { Slider } from '../../platform/screen/fields/slider';
import { type TextEnd, text } from '../../res';
import { colourOfWorth, inFives, middle, minutesAt, placeOnScale, timeScale } from './weekly_time';

/**
 * Without a stored volume the best time counts as 0. As nothing is cached here, a newly stored
 * volume counts from the next drag or refresh on.
 */
function storedScale() {
  return timeScale(stored.optimal_volume.get() ?? 0, volumeFactor(app_horizontal_version));
}

/** How long the user can train each week, and what that time is worth. */
export function timeSlider(): Description {
  return {
    id: 'schedule_slider_options',
    items: [
      { id: 'slidervalue', content: time(inFives(storedScale().best), richText('measurements_min')) },
      {
        type: Slider,
        id: 'time_slider',
        min: 1,
        max: 100,
        value: middle,
        label: richText('wizard_header_schedule_time_per_week'),
        listeners: {
          // Only the colour is set here; the label already has the best time from its own content,
          // until showWeeklyTime brings the kept one.
          initialize: (slider: Slider) => showWorth(slider, middle),
          drag: (slider: Slider, place: number) => showTime(slider, minutesAt(place, storedScale()), place),
          change: (_slider: Slider, place: number) => {
            // Set before the answer is given, so that a refresh that follows the answer no longer
            // puts the best time in place of the user's own.
            stored.time_slider_manuallychanged.set();
            QVApp.preferences.giveAnswer({
              type: 'total_time_available',
              text: minutesAt(place, storedScale()),
            });
          },
        },
      },
      {
        id: 'slidervaluelist',
        layout: 'horizontal',
        items: [zone('low', 'effectiveness'), zone('high', 'efficiency'), zone('low', 'efficiency')],
      },
    ],
  };
}

/**
 * Three of these with equal flex share the width below the slider, so each describes about a third
 * of it.
 */
function zone(
  degree: TextEnd<'wizard_option_schedule_'>,
  quality: TextEnd<'wizard_option_schedule_'>,
): Description {
  const word = (name: TextEnd<'wizard_option_schedule_'>) => richText(`wizard_option_schedule_${name}`);
  return {
    cls: 'sub_text time_amount_descriptor',
    flex: 1,
    content: markup`<span class="first">${word(degree)}</span> ${word(quality)}`,
  };
}

function time(minutes: number, unit: Markup): Markup {
  return markup`<span class="first">${formatNumber(minutes, 0)}</span> ${unit}`;
}

function showTime(slider: Slider, minutes: number, place: number): void {
  const shown = time(minutes, richText('measurements_abbrev_minutes'));
  the('slidervalue').setContent(markup`${richText('schedule_time_per_week')}${shown}`);
  slider.describe(`${formatNumber(minutes, 0)} ${text('measurements_abbrev_minutes')}`);
  showWorth(slider, place);
}

function showWorth({ element }: Component, place: number): void {
  element.style.setProperty('--worth', `rgb(${colourOfWorth(place)})`);
}

/** Shows the stored weekly time, where the slider is on the screen. Without one the best time is taken and kept. */
export function showWeeklyTime(): void {
  const slider = find('time_slider', Slider);
  // Under the finger it stays, and the time where it comes to rest is the newest.
  if (!slider || slider.hasClass('q-held')) return;
  const { preferenceText, giveAnswer } = QVApp.preferences;
  const scale = storedScale();
  // A missing answer becomes "?" and then NaN, which keeps it apart from a time of 0: for NaN the
  // best time is shown, but NaN alone does not make it the answer.
  const time_kept = Number(withPoint(preferenceText('total_time_available') ?? '?'));
  // After each start the usual time, no whole number, stands in for the best one: what was kept is nearer to that.
  const follows_best =
    scale.best !== usualVolume(app_horizontal_version) &&
    !stored.time_slider_manuallychanged.isOn() &&
    isSignedOut() &&
    preferenceText('quorva_managed_schedule') === '0';
  const takes_best = time_kept === 0 || follows_best;
  // The comparison uses the unrounded best time, such as 109.5, which is also what is kept. Once
  // the two are equal, further refreshes give no answer again.
  if (takes_best && time_kept !== scale.best) {
    giveAnswer({ type: 'total_time_available', text: scale.best, is_computed: true });
  }
  // Rounding is for display only: a kept 109.5 is shown as 110 and lies just right of the middle.
  const minutes = inFives(takes_best || Number.isNaN(time_kept) ? scale.best : time_kept);
  const place = placeOnScale(minutes, scale);
  slider.setValue(place);
  showTime(slider, minutes, place);
}
