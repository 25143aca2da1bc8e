/** Kinds of exercise: mobility is green, endurance violet and power blue; the harder the effort, the deeper. */
const kinds = {
  mobility: '#93dfd0',
  flexibility: '#35b3a2',
  passive_flexibility: '#35b3a2',
  aerobic: '#bfb2f0',
  glycolytic: '#715cc6',
  strength_endurance: '#a0cff0',
  hypertrophy: '#5fa9df',
  strength: '#17609d',
  speed: '#0b3358',
  plyometric: '#0b3358',
  force_absorption_and_reactive_ability: '#0b3358',
};

/** On these, names are white. */
const deep_colours = new Set([kinds.glycolytic, kinds.strength, kinds.speed]);

export function isDeep(colour = ''): boolean {
  return deep_colours.has(colour);
}

/** Groups of nutrients. Names stand on them, in dark letters. */
const nutrients = {
  protein: '#5aa5de',
  carbs: '#62cbbb',
  carbohydrate: '#62cbbb',
  fats: '#f6d384',
  fat: '#f6d384',
  vitamins10x: '#b3a4ec',
  minerals: '#a3bdd3',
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
