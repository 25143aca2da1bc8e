/** Where the media server has a picture, by its path below "Images/". */
export function mediaAddress(path: string): string {
  return `${import.meta.env.VITE_MEDIA_SERVER ?? location.origin}/Images/${path}`;
}
