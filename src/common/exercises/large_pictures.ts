import { idsIn } from './id_runs';
import { pictureName } from './pictured_exercises';

/** Neighbours in the library look alike: by the name of a picture, the ids of the other exercises that it shows. */
const stand_ins: Record<string, string> = {
  'x-noimage':
    '819-827 845-847 849 851 853-854 1003 1006 1010 1016 1018 1021-1022 1025-1028 1082-1099 1101-1154',
  205: '72-75 204 206-207',
  187: '92-93 241 249-251',
  96: '98-100 271-274',
  120: '102-105 107-112 114-115 920-926',
  137: '121 123 144-146',
  149: '151 253',
  162: '158-159 164-166 168-169',
  944: '177-179 945 947',
  233: '215-216 227',
  238: '235-237',
  242: '246 1054-1055',
  1: '263-264 803-804 807 810-816',
  188: '266-269',
  284: '282-283',
  85: '761-766 768',
  783: '779-782 785 867-868 870-871 874 877-878 880',
  776: '788-790 793-794 796-800',
  9: '808',
  208: '809',
  830: '831-832 836-839 841 860-862 864-865',
  887: '885-886 889-891 894-895 897-898',
  903: '901-902 904',
  938: '934-937',
  958: '957 960 962',
  970: '967 971-975',
  977: '978 980 982 984',
};

const names = new Map(
  Object.entries(stand_ins).flatMap(([name, runs]) => idsIn(runs).map(id => [String(id), name] as const)),
);

/** The large picture of an exercise, which ships with the app: its movement, three wide and four high. */
export function largePicture(ex_id: unknown): string {
  const name = pictureName(ex_id);
  return `resources/images/exercises/large/${names.get(name) ?? name}.webp`;
}
