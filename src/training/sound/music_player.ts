import { QVApp } from '../../app';
import { mediaAddress } from '../../common/server/media';
import * as stored from '../../common/stored';
import { Followed, onceMore } from '../../platform/followed';
import { audio } from '../../platform/phone/audio';
import { RestartableTask } from '../../platform/tasks';

const stream = 'music';
const retry_delay = 3000;
/** A load may take so long before it is asked whether there is a connection. */
const patience = 4000;
const quiet = 0.1;

let playlist: string[] = [];
let track: 'none' | 'loading' | 'loaded' | 'playing' = 'none';
let is_ducked = false;

/** There is a playlist, whether it sounds or not. */
export let is_music_set_up = false;

/** The music server can't be reached, and neither can anybody else. */
export let is_music_offline = false;

/** How often something about what is played has changed. */
export const music_changes = new Followed(0);

const check_connection = new RestartableTask(() => {
  is_music_offline = !QVApp.net.isOnline();
  music_changes.change(onceMore);
}, patience);

const play_again = new RestartableTask(() => playNextTrack(true), retry_delay);

export function isMusicPlaying(): boolean {
  return track === 'playing';
}

/** The user wants no music for the rest of the day. */
export function isMusicPaused(): boolean {
  return stored.music_paused.isToday();
}

/**
 * Makes a playlist of the user's genre, which goes on at the place that the day's last one had come to, and plays it
 * unless that is unwanted.
 */
export function setUpMusic(plays = true): void {
  endTrack();
  is_music_set_up = true;
  playlist = shuffleArray([...tracksOf(stored.music_genre.get() ?? 'rock')]);
  if (!stored.playlist_location_date.isToday()) {
    stored.playlist_location_date.setToday();
    stored.playlist_location.set(0);
  }
  if (plays) playMusic();
  music_changes.change(onceMore);
}

function tracksOf(genre: string): string[] {
  const [table] = Object(QVApp.net.decodeReply(stored.music_available_files.get() ?? ''));
  const tracks: unknown = Object(table)[genre];
  return Array.isArray(tracks) ? tracks.map(String) : [];
}

function playMusic(): void {
  const file = playlist[stored.playlist_location.get() ?? 0] ?? playlist[0];
  if (!file) return;
  audio.focus('music');
  check_connection.start();
  track = 'loading';
  audio.preload(stream, mediaAddress(`Audio/Music/${encodeURIComponent(file)}.aac`), loaded, failed);
}

function loaded(): void {
  track = 'loaded';
  noteOnline();
  audio.setVolume(stream, is_ducked ? quiet : 1);
  if (is_music_set_up && !isMusicPaused()) startTrack(false);
}

function startTrack(resume: boolean): void {
  audio.play(stream, { started, failed, completed: () => playNextTrack(), interrupted, resume });
}

function started(): void {
  track = 'playing';
  stored.music_paused.forget();
  noteOnline();
}

/** After a call, or a pause on the lock screen, the button offers to play on. */
function interrupted(): void {
  track = 'loaded';
  stored.music_paused.setToday();
  music_changes.change(onceMore);
}

function noteOnline(): void {
  check_connection.cancel();
  is_music_offline = false;
  music_changes.change(onceMore);
}

function failed(): void {
  track = 'none';
  audio.focus('none');
  play_again.start();
  check_connection.start(0);
}

/** Goes on to the next track, or plays the same one again. */
export function playNextTrack(replay = false): void {
  if (!stored.music_enabled.isOn()) return;
  endTrack();
  const place = (stored.playlist_location.get() ?? 0) + (replay ? 0 : 1);
  stored.playlist_location.set(playlist[place] ? place : 0);
  playMusic();
}

/** No music for the rest of the day, unless the user wants it back. */
export function pauseMusic(): void {
  stored.music_paused.setToday();
  audio.stop(stream);
  audio.focus('none');
  if (track === 'playing') track = 'loaded';
  music_changes.change(onceMore);
}

/** Music again, from where it was paused. */
export function resumeMusic(): void {
  stored.music_paused.forget();
  music_changes.change(onceMore);
  // What is being loaded plays by itself.
  if (track === 'loading' || track === 'playing') return;
  audio.focus('music');
  if (track === 'loaded') startTrack(true);
  else playMusic();
}

/** Ends the music: the next playlist begins with its first track. */
export function stopMusic(): void {
  endTrack();
  is_music_set_up = false;
  stored.playlist_location_date.forget();
  audio.focus('none');
  music_changes.change(onceMore);
}

function endTrack(): void {
  play_again.cancel();
  check_connection.cancel();
  audio.unload(stream);
  track = 'none';
}

/** Turns the music down while the voice speaks, and up again. */
export function duckMusic(is_down: boolean): void {
  is_ducked = is_down;
  audio.setVolume(stream, is_down ? quiet : 1);
}

/** Shuffles the list in place and gives it back; every order is equally likely. */
function shuffleArray<T>(list: T[]): T[] {
  for (let last = list.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [list[last], list[other]] = [list[other]!, list[last]!];
  }
  return list;
}
