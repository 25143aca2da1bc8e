import { expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { find, openBoxes, viewport } from '../platform/screen';
import { TextArea } from '../platform/screen/fields/text_field';
import { writeStored } from '../platform/storage';
import { askForAppRating, feedbackPage, rate } from './feedback';

test.each(['in its box', 'on its page'])(
  'the best rating %s leads to the request for a review',
  async where => {
    bindWith();
    writeStored('android_user_notreviewed', 'YES');
    if (where === 'in its box') askForAppRating();
    else viewport.add(feedbackPage('settings'));
    rate('5');
    const request = () => find('feedback')!.query('.question_container')!;
    await vi.waitFor(() => expect(request().textContent).toContain('store_request'), 3000);
    await vi.waitFor(() => expect(request().getBoundingClientRect().left).toBeGreaterThan(0));
    const button = find('feedback_rate_app')!;
    expect(button.isHidden).toBe(false);
    expect(request().getBoundingClientRect().top).toBeLessThan(button.element.getBoundingClientRect().top);
  },
);

test('a user who hits the best rating by mistake and puts it right is asked for a message alone', async () => {
  bindWith();
  writeStored('android_user_notreviewed', 'YES');
  askForAppRating();
  for (const rating of ['5', '3']) rate(rating);
  await vi.waitFor(() => expect(find('feedback_input')!.isHidden).toBe(false), 3000);
  // So long the way to the store takes to come.
  await new Promise(resolve => setTimeout(resolve, 600));
  expect(find('feedback_rate_app')!.isHidden).toBe(true);
});

test.each<[string, (number | 'lost')[], boolean]>([
  ['whose reply is lost goes again, and counts once', ['lost', 200], true],
  ['that is refused stays in its field', [500], false],
  ['without a connection stays in its field', ['lost', 'lost'], false],
])('a message %s', async (_, fates, is_sent) => {
  bindWith();
  const numbers: unknown[] = [];
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    if (!address.includes('feedback_mailer')) return new Response();
    const status = fates[numbers.length];
    numbers.push((body as URLSearchParams).get('write_number'));
    if (status === 'lost') throw new TypeError('Failed to fetch');
    return new Response('', { status });
  });
  viewport.add(feedbackPage('settings'));
  find('feedback_field', TextArea)!.setValue('Well done');
  find('feedback_input')!.element.querySelector('button')!.click();
  const field = () => find('feedback_field', TextArea)!;
  await vi.waitFor(() =>
    expect(is_sent ? field().getPlaceHolder() : openBoxes().length).toEqual(
      is_sent ? 'settings_feedback_thanks' : 1,
    ),
  );
  expect(field().getValue()).toBe(is_sent ? '' : 'Well done');
  expect([numbers.length, new Set(numbers).size, numbers[0]]).toEqual([fates.length, 1, expect.any(String)]);
});
