/*
 * Plays the follower calls of an answer (`answered`, `delayed`, `arrived`) against the drawn
 * preview, and checks what a user sees of the plan and of the line above it. The clock is stopped
 * and moves only through `moveClock`, so the pacing can be checked to the millisecond. `room` is
 * the place where answers are given at that moment; `enter` replaces it, and each test starts in a
 * new questionnaire with no earlier answer.
 */
import { beforeEach, expect, test } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { answerWith } from '../../tests/stand_ins';
import { QVApp } from '../app';
import { findStore } from '../platform/data';
import { type Container, find, type List, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import type { PreferenceChange } from '../preferences';
import { tell } from '../preferences/followers';
import { defineExerciseInfo, type ExerciseInfo } from '../training/session/exercises';
import { drawComingPlan } from './drawing';
import { findRoomBy, type Room } from './rooms';

let room: Room | undefined;

bindWith();
// Reads the variable at each call, so a test can change the place after this one registration.
findRoomBy([() => room]);
drawComingPlan();

beforeEach(() => {
  stopClock(Date.now());
  defineExerciseInfo();
  QVApp.projected_plan.leaveAnswers();
  QVApp.projected_plan.createPreviewStore();
  enter('questionnaire');
});

/** The user comes to another place where something is asked. */
function enter(kind: Room['kind']): void {
  room = { kind, host: viewport.add({ layout: 'vertical', items: [], height: 800 }) as Container };
}

function answer(type: string, more: Partial<PreferenceChange> = {}): PreferenceChange {
  // The steps of the coming plan recognise an answer by its time. Two answers within the same
  // millisecond would be taken for one.
  moveClock(1);
  const given = answerWith({ type, ...more });
  tell('answered', given);
  return given;
}

/** The server's plan with the exercises of those ids, and some that have no place in it. */
function plan(...ids: number[]): string {
  const monday = { day_of_week: 'mon', day_of_week_display: 'Monday', protocol_summary: '3 x 12' };
  const exercises = ids.map((ex_id, place) => ({ ...monday, ex_id, ex_index: place + 1 }));
  // They go along with every plan, so each check of the exercises also proves that such rows are
  // left out.
  const broken = [
    {},
    { ...monday, ex_id: 8, day_of_week: null },
    { ...monday, ex_id: 9, protocol_summary: null },
  ];
  return JSON.stringify([...exercises, ...broken]);
}

/** The exercises that the user sees; undefined while there is no preview. */
function shown(): string | undefined {
  const panel = find('wizard_training_plan') as List | undefined;
  // Undefined means that no panel is visible; a visible panel without exercises gives an empty
  // string.
  if (!panel?.element.checkVisibility()) return undefined;
  return [...panel.element.querySelectorAll('.q-item:not(.hidden_opacity) .workout_item')]
    .map(item => item.getAttribute('ex_id'))
    .join(' ');
}

const line = () => {
  const banner = find('notification_banner');
  return banner && !banner.isHidden ? banner.element.textContent : undefined;
};

test('the first plan slides in half a second after the answer, and the next ones are walked to', () => {
  const first = answer('gym');
  moveClock(100);
  tell('arrived', first, plan(1));
  // Now 499 ms after the answer: the half second runs from the answer, not from the arrival at 100
  // ms.
  moveClock(399);
  expect(shown()).toBeUndefined();
  moveClock(1);
  expect(shown()).toBe('1');

  const second = answer('goal');
  tell('delayed', second);
  tell('arrived', second, plan(2));
  // What the app sets by itself goes along.
  tell('arrived', answer('total_time_available', { bypass_plan_change: true }), plan(3));
  // Two newer plans are there, but the screen hasn't moved yet. It ends at 3, as the plan of a
  // computed answer replaces the one being shown.
  expect(shown()).toBe('1');
  moveClock(3000);
  expect(shown()).toBe('3');
  tell('arrived', answer('goal'), '<html>Bad gateway</html>');
  const isOutdated = () => find('wizard_training_plan')!.hasClass('outdated');
  expect([shown(), isOutdated()]).toEqual(['3', true]);
  // Valid JSON for a week without exercises: it empties the panel and ends the outdated state,
  // whereas the HTML before it left plan 3 standing.
  tell('arrived', answer('goal'), 'null');
  expect([shown(), isOutdated()]).toEqual(['', false]);
});

test.each<[string, (given: PreferenceChange) => void, string | undefined]>([
  ['who has left the place', () => QVApp.projected_plan.leaveAnswers('questionnaire'), undefined],
  ['who is at another place by now', () => room!.host.hide(), undefined],
  ['who has left another place', () => QVApp.projected_plan.leaveAnswers('check'), '1'],
  ['who has given a newer answer', () => answer('goal'), undefined],
  ['who is at the next question', () => QVApp.projected_plan.turnToNextQuestion(), '1'],
  ['who has waited through a tunnel', given => [tell('delayed', given), moveClock(60_000)], '1'],
])('the plan for an answer of somebody %s', (_, meanwhile, seen) => {
  const given = answer('gym');
  // Happens between the answer and its plan. A newer answer has another time, so the plan of the
  // first is ignored; the next question keeps the time, so the plan still counts.
  meanwhile(given);
  tell('arrived', given, plan(1));
  moveClock(5000);
  expect([shown(), line()]).toEqual([seen, seen && 'workout_your_projected_regimen']);
});

test('a plan never follows to another place, and comes up there with the next answer', () => {
  tell('arrived', answer('gym'), plan(1));
  moveClock(1000);
  enter('settings');
  viewport.add({ id: 'notification_banner', content: 'An insight' });
  const given = answer('goal');
  expect(find('wizard_training_plan')!.parent).not.toBe(room!.host);
  tell('arrived', given, plan(2));
  // Past the 2000 ms for which a page of the settings stays uncovered after an answer.
  moveClock(2100);
  // What was planned until now is seen first.
  expect([shown(), find('wizard_training_plan')!.parent]).toEqual(['1', room!.host]);
  moveClock(3000);
  expect([shown(), line()]).toEqual(['2', 'An insight']);
  // In the settings nobody waits for it.
  QVApp.projected_plan.leaveAnswers('settings');
  const late = answer('goal');
  moveClock(11_000);
  // Eleven seconds after an answer in the settings its plan brings nothing up, unlike the one
  // delayed for a minute in the questionnaire.
  tell('arrived', late, plan(3));
  moveClock(5000);
  expect(shown()).toBeUndefined();
});

test('a user who ticks one thing after the other in the settings sees the whole page until they rest', () => {
  enter('settings');
  const isCovered = () => [room!.host.hasClass('with_plan'), shown()];
  for (const id of [1, 2, 3]) {
    tell('arrived', answer('equipment_group'), plan(id));
    // Short of the 2000 ms of rest, which each new tick starts again. Once the panel is up, a
    // further answer is drawn at once and doesn't take it away.
    moveClock(1900);
    expect(isCovered()).toEqual([false, undefined]);
  }
  moveClock(5000);
  expect(isCovered()).toEqual([true, '3']);
  // From then on it stays.
  answer('equipment_group');
  expect(isCovered()).toEqual([true, '3']);
});

test('the line above says that the plan is being made until it stands; who only hears it is told once', () => {
  const heard = () =>
    [...viewport.element.querySelectorAll('[aria-live], [role="status"]')]
      .map(each => each.textContent)
      .join();
  tell('arrived', answer('gym'), plan(1));
  moveClock(1000);
  expect(heard()).toBe('workout_your_projected_regimen');
  const isWorking = () => find('notification_banner')!.hasClass('at_work');
  const given = answer('847', { category: 'fitness_tests' });
  expect([line(), isWorking()]).toEqual(['workout_your_projected_regimen', false]);
  moveClock(569);
  // The live region is emptied while the work goes on, so the same words can be announced afresh
  // when the plan stands.
  expect([line(), isWorking(), heard()]).toEqual(['basic_words_adapting', true, '']);
  tell('arrived', given, plan(2));
  moveClock(500);
  expect(isWorking()).toBe(true);
  moveClock(3000);
  expect([line(), isWorking()]).toEqual(['workout_your_projected_regimen', false]);
  // Plan 2 has one usable exercise: that of plan 1 and the three broken rows are not in the store.
  expect(findStore<ExerciseInfo>('wizard_exercises_store')!.count()).toBe(1);
});

test('what has the keys moves out from under the room for the plan', async () => {
  const host = viewport.add({
    scroll: 'vertical',
    height: 500,
    items: [{ height: 450 }, { type: 'button', id: 'answer', text: 'Calves' }, { height: 400 }],
  }) as Container;
  // Of the 500 px of the host the plan takes 150, which leaves 350. The button starts at about 450
  // and so lies underneath.
  host.element.style.setProperty('--plan_height', '150px');
  room = { kind: 'check', host };
  const { element } = find('answer')!;
  const isSeen = () => {
    const { x, y } = element.getBoundingClientRect();
    // Asks for the topmost element just inside the corner, which is another one while something
    // covers the button.
    return element.contains(document.elementFromPoint(x + 5, y + 5));
  };
  element.focus();
  expect(isSeen()).toBe(true);
  answer('muscle_soreness');
  expect(isSeen()).toBe(false);
  moveClock(50);
  await expect.poll(isSeen).toBe(true);
});
