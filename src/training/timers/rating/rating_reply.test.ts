/*
 * Checks how a reply is split into workout and message, and how the user's sets are merged with
 * the coach's. Every merge starts from the same three sets, of which only the first is done.
 */
import { expect, test } from 'vitest';
import { mergeSets, readRatingReply } from './rating_reply';

// Covers both kinds of quotes, text after the message, and an empty id, which is still a valid
// answer.
test.each([
  [`[{"ex_id":1}][{'user_message_id':'increased_weight'}]`, 'increased_weight'],
  [`[{"ex_id":1}][{'user_message_id': "decreased_sets"}]\nmore`, 'decreased_sets'],
  [`[{"ex_id":1}][{'user_message_id':''}]`, ''],
])('the workout and its message are told apart: %s', (reply, message_id) => {
  expect(readRatingReply(reply)).toEqual({ workout: '[{"ex_id":1}]', message_id });
});

test('a page without a message is no answer', () => {
  expect(readRatingReply('<html>Bad gateway</html>')).toBeUndefined();
});

/** Sets by their weights; a done one has an exclamation mark. */
const sets = (...weights: string[]) =>
  Object.fromEntries(
    weights.map((weight, place) => [
      place + 1,
      { weight: weight.replace('!', ''), recorded: weight.endsWith('!') ? 1 : 0 },
    ]),
  );

// The columns are the sets here, the coach's and the result. In "no done set is skipped" the coach
// sends only set 1: set 2 is done and stays, while the untouched set 3 lies beyond the last own
// set and goes.
test.each([
  ['open sets follow the coach', ['50!', '50', '50'], ['50', '60', '60'], ['50!', '60', '60']],
  [
    'a set ticked meanwhile stays as it was done',
    ['50!', '50!', '50'],
    ['50!', '60', '60'],
    ['50!', '50!', '60'],
  ],
  ['a weight typed meanwhile stays', ['50!', '50', '45'], ['50!', '60', '60'], ['50!', '60', '45']],
  ['no done set is skipped', ['50!', '50!', '50'], ['50!'], ['50!', '50!']],
  ['a set added meanwhile stays', ['50!', '50', '50', '40'], ['50!', '60', '60'], ['50!', '60', '60', '40']],
  ['a set removed meanwhile stays away', ['50!', '50'], ['50!', '60', '60'], ['50!', '60']],
  ['the coach adds a set', ['50!', '50!', '50!'], ['50!', '50', '50', '60'], ['50!', '50!', '50!', '60']],
])('%s', (_, here, coached, merged) => {
  expect(mergeSets(sets('50!', '50', '50'), sets(...here), sets(...coached))).toEqual(sets(...merged));
});
