import type { MediaFile } from '../../../protocol';
import { further_pictures, pictureName } from '../exercises/pictured_exercises';

export const media_server = import.meta.env.VITE_MEDIA_SERVER ?? globalThis.location?.origin;

/** Where the media server has a file. */
export function mediaAddress(file: MediaFile): string {
  return `${media_server}/${file}`;
}

/** The small picture of an exercise, which ships with the app. */
export function exercisePicture(ex_id: unknown): string {
  const name = pictureName(ex_id);
  return `resources/images/exercises/${further_pictures.has(name) ? 'further' : 'square'}/${name}.jpg`;
}
