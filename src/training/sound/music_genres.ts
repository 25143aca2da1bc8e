import { QVApp } from '../../app';
import { type Choice, radioChoice } from '../../common/screen/radio_choice';
import * as stored from '../../common/stored';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Description, type Field, find, mask, unmask } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { is_music_set_up, setUpMusic } from './music_player';

const genres = [
  { value: 'electronic', icon: 'qv-icon-equalizer' },
  { value: 'rock', icon: 'qv-icon-rock-hand' },
  { value: 'uplifting', icon: 'ion-sunny' },
] as const;

/** A new playlist has begun by then; the next choice would only cut it off. */
const choice_pause = 2000;

/** Sign and name of the kind of music that is played. */
export function playedGenre(): Markup {
  const { value, icon } = genres.find(({ value }) => value === stored.music_genre.get()) ?? genres[1];
  return markup`<span class="music_sign ${icon}" aria-hidden="true"></span><b>${richText(`settings_music_genres_${value}`)}</b>`;
}

/** The kinds of music, for the "settings" or for the music's own "controls". */
export function musicGenres(type: 'settings' | 'controls'): Description {
  const options = genres.map(
    ({ value, icon }): Choice<typeof value> => ({
      value,
      icon,
      id: `music_genres_${value}_${type}`,
      label: `settings_music_genres_${value}`,
      note: `settings_music_genres_${value}_desc`,
    }),
  );
  const chosen = stored.music_genre.get();
  return radioChoice(`music_genres_${type}`, chosen, options, genre => {
    pauseChoice(type);
    QVApp.account.saveAccountSetting('music_genre', genre);
    // From the first track of another playlist.
    if (is_music_set_up) {
      stored.playlist_location_date.forget();
      setUpMusic();
    }
    QVApp.net.reportUsage('audio', `select_genre_${genre}`);
    if (type === 'controls') showInSettings(genre);
  });
}

function pauseChoice(type: 'settings' | 'controls'): void {
  const list = () => find(`music_genres_${type}`);
  const covered = list();
  if (!covered) return;
  mask(covered);
  after(choice_pause, () => {
    if (list() === covered) unmask(covered);
  });
}

/** The settings may lie beneath the controls. */
function showInSettings(genre: string): void {
  const option = find(`music_genres_${genre}_settings`) as Field<boolean> | undefined;
  option?.silently(() => option.setValue(true));
}
