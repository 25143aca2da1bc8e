import { dayForm } from '../src/common/first_requests';
import type { FoodItem } from '../src/nutrition/records';
import { startNet } from './start_net';

export interface Exercise {
  ex_ord: number;
  ex_id: number;
  protocol_type: string;
  protocol: Record<string, Record<string, string>>;
  modified_by_user: number;
}

export type Food = FoodItem;

/**
 * Starts the server link on a `NodePhone` with a day's exercises and foods, kept and downloaded as the screens do it.
 */
export async function startDay(user: { day: string }) {
  const app = await startNet(user.day);
  const { definePreferenceWrites, sendChange } = await import('../src/preferences/preference_writes');
  const { completeAnswers } = await import('../src/preferences/answer_kinds');
  const { sendEatenMeal } = await import('../src/nutrition/meals/eaten_meal');
  const log = await import('../src/nutrition/food_log');
  const { foodLog } = await import('../src/nutrition/records');
  const { fillWithViewedDay } = await import('../src/ui/viewed_day');
  (await import('../src/ui/tab_screens')).defineTabs((await import('../src/shell/tabs')).tabs);
  definePreferenceWrites();
  completeAnswers({
    muscles_schedule: { toggle() {} },
    equipment_group: { toggle() {} },
  });
  app.defineRecord<Exercise>('Exercise', {
    fields: {
      ex_ord: 'int',
      ex_id: 'int',
      protocol_type: 'text',
      protocol: 'value',
      modified_by_user: 'int',
    },
  });
  const exercises = app.createStore<Exercise>({
    id: 'exercises_store',
    record: 'Exercise',
    persistence: 'exercises_local',
    gives_way: 'late',
  });
  log.startFoodStores();
  const foods = foodLog()!;

  /** Goes to another day, which is empty until it comes. */
  function changeDay(day: string): void {
    user.day = day;
    app.setViewedDay(day);
    exercises.replaceAll();
    log.leaveLog();
    void downloadDay();
    void downloadFoodLog();
  }

  async function downloadDay(): Promise<void> {
    const { day } = user;
    const asked_at = app.moment();
    const asker = { user_id: '100001', current_lang: 'en', language: 'en-us' };
    const form = () => dayForm(asker, day);
    const reply = await app.postWithRetry('stringtest_workouts_mobile_test_resttest', form, {
      counter: 'download_exercise_reload',
      resends: 2,
      delay: 1000,
    });
    if (day !== user.day) return;
    if (!reply.ok) return fillTrainingOffline();
    const list = app.withLocalChanges(JSON.parse(reply.text).slice(1), day, asked_at);
    exercises.replaceAll(list as object[]);
    exercises.saveInPlaceOfAll({ downloaded_exercise_date: day });
  }

  function fillTrainingOffline(): void {
    const is_there = app.readStored('exercises_local') !== null;
    if (!is_there || app.readStored('downloaded_exercise_date') !== user.day) return exercises.replaceAll();
    exercises.load();
    app.readKeptWrites();
    const stored = exercises.records().map(record => ({ ...record.data() }));
    exercises.replaceAll(app.withLocalChanges(stored, user.day, app.moment()) as object[]);
  }

  const downloadFoodLog = async () => void (await log.fetchFoodLog());

  app.bind({
    plan: { downloadDay: () => void downloadDay(), refreshDay: () => void downloadDay() },
    nutrition: { downloadDay: downloadFoodLog, downloadAfterMeal: downloadFoodLog },
    workout: { fillTrainingOffline, showNewPlan: async () => {} },
    timers: { takeInRating: async () => {} },
    account: { offerLoginAgain: async () => {} },
    exercises: { showReplacement: async () => {}, downloadExclusions: async () => {} },
  });
  if (log.isLogStored()) log.readStoredLog();
  // What other screens have downloaded, and can again.
  app.defineRecord<{ text: string }>('Page', { fields: { text: 'text' } });
  const pages = app.createStore<{ text: string }>({
    id: 'pages',
    record: 'Page',
    persistence: 'pages_local',
  });
  pages.add({ text: 'x'.repeat(100_000) });
  pages.saveInPlaceOfAll();
  fillWithViewedDay('hard', 'train');
  void downloadFoodLog();
  return {
    ...app,
    exercises,
    foods,
    isFoodLogHere: log.isLogHere,
    changeDay,
    sendChange,
    sendEatenMeal,
  };
}
