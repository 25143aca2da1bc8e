import type { LanguageRules } from './rules';

export default {
  without_levels: true,
  // Chinese sets no blanks between its words; they stand only where a timer's name is put in.
  joined: [/^(?!dialogs_body_text_timer_disable_|timer_exercise_for$)/],
  other_markup: ['buttons_english_translation', 'first_run_exercise_summary'],
} satisfies LanguageRules;
