import { expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { find, openBoxes, viewport } from '../platform/screen';
import { TextArea } from '../platform/screen/fields/text_field';
import { writeStored } from '../platform/storage';
import { askForAppRating, determineFeedbackInterface, feedbackPage } from './feedback';

test.each(['in its box', 'on its page'])(
  'the best rating %s leads to the request for a review',
  async where => {
    bindWith();
    writeStored('android_user_notreviewed', 'YES');
    if (where === 'in its box') askForAppRating();
    else viewport.add(feedbackPage('settings'));
    determineFeedbackInterface('5');
    const request = () => find('feedback')!.query('.question_container')!;
    await vi.waitFor(() => expect(request().textContent).toContain('store_request'), 3000);
    await vi.waitFor(() => expect(request().getBoundingClientRect().left).toBeGreaterThan(0));
    const button = find('feedback_rate_app')!;
    expect(button.isHidden).toBe(false);
    expect(request().getBoundingClientRect().top).toBeLessThan(button.element.getBoundingClientRect().top);
  },
);

test.each<[string, string[], Partial<Response> | undefined, boolean]>([
  ['whose reply is lost counts as sent', ['HEAD', 'POST'], undefined, true],
  ['that is refused stays in its field', ['HEAD', 'POST'], new Response('', { status: 500 }), false],
  ['without a connection stays in its field', ['HEAD'], undefined, false],
])('a message %s', async (_, methods, reply, is_sent) => {
  bindWith();
  const asked: string[] = [];
  vi.stubGlobal('fetch', async (address: string, { method }: RequestInit) => {
    if (!/server_check|feedback_mailer/.test(address)) return new Response();
    asked.push(method!);
    const answer = method === 'HEAD' ? methods.length > 1 && new Response() : reply;
    if (!answer) throw new TypeError('Failed to fetch');
    return answer;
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
  expect([field().getValue(), asked.slice(0, methods.length)]).toEqual([is_sent ? '' : 'Well done', methods]);
  expect(asked.filter(method => method === 'POST').length).toBe(methods.length - 1);
});
