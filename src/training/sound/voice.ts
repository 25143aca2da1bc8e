import { current_lang } from '../../common/device';
import * as stored from '../../common/stored';
import { audio } from '../../platform/phone/audio';
import { after, type Task } from '../../platform/tasks';
import { duckMusic, isMusicPlaying, stopMusic } from './music_player';
import { clip_lengths, clips_by_occasion } from './voice_clips';

const between_clips = 50;

/** What is being said at the end of a timer. */
let cue: { clips: string[]; pending: Task[] } | undefined;

/** Asked at each second of a timer: says what comes next when the time left is just enough for it. */
export function playCountdown(type: string, time_left: number): void {
  if (!type || cue || !stored.voice_guidance_enabled.isOn()) return;
  const clips = [clips_by_occasion[type] ?? type, 'countdown'];
  const lengths = clips.map(clip => clip_lengths[current_lang]?.[clip]);
  const [first = 0, second = 0] = lengths;
  const spare = time_left * 1000 - first - second;
  if (!first || spare < 0 || spare >= 1000) return;
  takeFocus();
  const started = { clips, pending: [] as Task[] };
  cue = started;
  for (const [place, clip] of clips.entries()) {
    audio.preload(clip, clipFile(clip), () => {
      if (cue !== started) return;
      const delay = place === 0 ? 0 : first + between_clips;
      started.pending.push(after(delay, () => audio.play(clip)));
    });
  }
}

/** Silences what is being said, and gives the sound back to the music. */
export function stopVoice(): void {
  if (!cue) return;
  for (const task of cue.pending) task.cancel();
  for (const clip of cue.clips) audio.unload(clip);
  cue = undefined;
  duckMusic(false);
  if (!isMusicPlaying()) audio.focus('none');
}

/** Praises a user whose workout is done. The music ends with that, or without a voice at once. */
export function praise(): void {
  if (!stored.voice_guidance_enabled.isOn()) return stopMusic();
  const clip = 'great_work';
  const end = () => {
    audio.unload(clip);
    stopMusic();
    // What is played later today is as loud as ever.
    duckMusic(false);
  };
  takeFocus();
  audio.preload(clip, clipFile(clip), () => audio.play(clip, { failed: end, completed: end }), end);
}

function clipFile(clip: string): string {
  return `resources/audio/${clip}.aac`;
}

function takeFocus(): void {
  audio.focus('voice');
  duckMusic(true);
}
