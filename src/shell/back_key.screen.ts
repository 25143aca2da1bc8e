import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { back_rank } from '../common/screen/back_rank';
import {
  type Component,
  create,
  KeypadField,
  MessageBox,
  showAlert,
  theKeypad,
  viewport,
} from '../platform/screen';
import { onBackKeyDown } from './back_key';

beforeEach(() => bindWith());

/** A screen that notes a press and goes. */
function standIn(name: keyof typeof back_rank, pressed: string[], hidden = false): Component {
  // Returns nothing, which counts as taking the press, since only false passes it on. Destroying
  // the component leaves the next press to the one behind it.
  const go = (component: Component) => {
    pressed.push(name);
    component.destroy();
  };
  return viewport.add({ hidden, back: { rank: back_rank[name], go } });
}

test('each press closes what lies foremost, whatever was opened last', () => {
  const pressed: string[] = [];
  const order = [
    'app_guide',
    'wizard_prompt',
    'one_off_notice',
    'add_exercise',
    'insights',
    'settings',
    'dashboard',
    'terms',
    'terms_question',
    'login',
    'questionnaire',
    'open_set',
    'nutrition',
    'switch_exercise',
    'extra_workout',
    'training',
    'signed_out',
  ] as const;
  for (const name of order) standIn(name, pressed);
  // A hidden second "settings" must be passed over: its name may appear only once in the result.
  standIn('settings', pressed, true);
  for (const _ of order) onBackKeyDown();
  // One press more than there are names, to show that nothing is left to answer it.
  onBackKeyDown();
  expect(pressed).toEqual(order);
});

test('open dialogs go first and all at once, but for one with a way back of its own', () => {
  const pressed: string[] = [];
  const closed = vi.fn();
  standIn('settings', pressed);
  const question = viewport.add(
    create(MessageBox, { back: { rank: back_rank.terms_question, go: (box: Component) => box.destroy() } }),
  );
  showAlert('One', 'first', closed);
  showAlert('Two', 'second', closed);
  onBackKeyDown();
  // One press closed both alerts. It ended there, so neither the settings nor the question with
  // its own way back was touched.
  expect(closed.mock.calls).toEqual([[''], ['']]);
  expect([pressed, question.isDestroyed]).toEqual([[], false]);
  // The settings rank before the question, so the first of these presses takes them and the second
  // takes the question.
  onBackKeyDown();
  onBackKeyDown();
  expect([pressed, question.isDestroyed]).toEqual([['settings'], true]);
});

test('the keypad closes before the settings beneath it, and confirms nothing', () => {
  const pressed: string[] = [];
  standIn('settings', pressed);
  const action = vi.fn();
  const minutes = viewport.add(create(KeypadField, { listeners: { action } }));
  theKeypad().showBy(minutes);
  // The digit must survive the press: dismissing the keypad keeps what was typed but doesn't fire
  // the field's action.
  minutes.type('5');
  onBackKeyDown();
  expect([theKeypad().isHidden, minutes.getValue(), pressed]).toEqual([true, '5', []]);
  expect(action).not.toHaveBeenCalled();
  onBackKeyDown();
  expect(pressed).toEqual(['settings']);
});

test('a way back that has nothing to do leaves the press to the next', () => {
  const pressed: string[] = [];
  standIn('training', pressed);
  // An open set ranks before training and is asked first; its false hands the same press on.
  viewport.add({ back: { rank: back_rank.open_set, go: () => false } });
  onBackKeyDown();
  expect(pressed).toEqual(['training']);
});
