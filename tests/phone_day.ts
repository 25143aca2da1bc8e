import type { FoodItem } from '../src/nutrition/records';
import type { Store } from '../src/platform/data';
import type { ExerciseInfo } from '../src/training/session/exercises';
import { startNet } from './start_net';

export type Exercise = ExerciseInfo;
export type Food = FoodItem;

/**
 * Starts the server link on a `NodePhone` with a day's exercises and foods, kept and downloaded as the screens do it.
 */
export async function startDay(user: { day: string }) {
  const app = await startNet(user.day);
  const { definePreferenceWrites, sendChange } = await import('../src/preferences/preference_writes');
  const { completeAnswers } = await import('../src/preferences/answer_kinds');
  const { followAnswers } = await import('../src/preferences/followers');
  const { sendEatenMeal } = await import('../src/nutrition/meals/eaten_meal');
  const log = await import('../src/nutrition/food_log');
  const { foodLog } = await import('../src/nutrition/records');
  const { current_day } = await import('../src/common/days');
  const { QVApp } = await import('../src/app');
  const { fillWithViewedDay } = await import('../src/ui/viewed_day');
  (await import('../src/ui/tab_screens')).defineTabs((await import('../src/shell/tabs')).tabs);
  definePreferenceWrites();
  completeAnswers({
    muscles_schedule: { toggle() {} },
    equipment_group: { toggle() {} },
  });
  const plan = await import('../src/training/plan');
  const { dayOfExercises, exercisesStore } = await import('../src/training/session/day');
  const { change } = await import('../src/training/session/session');
  const { note } = await import('../src/training/session/steps');
  plan.createDayStores();
  plan.createFormatStore();
  followAnswers({ arrived: () => plan.downloadDay('pref_toggle') });
  const nothing = app.createStore<Exercise>({ record: 'Exercise_Info' });
  /** The exercises of the viewed day, none until they are here. Each download puts them into a store of its own. */
  const exercises = new Proxy({} as Store<Exercise>, {
    get(_, name) {
      const store = dayOfExercises() === user.day ? exercisesStore()! : nothing;
      const member = store[name as keyof Store<Exercise>];
      return typeof member === 'function' ? member.bind(store) : member;
    },
  });
  log.startFoodStores();
  const foods = foodLog()!;

  /** Goes to another day, or comes back to the same one: that is empty until it has come as others have left it. */
  function changeDay(day: string): void {
    if (day === user.day) exercisesStore()!.replaceAll();
    user.day = day;
    app.setViewedDay(day);
    fillTrainingOffline();
    log.leaveLog();
    plan.downloadDay('change_day');
    void downloadFoodLog();
  }

  const fillTrainingOffline = () => void (plan.readStoredDay(user.day) && fillTraining());
  const fillTraining = () => change(note({ was_day_shown: true }));

  const downloadFoodLog = async () => void (await log.fetchFoodLog());

  app.bind({
    plan,
    nutrition: {
      downloadDay: downloadFoodLog,
      downloadAfterMeal: downloadFoodLog,
      downloadAhead: downloadFoodLog,
    },
    workout: {
      fillTraining,
      isTrainingOpen: () => true,
      coverForDownload() {},
      followDay() {},
      refreshList() {},
      fillCards() {},
      takeInLocation() {},
      showNewPlan: async () => {},
      tellPlanRefused: async () => {},
      tellNotLoaded() {},
      tellDownloadFailed: () => app.whenServerIsWell(plan.refreshDay),
    },
    preferences: { setPreference() {} },
    timers: { takeInRating: async () => {} },
    account: { offerLoginAgain: async () => {} },
    exercises: {
      addPictureNames() {},
      showReplacement: async () => {},
      downloadExclusions: async () => {},
    },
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
  // As the training screen does it: today's workout is there before the server has answered.
  if (user.day === current_day) fillTrainingOffline();
  fillWithViewedDay({ download: () => QVApp.plan.downloadDay(), fillOffline: fillTrainingOffline }, true);
  void downloadFoodLog();
  return {
    ...app,
    plan,
    exercises,
    foods,
    isFoodLogHere: log.isLogHere,
    changeDay,
    sendChange,
    sendEatenMeal,
  };
}
