import { QVApp } from '../../app';
import * as stored from '../../common/stored';
import { loadOnce, withCode } from '../../platform/load_once';
import { untilThere } from '../../platform/missing_files';
import { type Description, later } from '../../platform/screen';

/** Fetches the table of tracks, which counts from the next playlist on. */
export function downloadTracks(): void {
  QVApp.net.downloadLater(() =>
    untilThere(() => import('./music_table')).then(table => table.downloadTracks()),
  );
}

const musicCode = loadOnce(() => import('./music'));

/** Music from now on, where the user wants it; once, however often that is asked for. */
export function startMusic(source?: string): void {
  if (stored.music_enabled.isOn()) withCode(musicCode, music => music.startMusic(source));
}

/** Ends the music until the next set. */
export function stopMusic(): void {
  withCode(musicCode, music => music.stopMusic());
}

/** The kinds of music to choose from, for the "settings" or for the music's own "controls". */
export function musicGenres(type: 'settings' | 'controls'): Description {
  return later(() => import('./music_genres').then(music => music.musicGenres(type)), {
    id: `music_genres_${type}`,
  });
}

/** What speaks, once a timer has counted for a user who wants that. */
let voice: typeof import('./voice') | undefined;

/** A timer counts from now on, of which the user may want to hear. */
export function wakeVoice(): void {
  if (voice || !stored.voice_guidance_enabled.isOn()) return;
  withCode(
    () => import('./voice'),
    loaded => {
      voice = loaded;
    },
  );
}

/** Asked at each second of a timer: says what comes next when the time left is just enough for it. */
export function sayWhatIsNext(cue: string, seconds_left: number): void {
  voice?.playCountdown(cue, seconds_left);
}

/** Silences what is being said, and gives the sound back to the music. */
export function stopVoice(): void {
  voice?.stopVoice();
}

/** Praises a user whose workout is done. The music ends with that. */
export function praise(): void {
  withCode(
    () => import('./voice'),
    ({ praise }) => praise(),
  );
}
