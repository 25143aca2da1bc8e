import { idsIn } from '../../common/id_runs';

/** Runs of library ids, first and last. */
const with_picture = `
  1-18 20-26 28-32 36-38 43 48-66 68-75 77-85 87-93 95-100 102-117 120-124 127 136-137 139-141 143-151 153
  156-159 161-169 171 173 175-191 194-213 215-216 222 225-227 230-238 240-244 246-256 258-259 261-269 271-277
  282-286 288 291-293 297 598 760-766 768 770 772 774-777 779-783 785 788-801 803-804 806-816 819-827 830-841
  843-851 853-862 864-868 870-898 900-904 909-940 944-945 947-948 957-958 960 962 967-978 980-982 984 992 996
  1003 1005-1008 1010 1016 1018 1021-1022 1025-1029 1046 1054-1055 1082-1099 1101-1154`;

/** The library ids of the exercises and fitness tests whose square picture ships with the app. */
export const exercises_with_picture: ReadonlySet<string> = new Set(idsIn(with_picture).map(String));

/** Gives each record the name of its picture: its library id, or "x-noimage" when none ships. */
export function addPictureNames(list: readonly { ex_id?: unknown; img_url?: unknown }[]): void {
  for (const record of list) {
    const id = String(record.ex_id);
    record.img_url = exercises_with_picture.has(id) ? id : 'x-noimage';
  }
}
