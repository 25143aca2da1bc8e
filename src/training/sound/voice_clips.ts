/** How long the clips of the voice last, in ms. They exist in English only. */
export const clip_lengths: Readonly<Record<string, Readonly<Record<string, number>>>> = {
  en: {
    complete_skipped_exercises: 1984,
    countdown: 2880,
    great_work: 896,
    interval_easy_end: 992,
    interval_hard_end: 992,
    performance_change_side_end: 1568,
    performance_first_side_end: 992,
    performance_timer_end: 672,
    rest_end_of_exercise: 1408,
    rest_end_of_set: 1024,
    workout_completed_countdown: 1376,
  },
};

/** Cues without a clip of their own, and the one that is played for them. */
export const clips_by_occasion: Readonly<Record<string, string>> = {
  interval_performance_end: 'performance_timer_end',
  performance_second_side_end: 'performance_timer_end',
};
