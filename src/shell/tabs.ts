import { QVApp } from '../app';
import { findStore } from '../platform/data';

/** What the tabs lead to, and how it gives way to each other. */
export const tabs: Parameters<typeof QVApp.ui.defineTabs>[0] = {
  training: {
    prepare: async () => {},
    open() {
      QVApp.ui.noteExperience('training');
      if (!QVApp.workout.isTrainingOpen()) QVApp.ui.switchExperience('training', 'nutrition');
    },
  },
  nutrition: {
    prepare: () => QVApp.nutrition.prepareScreen(),
    open() {
      if (!QVApp.nutrition.isNutritionOpen()) QVApp.ui.switchExperience('nutrition', 'training');
    },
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
    prepare: () => QVApp.settings.prepareMenu(),
    open: () => QVApp.settings.openSettings(),
  },
  insights: {
    prepare: () => QVApp.notifications.prepareInsights(),
    open: () => QVApp.notifications.openInsights(),
  },

  closeOthers(tab) {
    if (tab !== 'insights') QVApp.notifications.closeInsights();
    // Hidden, too: what was changed elsewhere leads to a new plan with the next tab.
    if (tab !== 'settings' && QVApp.settings.areSettingsBuilt()) QVApp.settings.closeSettings();
    // The insights stand in the same panel: opened for another tab, it shows what belongs to that.
    QVApp.dashboard.closeDashboard();
  },
  closeNotice: () => QVApp.notifications.closeNotice(),

  createStores() {
    if (!findStore('fitness_tests_main')?.count()) {
      QVApp.fitness_tests.createDueTestStore();
      QVApp.settings.downloadSettings();
    }
    if (!findStore('notifications_list')) QVApp.notifications.createInsightStores();
  },
  downloadLater() {
    const { dashboard, net, notifications } = QVApp;
    net.downloadLater(() => notifications.downloadInsightsAtStart());
    net.downloadLater(() => notifications.downloadWaitingInsight());
    net.downloadLater(() => dashboard.prepareCharts());
  },
};
