/*
 * Checks what describeLanguage makes of a device's tag, its offset and the chosen language. A bare
 * 'en' becomes 'en-us' at -5 hours but 'en-en' at 1.
 */
import { expect, test } from 'vitest';
import { describeLanguage } from './languages';

test.each([
  // tag, offset, chosen, language, interface, own language, country
  ['en-US', -5, null, 'en-US', 'en', 'en', 'US'],
  ['en', -5, null, 'en-us', 'en', 'en', 'us'],
  ['en', 1, null, 'en-en', 'en', 'en', 'en'],
  ['de', 1, null, 'de-de', 'de', 'de', 'de'],
  ['pt-BR', -3, null, 'pt-BR', 'pt', 'pt', 'BR'],
  ['es-MX', -6, 'en', 'es-MX', 'en', 'es', 'MX'],
  ['ja-JP', 9, null, 'ja-JP', 'en', 'en', 'JP'],
  ['zh-Hans-CN', 8, null, 'zh-Hans-CN', 'zh', 'zh', 'Hans'],
])('the device language %s at %d h, with %s chosen', (tag, offset, chosen, ...expected) => {
  // Choosing 'en' changes the interface alone: for 'es-MX' device_lang remains 'es'.
  const found = describeLanguage(tag, offset, chosen);
  expect([found.language, found.current_lang, found.device_lang, found.current_country]).toEqual(expected);
});
