import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../tests/neighbours';
import { createStore, defineRecord, findStore } from '../platform/data';
import { markup } from '../platform/markup';
import { Carousel, find, viewport } from '../platform/screen';
import { moveClock, now, stopClock } from '../platform/tasks';
import { takeInReply } from './change_reply';
import { showChange } from './plan_status';
import type { PreferenceChange } from './preference_change';

const wizardTrainingPlanAnimate = vi.fn();

beforeEach(() => {
  // The clock starts at the real time because a change from before performance.timeOrigin counts
  // as late and would bring up no panel.
  stopClock(Date.now());
  // Every text reads as its own key, which is what the expectations compare.
  globalThis.s = new Proxy({}, { get: (_, key) => String(key) });
  wizardTrainingPlanAnimate.mockClear();
  // A reply that starts with "<" decodes to an empty string, neither null nor a list, so it counts
  // as no plan at all; "null" counts as an empty plan.
  bindWith({
    net: { decodeReply: text => JSON.parse(text.startsWith('<') ? '""' : text) },
    settings: { trainingSettingsHidden: true },
    notifications: {
      downloadNotificationsList: vi.fn(),
      placeNotificationBanner: vi.fn(),
      addNotificationBanner: vi.fn(),
      displayNotificationBanner: vi.fn(),
    },
    onboarding: {
      wizardTrainingPlanAnimate,
      // showPlan calls this for every change that may bring up the panel, so a list that is there
      // already must stay. It starts hidden, as showing it is the later, paced step.
      placePlanPreview() {
        if (find('wizard_training_plan')) return;
        const store = 'wizard_exercises_store';
        viewport.add({ type: 'list', id: 'wizard_training_plan', store, hidden: true });
      },
      getProjectedPlanIcon: () => markup`<i class="picture"></i>`,
      getProjectedRegimenNotificationText: () => markup` for you`,
    },
  });
  defineRecord<{ ex_id: number }>('exercise', { fields: { ex_id: 'int' } });
  createStore({ id: 'wizard_exercises_store', record: 'exercise' });
});

/**
 * The time is that of the stopped clock at the call: moving the clock before the reply makes the
 * answer older. Fields in `more` win over the defaults.
 */
function answer(type: string, text: string, more: Partial<PreferenceChange> = {}): PreferenceChange {
  return {
    type,
    text,
    detail: '',
    category: '',
    category_2nd_tier: '',
    source: '',
    source_page: 'register',
    bypass_plan_change: false,
    time: now(),
    ...more,
  };
}

const planned = () =>
  findStore<{ ex_id: number }>('wizard_exercises_store')!
    .records()
    .map(r => r.get('ex_id'));
/**
 * False for a hidden panel and for a missing one alike.
 */
const isShown = () => find('wizard_training_plan')?.isHidden === false;

test('the first plan slides in, and the next ones are walked to', () => {
  viewport.add({ id: 'register_tab' });
  const first = answer('gym', '1');
  moveClock(100);
  takeInReply(first, '[{"ex_id":1}]');
  // The answer is 100 ms old at the reply, so 400 of the panel's 500 ms remain: 399 leave it
  // hidden, one more shows it.
  moveClock(399);
  expect([planned(), isShown()]).toEqual([[1], false]);
  moveClock(1);
  expect(isShown()).toBe(true);

  const second = answer('gym', '0');
  takeInReply(second, '[{"ex_id":2}]');
  // A change with bypass_plan_change fills the store but starts no walk, so the single walk below
  // is due 600 ms after `second`.
  takeInReply(answer('total_time_available', '90', { bypass_plan_change: true }), '[{"ex_id":3}]');
  moveClock(599);
  expect([planned(), wizardTrainingPlanAnimate.mock.calls.length]).toEqual([[3], 0]);
  moveClock(10);
  expect(wizardTrainingPlanAnimate).toHaveBeenCalledTimes(1);

  // An error page leaves the last plan in place, while "null" empties it.
  takeInReply(answer('gym', '1'), '<html>Bad gateway</html>');
  expect(planned()).toEqual([3]);
  takeInReply(answer('gym', '1'), 'null');
  expect(planned()).toEqual([]);
});

test('an answer that arrives when the user has moved on brings up no panel', () => {
  takeInReply(answer('goal', 'bulk'), '[{"ex_id":1}]');
  // The first answer names a page that isn't open; this one is a minute old, past the 10 seconds
  // of patience.
  takeInReply(answer('goal', 'bulk', { source_page: '', time: now() - 60_000 }), '[{"ex_id":1}]');
  moveClock(5000);
  expect(find('wizard_training_plan')).toBeUndefined();
});

test('a plan that comes when the user is signing up already leaves the form alone', () => {
  viewport.add({ id: 'register_tab' });
  const items = [{ id: 'gym' }, { id: 'sign_up' }];
  const questionnaire = {
    type: 'carousel' as const,
    id: 'wizard_carousel',
    own: { last_pane: 'sign_up' },
    items,
  };
  viewport.add(questionnaire);
  takeInReply(answer('gym', '1'), '[{"ex_id":1}]');
  // The reply came before this step, but room for the panel is checked only when its 500 ms are
  // over. The plan is stored, yet the panel stays hidden.
  find('wizard_carousel', Carousel)!.next(false);
  moveClock(5000);
  expect([planned(), isShown()]).toEqual([[1], false]);
});

test.each<[string, Partial<PreferenceChange>, number]>([
  ['told just before the workout', {}, 1],
  ['told long before it', { time: Date.now() - 600_000 }, 0],
  ['told after it', { detail: 'feeling_postworkout' }, 0],
  ['of the questionnaire after the sign-up', { category: 'fitness_tests', source_page: 'auth_wizard' }, 0],
])('an answer %s, when the user has gone on before the reply', (_, more, asked) => {
  const downloadTrainingData = vi.fn();
  standIn({ plan: { downloadTrainingData } });
  // The row's fields come last, so each row changes only what sets it apart from a fresh
  // pre-workout answer.
  const feeling = { source_page: '', detail: 'feeling_preworkout', ...more } as const;
  takeInReply(answer('feeling', '1', feeling), '<html>');
  moveClock(2000);
  expect(downloadTrainingData).toHaveBeenCalledTimes(asked);
});

test('the status line says that the plan is being made until it is there', () => {
  const parts = ['notification_icon_status', 'notification_text_status'].map(id => ({ id }));
  viewport.add({ id: 'new_notification_status', items: parts });
  const text = () => find('notification_text_status')!.element.textContent;
  showChange(answer('goal', 'bulk'));
  expect([text(), find('new_notification_status')!.own.text]).toEqual([
    'workout_your_projected_regimen for you',
    'bulk',
  ]);
  // Long enough for the 319 ms plus standard_ripple_delay after which the status line turns to the
  // work.
  moveClock(569);
  expect(text()).toBe('basic_words_tailoring for you');
  // A reply without a plan settles the line too: the pending task is cancelled and the picture
  // alone replaces the icon's content, so no progress bar is left.
  takeInReply(answer('goal', 'bulk'), '<html>Bad gateway</html>');
  expect([text(), find('notification_icon_status')!.query('.progress')]).toEqual([
    'workout_your_projected_regimen for you',
    null,
  ]);
});
