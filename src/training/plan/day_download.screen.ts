import { beforeEach, expect, test, vi } from 'vitest';
import { standIn } from '../../../tests/neighbours';
import { day_script, dayReply, openTrainingWith, painted, settled } from '../../../tests/plan_stand_ins';
import { current_day, viewed_day } from '../../common/days';
import { setKnown } from '../../common/device';
import { formats_script } from '../../common/server/first_requests';
import { addDays } from '../../platform/dates';
import type { Reply } from '../../platform/http';
import { Container, find, isMasked, openBoxes } from '../../platform/screen';
import { after, moveClock, stopClock } from '../../platform/tasks';
import { exerciseOf, exercisesStore } from '../session/day';
import { change, session } from '../session/session';
import { edit, endEditing, endSet, note, workOn } from '../session/steps';
import * as workout from '../workout';
import { downloadDay, refreshDay } from './day_download';
import { readDay } from './day_reply';

beforeEach(() => {
  stopClock();
});

/**
 * Moving the clock only fires timers; the promises they start need settled() before a result can
 * be checked. On an open training page a download posts 50 ms after it is called, so pass(50) is
 * the least that brings a reply in.
 */
async function pass(ms: number): Promise<void> {
  moveClock(ms);
  await settled();
}

const names = () =>
  exercisesStore()!
    .records()
    .map(record => record.get('ex_name'));

test('a reply that comes late for its day changes nothing', async () => {
  const replies: Record<string, (reply: Reply) => void> = {};
  openTrainingWith(
    (script, form) =>
      new Promise(resolve => {
        // Keeps the resolver of each day's request by its date, so that the test can answer in any
        // order. Posts to other scripts stay unanswered.
        if (script === day_script) replies[String(form.date_holder)] = resolve;
      }),
  );
  const [tomorrow, after_tomorrow] = [1, 2].map(days => addDays(current_day, days));
  workout.changeDay('forward');
  await pass(50);
  workout.changeDay('forward');
  await pass(50);
  // The later request is answered first. Tomorrow's reply then no longer matches the viewed day,
  // and takeInDownload drops it.
  replies[after_tomorrow!]!(dayReply('Squat'));
  await settled();
  replies[tomorrow!]!(dayReply('Plank'));
  await settled();
  expect(names()).toEqual(['Squat']);
  expect(localStorage.getItem('downloaded_exercise_date')).toBe(after_tomorrow);
  // storeDay writes this key only when the stored day is the real today, and the day here is two
  // days ahead.
  expect(localStorage.getItem('stored_exercise_date')).toBeNull();
});

test('nobody leaves the day of a set, also while the code of its timer is still on its way', () => {
  openTrainingWith(() => dayReply());
  const tellTimerIsRunning = vi.fn();
  standIn({ ui: { tellTimerIsRunning } });
  change(workOn({ ex_ord: 1, instance: 1 }));
  workout.changeDay('backward');
  expect([viewed_day, tellTimerIsRunning.mock.calls.length]).toEqual([current_day, 1]);
  // The set lives in the shared session and would hold back the downloads of later tests.
  change(endSet);
});

test('while another day is awaited, the rows to come are seen in outline', async () => {
  // A promise that never resolves keeps the page in its waiting state.
  openTrainingWith(() => new Promise(() => {}));
  workout.changeDay('forward');
  await pass(50);
  const cover = find('training_menu')!.query('.q-mask')!;
  expect(Number.parseFloat(getComputedStyle(cover, '::before').width)).toBeGreaterThan(200);
});

// Both requests are for the same day, so isStillViewed lets both replies through; only their order
// can tell that the first is outdated.
test('a plan that was overtaken by a newer one of the same day is not taken in', async () => {
  const replies: ((reply: Reply) => void)[] = [];
  openTrainingWith(script => new Promise(resolve => script === day_script && replies.push(resolve)));
  downloadDay();
  await pass(50);
  downloadDay('location_toggle');
  await pass(50);
  replies[1]!(dayReply('At home'));
  await settled();
  replies[0]!(dayReply('At the gym'));
  await settled();
  expect(names()).toEqual(['At home']);
});

test('after midnight the next day is the one after the day in view, and it is today', () => {
  stopClock('2026-03-09T23:59');
  openTrainingWith(() => dayReply());
  // 120,000 ms lead from 23:59 to 00:01 on 2026-03-10. The step counts from the day in view,
  // 2026-03-09; counted from the new today it would end on 2026-03-11.
  moveClock(120_000);
  workout.changeDay('forward');
  expect([viewed_day, current_day]).toEqual(['2026-03-10', '2026-03-10']);
});

