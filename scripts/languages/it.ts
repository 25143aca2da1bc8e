/*
 * Names by pattern the texts with a rule for Italian.
 */
import type { LanguageRules } from './rules';

export default {
  keeps: [/^screenshot_/],
} satisfies LanguageRules;
