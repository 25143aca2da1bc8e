import { type Markup, markup, richText } from '../../../platform/markup';
import { text } from '../../../res';
import type { ExerciseInfo } from '../../session/exercises';

/** One line of what to aim for, with the name of its icon. */
interface PerformanceLine {
  icon: string;
  text: Markup;
}

type Planned = Pick<
  ExerciseInfo,
  'protocol_type' | 'prescribed_mod' | 'intensity_param' | 'protocol' | 'previous_performance' | 'rest'
>;

/** Of these a weight says little: they are about speed. */
const without_weight = [
  'dynamic',
  'force_absorption_and_reactive_ability',
  'speed_and_rate_of_force_development',
];
const no_intensity = ['', 'NULL', '-1'];

/** What the user is to aim for today, what they did last time, and how long they rest. */
export function performanceLines(exercise: Planned, weight_unit: string): PerformanceLine[] {
  const { previous_performance, rest } = exercise;
  const lines = [aim(exercise, weight_unit)];
  if (previous_performance && !previous_performance.startsWith('NULL')) {
    const text = markup`${richText('ex_info_last_perf')}<b>${previous_performance}</b>`;
    lines.push({ icon: 'previous_day', text });
  }
  const seconds = markup`${richText('ex_info_rest')}<b>${rest} ${richText('measurements_full_seconds')}</b>`;
  return [...lines.filter(line => line !== undefined), { icon: 'clock', text: seconds }];
}

function aim(exercise: Planned, weight_unit: string): PerformanceLine | undefined {
  const { protocol_type, prescribed_mod, intensity_param, protocol } = exercise;
  if (protocol_type === 'set_rep' && prescribed_mod === 'dynamic') {
    return { icon: `weight_${weight_unit}`, text: richText('ex_info_ex_perf_dynamic') };
  }
  if (no_intensity.includes(intensity_param)) return undefined;
  if (protocol_type === 'set_rep') {
    const times = Number.parseInt(String(protocol[1]?.reps), 10) + Number.parseInt(intensity_param, 10);
    if (without_weight.includes(prescribed_mod) || Number.isNaN(times)) return undefined;
    return { icon: `weight_${weight_unit}`, text: between('ex_info_ex_perf_set_rep_intensity', times) };
  }
  if (protocol_type === 'sets_time_pace') {
    return { icon: 'speedometer', text: between('ex_info_ex_perf_time_pace_intensity', intensity_param) };
  }
  if (protocol_type !== 'time_distance') return undefined;
  return { icon: 'speedometer', text: paceOfDistance(intensity_param) };
}

/** "Easy pace." Many languages name it last: their words end in a blank. */
function paceOfDistance(pace: string): Markup {
  const words = text('ex_info_ex_perf_distance');
  if (words.endsWith(' ')) return markup`${words}<b>${pace}</b>`;
  return markup`<b>${pace.charAt(0).toUpperCase() + pace.slice(1)}</b>${words}`;
}

function between(
  key: 'ex_info_ex_perf_set_rep_intensity' | 'ex_info_ex_perf_time_pace_intensity',
  value: string | number,
): Markup {
  return markup`${richText(`${key}_1`)}<b>${value}</b>${richText(`${key}_2`)}`;
}
