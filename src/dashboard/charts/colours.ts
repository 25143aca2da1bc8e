/** Kinds of exercise: the harder the effort, the deeper the blue. */
const kinds = {
  mobility: '#aee2e8',
  flexibility: '#87d0e0',
  passive_flexibility: '#87d0e0',
  aerobic: '#68c3de',
  glycolytic: '#42a7d6',
  strength_endurance: '#2e8bc7',
  hypertrophy: '#1a6dac',
  strength: '#125289',
  speed: '#123962',
  force_absorption_and_reactive_ability: '#123962',
};

/** Groups of nutrients. Names stand on them, in dark letters. */
const nutrients = {
  protein: '#4b96d9',
  carbs: '#7bbfe6',
  carbohydrate: '#7bbfe6',
  fats: '#c0eaf4',
  fat: '#c0eaf4',
  vitamins10x: '#6fc1dd',
  minerals: '#96dce4',
  calories: '#e1eff9',
  macronutrients: '#e1eff9',
};

const colours = new Map(Object.entries({ ...kinds, ...nutrients }));

/** The colour of a kind of exercise or a group of nutrients. For shapes alone: as text it can't be read on white. */
export function colourOf(name: string): string | undefined {
  return colours.get(name);
}
