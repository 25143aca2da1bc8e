import { QVApp } from '../../../app';
import { LateCode } from '../../../platform/late_code';
import { find, later } from '../../../platform/screen';
import { exerciseOf } from '../../session/day';

const contents_id = 'ex_info_contents';
const contents = new LateCode(() => import('./information_page'));

/** Shows an exercise of the day on the information page, which the user reaches from its card. */
export function showInformation(ex_ord: number): void {
  const page = QVApp.workout.informationPage();
  const exercise = exerciseOf(ex_ord)?.data();
  if (!page || !exercise) return;
  // First of all: once something has changed, it would have the whole page measured.
  page.scrollTo({ top: 0 });
  page.own.ex_id = exercise.ex_id;
  page.own.ex_ord = ex_ord;
  QVApp.workout.nameInformation(exercise.ex_name);
  if (QVApp.workout.isInformationInFront()) QVApp.workout.showBarOfPage();
  if (find(contents_id)) contents.whenThere.fillInformation();
  else page.add(later(() => contents.load().then(made => made.informationPage()), { id: contents_id }));
}

/** The user has left the page: its video stops and rewinds. */
export function stopVideo(): void {
  const video = document.getElementById('exercise_video');
  if (video instanceof HTMLVideoElement && (!video.paused || video.currentTime > 0)) {
    video.pause();
    video.load();
  }
  const player = find('video_content');
  if (!player || player.isHidden) return;
  player.hide();
  find('video_play_button')?.show();
}

/** Empties the page, so that nobody takes it for one of another day's exercises. */
export function clearInformation(): void {
  find(contents_id)?.destroy();
}
