import type { MediaFile } from '../../protocol';

export const media_server = import.meta.env.VITE_MEDIA_SERVER ?? globalThis.location?.origin;

/** Where the media server has a file. */
export function mediaAddress(file: MediaFile): string {
  return `${media_server}/${file}`;
}

/** The small picture of an exercise, which ships with the app; without a name the neutral figure. */
export function exercisePicture(img_url: string | undefined): string {
  return `resources/images/exercises/square/${encodeURIComponent(img_url || 'x-noimage')}.jpg`;
}
