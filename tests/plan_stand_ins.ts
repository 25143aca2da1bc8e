import { vi } from 'vitest';
import { bind } from '../src/app';
import { startToday } from '../src/common/days';
import type { Reply } from '../src/platform/http';
import { viewport } from '../src/platform/screen';
import * as shell from '../src/shell';
import * as exercises from '../src/training/exercises';
import * as plan from '../src/training/plan';
import { createDayStores } from '../src/training/plan/day_stores';
import { createProtocolFormats } from '../src/training/workout/protocol_formats';

/** A training screen of bare parts, and neighbours that only note what they are asked; for tests of the plan. */
export function openTraining(
  server: (script: string, form: Record<string, unknown>) => Promise<Reply> | Reply,
) {
  const post = vi.fn(async (script: string, form: object) => server(script, form as Record<string, unknown>));
  const neighbours = {
    health: { setExerciseListStoreData: vi.fn() },
    net: {
      post,
      postWithRetry: vi.fn(async (script: string, form: () => object) => post(script, form())),
      checkInternetConnection: vi.fn(),
      clearFailures: (key: string) => localStorage.removeItem(key),
      commonFields: () => ({ user_id: '7' }),
      connectionIsOnline: () => true,
      determineOnlineOfflineLoading: vi.fn(),
      countFailure(key: string, resends: number) {
        const count = Number(localStorage.getItem(key)) + 1;
        if (count > resends) localStorage.removeItem(key);
        else localStorage.setItem(key, String(count));
        return count <= resends;
      },
      storeSQMData: vi.fn(),
      withLocalChanges: (list: readonly Record<string, unknown>[]) => [...list],
    },
    preferences: { preferenceText: () => undefined },
    timers: {
      checkWorkoutCompleted: vi.fn(() => false),
      setPreWorkoutView: vi.fn(),
    },
    ui: {
      loadCommonElements: vi.fn(),
      loadDateHeaderFloating: () => ({ id: 'date_header_floating', cls: 'date_header_object' }),
      loadDateHeaderTextObject: () => ({ cls: 'date_header_object' }),
    },
    workout: {
      createExerciseContents: vi.fn(() => []),
      createExerciseSkeleton: vi.fn((_: unknown, card_number: number) => ({
        id: `exercise_tab${card_number}`,
      })),
      determineExerciseCreation: vi.fn(),
      followExercises: vi.fn(),
      fillProtocolFormats: vi.fn(() => plan.fillTrainingCard()),
      loadTrainingInterface: vi.fn(),
      switchTrainingCarouselLocation: vi.fn(),
    },
  };
  bind({ shell, plan, exercises, ...neighbours } as unknown as Parameters<typeof bind>[0]);
  startToday();
  createDayStores();
  createProtocolFormats().add({ protocol_type: 'set_rep', measurement_name: 'reps' });
  viewport.add({
    type: 'carousel',
    id: 'training_carousel',
    items: [
      {
        id: 'training_menu_container',
        items: [
          {
            id: 'training_menu_header',
            cls: 'location_button_container_1',
            docked: 'top',
            items: [{ type: 'button', id: 'location_toggle_button' }],
          },
          { id: 'training_menu', items: [] },
        ],
      },
      { type: 'carousel', id: 'exercises_carousel', direction: 'vertical', items: [] },
    ],
  });
  return neighbours;
}

export const day_script = 'stringtest_workouts_mobile_test_resttest.php';

/** The reply to a day with these exercises. */
export function dayReply(...names: string[]): Reply {
  const day = names.map((ex_name, place) => ({
    ex_name,
    ex_id: place + 1,
    ex_ord: place + 1,
    ex_index: place + 1,
    ex_phase: "<span class='main_workout_header'>Main Workout</span>",
    protocol: { 1: { recorded: '0', reps: '10' } },
    tot_inst: 1,
  }));
  return { ok: true, status: 200, text: JSON.stringify([{ library_version: 'v1' }, ...day]) };
}

/** Lets replies come through that are ready. */
export async function settled(): Promise<void> {
  for (let turn = 0; turn < 10; turn++) await Promise.resolve();
}
