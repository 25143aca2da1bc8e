import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { MediaFolders } from '../protocol';
import { makeTrack } from './tracks';

interface Media {
  status: number;
  body: string | Buffer;
  type?: string;
}

const pictures = 'public/resources/images';
const missing: Media = { status: 404, body: 'Not found' };

/** Pictures that notices show, by what the media server calls them. */
const icons: Record<string, string> = {
  app_icon: 'system_icons/app_icon',
  checkmark: 'system_icons/dialog/check',
  muscle_map_female: 'visualizations/settings/gender_female',
  muscle_map_male: 'visualizations/settings/gender_male',
};

const folders: { [Folder in keyof MediaFolders]: (name: string) => Media } = {
  'Videos/AndroidExport': film,
  'Videos/Android': film,
  'Images/exercises': exercisePicture,
  'Images/exercises/tiny': exercisePicture,
  'Images/meals': name => found(`${pictures}/nutrition/meals/${name}.jpg`, 'image/jpeg'),
  'Images/icons/mobile': name => found(`${pictures}/${icons[name]}.png`, 'image/png'),
  // Browsers go by the type and not by the address.
  'Audio/Music': name => sound(makeTrack(name)),
};

const films = join(import.meta.dirname, 'media/exercises');
const filmOf = (ex_id: string) => join(films, `${ex_id}.mp4`);
const filmed = new Set(readdirSync(films));

const pictured = new Set(readdirSync(`${pictures}/exercises/square`));

/** Whether there is a picture of an exercise. */
export const hasPicture = (ex_id: number): boolean => pictured.has(`${ex_id}.jpg`);

/** Whether there is a film of an exercise. */
export const hasFilm = (ex_id: number): boolean => filmed.has(`${ex_id}.mp4`);

/** A file of the media server, or a 404. */
export function readMedia(pathname: string): Media {
  const [, folder = '', name = ''] = /^\/(.+)\/([\w-]+)\.\w+$/.exec(pathname) ?? [];
  return Object.hasOwn(folders, folder) ? folders[folder as keyof MediaFolders](name) : missing;
}

function film(ex_id: string): Media {
  return found(filmOf(ex_id), 'video/mp4');
}

function exercisePicture(name: string): Media {
  return found(`${pictures}/exercises/square/${name}.jpg`, 'image/jpeg');
}

function sound(body: Buffer | undefined): Media {
  return body ? { status: 200, body, type: 'audio/wav' } : missing;
}

function found(file: string, type: string): Media {
  try {
    return { status: 200, body: readFileSync(file), type };
  } catch {
    return missing;
  }
}
