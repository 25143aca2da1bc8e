/*
 * Runs the preview in a laid-out document with the clock stopped: a week goes into the store, the
 * panel is shown, a second week replaces the first, and the list turns into it while the test
 * moves time on. What is on the screen is read back as a short text from headings, pictures and
 * marks. The panel redraws on refresh only, so filling the store changes nothing in sight until
 * walkToPlan or refresh is called.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { bindAlone } from '../../tests/stand_ins';
import { findStore } from '../platform/data';
import { Container, find, type List, viewport } from '../platform/screen';
import { moveClock, stopClock } from '../platform/tasks';
import { defineExerciseInfo, type ExerciseInfo } from '../training/session/exercises';
import { createPreviewStore } from '.';
import { walkToPlan } from './plan_walk';
import { previewPanel } from './preview_panel';
import type { Room } from './rooms';

beforeEach(() => {
  stopClock();
  bindAlone({
    notifications: { hideBanner: vi.fn(), placeBannerAbove: vi.fn() },
  });
  defineExerciseInfo();
  createPreviewStore();
  viewport.add({ id: 'register_tab', full_screen: true, laid_over: true, items: [] });
});

const days = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'];

/** The server's plan: `{ mon: [1, 2] }` names the exercises of each day. */
function plan(week: Record<string, number[]>): void {
  const exercises = Object.entries(week).flatMap(([day, ids]) => ids.map(ex_id => ({ day, ex_id })));
  // ex_index counts through the whole week from 1, which keeps the exercises in the order given
  // and within the 1 to 999 that a walk takes for exercises. The id serves as img_url too, so that
  // shown() can tell an exercise by the file name of its picture.
  findStore<ExerciseInfo>('wizard_exercises_store')!.replaceAll(
    exercises.map(({ day, ex_id }, place) => ({
      ex_index: place + 1,
      ex_id,
      img_url: String(ex_id),
      protocol_summary: `${ex_id} min`,
      day_of_week: day,
      day_of_week_display: `<span class='day_${days.indexOf(day) + 1} ${day}_header'>${day}<img src=x></span>`,
    })),
  );
}

function showPreview(kind: Room['kind'] = 'questionnaire'): List {
  const panel = find('register_tab', Container)!.add(previewPanel(kind)) as List;
  panel.show(false);
  return panel;
}

/** "mon 1 2*, wed 3": the days and exercises in sight, with a star on what is marked. */
function shown(): string {
  // Marks lie in a layer apart from the rows, so a mark belongs to the picture whose corner it
  // shares to within a pixel. A fading layer doesn't count, which is why the stars are gone as
  // soon as a walk comes to rest.
  const marks = [...document.querySelectorAll('.plan_marks:not(.fading) > .highlighted_listitem_image')].map(
    element => element.getBoundingClientRect(),
  );
  const sections = [...document.querySelectorAll('#wizard_training_plan .q-group')];
  return sections
    .map(section => {
      // During a walk, an exercise that has gone leaves its row behind, hidden. A day that has
      // lost all of them is then listed by its heading alone.
      const rows = [...section.querySelectorAll('.q-item:not(.hidden_opacity)')];
      const exercises = rows.map(row => {
        const { left, top } = row.querySelector('.list_image_container')!.getBoundingClientRect();
        const isHere = (at: DOMRect) => Math.hypot(at.left - left, at.top - top) < 1;
        const mark = marks.some(isHere) ? '*' : '';
        return row.querySelector('img')!.src.match(/(\w+)\.jpg$/)![1] + mark;
      });
      return [section.querySelector('.q-group-header')!.textContent, ...exercises].join(' ');
    })
    .join(', ');
}

