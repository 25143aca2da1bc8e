/*
 * Checks the body maps on a rendered page, through real hit testing and dispatched clicks. The
 * finger tests compare the drawn muscles with the tapping shapes laid over them, the selection
 * tests follow a tap to the answer it gives, and the last two cover grades and small pictures.
 * `giveAnswer` is a mock, so a tap changes the marks but not the stored preferences.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { find, openBoxes, viewport } from '../platform/screen';
import { writeStored } from '../platform/storage';
import { createPreferenceStore, setPreference } from '../preferences';
import { gradeMuscles, muscleChoice, muscleMap, selectedMuscles, tappedMap, toggleMuscle } from './maps';
import { muscle_regions } from './muscle_regions';

const giveAnswer = vi.fn();

beforeEach(() => {
  giveAnswer.mockClear();
  bindWith({ preferences: { giveAnswer } });
  createPreferenceStore();
});

async function openMap(...[type, storedMuscles]: Parameters<typeof muscleChoice>) {
  viewport.add({ scroll: 'vertical', items: [muscleChoice(type, storedMuscles)] });
  const map = () => find(`muscle_map_${type}`)!;
  // Until the drawing has loaded, its `use` elements have no shape to hit, so every later
  // measurement depends on this wait.
  await vi.waitFor(() => expect(shapeAt(96, 150)).toBeTruthy());
  return map();
}

/** What lies at a place of the screen. */
function shapeAt(x: number, y: number): SVGElement | undefined {
  const found = document.elementFromPoint(x, y);
  return found instanceof SVGUseElement ? found : undefined;
}

function tap(muscle: string): void {
  const shapes = document.querySelectorAll(`[id*="_tap_${muscle}_"]`);
  // Several maps may hold the same muscle; the last match belongs to the one that comes last in
  // the document. The click must bubble, because the map's component listens for it, not the
  // shape.
  shapes[shapes.length - 1]!.dispatchEvent(new MouseEvent('click', { bubbles: true }));
}

test.each(['male', 'female'])('a finger on a muscle of the %s figure means that muscle', async gender => {
  writeStored('gender', gender);
  const map = await openMap('overall_focus');
  const tapping = map.query('.muscle_map_tapping_points')!;
  map.query('#muscle_map_svg_visualoverall_focus')!.style.pointerEvents = 'auto';
  const touches: { muscle: string; is_hit: boolean }[] = [];
  for (let y = 0; y < 400; y += 3) {
    for (let x = 0; x < 390; x += 3) {
      // With the tapping layer gone, the point shows which muscle is drawn there; once it is back,
      // the same point shows which tapping shape a finger would meet. Skin, hair and the like
      // carry no `data-muscle` and are left out.
      tapping.style.display = 'none';
      const muscle = shapeAt(x, y)?.dataset.muscle;
      tapping.style.display = '';
      if (muscle) touches.push({ muscle, is_hit: shapeAt(x, y)?.id.includes(`_tap_${muscle}_`) ?? false });
    }
  }
  const muscles = new Set(touches.map(({ muscle }) => muscle));
  // Without this count, a muscle that was never found would pass unnoticed, since the loop below
  // checks only those that were.
  expect(muscles.size).toBe(16);
  for (const muscle of muscles) {
    const its_own = touches.filter(touch => touch.muscle === muscle);
    // Small ones reach a little into their neighbours.
    expect(its_own.filter(({ is_hit }) => is_hit).length / its_own.length, muscle).toBeGreaterThan(0.75);
  }
});

test.each(['male', 'female'])('a finger has 24 px on each muscle of the %s figure', async gender => {
  writeStored('gender', gender);
  const map = await openMap('overall_focus');
  // Fixes the scale, as the 24 px are screen pixels: 529 units of the drawing become 390 px.
  map.query('.muscle_map_layers')!.style.cssText = 'width: 390px; margin: 0';
  const { left, top, width, height } = map.query('.muscle_map_tapping_points')!.getBoundingClientRect();
  expect(width).toBe(390);
  const muscleAt = (x: number, y: number) => shapeAt(x, y)?.id.match(/_tap_(\w+)_\d/)?.[1];
  // The middle of its place lies between whole pixels.
  const radius = 24 / 2 - 0.5;
  // Twelve points on the rim, 30 degrees apart, stand for the whole circle.
  const edge = Array.from({ length: 12 }, (_, hour) => (hour * Math.PI) / 6);
  const with_room = new Set<string>();
  for (let y = top; y < top + height; y += 1) {
    for (let x = left; x < left + width; x += 1) {
      const muscle = muscleAt(x, y);
      if (!muscle || with_room.has(muscle)) continue;
      if (
        edge.every(angle => muscleAt(x + radius * Math.cos(angle), y + radius * Math.sin(angle)) === muscle)
      )
        with_room.add(muscle);
    }
  }
  // The found names are sorted, so this also needs the keys of `muscle_regions` to stay in
  // alphabetical order.
  expect([...with_room].sort()).toEqual(Object.keys(muscle_regions));
});

