/*
 * Offers a fixed list of music genres as a radio choice and saves the one picked to the account.
 */
import { QVApp } from '../../app';
import { radioChoice } from '../../common/radio_choice';
import { notBuilt } from '../../platform/not_built';
import type { Description } from '../../platform/screen';
import { readStored } from '../../platform/storage';

/**
 * Each value is also part of text keys, the saved setting and the usage event: "rock" needs the
 * texts settings_music_genres_rock and settings_music_genres_rock_desc.
 */
const genres = [
  { value: 'electronic', icon: 'qv-icon-equalizer' },
  { value: 'rock', icon: 'qv-icon-rock-hand' },
  { value: 'uplifting', icon: 'ion-sunny' },
] as const;

/** The kinds of music, for the "settings" or for the music's own "controls". */
export function loadMusicGenres(type: 'settings' | 'controls'): Description {
  const options = genres.map(genre => ({
    ...genre,
    label: `settings_music_genres_${genre.value}`,
    note: `settings_music_genres_${genre.value}_desc`,
  }));
  const chosen = readStored('music_genre') ?? undefined;
  return radioChoice(`music_genres_${type}`, chosen, options, genre => {
    QVApp.account.saveAccountSetting('music_genre', genre);
    notBuilt('music that goes on in the new genre');
    QVApp.net.storeSQMData('audio', `select_genre_${genre}`);
  });
}
