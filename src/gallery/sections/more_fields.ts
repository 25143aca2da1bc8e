/*
 * Shows the slider, segmented button, search, number, time and drop-down fields with fixed values.
 * The first slider is tied to a text above it by the id `gallery_minutes`, which its listeners
 * rewrite; the other fields stand alone. A drop-down appears both as a component and as markup
 * inside a sentence.
 */
import { markup } from '../../platform/markup';
import { the } from '../../platform/screen';
import { NumberField } from '../../platform/screen/fields/number_field';
import { DropDownField, dropDown, TimeField } from '../../platform/screen/fields/pickers';
import { SearchField } from '../../platform/screen/fields/search_field';
import { SegmentedButton } from '../../platform/screen/fields/segmented_button';
import { Slider } from '../../platform/screen/fields/slider';
import type { Section } from '../section';

/**
 * The value is the place in the list: 0 is Monday, 1 Wednesday, 2 Saturday. So the fieldset starts
 * with Wednesday and the sentence with Saturday.
 */
const days = ['Monday', 'Wednesday', 'Saturday'].map((text, value) => ({ value, text }));
/**
 * One unit of the slider is five minutes: its start at 50 gives the 250 written into the text
 * beforehand, and its `min` of 1 gives 5.
 */
const minutes = (value: number) => the('gallery_minutes').setContent(markup`<b>${value * 5}</b> min a week`);

export const section: Section = {
  Slider: {
    items: [
      { id: 'gallery_minutes', style: 'text-align: center', content: markup`<b>250</b> min a week` },
      {
        type: Slider,
        min: 1,
        value: 50,
        listeners: { drag: (_, value) => minutes(value), change: (_, value) => minutes(value) },
      },
    ],
  },
  'In a carousel, and disabled': {
    type: 'carousel',
    height: 72,
    items: [
      { type: Slider, value: 20, style: 'padding: 0 16px' },
      { type: Slider, value: 70, disabled: true, style: 'padding: 0 16px' },
    ],
  },
  'Segmented button': {
    type: SegmentedButton,
    items: [
      { type: 'button', text: 'All exercises', pressed: true },
      { type: 'button', text: 'By muscle' },
      { type: 'button', text: 'By type' },
    ],
  },
  Search: { type: SearchField, placeholder: 'Search', value: 'Squat' },
  'Number, time, drop-down': {
    type: 'fieldset',
    style: '--label-width: 38%',
    items: [
      { type: NumberField, label: 'Weight (g)', placeholder: 'required', value: 62.5 },
      { type: TimeField, label: 'Time', value: '09:00' },
      { type: DropDownField, label: 'Day', options: days, value: 1 },
    ],
  },
  "In a screen's markup": {
    content: markup`Cardio on ${dropDown({ id: 'gallery_day', options: days, value: 2, label: 'Day' })}
      at <input class="q-input" type="time" value="18:30" aria-label="Time">`,
  },
};
