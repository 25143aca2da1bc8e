/*
 * Runs trimHtml on small pieces of markup; each row gives a name, a limit, the input and the
 * markup expected back.
 */
import { expect, test } from 'vitest';
import { trusted } from '../../platform/markup';
import { trimHtml } from './trim_html';

// In the first row "Hello " uses 6 of the 8 characters. The 2 left end inside "big", which stays
// whole, and " world" goes.
test.each([
  ['the word at the limit stays whole', 8, '<p>Hello <b>big</b> world</p>', '<p>Hello <b>big…</b></p>'],
  ['short text', 20, '<p>Hello</p>', '<p>Hello</p>'],
  ['exactly the limit', 5, '<p>Hello</p>', '<p>Hello…</p>'],
  ['blanks in a row count once', 8, 'Hi     there you', 'Hi     there…'],
  ['a cut behind a blank drops the blank', 6, 'Hello world', 'Hello…'],
  [
    'elements behind the cut go whole',
    3,
    '<p>One <b>two</b> <br/><i>three</i></p><p>four</p>',
    '<p>One…</p>',
  ],
  [
    'a chapter that has hardly begun goes',
    12,
    '<p>One two</p> <h2>Up</h2><p>three four</p>',
    '<p>One two…</p>',
  ],
  [
    'an early chapter stays',
    12,
    '<p>One</p><h2>Up</h2><p>three four five</p>',
    '<p>One</p><h2>Up</h2><p>three four…</p>',
  ],
])('%s', (_, limit, html, kept) => {
  const trimmed = trimHtml(trusted(html), { limit, suffix: trusted('…') });
  expect(trimmed.html.text).toBe(kept);
  // No input holds an ellipsis, so one in the expected markup stands for a cut.
  expect(trimmed.more).toBe(kept.includes('…'));
});
