import { expect, test, vi } from 'vitest';
import { bindWith } from '../../tests/neighbours';
import { find, viewport } from '../platform/screen';
import { clearStored, writeStored } from '../platform/storage';
import { defineOwnClasses } from '../ui';
import { determineFeedbackInterface, loadFeedback, showFeedbackDialog } from './feedback';

test.each(['in its box', 'on its page'])(
  'the best rating %s leads to the request for a review',
  async place => {
    globalThis.s = new Proxy({}, { get: (_, key) => String(key) });
    defineOwnClasses();
    bindWith();
    clearStored();
    writeStored('android_user_notreviewed', 'YES');
    if (place === 'in its box') showFeedbackDialog();
    else viewport.add(loadFeedback('settings'));
    determineFeedbackInterface('5');
    const request = () => find('feedback')!.query('.question_container')!;
    await vi.waitFor(() => expect(request().textContent).toContain('store_request'), 3000);
    await vi.waitFor(() => expect(request().getBoundingClientRect().left).toBeGreaterThan(0));
    const button = find('feedback_rate_app')!;
    expect(button.isHidden).toBe(false);
    expect(request().getBoundingClientRect().top).toBeLessThan(button.element.getBoundingClientRect().top);
  },
);
