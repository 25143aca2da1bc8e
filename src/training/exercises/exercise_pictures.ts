import { exercises_with_picture } from '../../common/pictured_exercises';

/** Gives each record the name of its picture: its library id, or "x-noimage" when none ships. */
export function addPictureNames(list: readonly { ex_id?: unknown; img_url?: unknown }[]): void {
  for (const record of list) {
    const id = String(record.ex_id);
    record.img_url = exercises_with_picture.has(id) ? id : 'x-noimage';
  }
}
