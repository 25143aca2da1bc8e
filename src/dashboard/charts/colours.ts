/**
 * All have 3:1 on white, where bars and dots stand alone.
 * Kinds of exercise: mobility is green, endurance violet and power blue; the harder the effort, the deeper.
 */
const kinds = {
  mobility: '#2fa391',
  flexibility: '#17665a',
  passive_flexibility: '#17665a',
  aerobic: '#9a86e0',
  glycolytic: '#5a45b0',
  strength_endurance: '#4f97c8',
  hypertrophy: '#2373b0',
  strength: '#155088',
  speed: '#061f38',
  plyometric: '#061f38',
  force_absorption_and_reactive_ability: '#061f38',
};

/** On these, names are white. */
const deep_colours = new Set([
  kinds.flexibility,
  kinds.glycolytic,
  kinds.hypertrophy,
  kinds.strength,
  kinds.speed,
]);

export function isDeep(colour = ''): boolean {
  return deep_colours.has(colour);
}

/** Groups of nutrients. Names stand on them, in dark letters. */
const nutrients = {
  protein: '#4f97c8',
  carbs: '#2fa391',
  carbohydrate: '#2fa391',
  fats: '#c98420',
  fat: '#c98420',
  vitamins10x: '#9a86e0',
  minerals: '#7896b3',
  calories: '#e3f0f9',
  macronutrients: '#e3f0f9',
};

const colours = new Map(Object.entries({ ...kinds, ...nutrients }));

/** From the lightest effort to the hardest; names without a colour come first. */
export function inOrderOfColours(names: string[]): string[] {
  const order = [...colours.keys()];
  return [...names].sort((one, other) => order.indexOf(one) - order.indexOf(other));
}

/** The colour of a kind of exercise or a group of nutrients. For shapes alone: as text it can't be read on white. */
export function colourOf(name: string): string | undefined {
  return colours.get(name);
}