// The status is 200, so only readDay can tell that the text is no day.
test('an error page counts as a failure: two more tries, then the stored workout', async () => {
  const { net } = openTrainingWith(() => ({ ok: true, status: 200, text: '<html>Internal error</html>' }));
  localStorage.setItem('downloaded_exercise_date', viewed_day);
  downloadDay();
  await pass(50);
  // Each further try comes after the retry delay of 1000 ms and the paint delay of 50 ms.
  for (const wait of [1050, 1050]) await pass(wait);
  const asked = net.post.mock.calls.filter(([script]) => script === day_script);
  expect(asked).toHaveLength(3);
  expect(localStorage.getItem('downloaded_exercise_date')).toBe(viewed_day);
  expect(localStorage.getItem('download_exercise_reload')).toBeNull();
  expect(openBoxes()).toHaveLength(1);
});

test('nobody is kept from the workout on the screen while a bad line is tried again', async () => {
  const nothing = { ok: false, status: 0, text: '' };
  let is_lost = false;
  openTrainingWith(() =>
    is_lost ? new Promise(resolve => after(8000, () => resolve(nothing))) : dayReply('Squat'),
  );
  downloadDay();
  await pass(50);
  is_lost = true;
  downloadDay();
  await pass(50);
  await pass(8000);
  // The first request has just failed after its 8000 ms, and the mask still stands. A retry is due
  // 1000 ms later and would need another 8000 ms to fail, so the mask must go before its outcome
  // is known.
  expect(isMasked(find('main_view')!)).toBe(true);
  await pass(2000);
  expect(isMasked(find('main_view')!)).toBe(false);
});

test('an empty day after sore muscles offers an easy workout, and records it', async () => {
  const giveAnswer = vi.fn();
  const { changes } = openTrainingWith(() => dayReply());
  standIn({ preferences: { giveAnswer } });
  downloadDay('muscle_soreness');
  await pass(50);
  // Until the box is there, the index yields undefined and close throws, which makes waitFor try
  // again.
  await vi.waitFor(() => openBoxes()[0]!.close('yes'));
  await vi.waitFor(() => expect(changes.sendNewPlan).toHaveBeenCalledOnce());
  const [date_holder, script, wish] = changes.sendNewPlan.mock.calls[0]!;
  expect([script, wish]).toEqual([
    'workouts_mobile_exercise_more',
    expect.objectContaining({ type: 'pref_toggle', time_to_add: '20', workoutClassToAdd: 'mobility' }),
  ]);
  await workout.showNewPlan({ date_holder, script, asked_on: date_holder, wish }, dayReply('Stretch').text);
  expect(names()).toEqual(['Stretch']);
  expect(giveAnswer).toHaveBeenCalledWith({ type: 'recovery_workout' });
});

test('while an exercise is added, the card in front keeps the sets that are being entered', async () => {
  openTrainingWith(() => dayReply('Squat', 'Plank'));
  downloadDay();
  await pass(50);
  await painted();
  const cards = find('exercises_carousel', Container)!;
  cards.activeItem!.own.ex_ord = 1;
  // Stands for an entry by the user: 12 repetitions where the server's plan says 10. After the
  // reply the first exercise must still have 12, while the second, which is not in front, has the
  // 10 of the server.
  exercisesStore()!
    .at(0)!
    .set('protocol', { 1: { recorded: 0, reps: '12' } });
  standIn({ exercises: { addPictureNames: () => {}, showInformation: vi.fn() } });
  downloadDay('add_exercise');
  await pass(50);
  expect(exercisesStore()!.at(0)!.get('protocol')[1]!.reps).toBe('12');
  expect(exercisesStore()!.at(1)!.get('protocol')[1]!.reps).toBe('10');
});

test.each([
  ['is changing a set', edit({ ex_ord: 1, instance: 1, card_number: 1, is_new: false }), endEditing],
  ['rests after a set', workOn({ ex_ord: 1, instance: 1 }), endSet],
])('who %s is neither covered nor led away by a day that comes', async (_, begin, end) => {
  openTrainingWith(() => dayReply('Squat'));
  change(begin);
  downloadDay();
  // Far longer than the 50 ms a reply needs, so the day has come and is waiting in whenSession for
  // the set or the edit to end.
  await pass(1500);
  expect([names(), isMasked(find('main_view')!)]).toEqual([[], false]);
  change(end);
  await pass(0);
  expect(names()).toEqual(['Squat']);
});

test('another plan leaves the exercise of a begun workout in front, wherever it stands by then', async () => {
  // The place in the list gives ex_ord and ex_index, so the same ex_id can stand elsewhere in the
  // next plan. The protocol below is read only when this function is called, after it has been
  // set.
  const planned = (...ids: number[]) => {
    const day = ids.map((ex_id, place) => ({ ex_id, ex_ord: place + 1, ex_index: place + 1, protocol }));
    return { ok: true, status: 200, text: JSON.stringify([{ library_version: 'v1' }, ...day]) };
  };
  const protocol = { 1: { recorded: '0', reps: '10' } };
  // Exercise 30 moves from third place to fourth, then to second. In the last reply the pattern
  // alters only the first "0" after "ex_id":30, which marks the set of 30 as recorded and leaves
  // 40 and 50 open.
  const replies = [planned(10, 20, 30), planned(40, 50, 60, 30), planned(40, 30, 50), planned(40, 30, 50)];
  // By then another device has finished it.
  replies[3]!.text = replies[3]!.text.replace(/(?<="ex_id":30.*?"recorded":)"0"/, '1');
  openTrainingWith(script => (script === day_script ? replies.shift()! : dayReply()));
  localStorage.setItem('started_workout', viewed_day);
  downloadDay();
  await pass(50);
  workout.bringExerciseInFront(3);
  downloadDay('pref_toggle');
  await pass(50);
  expect(exerciseOf(session.in_front)!.get('ex_id')).toBe(30);
  // The same holds while the user looks at the food.
  change(note({ in_front: undefined }));
  // With nothing in front, 30 is found again while it is open; once it is recorded, the next one
  // in the plan, 50, takes its place.
  for (const ex_id of [30, 50]) {
    downloadDay('pref_toggle');
    await pass(50);
    expect(exerciseOf(session.in_front)!.get('ex_id')).toBe(ex_id);
  }
});

