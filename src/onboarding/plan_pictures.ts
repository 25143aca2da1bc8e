/** How the picture of a chosen setting is drawn and moves, beside the projected plan and in the insights. */
export interface PlanPicture {
  shape: 'circle' | 'rectangle';
  /** What contains "grow" grows; all others shrink. */
  animation: string;
  drawn_as: 'img' | 'svg';
  /** There is one for each gender. */
  gendered?: true;
  /** One picture stands for every value. */
  static?: true;
  /** A value of zero plays it from full to empty. */
  reversible?: true;
  /** In px; 48 when not given. The height is always 48. */
  width?: number;
}

const body = { shape: 'rectangle', drawn_as: 'svg', gendered: true, static: true } as const;
const exercise = {
  shape: 'rectangle',
  animation: 'fade',
  drawn_as: 'img',
  gendered: true,
  static: true,
  width: 74,
} as const;
const muscle = {
  shape: 'rectangle',
  animation: 'fade',
  drawn_as: 'img',
  static: true,
  reversible: true,
} as const;

/** By the type of the preference, or by the id of a fitness test. A type that isn't here has no picture. */
export const plan_pictures: Readonly<Record<string, PlanPicture>> = {
  quorva_managed_schedule: { shape: 'rectangle', animation: 'left', drawn_as: 'img' },
  gender: { shape: 'circle', animation: 'top_left', drawn_as: 'img' },
  goal: { shape: 'circle', animation: 'grow', drawn_as: 'svg' },
  gym: { shape: 'circle', animation: 'pie', drawn_as: 'svg' },
  height: { ...body, animation: 'grow_vertical' },
  weight: { ...body, animation: 'grow_horizontal' },
  age: { ...body, animation: 'grow' },
  847: { ...body, animation: 'grow_horizontal_double_847' },
  854: { ...body, animation: 'grow_horizontal_double_854', width: 59 },
  148: exercise,
  887: exercise,
  adductors: muscle,
  biceps: muscle,
  calves: muscle,
  chest: muscle,
  core: muscle,
  deltoids: muscle,
  forearms: muscle,
  glutes: muscle,
  hamstrings: muscle,
  latissimus_dorsi: muscle,
  quadriceps: muscle,
  rotator_cuff: muscle,
  shins: muscle,
  trapezius: muscle,
  triceps: muscle,
  adaptive_progression: { shape: 'rectangle', animation: 'bottom_left', drawn_as: 'img' },
};
