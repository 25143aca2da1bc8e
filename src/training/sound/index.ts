import * as stored from '../../common/stored';
import { downloadWhenIdle } from '../../platform/idle';
import { LateCode } from '../../platform/late_code';
import { type Description, later } from '../../platform/screen';

const music_table = new LateCode(() => import('./music_table'));
const music = new LateCode(() => import('./music'));
const voice = new LateCode(() => import('./voice'));

/** Fetches the table of tracks, which counts from the next playlist on. */
export function downloadTracks(): void {
  downloadWhenIdle(music_table.whenThere.downloadTracks);
}

/** Music from now on, where the user wants it; once, however often that is asked for. */
export function startMusic(source?: 'launch'): void {
  if (stored.music_enabled.isOn()) music.whenThere.startMusic(source);
}

export const { stopMusic } = music.whenThere;

/** The kinds of music to choose from, for the "settings" or for the music's own "controls". */
export function musicGenres(type: 'settings' | 'controls'): Description {
  return later(() => import('./music_genres').then(genres => genres.musicGenres(type)), {
    id: `music_genres_${type}`,
  });
}

/** A timer counts from now on, of which the user may want to hear. */
export function wakeVoice(): void {
  if (stored.voice_guidance_enabled.isOn()) void voice.bring();
}

/** Asked at each second of a timer: says what comes next when the time left is just enough for it. */
export function sayWhatIsNext(cue: string, seconds_left: number): void {
  voice.there?.playCountdown(cue, seconds_left);
}

/** Silences what is being said, and gives the sound back to the music. */
export function stopVoice(): void {
  voice.there?.stopVoice();
}

export const { praise } = voice.whenThere;
