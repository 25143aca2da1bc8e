const server = import.meta.env.VITE_MEDIA_SERVER ?? globalThis.location?.origin;

/** Where the media server has a picture, by its path below "Images/". */
export function mediaAddress(path: string): string {
  return `${server}/Images/${path}`;
}

/** Where the media server has a track of the workout music. */
export function trackAddress(track: string): string {
  return `${server}/Audio/Music/${encodeURIComponent(track)}.aac`;
}

/** The exercises of which only the small picture ships. */
const small_only = new Set(
  '598 808 809 819 820 821 822 823 824 825 826 827 845 846 847 849 851 853 854 873'.split(' '),
);

/** The picture of an exercise for a whole card. */
export function exerciseCardPicture(name: string): string {
  if (small_only.has(name)) return exercisePicture(name);
  return `resources/images/exercises/${encodeURIComponent(name)}.jpg`;
}

/** The small picture of an exercise, which ships with the app; without a name the neutral figure. */
export function exercisePicture(img_url: string | undefined): string {
  return `resources/images/exercises/square/${encodeURIComponent(img_url || 'x-noimage')}.jpg`;
}
