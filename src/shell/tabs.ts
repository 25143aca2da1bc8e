import { QVApp } from '../app';
import { findStore } from '../platform/data';
import { downloadWhenIdle } from '../platform/idle';
import { richText } from '../platform/markup';
import { switchExperience } from './experience_switch';
import { floating_buttons } from './floating_buttons';

/** What the tabs lead to, and how it gives way to each other. */
export const tabs: Parameters<typeof QVApp.ui.defineTabs>[0] = {
  training: {
    open() {
      QVApp.ui.noteExperience('training');
      if (!QVApp.workout.isTrainingOpen()) switchExperience('training', 'nutrition');
    },
    openToday: () => QVApp.workout.openToday(),
  },
  nutrition: {
    prepare: () => QVApp.nutrition.prepareScreen(),
    title: () => richText('nutrition_menu_today'),
    open() {
      if (QVApp.nutrition.isNutritionOpen()) QVApp.nutrition.refreshDay();
      else switchExperience('nutrition', 'training');
    },
    openToday: () => QVApp.workout.openToday(),
  },
  dashboard: {
    needs_connection: true,
    prepare: () => QVApp.dashboard.preparePanel(),
    open() {
      QVApp.ui.noteExperience('dashboard');
      QVApp.dashboard.openDashboard();
    },
  },
  settings: {
    needs_connection: true,
    prepare: () => QVApp.settings.prepareSettings(),
    open: () => QVApp.settings.openSettings(),
  },
  insights: {
    prepare: () => QVApp.notifications.prepareInsights(),
    open: () => QVApp.notifications.openInsights(),
  },

  closeOthers(tab) {
    if (tab !== 'insights') QVApp.notifications.closeInsights();
    // Hidden settings close, too: what was changed elsewhere then leads to a new plan with the next tab.
    if (tab !== 'settings' && QVApp.settings.areSettingsBuilt()) QVApp.settings.closeSettings();
    // The insights stand in the same panel: opened for another tab, it shows what belongs to that.
    QVApp.dashboard.closeDashboard();
  },
  closeNotice: () => QVApp.notifications.closeNotice(),

  changeDay: way => QVApp.workout.changeDay(way),
  floating_buttons,

  createStores() {
    if (!findStore('fitness_tests_main')?.count()) {
      QVApp.fitness_tests.createDueTestStore();
      QVApp.settings.downloadSettings();
    }
    if (!findStore('notifications_list')) QVApp.notifications.createInsightStores();
  },
  downloadRest() {
    const { dashboard, notifications, nutrition } = QVApp;
    downloadWhenIdle(() => nutrition.downloadAhead());
    downloadWhenIdle(() => notifications.downloadInsightsAtStart());
    downloadWhenIdle(() => notifications.downloadWaitingInsight());
    downloadWhenIdle(() => dashboard.prepareCharts());
  },
};
