import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { findExercise } from './exercises';

/** A file of the media server, or a 404. */
export function readMedia(pathname: string): { status: number; body: string | Buffer; type?: string } {
  const video = /^\/Videos\/Android(?:Export)?\/(\d+)\.mp4$/.exec(pathname)?.[1];
  if (video && findExercise(Number(video))) {
    return found(join(import.meta.dirname, 'media/clip.mp4'), 'video/mp4');
  }
  const picture = /^\/Images\/exercises\/(?:tiny\/)?([\w-]+)\.jpg$/.exec(pathname)?.[1];
  if (picture) return found(`public/resources/images/exercises/square/${picture}.jpg`, 'image/jpeg');
  return missing;
}

const missing = { status: 404, body: 'Not found' };

function found(file: string, type: string): { status: number; body: string | Buffer; type?: string } {
  try {
    return { status: 200, body: readFileSync(file), type };
  } catch {
    return missing;
  }
}
