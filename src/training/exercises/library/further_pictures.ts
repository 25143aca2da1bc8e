import { idsIn } from '../../../common/id_runs';

const ids = `
  19 67 86 94 118-119 125-126 128-135 138 142 154-155 160 172 174 192-193 218-221 223-224 245 260 279 287
  289-290 294 296 298-311 313 586 771 773 778 842 941-943 946 950 955 959 961 963 988 991 993 995 997-998 1002
  1009 1012-1013 1030-1041 1045 1047 1049-1050 1052-1053 1058 1068 1074-1077`;

/** The library ids of the exercises that have a picture only where one is chosen: their records name none. */
export const further_pictures: ReadonlySet<number> = new Set(idsIn(ids));

/** Where it is. */
export function furtherPicture(ex_id: number): string | undefined {
  return further_pictures.has(ex_id) ? `resources/images/exercises/further/${ex_id}.jpg` : undefined;
}
