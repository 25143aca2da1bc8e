/*
 * Shows lists fed by stores of sample exercises. The record is defined first, since the stores
 * name it; `list` holds what the entries share, and each entry spreads it and overrides what
 * differs. Selections are made by a listener once the list exists.
 */
import { createStore, defineRecord } from '../../platform/data';
import { markup } from '../../platform/markup';
import type { Description, List } from '../../platform/screen';
import { LongList } from '../../platform/screen/lists/long_list';
import type { Section } from '../section';

interface Exercise {
  name: string;
  phase: string;
}

defineRecord<Exercise>('GalleryExercise', { fields: { name: 'text', phase: 'text' } });
const days = {
  'Warm-up': ['Jumping jacks', 'Leg swings', 'Arm circles'],
  'Main workout': ['Squat', 'Bench press', 'Row', 'Plank', 'Lunge', 'Overhead press', 'Deadlift'],
  'Cool-down': ['Hamstring stretch', 'Child pose'],
};
/**
 * Each name becomes a record with its part of the workout as phase, twelve in all, in the order
 * written above.
 */
const store = createStore<Exercise>({
  record: 'GalleryExercise',
  records: Object.entries(days).flatMap(([phase, names]) => names.map(name => ({ name, phase }))),
});
/**
 * Places 0 to 19 are 'Recent', so Exercise 1 to 20 form the first group and the other 330 the
 * second.
 */
const library = createStore<Exercise>({
  record: 'GalleryExercise',
  records: Array.from({ length: 350 }, (_, place) => ({
    name: `Exercise ${place + 1}`,
    phase: place < 20 ? 'Recent' : 'All',
  })),
});
const empty = createStore<Exercise>({ record: 'GalleryExercise' });

const list: Description = {
  type: 'list',
  store,
  height: 280,
  template: record => markup`<div class="list_row">${record.get('name')}</div>`,
  groupText: record => record.get('phase'),
};

const choose = (...places: number[]) => ({
  initialize: (shown: List) => {
    for (const place of places) shown.select(place);
  },
});

/**
 * `groupText: undefined` has to be written out, or the spread would bring the grouping along.
 */
export const section: Section = {
  'Grouped, one selected': { ...list, listeners: choose(1) },
  'Several selected': {
    ...list,
    height: 220,
    selection: 'many',
    groupText: undefined,
    listeners: choose(0, 2),
  },
  'A strip': { ...list, type: 'dataview', height: 'auto', direction: 'horizontal' },
  'Three hundred and fifty, of which those in sight are made': {
    ...list,
    type: LongList,
    store: library,
    height: 260,
    row_height: 52,
  },
  Empty: { ...list, store: empty, height: 'auto', empty_text: 'Nothing here yet' },
};
