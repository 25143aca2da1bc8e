import type { PaneHost } from '../common/screen/pane_host';
import { whenPreferencesArrived } from './preference_writes';
import './my_body.css';
import { QVApp } from '../app';
import { current_lang } from '../common/device';
import { showBusy } from '../common/screen/busy_mask';
import { health_platform_name } from '../common/screen/constants';
import { doneWord } from '../common/screen/done_word';
import { takeEntries } from '../common/screen/typed_entry';
import * as stored from '../common/stored';
import { secondary_languages_supported } from '../platform/languages';
import { type Content, type Markup, markup, richText } from '../platform/markup';
import { asTyped, formatNumber, withPoint } from '../platform/numbers';
import {
  type Component,
  Container,
  type Description,
  type FieldDescription,
  Form,
  find,
  type Items,
  type KeypadField,
  say,
  the,
} from '../platform/screen';
import { SegmentedButton } from '../platform/screen/fields/segmented_button';
import { type TextEnd, text } from '../res';
import {
  centimetresFrom,
  centimetresMeant,
  feetAndInches,
  inchesFrom,
  type MeasurementSystem,
  poundsFrom,
  shownWeight,
} from './body_units';
import { tell } from './followers';
import { switchUnits } from './measurement_system';
import { type Measurement, possible } from './possible_measures';
import { noteAnswered, preferenceText } from './preference_store';
import { giveAnswer } from './set_preference';

/** So long after the last key, in ms, an entry counts as whole. */
const typing_pause = 1500;

/** Questions for height, age and weight. Each field shows what is stored, and sends what is typed by itself. */
export function bodyQuestions(source: PaneHost, measurement: MeasurementSystem | undefined): Items {
  const is_metric = measurement === 'metric';
  return [
    header(source),
    {
      type: 'form',
      id: 'my_body_inputs',
      items: [
        heightInput(is_metric),
        faultLine('height'),
        ageInput(),
        faultLine('age'),
        weightInput(is_metric),
        faultLine('weight'),
      ],
      listeners: { initialize: askOnce },
    },
    unitSwitch(source, is_metric),
    source === 'nutrition' && {
      type: 'button.ripple',
      cls: 'single_button primary_button',
      icon: 'ion-checkmark',
      text: doneWord(),
      handler: finish,
    },
  ];
}

/** The way on names once what lacks, and then leads on without it: some don't tell their weight. */
function askOnce(): void {
  let has_asked = false;
  const { own } = the('my_body');
  own.holdsMistake = holdsImpossible;
  own.lacksAnswer = () => {
    if (has_asked && !holdsImpossible()) return false;
    has_asked = lacksMeasures();
    return has_asked;
  };
}

function header(source: PaneHost): Description | false {
  if (source === 'settings')
    return {
      cls: 'question question_container',
      role: 'heading',
      content: richText('wizard_header_my_body'),
    };
  if (source !== 'nutrition') return false;
  const intro = (part: TextEnd<'wizard_header_nutrition_intro_'>) =>
    richText(`wizard_header_nutrition_intro_${part}`);
  return {
    id: 'intro_question',
    items: [
      {
        id: 'gender_intro',
        cls: 'question_container',
        role: 'heading',
        content: markup`<span class="question_highlight">${intro('greeting')}</span>${intro('get_started')}<br>${intro('my_body')}`,
      },
    ],
  };
}

function known(type: Measurement): number {
  return Number(withPoint(preferenceText(type) ?? '')) || 0;
}

function heightInput(is_metric: boolean): Description {
  const inches = known('height') || 70;
  const fields = is_metric ? [centimetreInput(inches)] : feetAndInchInputs(inches);
  return {
    id: 'my_body_height_input',
    cls: 'my_body_input',
    items: [
      { cls: 'q-label', content: named('height', richText('wizard_option_height')) },
      { id: 'my_body_height_fields', layout: 'horizontal', items: fields },
    ],
    role: 'group',
    spoken_name: text('wizard_option_height'),
  };
}

function centimetreInput(inches: number): Description {
  return {
    ...numberInput({
      type: 'height',
      is_metric: true,
      hint: centimetresFrom(inches),
      meant: centimetresMeant,
      toStored: inchesFrom,
    }),
    id: 'my_body_height_input_centimeter',
    label: richText('measurements_centimeter_short'),
    label_side: 'right',
  };
}

