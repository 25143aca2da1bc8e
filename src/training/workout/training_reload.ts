import { QVApp } from '../../app';
import { Container, find, List, viewport } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { change, session } from '../session/session';
import { note } from '../session/steps';
import { finishEditing } from './sets/set_editor';

/** The old screen goes in two steps, so that neither holds up the phone for long. */
const step = 50;

/** Builds the whole training screen anew: "hard" with the day from the server, else with the stored one. */
export function reloadTrainingInterface(type?: string, sub_type = '', feeling_value = ''): void {
  if (session.dont_create_exercises) return;
  finishEditing();
  change(note({ dont_create_exercises: true }));
  find('training_carousel')?.clearListeners();
  find('exercises_carousel')?.clearListeners();
  after(step, () => {
    find('exercises_carousel', Container)?.destroy();
    after(step, () => rebuild(type, sub_type, feeling_value));
  });
}

function rebuild(type: string | undefined, sub_type: string, feeling_value: string): void {
  change(note({ dont_create_exercises: false }));
  viewport.removeAll({ docked: true });
  QVApp.ui.loadCommonElements();
  QVApp.workout.loadTrainingInterface();
  if (type === 'hard') QVApp.plan.downloadTrainingData(sub_type, feeling_value);
  else QVApp.workout.fillTrainingCard('soft');
  find('training_menu', List)?.refresh();
}
