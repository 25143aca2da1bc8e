/** @type {import('./rules.mjs').LanguageRules} */
export default {
  own: ['basic_words_language_ja', 'basic_words_language_ko'],
  joined: [/./],
};
