import { beforeEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../../../tests/memory_storage';
import { setPresentation } from '../../../common/flags';
import { findStore } from '../../../platform/data';
import { createDayStores, type Exercise_Info } from '../../plan';
import { setListItemMargins } from './list_row_parts';

beforeEach(() => {
  MemoryStorage.install();
  setPresentation({ ex_list_visualization: true });
  createDayStores();
});

test.each([
  ['wwmm', ['top', 'bottom', 'top', '']],
  ['w', ['top bottom']],
  ['wm', ['top bottom', 'top']],
])('phases stand apart in a list of %s', (phases, margins) => {
  const menu = findStore<Exercise_Info>('exercises_store_menu')!;
  menu.add([...phases].map((ex_phase, place) => ({ ex_index: place + 1, ex_phase })));
  const sides = menu.records().map(
    row =>
      setListItemMargins(row.data())
        .match(/top|bottom/g)
        ?.join(' ') ?? '',
  );
  expect(sides).toEqual(margins);
});
