const server = import.meta.env.VITE_MEDIA_SERVER ?? globalThis.location?.origin;

/** Where the media server has a picture, by its path below "Images/". */
export function mediaAddress(path: string): string {
  return `${server}/Images/${path}`;
}

/** Where the media server has a track of the workout music. */
export function trackAddress(track: string): string {
  return `${server}/Audio/Music/${encodeURIComponent(track)}.aac`;
}

/** The small picture of an exercise, which ships with the app; without a name the neutral figure. */
export function exercisePicture(img_url: string | undefined): string {
  return `resources/images/exercises/square/${encodeURIComponent(img_url || 'x-noimage')}.jpg`;
}
