/*
 * Takes sign-in through its window path with a fake window, whose address and closed flag the test
 * changes by hand. The real watcher looks at them on a timer, so each outcome is waited for.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { google } from './google';

afterEach(() => vi.unstubAllGlobals());

test('the window of the provider comes back with an account, or is closed without one', async () => {
  const opened = { closed: false, location: { href: 'about:blank' }, close: vi.fn() };
  const open = vi.fn((_address: string) => opened);
  vi.stubGlobal('open', open);
  const [entered, failed] = [vi.fn(), vi.fn()];
  vi.stubGlobal('successGoogleAuth', entered);
  google.signIn('client', failed);
  await vi.waitFor(() => expect(open).toHaveBeenCalledOnce());
  const query = new URL(open.mock.calls[0]![0]).searchParams;
  // The nonce has to be the one sent in the query, or the token counts as no account.
  const facts = { nonce: query.get('nonce'), email: 'ann@example.org', name: 'Ann', sub: '7' };
  const token = `x.${btoa(JSON.stringify(facts))}.x`;
  opened.location.href = `${query.get('redirect_uri')}#id_token=${token}`;
  const account = { email: 'ann@example.org', displayName: 'Ann', userId: '7', idToken: token };
  await vi.waitFor(() => expect(entered).toHaveBeenCalledWith(account));
  expect(opened.close).toHaveBeenCalledOnce();

  // Left at the old return address, the second sign-in would fail on the first nonce, not on the
  // closing.
  opened.location.href = 'about:blank';
  google.signIn('client', failed);
  await vi.waitFor(() => expect(open).toHaveBeenCalledTimes(2));
  opened.closed = true;
  await vi.waitFor(() => expect(failed).toHaveBeenCalledWith('no account was chosen'));
});
