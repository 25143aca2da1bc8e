import { dayForm } from '../src/common/first_requests';
import { userFields } from '../src/common/server';
import { startNet } from './start_net';

export interface Exercise {
  ex_ord: number;
  ex_id: number;
  protocol_type: string;
  protocol: Record<string, Record<string, string>>;
  modified_by_user: number;
}

export interface Food {
  nutrition_record_id: number;
  NDB_no: number;
  serving_number: number;
  quantity_in_grams: number;
  meal_class_number: number;
}

/**
 * Starts the server link on a `NodePhone` with a day's exercises and foods, kept and downloaded as the screens do it.
 */
export async function startDay(user: { day: string }) {
  const app = await startNet(user.day);
  const { definePreferenceWrites, sendChange } = await import('../src/preferences/preference_writes');
  const { completeAnswers } = await import('../src/preferences/answer_kinds');
  const { sendEatenMeal } = await import('../src/nutrition/meals/eaten_meal');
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
  app.defineRecord<Food>('Food', {
    fields: {
      nutrition_record_id: 'int',
      NDB_no: 'int',
      serving_number: 'number',
      quantity_in_grams: 'number',
      meal_class_number: 'int',
    },
  });
  const exercises = app.createStore<Exercise>({
    id: 'exercises_store',
    record: 'Exercise',
    persistence: 'exercises_local',
    gives_way: 'late',
  });
  /** The day whose food log is on the screen. */
  let log_day = '';
  const foods = app.createStore<Food>({
    id: 'food_log',
    record: 'Food',
    persistence: 'food_log_local',
    gives_way: 'late',
    before_save() {
      if (!isFoodLogHere()) app.removeStored('food_log_date');
    },
  });

  const isFoodLogHere = () => log_day === user.day;

  /** Goes to another day, which is empty until it comes. */
  function changeDay(day: string): void {
    user.day = day;
    app.setViewedDay(day);
    exercises.replaceAll();
    foods.replaceAll();
    log_day = '';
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

  async function downloadFoodLog(): Promise<void> {
    const { day } = user;
    const asked_at = app.moment();
    const form = { ...userFields('100001'), date_holder: day };
    const reply = await app.post('stringtest_nutrition_food_log', form);
    // The last two rows tell what training has burned.
    if (reply.ok && day === user.day) takeInFoodLog(JSON.parse(reply.text).slice(0, -2), asked_at);
  }

  function takeInFoodLog(rows: Record<string, unknown>[], asked_at: ReturnType<typeof app.moment>): void {
    foods.replaceAll(app.withLocalFoods(rows, user.day, asked_at) as object[]);
    log_day = user.day;
    foods.saveInPlaceOfAll({ food_log_date: user.day });
  }

  function openStoredFoodLog(): void {
    if (app.readStored('food_log_date') !== user.day || app.readStored('food_log_local') === null) return;
    foods.load();
    app.readKeptWrites();
    const stored = foods.records().map(record => ({ ...record.data() }));
    takeInFoodLog(stored, app.moment());
  }

  app.bind({
    plan: { downloadDay: () => void downloadDay(), refreshDay: () => void downloadDay() },
    nutrition: { downloadDay: downloadFoodLog, downloadAfterMeal: downloadFoodLog },
    workout: { fillTrainingOffline, showNewPlan: async () => {} },
    timers: { takeInRating: async () => {} },
    account: { offerLoginAgain: async () => {} },
    exercises: { showReplacement: async () => {}, downloadExclusions: async () => {} },
  });
  openStoredFoodLog();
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
    isFoodLogHere,
    changeDay,
    sendChange,
    sendEatenMeal,
  };
}
