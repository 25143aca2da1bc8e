/** @type {import('./rules.mjs').LanguageRules} */
export default {
  keeps: [/^screenshot_/],
};
