import type { ProtocolType } from '../../../../protocol';
import { QVApp } from '../../../app';
import { viewed_day } from '../../../common/days';
import { current_lang } from '../../../common/device';
import * as stored from '../../../common/stored';
import { primary_languages_supported } from '../../../platform/languages';
import type { Markup } from '../../../platform/markup';
import type { Description, Form } from '../../../platform/screen';
import type { ExerciseInfo, SetEntry, Sets } from '../../session/exercises';
import { isOver } from '../../session/kept';
import { doneSets, isRecorded } from '../../session/sets';
import {
  inEachHand,
  listSummary,
  performanceSummary,
  type ShownMeasurement,
  shownMeasurements,
  startButtonContent,
  tickButtonContent,
  usualSet,
} from './set_text';

type ExerciseSets = Pick<ExerciseInfo, 'protocol' | 'tot_inst' | 'protocol_type'>;

/** What a card shows of one set. */
interface SetTexts {
  performance_button: Markup;
  completed_button: Markup;
  /** Whether a countdown is offered beside that. */
  has_countdown: boolean;
}

function measurementsOf(set: SetEntry, protocol_type: ProtocolType, each_hand = 0): ShownMeasurement[] {
  const has_whole_units = primary_languages_supported.has(current_lang);
  const formatOf = (measurement: string) => QVApp.plan.measurementFormat(protocol_type, measurement);
  const shown = shownMeasurements(set, formatOf, has_whole_units);
  return each_hand ? shown.map(inEachHand) : shown;
}

/** Whether a timer can count a set now. One that is done, or is entered for a day that is over, takes no time. */
function canCount(set: SetEntry | undefined, protocol_type: ProtocolType): boolean {
  const is_wanted = !stored.timer_performance_disabled.isOn() && !isOver(viewed_day);
  const measurement = QVApp.plan.timerMeasurement(protocol_type) ?? '';
  return is_wanted && !isRecorded(set) && Number(set?.[measurement]) > 0;
}

/** Whether the tick of a set starts a timer. A user who types what they did needs none, unless they ask for it. */
export function hasCountdown(
  { protocol, protocol_type }: Pick<ExerciseInfo, 'protocol' | 'protocol_type'>,
  instance: number,
): boolean {
  return canCount(protocol[instance], protocol_type) && !Object.values(protocol).some(({ typed }) => typed);
}

/** The values of a set and the face of the button that ticks it or starts its timer. */
export function textsOfSet(exercise: ExerciseSets & { each_hand: number }, instance: number): SetTexts {
  const { protocol, tot_inst, protocol_type, each_hand } = exercise;
  const set = protocol[instance] ?? {};
  const progress = { instance, tot_inst, recorded: doneSets(protocol) };
  const starts = hasCountdown(exercise, instance);
  return {
    performance_button: performanceSummary(measurementsOf(set, protocol_type, each_hand)),
    completed_button: starts ? startButtonContent(progress) : tickButtonContent(progress),
    has_countdown: !starts && canCount(set, protocol_type),
  };
}

/** What most of an exercise's sets are like, as the exercise list shows it. */
export function listText(sets: Sets, protocol_type: ProtocolType, each_hand: number): Markup {
  return listSummary(measurementsOf(usualSet(sets), protocol_type, each_hand));
}

/** The form of a set: one field a measurement, which shows the set's value until something is typed. */
export function inputForm(
  set: SetEntry,
  { protocol_type, each_hand }: ExerciseInfo,
  card_number: number,
): Description {
  return {
    type: 'form',
    id: `perf_inputs${card_number}`,
    cls: 'perf_inputs',
    layout: 'horizontal',
    items: measurementsOf(set, protocol_type, each_hand).map(({ measurement, suffix, hint, exact }) => ({
      type: 'numpadfield',
      id: `protocolinputs${card_number}_perfName${measurement}`,
      cls: exact ? 'proposal perf_input' : 'perf_input',
      name: measurement,
      label: suffix,
      label_side: 'bottom',
      placeholder: hint,
      own: { full_value: exact },
      max_length: 7,
      flex: 1,
    })),
  };
}

/** Shows the values of a set in its form. What was typed there stays. */
export function showValues(
  form: Form | undefined,
  { protocol, protocol_type }: ExerciseInfo,
  instance: number,
): void {
  const measurements = measurementsOf(protocol[instance] ?? {}, protocol_type);
  for (const field of form?.fields ?? []) {
    const shown = measurements.find(({ measurement }) => measurement === field.name);
    field.setPlaceHolder(shown?.hint ?? '');
    field.toggleClass('proposal', Boolean(shown?.exact));
    field.own.full_value = shown?.exact ?? '';
  }
}