function feetAndInchInputs(height: number): Description[] {
  const shown = feetAndInches(height);
  const fields: KeypadField[] = [];
  const part = (name: 'feet' | 'inches', id: string, unit: 'foot' | 'inch'): Description => {
    const toStored = (typed: number) => {
      shown[name] = typed;
      return shown.feet * 12 + shown.inches;
    };
    return {
      ...numberInput({ type: 'height', hint: shown[name], toStored, fields }),
      id: `my_body_height_input_${id}`,
      label: richText(`measurements_${unit}_short`),
      label_side: 'right',
    };
  };
  return [part('feet', 'feet', 'foot'), part('inches', 'inch', 'inch')];
}

function ageInput(): Description {
  return {
    ...numberInput({ type: 'age', hint: known('age') || 28 }),
    id: 'my_body_age_input',
    cls: 'my_body_input',
    label: named('age', richText('wizard_option_age')),
  };
}

function weightInput(is_metric: boolean): Description {
  const weight = known('weight') ? shownWeight(known('weight'), is_metric) : is_metric ? 63.5 : 140;
  const unit = richText(`measurements_${is_metric ? 'kilogram' : 'pounds'}_short`);
  return {
    ...numberInput({
      type: 'weight',
      is_metric,
      hint: weight,
      ...(is_metric && { toStored: poundsFrom }),
    }),
    id: 'my_body_weight_input',
    cls: 'my_body_input',
    label: named('weight', markup`${richText('wizard_option_weight')} (${unit})`),
  };
}

/** A label that says so when the value came from the health platform. */
function named(type: Measurement, label: Markup): Content {
  if (!stored.healthkit(type).isOn()) return label;
  return markup`${label}<span class="apple_health_label">(${health_platform_name})</span>`;
}

interface Entry {
  type: Measurement;
  is_metric?: boolean;
  hint: number;
  /** Understands what is typed in another unit. */
  meant?(typed: number): number;
  /** Makes inches, years or pounds of what is typed. */
  toStored?(typed: number): number;
  /** For a measurement that has several fields. */
  fields?: KeypadField[];
}

/** What is known of a user counts, and looks like it. The figures for a newcomer are examples, which nobody is sent. */
const answered = 'proposal';

/** A field with a hint in place of a value: clearing it goes back to that. */
function numberInput({
  type,
  is_metric = false,
  hint,
  meant = typed => typed,
  toStored,
  fields = [],
}: Entry): FieldDescription {
  const numberIn = (field: KeypadField) => meant(Number(withPoint(field.getValue())));
  const take = (field: KeypadField) => {
    const typed = field.getValue();
    const number = typed ? numberIn(field) : hint;
    const value = toStored?.(number) ?? number;
    const is_proposed = fields.every(each => !each.getValue());
    const is_kept = is_proposed || giveAnswer({ type, text: value, source: 'manual_input' });
    const fault = is_kept ? '' : impossible(type, is_metric);
    showFault(type, fault);
    if (fault) say(`${text(`wizard_option_${type}`)}: ${fault}`);
    if (!typed || !is_kept) return;
    for (const each of fields) each.addClass(answered);
    hint = number;
    field.setPlaceHolder(asTyped(number));
  };
  const initialize = (field: KeypadField) => {
    fields.push(field);
    if (known(type)) field.addClass(answered);
    takeEntries(field, typing_pause, () => take(field));
    // A user who confirms the value that is proposed has answered too.
    field.on('action', () => {
      if (field.getValue()) return;
      noteAnswered(type);
      tell('answered');
    });
    // Shown as it was understood.
    field.on('blur', () => {
      if (field.getValue() && numberIn(field) === hint) field.setValue(hint);
    });
  };
  return { type: 'numpadfield', name: type, placeholder: formatNumber(hint, 2), listeners: { initialize } };
}

/** Says beside a field what can't be right about it. */
const faultLine = (type: Measurement): Description => ({
  id: `my_body_${type}_fault`,
  cls: 'my_body_fault',
});

