/*
 * Checks the first pane's scale for phones, a tablet and a bucket outside the experiment.
 */
import { expect, test } from 'vitest';
import { firstPaneScale } from './intro_pane';

// At 400 px, 37.5 % is 150 px, hence 150 / 130; at 320 px it is 120, so the floor of 1 holds.
test.each([
  ['wizard_first_pane_adaptive_size_true', false, 320, 1],
  ['wizard_first_pane_adaptive_size_true', false, 400, 150 / 130],
  ['wizard_first_pane_adaptive_size_true', true, 1024, 1],
  ['main_app_replica_to_nutrition_v2', false, 400, undefined],
])('in the bucket %s, tablet %s, %d px wide', (bucket, is_tablet, width, scale) => {
  expect(firstPaneScale(bucket, is_tablet, width)).toBe(scale);
});
