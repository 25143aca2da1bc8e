import { QVApp } from '../../app';
import { Container, find, List, viewport } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { dont_create_exercises, setDontCreateExercises } from './exercise_cards';
import { leaveOpenSet } from './way_back';

/** The old screen goes in two steps, so that neither holds up the phone for long. */
const step = 50;

/** Builds the whole training screen anew: "hard" with the day from the server, else with the stored one. */
export function reloadTrainingInterface(type?: string, sub_type = '', feeling_value = ''): void {
  if (dont_create_exercises) return;
  leaveOpenSet();
  setDontCreateExercises(true);
  find('training_carousel')?.clearListeners();
  find('exercises_carousel')?.clearListeners();
  after(step, () => {
    find('exercises_carousel', Container)?.destroy();
    after(step, () => rebuild(type, sub_type, feeling_value));
  });
}

function rebuild(type: string | undefined, sub_type: string, feeling_value: string): void {
  setDontCreateExercises(false);
  viewport.removeAll({ docked: true });
  QVApp.ui.loadCommonElements();
  QVApp.workout.loadTrainingInterface();
  if (type === 'hard') QVApp.plan.downloadTrainingData(sub_type, feeling_value);
  else QVApp.workout.fillTrainingCard('soft');
  find('training_menu', List)?.refresh();
}
