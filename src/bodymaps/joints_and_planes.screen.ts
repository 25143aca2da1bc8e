/*
 * Checks on a rendered page that joint markers and movement planes follow the latest data. Both
 * drawings settle after the call that starts them, so results that come later are awaited with
 * `vi.waitFor`.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { markup } from '../platform/markup';
import { find, viewport } from '../platform/screen';
import { clearStored } from '../platform/storage';
import { drawPlanes, highlightJoints, jointMap } from './maps';

beforeEach(() => clearStored());

test('the joints of the last exercise alone are marked, and never without a body', async () => {
  viewport.add({ content: jointMap('joints') });
  const marked = () =>
    [...document.querySelectorAll('.joint_circle')]
      .filter(circle => getComputedStyle(circle).visibility === 'visible')
      .map(circle => circle.classList[0]);
  highlightJoints(['hip'], 'joints');
  // Replaces the hip's mark; the odd last name matches no joint of the drawing and is skipped.
  highlightJoints(['knee', 'trunk', 'x"y'], 'joints');
  expect(marked()).toEqual([]);
  await vi.waitFor(() => expect(marked()).toEqual(['joint_circle_knee', 'joint_circle_trunk']));
  highlightJoints([], 'joints');
  expect(marked()).toEqual([]);
});

test('each plane is as dense as its share of the largest; without data the chart goes', async () => {
  // `planar` lies three levels below `chart`, the ancestor that `drawPlanes` hides when its data
  // is null.
  viewport.add({ id: 'chart', content: markup`<div><div><div id="planar"></div></div></div>` });
  const opacity = (plane: string) =>
    [...document.querySelectorAll<HTMLElement>(`.planar_plane_${plane}`)].map(layer => layer.style.opacity);
  drawPlanes({ saggital: 200, frontal: 50 }, 'planar', 100);
  await vi.waitFor(() => expect(opacity('saggital')).toEqual(['1', '1']));
  // 50 / 200 gives 0.25, and the missing plane counts as 0.
  expect([opacity('frontal'), opacity('transverse')]).toEqual([['0.25'], ['0', '0', '0', '0']]);

  drawPlanes({}, 'planar', 100);
  // With a largest value of 0 the fresh pictures get no opacity of their own.
  await vi.waitFor(() => expect(opacity('transverse')).toEqual(['', '', '', '']));
  drawPlanes(null, 'planar', 100);
  await vi.waitFor(() => expect(find('chart')?.isHidden).toBe(true));
});