test('the preview walks to the new plan, marks what changes and rests on it', () => {
  plan({ mon: [1, 2], wed: [3, 4], fri: [5] });
  showPreview();
  expect(shown()).toBe('mon 1 2, wed 3 4, fri 5');

  plan({ mon: [1, 6, 7], thu: [3] });
  const arrived = vi.fn();
  walkToPlan('wizard_training_plan', arrived);
  expect(shown()).toBe('mon 1 2, wed 3 4, fri 5');
  // Five rows are shown: each change takes a fifth of the walk.
  moveClock(250);
  expect(shown()).toBe('mon 1 6*, wed 3 4, fri 5');
  moveClock(500);
  expect(shown()).toBe('mon 1 6* 7*, thu 3 4, fri 5');
  moveClock(750);
  // By now 1500 ms have passed, six waits of 250: one before each of the five changes (6 for 2, 7
  // added, wed to thu, 4 gone, 5 gone) and one before the walk rests and calls arrived. The empty
  // Friday stays until the marks have had their 1000 ms and the list is redrawn.
  expect([shown(), arrived.mock.calls.length]).toEqual(['mon 1 6 7, thu 3, fri', 1]);
  moveClock(1000);
  expect(shown()).toBe('mon 1 6 7, thu 3');
});

test('a newer plan takes over in the middle of a walk, from the rows as they stand', () => {
  plan({ mon: [1, 2, 3], wed: [4] });
  showPreview();
  plan({ mon: [5], wed: [6] });
  walkToPlan('wizard_training_plan');
  moveClock(1000);
  // Four rows against two planned ones make steps of 312.5 ms, so three changes are done after
  // 1000: 5 for 1, then 2 and 3 gone. The fourth, 6 for 4, was due at 1250; the next walk cancels
  // it.
  expect(shown()).toBe('mon 5*, wed 4');
  plan({ mon: [5, 2], wed: [4] });
  walkToPlan('wizard_training_plan');
  moveClock(420);
  expect(shown()).toBe('mon 5 2*, wed 4');
  moveClock(3000);
  expect([shown(), document.querySelectorAll('.hidden_opacity').length]).toEqual(['mon 5 2, wed 4', 0]);
});

test('what a longer plan adds comes one after the other', () => {
  plan({ mon: [1, 2, 3, 4, 5] });
  const panel = showPreview();
  const delays = () => panel.rowElements.map(row => row.style.animationDelay);
  expect(delays()).toEqual(['', '', '', '', '']);
  plan({ mon: [1, 2, 3, 4, 5], wed: [6, 7, 8] });
  panel.refresh();
  // Counting begins with the fifth row, the last that was there before, in steps of 2000 / 8 = 250
  // ms.
  expect(delays()).toEqual(['', '', '', '', '250ms', '500ms', '750ms', '1000ms']);
});

test('a week too long for its place begins with today, or else with the first day that changes', async () => {
  const week = Object.fromEntries(
    days.map(day => [day, Array.from({ length: 12 }, (_, place) => place + 1)]),
  );
  plan(week);
  const panel = showPreview('settings');
  const dayInFront = () => {
    const { left, top } = panel.query('.q-body')!.getBoundingClientRect();
    return document.elementFromPoint(left + 20, top + 12)?.textContent;
  };
  await vi.waitFor(() => expect(dayInFront()).toBe('wed'));
  // Wednesday keeps its exercises in this plan, so it is no candidate although it is the viewed
  // day; Friday is the first of the two days that differ.
  plan({ ...week, fri: [20], sat: [20] });
  walkToPlan('wizard_training_plan');
  // The list is scrolled within walkToPlan itself, before the first step, so the clock need not
  // move. The rows are still those of the first week when the next plan is compared with them.
  expect(dayInFront()).toBe('fri');
  // No day is cut above the last ones.
  plan({ ...week, sun: [20] });
  walkToPlan('wizard_training_plan');
  const tops = [...panel.element.querySelectorAll('.q-body, .q-group')].map(part =>
    Math.round(part.getBoundingClientRect().top),
  );
  // The body comes before its groups in document order, so tops[0] is its upper edge, and one of
  // the days has to begin right there.
  expect(tops.slice(1)).toContain(tops[0]);
});

test('the preview says when nothing is planned, and has a corner to close it by', async () => {
  const panel = showPreview();
  expect(panel.element.textContent).toContain('training_plan_empty');
  const at = (x: number, y: number) => {
    const { right, top } = panel.bounds();
    return document.elementFromPoint(right - x, top + y)?.closest('button');
  };
  // It slides in, in real time.
  await vi.waitFor(() => expect(at(30, 20)).toBeTruthy(), 3000);
  // null means that an element is there but no button around it; a point outside the window would
  // give undefined. The button therefore ends less than 51 px from the right edge and from the
  // top.
  expect([at(51, 20), at(20, 51)]).toEqual([null, null]);
});
