import { exerciseOf } from '../training/session/day';
import { session } from '../training/session/session';
import './phone_block.css';
import { QVApp } from '../app';
import { app_horizontal_version } from '../common/device';
import * as stored from '../common/stored';
import { markup, richText } from '../platform/markup';
import { create, find, MessageBox, viewport } from '../platform/screen';
import { RestartableTask } from '../platform/tasks';
import type { TextEnd } from '../res';

/** These editions end the watch's app; the others only its present screen. */
const stops_app = app_horizontal_version === 'circuits' || app_horizontal_version === 'vornix';

let workout_phase = 'Apple Watch Running';

const release = new RestartableTask(watchReleasePhone);

/** Holds the phone while the workout goes on at the watch, or goes on holding it. */
export function watchBlockPhoneOperations(timeout_secs?: number | string): void {
  const seconds = timeout_secs === '0' ? 1 : Number(timeout_secs) || 60;
  if (!find('block_phone_mask')) showMask();
  stored.watch_block_phone.set(seconds);
  release.start(seconds * 1000);
}

/** Gives the phone back to the user. */
export function watchReleasePhone(): void {
  release.cancel();
  stored.watch_block_phone.forget();
  find('block_phone_mask')?.hide();
}

/** The watch has gone on, to an exercise or to the "Rest" after it. */
export function setNewWorkoutPhase(phase: string): void {
  workout_phase = phase;
  find('block_phone_mask_title')?.setContent(phase);
  void showExerciseVideo();
}

function showMask(): void {
  const words = (name: TextEnd<'workout_apple_watch_'>) => richText(`workout_apple_watch_${name}`);
  const way_out = words(stops_app ? 'can_step_interface' : 'can_skip_interface');
  const mask = create(MessageBox, {
    id: 'block_phone_mask',
    cls: 'phone_block',
    items: [
      { cls: 'phone_block_icon qv-icon-apple-watch' },
      { id: 'block_phone_mask_title', cls: 'phone_block_title', content: workout_phase },
      { id: 'video_content_mask' },
      {
        id: 'blocking_phone_explanation',
        content: markup`${words('blocking_notice')}<br>${way_out}<br>${words('blocking_notice_conclusion')}`,
      },
    ],
    buttons: [
      {
        type: 'button',
        id: 'stop_blocking_phone',
        item_id: 'stop',
        cls: 'action',
        icon: 'ion-power',
        text: richText(stops_app ? 'buttons_stop_watch_app' : 'buttons_skip_watch_screen'),
      },
    ],
  });
  mask.onClose(button => {
    if (button === 'stop') watchkit.sendCommandToWatch('stop_watch');
    watchReleasePhone();
  });
  viewport.add(mask);
  void showExerciseVideo();
}

/** Shows how the exercise in front is done, as far as it has a video, but not while the user rests. */
export async function showExerciseVideo(): Promise<void> {
  const exercise = exerciseOf(session.in_front);
  const address = exercise && (await QVApp.exercises.videoAddress(exercise.get('ex_id')));
  const area = find('video_content_mask');
  if (!address || workout_phase === 'Rest') return area?.hide();
  area?.setContent(
    markup`<video class="exercise_video_sheet" src="${address}" autoplay muted loop playsinline>${richText('ex_info_video_unsupported')}</video>`,
  );
  area?.show();
}
