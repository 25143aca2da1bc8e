/** The health data that the app asks for, in this order. */
export const health_plugin_types: readonly string[] = [
  'steps',
  'gender',
  'data_of_birth',
  'height',
  'weight',
  'activity',
  'calories.active',
  'nutrition',
];