function showFault(type: Measurement, fault: string): void {
  const name = richText(`wizard_option_${type}`);
  const words = markup`<span class="my_body_name">${name}</span> ${fault}`;
  const line = the(`my_body_${type}_fault`);
  line.setContent(fault ? words : '');
  for (const field of the('my_body_inputs', Form).fields) {
    if (field.name === type) field.setFault(fault !== '', line.element);
  }
}

/** Whether one of them still lacks or can't be right. The form says which, and the first of them can be typed. */
function lacksMeasures(): boolean {
  for (const type of ['height', 'age', 'weight'] as const) {
    const is_marked = the(`my_body_${type}_fault`).element.textContent !== '';
    if (!is_marked && !known(type)) showFault(type, text('basic_words_required'));
  }
  const faults = [...document.querySelectorAll('.my_body_fault:not(:empty)')];
  if (faults.length === 0) return false;
  say(faults.map(({ textContent }) => textContent).join(', '));
  // As a tap does, it opens the keypad.
  faults[0]!.previousElementSibling!.querySelector('input')!.click();
  return true;
}

/** Such an entry isn't kept: without it a child would get the plan of an adult. */
function holdsImpossible(): boolean {
  const typed = the('my_body_inputs', Form).fields.filter(field => field.getValue());
  // What was typed a moment ago counts, too.
  for (const field of typed) field.fire('action');
  return typed.some(({ name }) => the(`my_body_${name}_fault`).element.textContent !== '');
}

function impossible(type: Measurement, is_metric: boolean): string {
  return text('wizard_option_impossible').replace('[range]', rangeOf(type, is_metric));
}

/** What can be typed, such as "20–399 kg". */
function rangeOf(type: Measurement, is_metric: boolean): string {
  const unit = {
    height: text(is_metric ? 'measurements_centimeter_short' : 'measurements_foot_short'),
    weight: text(is_metric ? 'measurements_kilogram_short' : 'measurements_pounds_short'),
    age: '',
  }[type];
  const shown = (value: number) => {
    if (type === 'height') return value / (is_metric ? inchesFrom(1) : 12);
    return type === 'weight' ? shownWeight(value, is_metric) : value;
  };
  const [least, most] = possible[type].map(shown) as [number, number];
  return `${Math.ceil(least)}–\u2060${Math.floor(most)}\xa0${unit}`.trim();
}

function unitSwitch(source: PaneHost, is_metric: boolean): Description {
  // "lbs & feet", or with the word that the language has for it.
  const together = new Intl.ListFormat(current_lang, { style: 'short' });
  const words = (weight: TextEnd<'measurements_'>, height: TextEnd<'measurements_'>) =>
    together.format([text(`measurements_${weight}`), text(`measurements_${height}`)]);
  // Where the whole words are too long, or not translated, the short ones do.
  const has_words = secondary_languages_supported.has(current_lang);
  return {
    type: SegmentedButton,
    id: 'measurement_system_button',
    cls: 'minor_button',
    items: [
      {
        type: 'button',
        id: 'us_customary',
        text: words('pounds_short', has_words ? 'feet' : 'foot_short'),
        pressed: !is_metric,
      },
      {
        type: 'button',
        id: 'metric',
        text: has_words ? words('kilograms_short', 'meters') : words('kilogram_short', 'meter_short'),
        pressed: is_metric,
      },
    ],
    listeners: {
      toggle: (_buttons, { id }: Component, is_pressed: boolean) => {
        if (is_pressed) void changeUnits(source, id === 'metric' ? 'metric' : 'us_customary');
      },
    },
  };
}

/** The questions in the units that hold then take the place of the others. The page stays where it is. */
async function changeUnits(source: PaneHost, system: MeasurementSystem): Promise<void> {
  await switchUnits(system);
  const page = find('my_body', Container);
  // With its field goes what was typed a moment ago, and is kept.
  page?.removeAll();
  page?.add({ cls: 'my_body_contents', items: bodyQuestions(source, preferenceText('measurement_system')) });
}

/** The server has to know the measurements before it is asked for what to eat. */
async function finish(): Promise<void> {
  for (const field of find('my_body_inputs', Form)?.fields ?? []) field.fire('action');
  if (lacksMeasures()) return;
  showBusy('viewport');
  await whenPreferencesArrived();
  QVApp.ui.restartApp('my_body_nutrition');
}
