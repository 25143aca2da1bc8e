/*
 * Names, by exact key or pattern, texts with rules for Spanish.
 */
import type { LanguageRules } from './rules';

export default {
  keeps: ['app_name', /^basic_words_meal_/, 'nutrition_recommended_foods', /^screenshot_/],
} satisfies LanguageRules;
