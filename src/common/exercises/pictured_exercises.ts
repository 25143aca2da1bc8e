import { lengths } from './pictured.generated';

/** The library ids of the exercises and fitness tests whose records name their picture. */
export const exercises_with_picture = idsFrom(lengths.square);

/** Those of the other exercises with pictures. */
export const further_pictures = idsFrom(lengths.further);

/** Half as many bytes as the runs of `id_runs.ts` would take, before a workout can show. */
function idsFrom(lengths: string): ReadonlySet<string> {
  const ids = new Set<string>();
  let id = 0;
  for (const [place, length] of lengths.split(' ').entries()) {
    for (const end = id + Number(length); id < end; ) {
      id += 1;
      if (place % 2) ids.add(String(id));
    }
  }
  return ids;
}

/** The picture that a record names: the exercise's id, or the neutral figure. */
export function namedPicture(ex_id: unknown): string {
  const id = String(ex_id);
  return exercises_with_picture.has(id) ? id : 'x-noimage';
}

/** The name of an exercise's pictures: its id, or that of the neutral figure when none ships. */
export function pictureName(ex_id: unknown): string {
  const id = String(ex_id);
  return further_pictures.has(id) ? id : namedPicture(id);
}
