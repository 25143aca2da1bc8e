/*
 * Works the body, goal and gender panes as a user would, by typing, tapping and leaving fields,
 * and checks what is shown, kept and sent. An answer ends in makeWrite, a mock whose calls `sent`
 * turns into short strings. The clock is stopped once a body pane is there, so a test decides
 * itself when the pause after typing is over. Mock calls and the preference store start afresh
 * before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bind, QVApp } from '../app';
import { setKnown } from '../common/device';
import type { PaneHost } from '../common/screen/pane_host';
import { raiseAppEvent } from '../platform/phone/app';
import { type Component, find, KeypadField, openBoxes, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import { defineOwnClasses, requireConnection } from '../ui';
import { feetAndInches, type MeasurementSystem } from './body_units';
import * as preferences from './index';

const makeWrite = vi.fn();
/**
 * Online unless a test overrides it for a single call.
 */
const isOnline = vi.fn(() => true);
/**
 * The second argument of a write holds the answer, which reads like 'height 82' here.
 */
const sent = () => makeWrite.mock.calls.map(([, { type, text }]) => `${type} ${text}`);

beforeEach(() => {
  defineOwnClasses();
  makeWrite.mockClear();
  bind({
    preferences,
    changes: { hasUnsentSets: () => false },
    net: { makeWrite, isOnline, reportUsage: vi.fn() },
    ui: { requireConnection, restartApp: vi.fn() },
  });
  // With a user id the tests run as signed in; the one about a visitor sets it to null.
  setKnown({ current_country: 'us', user_id: '100001' });
  preferences.createPreferenceStore();
});

/** The first one brings its file along, which takes a while on a busy machine. */
const appeared = (id: string): Promise<Component> =>
  vi.waitFor(() => {
    // A component that still waits for its code counts as absent. Throwing makes waitFor try
    // again.
    const found = find(id);
    if (!found || found.hasClass('q-waiting')) throw new Error(`${id} isn't there`);
    return found;
  });

async function openMyBody(source: PaneHost, measurement: MeasurementSystem): Promise<void> {
  // A pane from an earlier call would leave two components with the same ids.
  find('my_body')?.destroy();
  viewport.add(preferences.bodyPane(source, measurement));
  await appeared('my_body_inputs');
  // Stopped only after the pane has loaded; from here on time passes through moveClock alone.
  stopClock();
}

/**
 * Age and weight have ids of their own, while centimeter, feet and inch are parts of the height.
 */
const field = (name: string) =>
  find(`my_body_${name}_input`, KeypadField) ?? find(`my_body_height_input_${name}`, KeypadField)!;
const input = (name: string) => field(name).element.querySelector('input')!;
const hints = (...names: string[]) => names.map(name => field(name).getPlaceHolder()).join(' ');

function type(name: string, digits: string): void {
  for (const digit of digits) field(name).type(digit);
}

// 71.6 inches round to 72 before they are split, so they give 6 0 and not 5 12. The last two are
// 178 and 179 cm, stored in inches.
test.each([
  [70, '5 10'],
  [71.6, '6 0'],
  [70.0786, '5 10'],
  [70.4723, '5 10'],
])('%d inches are told as feet and inches', (height, shown) => {
  expect(Object.values(feetAndInches(height)).join(' ')).toBe(shown);
});

test('measurements are typed in the shown units and kept in pounds and inches', async () => {
  await openMyBody('auth_wizard', 'metric');
  // Nothing is stored yet, so these are the examples: 70 inches show as 178 cm.
  expect(hints('centimeter', 'age', 'weight')).toBe('178 28 63.5');
  type('weight', '70,5');
  type('centimeter', '178');
  // 1400 ms fall short of the typing pause of 1500, and the next 200 go past it.
  moveClock(1400);
  expect(sent()).toEqual([]);
  moveClock(200);
  // The comma was read as a decimal point: 70.5 kg are 155.43 pounds.
  expect(sent()).toEqual(['weight 155.43', 'height 70.0786']);

  await openMyBody('settings', 'us_customary');
  expect(hints('feet', 'inch', 'weight')).toBe('5 10 155.43');
  // What nobody has told yet looks like an example.
  const isKnown = (name: string) => field(name).hasClass('proposal');
  expect(['feet', 'inch', 'weight', 'age'].map(isKnown)).toEqual([true, true, true, false]);
  type('feet', '6');
  moveClock(1600);
  // The inches keep the 10 that their hint shows: 6 × 12 + 10 = 82.
  expect(sent().at(-1)).toBe('height 82');
});

test('a height in metres is taken as such', async () => {
  await openMyBody('settings', 'metric');
  field('centimeter').focus();
  type('centimeter', '1.83');
  field('centimeter').blur();
  // 1.83 was understood as 183 cm, which the field then shows; 183 × 0.3937 gives 72.0471. Leaving
  // the field was enough, without moving the clock.
  expect([sent(), field('centimeter').getValue()]).toEqual([['height 72.0471'], '183']);
});

test('an entry counts as soon as its field is left; a sign or a zero alone is none', async () => {
  await openMyBody('settings', 'metric');
  // The height is the counterpart: a real number does go out on leaving, 180 × 0.3937 = 70.866.
  for (const [name, digits] of [
    ['weight', '.'],
    ['age', '0'],
    ['centimeter', '180'],
  ] as const) {
    field(name).focus();
    type(name, digits);
    field(name).blur();
  }
  expect(sent()).toEqual(['height 70.866']);
});

