/*
 * Starts the music for the user and draws what controls it: a floating button and a sheet with the
 * current genre, pause, skip and the choice of genre. What is played is decided in `music_player`,
 * and nothing about it is kept here. Taps call the player, the player reports through
 * `music_changes`, and `showState` then draws button and sheet anew from the player's current
 * values.
 */
import './music.css';
import { QVApp } from '../../app';
import { back_rank } from '../../common/screen/back_rank';
import { questionHeading } from '../../common/screen/questions';
import { markup, richText } from '../../platform/markup';
import {
  type Button,
  type Component,
  type Description,
  double_tap,
  find,
  isMasked,
  mask,
  unmask,
  viewport,
} from '../../platform/screen';
import { text } from '../../res';
import { musicGenres, playedGenre } from './music_genres';
import {
  is_music_offline,
  is_music_set_up,
  isMusicPaused,
  music_changes,
  pauseMusic,
  playNextTrack,
  resumeMusic,
  setUpMusic,
} from './music_player';

export { stopMusic } from './music_player';

/** So long a second tap would skip a track that nobody has heard yet. */
const between_skips = 2000;

/** Bars that move while there is music */
const level = markup`<span class="music_level" aria-hidden="true"><i></i><i></i><i></i><i></i></span>`;

/** Sets the music up, once, and plays it unless it was paused today. The "launch" of the app loads nothing paused. */
export function startMusic(source?: 'launch'): void {
  // Without this, a repeated call would cut off the current track and shuffle a new playlist.
  if (is_music_set_up) return;
  // Followed before the setup, so that the change which `setUpMusic` reports at its end already
  // brings up the button.
  void music_changes.follow(showState);
  // At launch with music paused, only the playlist is made. In other cases the track is loaded
  // even if paused, but the player's `loaded` won't start it then.
  setUpMusic(source !== 'launch' || !isMusicPaused());
}

/** Lets button and controls follow what is played. */
function showState(): void {
  // Runs at every change, so the button is added only if it isn't there yet, and removed once the
  // music has been stopped.
  if (!is_music_set_up) find('music_affordance')?.destroy();
  else if (!find('music_affordance')) viewport.add(musicButton());
  viewport.toggleClass('has_music_button', is_music_set_up);
  const is_silent = isMusicPaused() || is_music_offline;
  find('music_affordance')?.toggleClass('strikethrough', is_silent);
  showPauseButton();
  find('music_played')?.setContent(markup`${playedGenre()}${level}`);
  find('music_played')?.toggleClass('music_silent', is_silent);
  const controls = find('music_controls');
  // Stops when the sheet is closed or its mask already fits the connection, so that repeated
  // changes don't mask the controls twice.
  if (!controls || is_music_offline === isMasked(controls)) return;
  if (is_music_offline) mask(controls, noConnection(), 10);
  else unmask(controls);
}

function noConnection() {
  return markup`<div class="music_offline" role="alert"><span class="qv-icon-no-wifi" aria-hidden="true"></span><p>${richText('error_music_no_connection')}</p></div>`;
}

/** Floats over every screen for as long as there is music. */
function musicButton(): Description {
  return {
    type: 'button.ripple',
    id: 'music_affordance',
    cls: 'music_affordance',
    laid_over: true,
    content: markup`<span class="disc ion-ios-musical-notes" role="img" aria-label="${text('settings_header_music')}"></span>`,
    handler: () => {
      showMusicControls();
      QVApp.net.reportUsage('audio', 'show_music_controls');
    },
  };
}

function showMusicControls(): void {
  const sheet = viewport.add({
    type: 'sheet.fullscreen',
    id: 'music_controls_sheet',
    back: { rank: back_rank.music, go: (sheet: Component) => sheet.hide() },
    z: 400,
    show_motion: { kind: 'slide', edge: 'left' },
    hide_motion: { kind: 'slide', edge: 'left' },
    items: [
      QVApp.ui.sheetBar('music_controls_sheet', richText('settings_header_music')),
      {
        id: 'music_controls',
        flex: 1,
        scroll: 'vertical',
        items: [trackControls(), questionHeading(richText('settings_header_genre')), musicGenres('controls')],
      },
    ],
  });
  // The genre line and the pause button are created empty. They are filled here, as the next
  // change of the music may be long in coming.
  sheet.show();
  showState();
}

function trackControls(): Description {
  return {
    id: 'music_track_controls',
    cls: 'music_track_controls',
    items: [
      { id: 'music_played', cls: 'music_played' },
      {
        type: 'button.ripple',
        id: 'music_track_pause',
        content: '',
        disabled_class: '',
        // The pause blocks a double tap, whose second half would at once undo the first.
        handler: (button: Button) => {
          button.disableFor(double_tap.time);
          if (isMusicPaused()) resumeMusic();
          else pauseMusic();
        },
      },
      {
        type: 'button.ripple',
        id: 'music_track_skip',
        content: markup`<span class="ion-fast-forward" role="img" aria-label="${text('buttons_skip')}"></span>`,
        // Called without an argument, so it moves on one place, and from the last track back to
        // the first. While the music is paused the next track is loaded but stays silent.
        handler: (button: Button) => {
          button.disableFor(between_skips);
          playNextTrack();
        },
      },
    ],
  };
}

/** The button shows what it does next. */
function showPauseButton(): void {
  // Missing while the controls are closed, although `showState` calls this at every change.
  const button = find('music_track_pause');
  button?.setContent(
    markup`<span class="${isMusicPaused() ? 'ion-play' : 'ion-pause'}" aria-hidden="true"></span>`,
  );
  // Screen readers have a name of their own for these signs, in every language.
  button?.element.setAttribute('aria-label', isMusicPaused() ? '\u25B6' : '\u23F8');
}
