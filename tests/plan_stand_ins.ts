/*
 * Puts up a training screen without exercises and lets a test play the server. The function a test
 * hands in answers what is posted, and the neighbours it gets back are the ones bound to the code,
 * so their mocks show what was asked of them. A test builds replies that fit the stored library
 * version, then waits for promises or for painting before it looks. Failure counts and stored
 * settings lie in localStorage, which outlasts a single call.
 */
import { vi } from 'vitest';
import { startToday } from '../src/common/days';
import type { Reply } from '../src/platform/http';
import { beginIdleWork } from '../src/platform/idle';
import { afterPainting, viewport } from '../src/platform/screen';
import { writeStored } from '../src/platform/storage';
import { createDayStores } from '../src/training/plan/day_stores';
import { createFormatStore } from '../src/training/plan/protocol_formats';
import { at_rest, change } from '../src/training/session/session';
import * as workout from '../src/training/workout';
import { createMenu } from '../src/training/workout/list/rows';
import { bindWith } from './neighbours';
import type { StandIns } from './stand_ins';

/** An empty training screen, and neighbours that only note what they are asked; for tests of the day and its plan. */
export function openTrainingWith(
  server: (script: string, form: Record<string, unknown>) => Promise<Reply> | Reply,
) {
  // Being async, it turns a plain reply or a throw of `server` into a promise. `postWithRetry`
  // goes through it too, so `post` notes the calls of both.
  const post = vi.fn(async (script: string, form: object) => server(script, form as Record<string, unknown>));
  const neighbours = {
    net: {
      post,
      postWithRetry: vi.fn(async (script: string, form: () => object) => post(script, form())),
      newerThan: () => () => false,
      probeServer: vi.fn(),
      clearFailures: (key: string) => localStorage.removeItem(key),
      commonFields: () => ({ user_id: '7' }),
      isOnline: () => true,
      serverAnswers: async () => true,
      countFailure(key: string, resends = 1) {
        // A missing key reads as null, which counts as 0. With one resend the first failure stores
        // 1 and returns true; the second makes 2, removes the key and returns false, so a third
        // starts again at 1.
        const count = Number(localStorage.getItem(key)) + 1;
        if (count > resends) localStorage.removeItem(key);
        else localStorage.setItem(key, String(count));
        return count <= resends;
      },
      reportUsage: vi.fn(),
    },
    changes: {
      sendNewPlan: vi.fn(),
      isPlanAwaited: () => false,
      withLocalChanges: (list: readonly Record<string, unknown>[]) => [...list],
    },
    preferences: { preferenceText: () => undefined },
    bodymaps: { maps: { muscleMap: () => '' } },
    checks: { prepareChecks: vi.fn(), showCheck: vi.fn() },
    completion: { refreshCompletion: vi.fn(() => false) },
    timers: { bringTimerAlong: vi.fn() },
    ui: {
      prepareMainView: vi.fn(),
      changeFloatingBar: vi.fn(),
      fillWithViewedDay: vi.fn(),
      openLate: (load: () => Promise<unknown>, open: (code: unknown) => void) => void load().then(open),
    },
  } satisfies StandIns;
  beginIdleWork();
  bindWith(neighbours);
  startToday();
  change(() => at_rest);
  createDayStores();
  createMenu();
  createFormatStore().add({ protocol_type: 'set_rep', measurement_name: 'reps' });
  // `dayReply` names the same version, so the two have to change together.
  writeStored('library_version', 'v1');
  writeStored('protocol_formats_language', 'en');
  viewport.add({ id: 'main_view', layout: 'fit', items: [] });
  workout.buildTrainingScreen();
  return neighbours;
}

export const day_script = 'stringtest_workouts_mobile_test_resttest';

/** The reply to a day with these exercises. */
export function dayReply(...names: string[]): Reply {
  // Places count from 0 and ids from 1: two names get the ids 1 and 2. Without names the reply is
  // the version entry alone.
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

/** Once the list is on the screen, and what it hides is ready. */
export const painted = (): Promise<void> => new Promise(afterPainting);

/** Lets replies come through that are ready. */
export async function settled(): Promise<void> {
  // Each turn lets waiting promise callbacks run once more, enough for a short chain of them.
  // Timers don't fire in between.
  for (let turn = 0; turn < 10; turn++) await Promise.resolve();
}
