import { expect, test, vi } from 'vitest';
import { bind } from '../app';
import { find } from '../platform/screen';
import { writeStored } from '../platform/storage';
import { determineFeedbackInterface, showFeedbackDialog } from './feedback';

test('the best rating leads to the request for a review, in sight and with its button', async () => {
  globalThis.s = new Proxy({}, { get: (_, key) => String(key) });
  const row = () => ({ id: 'feedback_stars', height: 60 });
  bind({ ui: { loadSpectrumRadioButtons: row } });
  writeStored('android_user_notreviewed', 'YES');
  showFeedbackDialog();
  determineFeedbackInterface('5');
  const request = () => find('feedback')!.query('.question_container')!;
  await vi.waitFor(() => expect(request().textContent).toContain('store_request'), 3000);
  await vi.waitFor(() => expect(request().getBoundingClientRect().left).toBeGreaterThan(0));
  expect(find('feedback_rate_app')!.isHidden).toBe(false);
});
