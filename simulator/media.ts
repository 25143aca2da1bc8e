import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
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

const addresses: [RegExp, (name: string) => Media][] = [
  [/^\/Videos\/Android(?:Export)?\/(\d+)\.mp4$/, name => found(filmOf(name), 'video/mp4')],
  [
    /^\/Images\/exercises\/(?:tiny\/)?([\w-]+)\.jpg$/,
    name => found(`${pictures}/exercises/square/${name}.jpg`, 'image/jpeg'),
  ],
  [
    /^\/Images\/meals\/(meal_\d+)\.jpg$/,
    name => found(`${pictures}/nutrition/meals/${name}.jpg`, 'image/jpeg'),
  ],
  [/^\/Images\/icons\/mobile\/(\w+)\.png$/, name => found(`${pictures}/${icons[name]}.png`, 'image/png')],
  // Browsers go by the type and not by the address.
  [/^\/Audio\/Music\/(\w+)\.aac$/, name => sound(makeTrack(name))],
];

const filmOf = (ex_id: number | string) => join(import.meta.dirname, `media/exercises/${ex_id}.mp4`);

const pictured = new Set(readdirSync(`${pictures}/exercises/square`));

/** Whether there is a picture of an exercise. */
export const hasPicture = (ex_id: number): boolean => pictured.has(`${ex_id}.jpg`);

/** Whether there is a film of an exercise. */
export const hasFilm = (ex_id: number): boolean => existsSync(filmOf(ex_id));

/** A file of the media server, or a 404. */
export function readMedia(pathname: string): Media {
  for (const [address, read] of addresses) {
    const name = address.exec(pathname)?.[1];
    if (name) return read(name);
  }
  return missing;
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
