import { QVApp } from '../../app';
import { after, now, type Task } from '../../platform/tasks';
import type { PreferenceChange } from '../../preferences';
import { is_check_shown } from '../session/session';

/** Several answers in a row lead to one download of the day. */
const day_delay = 2000;
let day_download: Task | undefined;

/** So long after an answer, in ms, the workout may still become another one. */
const in_time = 60_000;

/** What is answered before a workout changes it. */
export function followAnswers(): void {
  void QVApp.preferences.followAnswers({
    arrived(answer) {
      if (isAboutWaitingWorkout(answer)) renewDay(answer.type);
    },
  });
}

/** Also when the user has gone on before the reply came. */
function isAboutWaitingWorkout(answer: PreferenceChange): boolean {
  const { changes_workout } = QVApp.preferences.kindOf(answer);
  // A questionnaire fetches the day once it is over.
  if (answer.source_page || changes_workout === false || QVApp.ui.isAt('settings')) return false;
  return is_check_shown || (changes_workout === true && now() - answer.time < in_time);
}

function renewDay(type: string): void {
  day_download?.cancel();
  day_download = after(day_delay, () =>
    QVApp.plan.downloadDay(type === 'muscle_soreness' ? type : 'pref_toggle'),
  );
}
