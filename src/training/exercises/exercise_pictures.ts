import { namedPicture } from '../../common/exercises/pictured_exercises';

/** Gives each record the name of its picture: its library id, or "x-noimage" when none ships. */
export function addPictureNames(list: readonly { ex_id?: unknown; img_url?: unknown }[]): void {
  for (const record of list) record.img_url = namedPicture(record.ex_id);
}
