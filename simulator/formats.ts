import type { MeasurementFormat, SetEntry } from '../protocol';
import { unitTitle } from './catalogue';

interface Measurement {
  name: string;
  metric: string;
  us: string;
  prefix: string;
}

interface Format {
  measurements: Measurement[];
  timer: string;
}

const measurement = (name: string, metric: string, us = metric, prefix = ''): Measurement => ({
  name,
  metric,
  us,
  prefix,
});

const formats: Record<string, Format> = {
  set_rep: {
    measurements: [measurement('reps', 'reps'), measurement('weight', 'kg', 'lb', ' x ')],
    timer: 'false',
  },
  set_rep_bw: { measurements: [measurement('reps', 'reps')], timer: 'false' },
  set_rep_bands: {
    measurements: [measurement('reps', 'reps'), measurement('tension', 'kg', 'lb', ' x ')],
    timer: 'false',
  },
  set_rep_isometrics: {
    measurements: [measurement('reps', 'reps'), measurement('duration', 'sec', 'sec', ' x ')],
    timer: 'false',
  },
  isometric_hold: { measurements: [measurement('duration', 'sec')], timer: 'duration' },
  sets_time_pace: { measurements: [measurement('time', 'min')], timer: 'time' },
  time_distance: {
    measurements: [measurement('time', 'min'), measurement('distance', 'km', 'mi', ', ')],
    timer: 'time',
  },
  sprinting_time_distance: {
    measurements: [measurement('distance', 'm', 'yd'), measurement('time', 'sec', 'sec', ' in ')],
    timer: 'false',
  },
  cardio_intervals: {
    measurements: [measurement('time', 'sec'), measurement('active_rest', 'sec', 'sec', ' / ')],
    timer: 'time',
  },
};

/** One row a measurement: how the sets of each protocol type are entered and shown. */
export function formatRows(metric: boolean, language: string): MeasurementFormat[] {
  return Object.entries(formats).flatMap(([protocol_type, format]) =>
    [measurement('sets', 'sets'), ...format.measurements].map((each, order) => {
      const unit = metric ? each.metric : each.us;
      return {
        protocol_type: protocol_type,
        measurement_name: each.name,
        print_order: String(order),
        print_prefix: each.prefix,
        print_suffix: unitTitle(unit, language),
        print_suffix_en: unit,
        protocol_type_timer_measurement: format.timer,
      };
    }),
  );
}

/** A set as a person reads it, such as "12 reps x 20 lb". */
export function setText(protocol_type: string, set: SetEntry, metric: boolean, language: string): string {
  const measurements = formats[protocol_type]?.measurements;
  if (!measurements) return 'NULL';
  return measurements
    .map(
      each => `${each.prefix}${set[each.name] || 0} ${unitTitle(metric ? each.metric : each.us, language)}`,
    )
    .join('');
}
