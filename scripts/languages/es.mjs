/** @type {import('./rules.mjs').LanguageRules} */
export default {
  keeps: ['app_name', /^basic_words_meal_/, 'nutrition_recommended_foods', /^screenshot_/],
};
