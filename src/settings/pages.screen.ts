import { beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../tests/neighbours';
import type { QVApp } from '../app';
import { formatYmd } from '../platform/dates';
import { find, openBoxes, viewport } from '../platform/screen';
import { change } from '../training/session/session';
import { openCheck } from '../training/session/steps';
import * as ui from '../ui';
import { appPreferencesPage } from './app_preferences';
import { audioPage } from './audio';
import * as settings from './index';
import { jointsPane } from './training/joints';
import { recoveryPage } from './training/recovery';

const stored: Record<string, string> = {};
const sent: string[] = [];

beforeEach(() => {
  for (const type of Object.keys(stored)) delete stored[type];
  sent.length = 0;
  const preferenceText = (type: string) => stored[type] as never;
  // Stores the answer as well as logging it, so that a later `preferenceText` returns the new
  // value.
  const giveAnswer: typeof QVApp.preferences.giveAnswer = ({ type, text }) => {
    stored[type] = String(text);
    sent.push(`${type} ${text}`);
    return true;
  };
  bindWith({
    ui,
    settings,
    preferences: { preferenceText, answerText: preferenceText, giveAnswer },
    account: {
      saveAccountSetting(setting, option) {
        sent.push(`${setting} ${option}`);
        localStorage.setItem(setting, String(option));
      },
    },
    net: { reportUsage: vi.fn() },
    checks: { hideCheck: () => sent.push('check hidden'), goOnToExercises: () => sent.push('check left') },
  });
});

async function open(page: object, inner: string): Promise<void> {
  viewport.removeAll();
  viewport.add({ layout: 'fit', items: [page] });
  // A page may come later than its place, and `tap` would fail on a component that isn't there
  // yet.
  await vi.waitFor(() => expect(find(inner)).toBeTruthy());
}

const tap = (id: string) => find(id)!.element.querySelector<HTMLElement>('input')!.click();

test('each rest time is sent, however quickly one follows another, and an emptied one gives way', async () => {
  stored.hiit = '20';
  await open(appPreferencesPage(), 'hiitrest_time_input');
  const type = (rest_type: string, text: string) => {
    const input = find(`${rest_type}rest_time_input`)!.element.querySelector('input')!;
    input.value = text;
    input.dispatchEvent(new Event('input'));
  };
  type('strength_endurance', '30');
  type('strength', '0');
  type('hiit', '');
  // Typing alone has sent nothing so far; taking the page away brings out what is pending.
  expect(sent).toEqual([]);
  viewport.removeAll();
  // Sorted, as the order isn't what counts. The emptied field is sent as empty text, hence the
  // space at the end of 'hiit ', while '0' stays a value.
  expect(sent.sort()).toEqual(['hiit ', 'strength 0', 'strength_endurance 30']);
});

test('a timer that is switched off is off, and on again', async () => {
  await open(appPreferencesPage(), 'timer_beep');
  for (const [id, setting] of [
    ['exercise_rest_timer', 'timer_rest_disabled'],
    ['exercise_performance_timer', 'timer_performance_disabled'],
    ['timer_beep', 'timer_beep_disabled'],
  ] as const) {
    tap(id);
    tap(id);
    // The settings say what is disabled: the first tap stores true, the second removes it.
    // `splice(0)` empties the log for the next round.
    expect(sent.splice(0)).toEqual([`${setting} true`, `${setting} remove_setting`]);
  }
});

test('music that is switched off stops at once, a voice speaks on', async () => {
  const stopMusic = vi.fn();
  standIn({ sound: { stopMusic, musicGenres: () => ({}) } });
  localStorage.setItem('music_enabled', 'true');
  localStorage.setItem('voice_guidance_enabled', 'true');
  await open(audioPage(), 'music');
  // The voice goes first: after the music, the check that nothing was stopped could not hold.
  tap('voice_guidance');
  expect(stopMusic).not.toHaveBeenCalled();
  tap('music');
  expect(stopMusic).toHaveBeenCalledOnce();
  expect(sent).toEqual(['voice_guidance_enabled remove_setting', 'music_enabled remove_setting']);
});

test('not all joints can be spared', async () => {
  for (const joint of ['shoulders', 'elbows', 'wrists', 'hips', 'knees']) stored[joint] = '1';
  await open(jointsPane(), 'joints_toggle_ankles');
  tap('joints_toggle_ankles');
  expect(openBoxes()).toHaveLength(1);
  openBoxes()[0]!.close('ok');
  tap('joints_toggle_hips');
  tap('joints_toggle_ankles');
  // The refused tap left no entry; with the hips back at 0 the same tap goes through.
  expect(sent).toEqual(['hips 0', 'ankles 1']);
});

test('checks that are switched off leave today, too, and come back when they are wanted', async () => {
  const today = formatYmd(new Date());
  // An open check gives `recovery_toggle` something to leave, which is logged as 'check left'
  // before the setting.
  change(openCheck('preworkout'));
  localStorage.setItem('fit_test_prompt_today', today);
  localStorage.setItem('fatigue_disabled', '1');
  await open(recoveryPage(), 'recovery_toggle');
  tap('recovery_toggle');
  expect(sent.splice(0)).toEqual(['check left', 'recovery_disabled 1']);
  tap('fit_tests_toggle');
  tap('fatigue_toggle');
  expect(sent).toEqual(['disable_fitness_tests 1', 'fatigue_disabled remove_setting']);
  // Read as properties, since a missing key then gives undefined, where `getItem` would give null.
  const { fit_test_prompt_today, fatigue_prompt_today } = localStorage;
  expect([fit_test_prompt_today, fatigue_prompt_today]).toEqual([undefined, today]);
});
