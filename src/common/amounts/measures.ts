/** What a pound and an inch are in the units of the health platform. */
export const [kilograms_per_pound, metres_per_inch] = [0.45359237, 0.0254];
