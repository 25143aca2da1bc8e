// Pictures for the ids that the app expects one of, and that the exercise list doesn't name: each run of them gets the
// picture of an exercise that stands for its neighbours.

const STAND_INS = {
  'x-noimage': '1003 1006 1010 1016 1018 1021-1022 1025-1028 1082-1099 1101-1154',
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

/** The single ids of a text with runs, such as "1-18 43". */
export function idsOf(runs) {
  return runs.split(' ').flatMap(run => {
    const [first, last = first] = run.split('-').map(Number);
    return Array.from({ length: last - first + 1 }, (_, i) => first + i);
  });
}

/** The ids that share the picture of an exercise. */
export const sharersOf = ex_id => (STAND_INS[ex_id] ? idsOf(STAND_INS[ex_id]) : []);