// The columns are the units, the field, an impossible entry, a possible one, the measure whose
// line tells the fault, and the range named there. For a height in feet and inches that range is
// in feet.
test.each<[MeasurementSystem, ...string[]]>([
  ['us_customary', 'inch', '444', '10', 'height', '3–9'],
  ['us_customary', 'weight', '17000', '170', 'weight', '44–880'],
  ['metric', 'centimeter', '18', '180', 'height', '92–274'],
  ['metric', 'age', '333', '33', 'age', '16–110'],
])(
  'in %s units nobody has a measure of %s %s: it is not kept, and the field says so',
  async (units, name, typed, meant, type_of, range) => {
    // Each text reads as its own key, but the one about impossible values is just the slot that
    // the range fills.
    globalThis.s = new Proxy(
      {},
      { get: (_, key) => (key === 'wizard_option_impossible' ? '[range]' : String(key)) },
    );
    await openMyBody('settings', units);
    type(name, typed);
    moveClock(1600);
    expect(sent()).toEqual([]);
    const { ariaInvalid, ariaDescribedByElements } = input(name);
    expect(ariaInvalid).toBe('true');
    // The range has an invisible word joiner after its dash, which would spoil the comparison.
    expect(ariaDescribedByElements![0]!.textContent.replace('\u2060', '')).toContain(range);
    // Typing adds to what the field holds, so the wrong entry has to go first.
    field(name).setValue('');
    type(name, meant);
    moveClock(1600);
    expect(sent()).toHaveLength(1);
    expect([input(name).ariaInvalid, find(`my_body_${type_of}_fault`)!.element.textContent]).toEqual([
      'false',
      '',
    ]);
  },
);

test('a user who confirms a proposed measurement goes on, and nothing is sent', async () => {
  const answered = vi.fn();
  preferences.followAnswers({ answered });
  await openMyBody('auth_wizard', 'metric');
  // The field is empty, so this confirms the hint: followers hear of an answer, but giveAnswer
  // isn't called.
  field('age').fire('action');
  expect(answered).toHaveBeenCalledOnce();
  expect(sent()).toEqual([]);
});

test('an entry is sent before the app goes to the background, the units change or the app starts anew', async () => {
  await openMyBody('nutrition', 'us_customary');
  type('feet', '6');
  // No time has passed since the typing, so it is the pause event that sends the entry.
  raiseAppEvent('pause');
  expect(sent()).toEqual(['height 82']);
  type('weight', '150');
  find('metric')!.element.click();
  // The new hint comes from the weight typed just before the switch: 150 pounds are 68.04 kg.
  await vi.waitFor(() => expect(hints('weight')).toBe('68.04'));
  expect(preferences.preferenceText('measurement_system')).toBe('metric');
  const whenWritesArrived = vi.fn(async () => {});
  // Keeps the other members of net, so `sent` still sees the writes.
  bind({ net: { ...QVApp.net, whenWritesArrived, waitingWrites: () => [] } });
  const done = viewport.element.querySelector<HTMLElement>('.primary_button')!;
  // The example of an age is nobody's.
  done.click();
  const isMarked = (name: string) => find(`my_body_${name}_fault`)!.element.textContent !== '';
  // Height and weight were typed, but the age is only a hint, so its line alone says that it is
  // required.
  expect(['height', 'age', 'weight'].map(isMarked)).toEqual([false, true, false]);
  expect(document.activeElement).toBe(input('age'));
  expect(whenWritesArrived).not.toHaveBeenCalled();
  type('age', '31');
  done.click();
  // The first write, the height, was checked above.
  expect(sent().slice(1)).toEqual(['weight 150', 'age 31']);
  expect(whenWritesArrived).toHaveBeenCalled();
  // The restart comes after an await, so it can't have happened yet within the same turn.
  expect(QVApp.ui.restartApp).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(QVApp.ui.restartApp).toHaveBeenCalled());
});

test('without a connection the units stay, since the server would mistake the sets of the meantime', async () => {
  isOnline.mockReturnValueOnce(false);
  await openMyBody('settings', 'us_customary');
  find('metric')!.element.click();
  await vi.waitFor(() => expect(openBoxes()).toHaveLength(1));
  // Looked up anew, because the questions are built again even when the units stay.
  const { element } = await appeared('us_customary');
  expect(element.ariaPressed).toBe('true');
  expect(sent()).toEqual([]);
});

test('the settings mark what is stored; a tap chooses anew, but the question is no goal', async () => {
  preferences.setPreference('goal', { text: 'bulk' });
  viewport.add(preferences.goalPane('settings'));
  const goals = await appeared('goals');
  const chosen = () => goals.element.querySelector('.q-selected')?.textContent;
  expect(chosen()).toContain('gain_muscle');
  // The first row is the heading, whose tap must not give an answer.
  goals.element.querySelector<HTMLElement>('.q-item')!.click();
  expect(sent()).toEqual([]);
  goals.element.querySelectorAll<HTMLElement>('.q-item')[1]!.click();
  expect([chosen(), ...sent()]).toEqual(['wizard_option_goal_lose_fat_gain_muscle', 'goal meso']);
});

test('the gender that a visitor has chosen is the one button that is pressed, also when they come back', async () => {
  setKnown({ user_id: null });
  viewport.add(preferences.genderPane('register'));
  await appeared('gender');
  // Lists each pressed button, so two at once would show up.
  const pressed = () => ['female', 'male'].filter(id => find(id)!.element.ariaPressed === 'true');
  expect(pressed()).toEqual([]);
  for (const id of ['female', 'male']) {
    find(id)!.element.click();
    expect(pressed()).toEqual([id]);
  }
  // Leaves open in which case a write carries the gender.
  expect(sent().map(text => text.toLowerCase())).toEqual(['gender female', 'gender male']);
  // The new pane can know of 'male' only from the answer that was kept.
  viewport.removeAll();
  viewport.add(preferences.genderPane('register'));
  await appeared('gender');
  expect(pressed()).toEqual(['male']);
});
