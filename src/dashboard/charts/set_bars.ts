import type { ProtocolType } from '../../../protocol';
import { amountOf } from './chart';

/** A recorded set, with what its bar shows. */
export interface RecordedSet {
  date: string;
  prot_type: ProtocolType;
  primaryValue: number | string;
  /** The repetitions, where the first value is a load. */
  secondaryValue?: number | string;
  time?: number | string;
  distance?: number | string;
}

interface SetBar {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Sets with a load have bars as wide as their repetitions. */
export function hasLoad(prot_type: ProtocolType | undefined): boolean {
  return prot_type === 'set_rep' || prot_type === 'set_rep_bands';
}

/** The bars of these sets on whole pixels. Those of one day touch each other; the style sheet parts them. */
export function sharpBars(bars: SetBar[], sets: RecordedSet[]): SetBar[] {
  return bars.map((bar, place) => {
    const next = sets[place + 1]?.date === sets[place]!.date && bars[place + 1];
    const x = Math.round(bar.x);
    const end = Math.round(next ? next.x : bar.x + bar.width);
    return { ...bar, x, width: Math.max(end - x, 1) };
  });
}

/** The bars of an exercise's sets from left to right, with a gap between two days. */
export function setBars(sets: RecordedSet[], width: number, height: number): SetBar[] {
  const is_loaded = hasLoad(sets[0]?.prot_type);
  const day_gaps = width * 0.16;
  const room = width - day_gaps;
  const day_gap = day_gaps / (new Set(sets.map(set => set.date)).size - 1);
  const reps = sets.reduce((sum, set) => sum + amountOf(set.secondaryValue), 0);
  // A few repetitions alone would make bars as wide as the chart.
  const full_reps = reps > 5 ? reps : 40;
  const highest = Math.max(...sets.map(set => amountOf(set.primaryValue))) || 1;
  let end = 0;
  return sets.map((set, place) => {
    const share = is_loaded ? amountOf(set.secondaryValue) / full_reps : 1 / sets.length;
    const x = end + (end > 0 && set.date !== sets[place - 1]?.date ? day_gap : 0);
    end = x + share * room;
    const bar_width = is_loaded ? share * (room - width * 0.04) : Math.max(share * room - 1, 1);
    const bar_height = Math.max((amountOf(set.primaryValue) / highest) * height, height / 20);
    return { x, y: height - bar_height, width: bar_width, height: bar_height };
  });
}

/** In px. Narrower bars would be stripes that flicker. */
const narrowest_bar = 5;

/**
 * The sets that have a bar: all, or where there are too many for the width the highest of each day. `scaled` are the same
 * sets on one scale.
 */
export function setsWithBar(sets: RecordedSet[], scaled: RecordedSet[], width: number): RecordedSet[] {
  const all_widths = setBars(scaled, width, 0).reduce((sum, bar) => sum + bar.width, 0);
  if (all_widths >= narrowest_bar * sets.length) return sets;
  const value = (place: number) => amountOf(scaled[place]!.primaryValue);
  const highest = new Map<string, number>();
  for (const [place, { date }] of sets.entries()) {
    const before = highest.get(date);
    if (before === undefined || value(place) > value(before)) highest.set(date, place);
  }
  return [...highest.values()].map(place => sets[place]!);
}
