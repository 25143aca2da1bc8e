import type { MeasurementFormat, MeasurementName, ProtocolType, SetEntry, Sets } from '../protocol';
import { plannedName } from '../protocol/sets';
import { unitAfter, unitOfFew, unitTitle } from './catalogue';

interface Measurement {
  name: MeasurementName;
  metric: string;
  us: string;
  prefix: string;
}

interface Format {
  measurements: Measurement[];
  timer: string;
}

const measurement = (name: MeasurementName, metric: string, us = metric, prefix = ''): Measurement => ({
  name,
  metric,
  us,
  prefix,
});

const formats: Record<ProtocolType, Format> = {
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

/** What the app calls one; nothing for a type that nobody knows. */
export function protocolType(name: string): ProtocolType | undefined {
  return Object.hasOwn(formats, name) ? (name as ProtocolType) : undefined;
}

/** One row a measurement: how the sets of each protocol type are entered and shown. */
export function formatRows(metric: boolean, language: string): MeasurementFormat[] {
  return Object.entries(formats).flatMap(([protocol_type, format]) =>
    [measurement('sets', 'sets'), ...format.measurements].map((each, order) => {
      const unit = metric ? each.metric : each.us;
      const few = unitOfFew(unit, language);
      return {
        protocol_type: protocol_type as ProtocolType,
        measurement_name: each.name,
        print_order: String(order),
        print_prefix: each.prefix,
        print_suffix: unitTitle(unit, language),
        print_suffix_en: unit,
        ...(few && { print_suffix_few: few }),
        protocol_type_timer_measurement: format.timer,
      };
    }),
  );
}

/** A unit of the metric system in the one that takes its place. */
const in_us_units: Record<string, number> = { kg: 1 / 0.45359237, km: 1 / 1.609344, m: 1 / 0.9144 };

/** The same sets in the metric system, or in the other one. */
export function inUnits(
  protocol_type: ProtocolType,
  sets: Sets,
  was_metric: boolean,
  is_metric: boolean,
): Sets {
  const copy = structuredClone(sets);
  if (was_metric !== is_metric) {
    for (const set of Object.values(copy)) convertSet(protocol_type, set, is_metric);
  }
  return copy;
}

/** Puts what a set holds into other units. */
export function convertSet(protocol_type: ProtocolType, set: SetEntry, to_metric: boolean): void {
  for (const { name: measurement, metric } of formats[protocol_type].measurements) {
    for (const name of [measurement, plannedName(measurement)]) {
      const factor = in_us_units[metric];
      const value = Number(set[name]);
      if (!factor || !value) continue;
      // As exact in both units, so that a value is the same again after the way back.
      set[name] = to_metric ? shortest(value / factor, 0.0005) : shortest(value * factor, 0.0005 * factor);
    }
  }
}

/** The number with the fewest decimals that is no further away than this. */
function shortest(value: number, distance: number): string {
  for (let decimals = 0; ; decimals++) {
    const rounded = Number(value.toFixed(decimals));
    if (Math.abs(rounded - value) <= distance) return String(rounded);
  }
}

/** A set as a person reads it, such as "12 reps × 20 lb", or "12 reps × 2×20 lb" with a weight in each hand. */
export function setText(
  protocol_type: ProtocolType,
  set: SetEntry,
  metric: boolean,
  language: string,
  each_hand = 0,
): string {
  return formats[protocol_type].measurements
    .map(({ name, prefix, ...units }) => {
      const value = Math.round(Number(set[name]) * 10) / 10 || 0;
      const unit = unitAfter(value, metric ? units.metric : units.us, language);
      const count = each_hand && name === 'weight' ? '2×' : '';
      return `${prefix.replace('x', '×')}${count}${value.toLocaleString(language)} ${unit}`;
    })
    .join('');
}
