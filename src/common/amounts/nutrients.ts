/**
 * Turns a compact text table into the list of nutrients, once, when the module loads. Entries are
 * cut at the commas, each is taken apart into name, number and unit, and the short unit is looked
 * up in `units` for the word that goes into the result. The list keeps the table's order, so a new
 * entry belongs at its alphabetical place.
 */
const units = { kcal: 'kcal', g: 'gram', mg: 'milligram', mcg: 'microgram', IU: 'IU' } as const;

export interface Nutrient {
  /** As the server names it in English. */
  name: string;
  /** `nutrient_<id>` is its name in the catalogue. */
  id: number;
  /**
   * One of the values of `units`, so "gram" and not "g". A unit added there is allowed here by
   * itself.
   */
  unit: (typeof units)[keyof typeof units];
}

/** By their English names, each with its number and unit. */
const table = `
  ala 851 g, alanine 513 g, alcohol ethyl 221 g, arachidonic acid 855 g, arginine 511 g,
  aspartic acid 514 g, betaine 454 mg, betasitosterol 641 mg, caffeine 262 mg, calcium 301 mg,
  calories 208 kcal, campesterol 639 mg, carbohydrate 205 g, carotene alpha 322 mcg, carotene beta 321 mcg,
  cholesterol 601 mg, choline 421 mg, CLAs 670 g, copper 312 mg, cryptoxanthin beta 334 mcg, cystine 507 g,
  dha 621 mg, dpa 631 mg, epa 629 mg, fat 204 g, fiber 291 g, fluoride 313 mg, folate 417 mcg,
  folate dfe 435 mcg, folate food 432 mcg, folic acid 431 mcg, GLA 685 g, glutamic acid 515 g,
  glycine 516 g, histidine 512 g, hydroxyproline 521 g, iron 303 mg, isoleucine 503 g, leucine 504 g,
  linoleic acid 618 g, lutein and zeaxanthin 338 mcg, lycopene 337 mcg, lysine 505 g, magnesium 304 mg,
  manganese 315 mg, methionine 506 g, monounsaturated fat 645 g, niacin 406 mg, omega-3 990 mg,
  omega-6 991 g, pantothenic acid 410 mg, phenylalanine 508 g, phosphorus 305 mg, phytosterols 636 mg,
  polyunsaturated fats 646 g, potassium 306 mg, proline 517 g, protein 203 g, retinol 319 mcg,
  riboflavin 405 mg, saturated fat 606 g, selenium 317 mcg, serine 518 g, sodium 307 mg, starch 209 g,
  stigmasterol 638 mg, sugars 269 g, theobromine 263 mg, thiamin 404 mg, threonine 502 g,
  tocopherol beta 341 mg, tocopherol delta 343 mg, tocopherol gamma 342 mg, trans fat 605 g,
  tryptophan 501 g, tyrosine 509 g, valine 510 g, vitamin a 318 IU, vitamin a rae 320 mcg,
  vitamin b12 418 mcg, vitamin b12 added 578 mg, vitamin b6 415 mg, vitamin c 401 mg, vitamin d 324 mcg,
  vitamin d d2 and d3 328 mg, vitamin d2 ergocalciferol 325 mg, vitamin d3 cholecalciferol 326 mcg,
  vitamin e 323 mg, vitamin e added 573 mg, vitamin k 430 mcg, water 255 g, zinc 309 mg`;

/** The nutrients that foods and targets can name, in the order of their English names. */
export const nutrients: readonly Nutrient[] = table.split(',').map(entry => {
  // The first group is greedy and leaves just the last two words, so a name may hold spaces and
  // digits: "vitamin b12 418 mcg" gives "vitamin b12", "418" and "mcg". An entry of another shape,
  // such as an empty one after a trailing comma, matches nothing and makes the module throw on
  // load.
  const [, name, id, unit] = /^\s*(.+) (\d+) (\w+)$/.exec(entry)!;
  return { name: name!, id: Number(id), unit: units[unit as keyof typeof units] };
});
