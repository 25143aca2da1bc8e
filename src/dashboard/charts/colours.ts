const colours = new Map([
  ['mobility', '#c8aa78'],
  ['flexibility', '#9682c8'],
  ['passive_flexibility', '#9682c8'],
  ['aerobic', '#c882b4'],
  ['glycolytic', '#c88278'],
  ['strength_endurance', '#7896c8'],
  ['hypertrophy', '#78c8be'],
  ['strength', '#50bee6'],
  ['speed', '#82c864'],
  ['force_absorption_and_reactive_ability', '#82c864'],

  ['protein', '#be82c8'],
  ['carbs', '#a0c878'],
  ['carbohydrate', '#a0c878'],
  ['fats', '#eed749'],
  ['fat', '#eed749'],
  ['vitamins10x', '#c88278'],
  ['minerals', '#c8aa78'],
  ['calories', '#7bdcc0'],
  ['macronutrients', '#7bdcc0'],
]);

/** The colour of a kind of exercise or a group of nutrients. For shapes alone: as text it can't be read on white. */
export function colourOf(name: string): string | undefined {
  return colours.get(name);
}
