// Ready to be offered but for the terms, the privacy text and the levels of the tests: no start loads it yet.
import type { LanguageRules } from './rules';

export default {
  joined: [/./],
} satisfies LanguageRules;
