/** In which order screens take a press of the phone's back key: of all that are there, the one with the lowest rank. */
export const back_rank = {
  coming: -1,
  test_reminder: 0,
  app_guide: 1,
  wizard_prompt: 2,
  music: 3,
  keypad: 4,
  one_off_notice: 5,
  add_exercise: 6,
  insights: 7,
  settings: 8,
  dashboard: 9,
  terms: 10,
  terms_question: 11,
  login: 12,
  questionnaire: 13,
  open_set: 14,
  custom_food: 15,
  nutrition_sheet: 16,
  nutrition: 17,
  switch_exercise: 18,
  extra_workout: 19,
  training: 20,
  signed_out: 21,
} as const;

/** Belong to the screen of a tab; all others lie over it. */
const parts_of_screens = [
  'insights',
  'settings',
  'dashboard',
  'open_set',
  'nutrition',
  'extra_workout',
  'training',
];

/** What lies over the screen of a tab. */
export type Layer = keyof typeof back_rank;

const layers = Object.entries(back_rank).filter(([name]) => !parts_of_screens.includes(name));

/** The layer whose way back has that rank; undefined for a part of a tab's screen. */
export function layerOfRank(rank: number): Layer | undefined {
  return layers.find(([, known]) => known === rank)?.[0] as Layer | undefined;
}
