import { QVApp } from '../app';
import { viewed_day } from '../common/days';
import * as stored from '../common/stored';
import { findStore } from '../platform/data';

/** What is fetched anew, shown or told once the server has what the user did for their training. */
export const after_changes: Parameters<typeof QVApp.changes.followChanges>[0] = {
  exerciseExcluded() {
    // The list of exclusions then holds it, wherever it is shown.
    QVApp.exercises.downloadExclusions();
    void QVApp.notifications.downloadInsight({ type: 'exercise_exclusion_add' });
  },
  exerciseAdded() {
    // The store is there once the training screens were built in this run.
    if (findStore('exercises_store')) QVApp.plan.downloadDay('add_exercise');
  },
  exerciseReplaced: exercise => QVApp.exercises.showReplacement(exercise),
  replacementRefused: () => QVApp.exercises.tellReplacementRefused(),
  dayPlanned: (plan, reply) => QVApp.workout.showNewPlan(plan, reply),
  planRefused: plan => QVApp.workout.tellPlanRefused(plan),
  newsFound(day) {
    if (day === viewed_day) QVApp.plan.refreshDay();
  },
  workoutFinished() {
    void QVApp.notifications.downloadInsight({ text_explanation_key: 'completed_workout' });
    // The store is there once the nutrition screens were built in this run.
    if (findStore('food_log')) QVApp.nutrition.downloadDay();
    if (QVApp.health.are_days_held_back) void QVApp.health.syncHealthDays(true);
  },
  setRated: (rated, reply) => QVApp.timers.takeInRating(rated, reply),
};

export const around_link: Parameters<typeof QVApp.net.followLink>[0] = {
  loginEnded: () => QVApp.account.offerLoginAgain(),
  replayed() {
    if (stored.failuresOf('notifications_viewed_offline').get()) {
      void QVApp.notifications.sendInsightsSeen();
    }
  },
};
