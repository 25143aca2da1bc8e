import './information_video.css';
import { QVApp } from '../../../app';
import { type Description, find } from '../../../platform/screen';
import { exerciseVideo } from './exercise_video';

/** The place of the exercise's video. */
export function videoArea(): Description {
  return {
    id: 'video_container',
    items: [
      { type: 'button', id: 'video_play_button', content: '', handler: playVideo },
      { id: 'video_content', hidden: true },
    ],
  };
}

/** Puts the video of an exercise in place, or why there is none. It plays at a tap. Tells where it is. */
export function showVideo(ex_id: number, can_play = true): string | undefined {
  const video = exerciseVideo(ex_id, can_play);
  const play_button = find('video_play_button');
  const player = find('video_content');
  if (!video || !play_button || !player) return undefined;
  play_button.setContent(video.display_html);
  play_button.show();
  player.hide();
  player.setContent(video.video_html);
  player.query<HTMLVideoElement>('video')?.pause();
  return video.url;
}

function playVideo(): void {
  const { ex_id } = QVApp.workout.informationPage()!.own;
  // The connection may have come back.
  const url = showVideo(ex_id);
  if (!url || url.startsWith('NO_')) return;
  const play_button = find('video_play_button')!;
  const player = find('video_content')!;
  const video = player.query<HTMLVideoElement>('video')!;
  const showControls = () => {
    video.controls = true;
  };
  // They would lie over the figure: a tap on it brings them.
  video.addEventListener('click', showControls, { once: true });
  video.src = url;
  const is_focused = play_button.element === document.activeElement;
  const is_by_keys = play_button.element.matches(':focus-visible');
  play_button.hide();
  player.show();
  if (is_by_keys) {
    showControls();
    video.focus();
  }
  video.play().catch(({ name }: Error) => {
    // What the browser refuses to start by itself can be started with the player's own controls.
    showControls();
    const is_there = player.query('video') === video;
    if (name !== 'NotSupportedError' || !is_there) return;
    showVideo(ex_id, false);
    // It says why.
    if (is_focused) play_button.element.focus();
  });
}
