import { QVApp } from '../../../app';
import { device_type } from '../../../common/device';
import { flags } from '../../../common/device/flags';
import { largePicture } from '../../../common/exercises/large_pictures';
import { mediaAddress } from '../../../common/server/media';
import { type Markup, markup, richText, trusted } from '../../../platform/markup';
import { exercisesStore } from '../../session/day';
import type { Phase } from '../../session/exercises';

/** The video of an exercise as its information page shows it. */
interface ExerciseVideo {
  /** Where it is, "NO_VIDEO" when there is none, or "NO_INTERNET" when it can't be had now. */
  url: string;
  /** What stands there until it plays: the exercise's picture, and a play icon or why there is none. */
  display_html: Markup;
  video_html: Markup;
}

/** Where the video of an exercise of the day is; undefined when it has none, or none can be had now. */
export function videoAddress(ex_id: number): string | undefined {
  const url = exerciseVideo(ex_id, true)?.url;
  return url?.startsWith('NO_') ? undefined : url;
}

/** The video of an exercise of the day; undefined when the day doesn't have the exercise. */
export function exerciseVideo(ex_id: number, show_video: boolean): ExerciseVideo | undefined {
  const exercise = exercisesStore()?.find('ex_id', ex_id)?.data();
  if (!exercise) return undefined;
  const width = playerWidth();
  // as high as the card's picture, whose place the film takes
  const height = (width * 4) / 3;
  const is_online = QVApp.net.isOnline();
  const can_play = exercise.video && is_online && show_video;
  const url = can_play
    ? mediaAddress(`Videos/AndroidExport/${ex_id}.mp4`)
    : exercise.video
      ? 'NO_INTERNET'
      : 'NO_VIDEO';
  const size = `width: ${width}px; height: ${height}px`;
  const still = largePicture(ex_id);
  const picture = markup`<img class="exercise_video_picture" style="${size}" src="${still}" alt="${exercise.ex_name}" decoding="async">`;
  const reason = exercise.video
    ? richText('ex_info_video_no_connection')
    : noVideoText(exercise.ex_name, exercise.ex_phase_class);
  return {
    url,
    display_html: can_play
      ? markup`${picture}<span class="disc exercise_video_icon ion-play" aria-hidden="true"></span><span class="exercise_video_play">${richText('ex_info_video_play')}</span>`
      : markup`${picture}<span class="exercise_video_text">${reason}</span>`,
    video_html: markup`<div id="exercise_video_div" style="${size}"><span id="no_wifi" class="qv-icon-no-wifi" aria-hidden="true" ${is_online && trusted('hidden')}></span><video id="exercise_video" aria-label="${exercise.ex_name}" style="${size}" poster="${still}" preload="none" muted loop playsinline></video></div>`,
  };
}

function playerWidth(): number {
  if (flags.exercise_card_protocol_focused) return 112;
  const width = device_type === 'Tablet' ? innerWidth * 0.27 : innerWidth;
  return ((width - 20) * 9) / 16;
}

function noVideoText(ex_name: string, ex_phase_class: Phase): Markup {
  const [before, after] = [richText('ex_info_video_coming_1'), richText('ex_info_video_coming_2')];
  if (flags.exercise_card_protocol_focused) return markup`${before}${after}`;
  // What is held still needs no video.
  return ex_phase_class === 'cool_down'
    ? markup`<b>${ex_name}</b> ${richText('workout_no_video_explanation_static')}`
    : markup`${before}<b>${ex_name}</b>${after}`;
}
