import { QVApp } from '../../app';
import { Container, find, List, the, viewport } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { change, session } from '../session/session';
import { note } from '../session/steps';
import { finishEditing } from './sets/set_editor';
import { fillTraining } from './training_fill';
import { buildTrainingScreen } from './training_screen';

/** The old screen goes in two steps, so that neither holds up the phone for long. */
const step = 50;

/** Builds the whole training screen anew. */
export function rebuildTrainingScreen(): void {
  if (session.dont_create_exercises) return;
  finishEditing();
  change(note({ dont_create_exercises: true }));
  the('training_carousel').clearListeners();
  the('exercises_carousel').clearListeners();
  after(step, () => {
    find('exercises_carousel', Container)?.destroy();
    after(step, rebuild);
  });
}

function rebuild(): void {
  change(note({ dont_create_exercises: false }));
  viewport.removeAll({ docked: true });
  QVApp.ui.prepareMainView();
  buildTrainingScreen();
  fillTraining('refill');
  the('training_menu', List).refresh();
}
