/*
 * Fills the real menu store with rows of given phases and checks which outer margins each row gets
 * from its neighbours.
 */
import { beforeEach, expect, test } from 'vitest';
import { MemoryStorage } from '../../../../tests/memory_storage';
import { bind } from '../../../app';
import { setFlags } from '../../../common/device/flags';
import * as plan from '../../plan';
import { defineExerciseInfo } from '../../session/exercises';
import { rowMargins } from './list_row_parts';
import { createMenu, menuStore } from './rows';

beforeEach(() => {
  MemoryStorage.install();
  // Without this flag every row's margins are an empty string.
  setFlags({ ex_list_visualization: true });
  bind({ plan });
  defineExerciseInfo();
  createMenu();
});

// In "wwcc" the second row ends its group and gets a bottom margin; the fourth gets none, because
// the last row has one only when it is alone.
test.each([
  ['wwcc', ['top', 'bottom', 'top', '']],
  ['w', ['top bottom']],
  ['wc', ['top bottom', 'top']],
])('phases stand apart in a list of %s', (phases, margins) => {
  const menu = menuStore()!;
  const phase_of: Record<string, string> = { w: 'warm_up', c: 'cool_down' };
  menu.add([...phases].map((phase, place) => ({ ex_index: place + 1, ex_phase_class: phase_of[phase] })));
  const sides = menu.records().map(
    row =>
      rowMargins(row)
        .match(/top|bottom/g)
        ?.join(' ') ?? '',
  );
  expect(sides).toEqual(margins);
});