test('a focus is saved at each tap, but the last one stays while nothing else is trained', async () => {
  setPreference('chest', { text: '1' });
  setPreference('user_muscle_control', { text: '1' });
  // Sore muscles are no focus.
  viewport.add({ content: tappedMap('') });
  // Marks the map whose type is empty. If its biceps counted towards the focus, chest would not be
  // the last muscle and could be taken out.
  toggleMuscle('muscle_map_biceps_');
  await openMap('overall_focus');
  await vi.waitFor(() => expect(selectedMuscles('overall_focus')).toEqual(['chest']));

  tap('chest');
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  expect(selectedMuscles('overall_focus')).toEqual(['chest']);
  expect(giveAnswer).not.toHaveBeenCalled();

  tap('deltoids');
  // The id filter finds only drawn shapes, as tapping shapes have `_tap_` before the muscle's
  // name.
  expect(
    document.querySelectorAll('.muscle_map_upper[id*="focus_deltoids"].muscle_group_selected'),
  ).toHaveLength(4);
  tap('chest');
  // The refused first tap on chest left no call; the second is accepted because deltoids are now
  // selected.
  expect(giveAnswer.mock.calls).toEqual([
    [{ type: 'deltoids', kind: 'muscles', text: 1 }],
    [{ type: 'chest', kind: 'muscles', text: 0 }],
  ]);
});

test('a body for a weekday begins with its muscles, and its taps are about that day', async () => {
  await openMap('individual_day_wed', () => ['lower_back']);
  await vi.waitFor(() => expect(selectedMuscles('individual_day_wed')).toEqual(['lower_back']));
  tap('glutes');
  // The 3 is Wednesday's `display_order`, and `is_on` tells whether the tap selected the muscle.
  expect(giveAnswer.mock.calls).toEqual([
    [{ type: 'glutes', kind: 'muscles_schedule', text: 3, is_on: true }],
  ]);
});

test('grades colour a map anew, in four shades', () => {
  viewport.add({ content: muscleMap('graded') });
  const shades = () =>
    [...document.querySelectorAll('[class*="muscle_highlight"]')].map(
      part => `${part.id.replace('muscle_mapgraded_', '')} ${part.classList[1]!.at(-1)}`,
    );
  // Grades of 0 or less are dropped, so nothing is left to show.
  expect(gradeMuscles({ chest: 0, core: -1 }, 'graded')).toBe(true);
  expect(gradeMuscles({ calves: 1 }, 'graded')).toBe(false);
  // The level is 5 - ceil(grade * 4): 0.25 gives 4, 0.2501 gives 3 and 0.75 gives 2. The calves of
  // the call before lose their colour, and `low_back` finds the shapes of `lower_back`.
  gradeMuscles({ glutes: 0.25, low_back: 0.2501, rotator_cuff: 0.75, chest: 0 }, 'graded');
  expect(shades()).toEqual(['glutes_1 4', 'lower_back_1 3', 'rotator_cuff_1 2', 'rotator_cuff_4 2']);
});

test('small pictures stand for known muscles alone, whatever the data hold', () => {
  // Both spellings of the lower back lead to the same picture name; `spleen` has no picture, and
  // the value for chest is not a single digit from 1 to 4.
  const muscle_group_array = { lower_back: 1, low_back: 2, spleen: 1, chest: '"><b>' };
  const pictures = muscleMap('row', { exercise: { muscle_group_array, ex_phase_class: 'main_workout' } });
  expect(pictures.text.match(/\w+\/\w+(?=\.png)/g)).toEqual([
    'muscle_map/muscle_map_base_male',
    'intensity_1/low_back',
    'intensity_2/low_back',
  ]);
});