test('the words of the sets come anew once the phone speaks another language', async () => {
  const { net } = openTrainingWith(() => dayReply('Squat'));
  const asked = () => net.post.mock.calls.filter(([script]) => script === formats_script).length;
  downloadDay();
  await pass(50);
  expect(asked()).toBe(0);
  setKnown({ current_lang: 'de' });
  downloadDay();
  await pass(50);
  expect(asked()).toBe(1);
  // The language is shared module state, so it is put back for the tests that follow.
  setKnown({ current_lang: 'en' });
});

test('a day that could not be had is told once, and takes the place of that word when it comes', async () => {
  let day: Reply = { ok: false, status: 500, text: '' };
  openTrainingWith(() => day);
  const whenServerIsWell = vi.fn();
  standIn({ net: { whenServerIsWell } });
  const askAgain = async () => {
    // Reads the latest callback at the time of the call, since a further failure may have
    // registered another.
    whenServerIsWell.mock.lastCall![0]();
    await pass(50);
  };
  workout.changeDay('forward');
  // Three failed tries: the first after 50 ms, the others 1050 ms apart.
  for (const wait of [50, 1050, 1050]) await pass(wait);
  while (openBoxes()[0]) openBoxes()[0]!.close('ok');
  const isTold = () => find('exercise_today_button') !== undefined;
  await askAgain();
  expect([names(), openBoxes().length, isTold()]).toEqual([[], 0, true]);
  day = dayReply('Squat');
  await askAgain();
  expect([names(), isTold()]).toEqual([['Squat'], false]);
});

test.each<[string, () => void, number[]]>([
  ['the phone has lost its line', () => dispatchEvent(new Event('offline')), []],
  ['nothing more is asked for in vain', () => downloadDay(), [50, 1050, 1050]],
])('what was foreseen for today can be started once %s', async (_, lose, waits) => {
  openTrainingWith(() => ({ ok: false, status: 0, text: '' }));
  standIn({ plan: { isForeseen: () => true } });
  // Puts the workout into the store directly, without a download, as one that is only foreseen.
  exercisesStore()!.replaceAll(readDay(dayReply('Squat').text)!.exercises);
  workout.fillTraining();
  change(note({ is_stored_day_shown: true }));
  const isHeld = () => find('get_started_button')!.isDisabled;
  expect(isHeld()).toBe(true);
  lose();
  for (const wait of waits) {
    // Checked before each wait, so the button must stay held until the third try has failed too.
    expect(isHeld()).toBe(true);
    await pass(wait);
  }
  expect(isHeld()).toBe(false);
});

test('the first day comes as soon as the server is well, although nobody has closed the message', async () => {
  let day: Reply = { ok: false, status: 0, text: '' };
  openTrainingWith(() => day);
  const whenServerIsWell = vi.fn();
  standIn({ net: { whenServerIsWell } });
  downloadDay();
  for (const wait of [50, 1050, 1050]) await pass(wait);
  day = dayReply('Squat');
  // The message box is still open here; closing it afterwards must neither bring it back nor
  // disturb the day that has come.
  whenServerIsWell.mock.lastCall![0]();
  await pass(50);
  openBoxes()[0]!.close('ok');
  await pass(50);
  expect([names(), openBoxes()]).toEqual([['Squat'], []]);
});

test('what another device has made of the day comes without a cover, or later without a word', async () => {
  let day = dayReply('Squat');
  const whenServerIsWell = vi.fn();
  openTrainingWith(() => day);
  standIn({ net: { whenServerIsWell } });
  downloadDay();
  await pass(50);
  day = { ok: false, status: 0, text: '' };
  // Does something only once a day has been shown, hence the download before it. Its reason is
  // unasked, so a failure opens no box and hands refreshDay to whenServerIsWell instead.
  refreshDay();
  await pass(50);
  expect([names(), openBoxes(), isMasked(find('main_view')!)]).toEqual([['Squat'], [], false]);
  day = dayReply('Squat', 'Plank');
  whenServerIsWell.mock.calls[0]![0]();
  await pass(50);
  expect(names()).toEqual(['Squat', 'Plank']);
});
