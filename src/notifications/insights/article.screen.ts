/*
 * Feeds articleMarkup pieces of HTML and compares the text it returns, to pin down which tags,
 * attributes, links and pictures survive.
 */
import { expect, test } from 'vitest';
import { articleMarkup } from './article';

// A refused link keeps its words and loses only its href, while a refused picture goes entirely,
// even under resources/ once its path holds "..".
test.each([
  ['<h3>A</h3><ol><li><em>b</em></li></ol>', '<h3>A</h3><ol><li><em>b</em></li></ol>'],
  ['<p id="footnote1">1) Source</p>', '<p class="footnote">1) Source</p>'],
  ['<p id="main_view" class="q-mask footnote">x</p>', '<p class="footnote">x</p>'],
  [
    '<a href="https://example.org">x</a>',
    '<a href="https://example.org" target="_blank" rel="noopener noreferrer">x</a>',
  ],
  ['<a href="javascript:alert(1)">x</a>', '<a target="_blank" rel="noopener noreferrer">x</a>'],
  ['<img src="resources/a.png" alt="">', '<img src="resources/a.png" alt="">'],
  ['a<img src="https://example.org/a.png" onerror="alert(1)">b', 'ab'],
  ['a<img src="resources/../../b.png">', 'a'],
  ['<form><input name="x">a</form><style>b{}</style><script>c</script>', 'a'],
])('%s', (sent, shown) => {
  expect(articleMarkup(sent).text).toBe(shown);
});
