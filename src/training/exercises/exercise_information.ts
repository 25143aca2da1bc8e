import { exercise_card_protocol_focused } from '../../common/flags';
import './exercise_information.css';
import { QVApp } from '../../app';
import { notBuilt } from '../../platform/not_built';
import { type Description, find } from '../../platform/screen';

/** Shows an exercise of the day on the information page, which the user reaches from its card. */
export function showExerciseContent(ex_ord: number): void {
  const page = QVApp.workout.informationPage();
  const exercise = QVApp.workout.exerciseOf(ex_ord)?.data();
  const video = exercise && QVApp.workout.getVideoObject(exercise.ex_id, true);
  if (!page || !exercise || !video) return;
  // First of all: once something has changed, it would have the whole page measured.
  page.scrollTo({ top: 0 });
  Object.assign(page.own, { ex_id: exercise.ex_id, ex_ord });
  if (!find('ex_info_contents')) page.add(informationContents());
  find('ex_info_contents')!.classes = ['ex_info_contents', exercise.ex_phase_class];
  find('exercise_name_header')?.setContent(exercise.ex_name);
  showVideo(video);
  titleBar(exercise.ex_name);
  if (exercise_card_protocol_focused) QVApp.workout.fillInformationSets(ex_ord);
  notBuilt('showExerciseContent: performance, impact, instructions, remove and replace');
}

function informationContents(): Description {
  return {
    id: 'ex_info_contents',
    items: [
      { id: 'exercise_name_header' },
      exercise_card_protocol_focused && QVApp.workout.setsHolder(),
      {
        id: 'video_container',
        items: [
          { type: 'button', id: 'video_play_button', content: '', handler: playVideo },
          { id: 'video_content', hidden: true },
        ],
      },
    ],
  };
}

/** The floating bar names the exercise while its page is in front. */
function titleBar(ex_name: string): void {
  if (!QVApp.workout.isInformationInFront() || exercise_card_protocol_focused) return;
  QVApp.ui.modifyFloatingBackButton({ hidden: false, title: ex_name });
}

type Video = NonNullable<ReturnType<typeof QVApp.workout.getVideoObject>>;

/** Puts a video in place, or why there is none. It plays at a tap. */
function showVideo({ url, display_html, video_html }: Video): void {
  const play_button = find('video_play_button')!;
  const player = find('video_content')!;
  play_button.own.video_url = url;
  play_button.setContent(display_html);
  play_button.show();
  player.hide();
  player.setContent(video_html);
  player.query<HTMLVideoElement>('video')?.pause();
}

function playVideo(): void {
  const ex_id = QVApp.workout.informationPage()?.own.ex_id;
  // The connection may have come back.
  const shown = QVApp.workout.getVideoObject(ex_id, true);
  if (shown) showVideo(shown);
  if (!shown || shown.url.startsWith('NO_')) return;
  const player = find('video_content')!;
  const video = player.query<HTMLVideoElement>('video')!;
  video.src = shown.url;
  find('video_play_button')!.hide();
  player.show();
  video.play().catch(({ name }: Error) => {
    // What the browser refuses to start by itself can be started with the player's own controls.
    const is_missing = name === 'NotSupportedError' && find('video_play_button')?.own.video_url === shown.url;
    const reason = is_missing && QVApp.workout.getVideoObject(ex_id, false);
    if (reason) showVideo(reason);
  });
}

/** The user has left the page: its video stops and rewinds. */
export function stopVideo(): void {
  const video = document.getElementById('exercise_video');
  if (video instanceof HTMLVideoElement) {
    video.pause();
    video.load();
  }
  const player = find('video_content');
  if (!player || player.isHidden) return;
  player.hide();
  find('video_play_button')?.show();
}

/** Empties the page, so that nobody takes it for one of another day's exercises. */
export function clearExerciseContent(): void {
  find('ex_info_contents')?.destroy();
}
