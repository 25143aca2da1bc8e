/*
 * Runs the login, the sign-up, the password reset and the field checks on real components, with a
 * mock in place of the server. Each test puts just the parts of the screen it needs into the
 * viewport, under the ids by which the code finds them, and sets what post answers. Replies are
 * JSON texts: a number signs that user in, a string is a verdict or a complaint. Time stands still
 * until moveClock, so a test can act while a request is under way.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { bindWith, standIn } from '../../tests/neighbours';
import { setKnown } from '../common/device';
import { test_settings } from '../platform/phone/test_driver';
import { Button, Container, defineClasses, find, openBoxes, viewport, waysBack } from '../platform/screen';
import { EmailField } from '../platform/screen/fields/text_field';
import { moveClock, stopClock } from '../platform/tasks';
import { around_account } from '../shell/sign_in';
import { openLogin } from './authenticate_screen';
import { type FormFieldDescription, showFieldError, withFaultLine } from './error_line';
import { checkField } from './field_check';
import { signIn } from './login';
import { resetPassword } from './password_reset';
import { createAccount } from './registration';
import { defineSurroundings } from './surroundings';
import { termsCheckBox } from './terms_panel';

const post = vi.fn();

beforeEach(() => {
  stopClock();
  defineClasses({ 'button.circle': Button });
  // The reply texts go through JSON.parse, which is why the strings below carry quotes of their
  // own. whenWritesArrived resolves at once, so no sign-in waits for unsent writes.
  const net = { reportUsage: vi.fn(), post, decodeReply: JSON.parse, whenWritesArrived: async () => {} };
  bindWith({ net });
  setKnown({ app_horizontal_version: 'nutrition' });
});

afterEach(() => {
  // The setting is shared by the whole file: without this, the test that sets it to never would
  // take the plug-ins from those after it.
  test_settings.plugins = 'now';
});

test('a second tap on the way to the login changes nothing, and an address once typed is kept', () => {
  const typed = { type: EmailField, id: 'form_email', value: 'ann@example.org' };
  viewport.add({
    id: 'register_tab',
    items: [
      { type: 'container', id: 'wizard_questions_carousel', docked: 'top' },
      { type: 'carousel', id: 'wizard_carousel', items: [{ id: 'intro_pane', items: [typed] }] },
    ],
  });
  openLogin();
  // The second call finds the login open and returns early, so the form isn't built again.
  openLogin();
  moveClock(1000);
  // The address was typed into the sign-up's field. openLogin reads it before the login takes the
  // place of the questions, and then sets it in the login's field of the same id.
  expect(find('login_container')!.query<HTMLInputElement>('#form_email input')!.value).toBe(
    'ann@example.org',
  );
  expect(find('wizard_questions_carousel', Container)!.items).toHaveLength(1);
});

test('without plug-ins the login opens all the same', () => {
  test_settings.plugins = 'never';
  viewport.add({ type: 'container', id: 'register_tab' });
  // Loading the plug-ins is only started here; the login doesn't wait for them.
  openLogin();
  moveClock(0);
  expect(find('login_container')?.isHidden).toBe(false);
});

test('the back key leads from the login to the questionnaire', () => {
  const openQuestionnaire = vi.fn();
  standIn({ onboarding: { openQuestionnaire } });
  viewport.add({ type: 'container', id: 'register_tab' });
  openLogin();
  moveClock(0);
  // Does what the back key would do: the pane is destroyed and the questionnaire is opened once.
  waysBack()[0]!.go(undefined);
  expect([find('login_container'), openQuestionnaire.mock.calls.length]).toEqual([undefined, 1]);
});

const typed = { password: 'secret', login_source: '' } as const;

test('a user who goes back to the questionnaire while the server thinks is not signed in', async () => {
  // Keeps the reply in the test's hands, so that the pane can go while the request is open.
  let answer: (reply: unknown) => void = () => {};
  post.mockReturnValue(new Promise(resolve => (answer = resolve)));
  viewport.add({ id: 'register_tab', items: [{ id: 'login_container' }] });
  const signed_in = signIn({ ...typed, email: 'ann@example.org' });
  moveClock(100);
  // The pane may be destroyed only once the request is out; earlier, the test would not show what
  // happens to a late reply.
  await vi.waitFor(() => expect(post).toHaveBeenCalled());
  find('login_container')!.destroy();
  answer({ ok: true, text: '7' });
  await signed_in;
  // The reply named user 7, but with the login gone no session may be kept.
  expect(localStorage.getItem('session')).toBeNull();
});

test('what a visitor has said is gone before the phone keeps an account that has answers of its own', async () => {
  const seen: (string | null)[] = [];
  // Notes the session at the moment the answers are forgotten. The null before the 7 at the end
  // proves the order: first the visitor's answers go, then the account is kept.
  const forgetVisitorAnswers = () => void seen.push(localStorage.getItem('session'));
  standIn({ preferences: { forgetVisitorAnswers }, net: { withdrawWrites: () => {} } });
  // The real surroundings, except for the two steps that would end the visit and open the app.
  defineSurroundings({ ...around_account, endVisit: () => {}, openApp: async () => {} });
  post.mockResolvedValue({ ok: true, text: '7' });
  viewport.add({ id: 'register_tab', items: [{ id: 'login_container' }] });
  const signed_in = signIn({ ...typed, email: 'ann@example.org' });
  moveClock(100);
  await signed_in;
  expect([...seen, localStorage.getItem('session')]).toEqual([null, '7']);
  // What is known is shared between tests, so the next ones start without a user.
  setKnown({ user_id: null });
});

// A text from the server is shown in the error line. A reply with nothing to read out, such as
// null or an object, leaves the line empty and opens a box instead.
test.each([
  ['"This password is not right."', 'This password is not right.', 0],
  ['null', '', 1],
  ['false', '', 1],
  ['{"error":1}', '', 1],
])('a login answered with %s', async (text, told, boxes) => {
  post.mockResolvedValue({ ok: true, text });
  const line = { id: 'error_message' };
  viewport.add({ id: 'register_tab', items: [{ id: 'login_container', items: [line] }] });
  const signed_in = signIn({ ...typed, email: 'ann@example.org' });
  moveClock(100);
  await signed_in;
  expect([find('error_message')!.element.textContent, openBoxes().length]).toEqual([told, boxes]);
  // The next case counts the open boxes, so none may be left over.
  for (const box of openBoxes()) box.close('ok');
});

// An address that is unavailable for sign-up has an account, so a second request follows and the
// success text is shown. With any other answer here it stays at one request.
test.each([
  ['"email_unavailable"', 'dialog_body_success', 2],
  ['"validated"', 'dialog_body_invalid_email', 1],
  ['null', 'dialogs_body_text_basic_error', 1],
])(
  'a user who has forgotten the password, and whose address is answered with %s, reads %s',
  async (text, told, asked) => {
    // The mock is shared by the file, and the number of calls is checked below.
    post.mockClear();
    post.mockResolvedValue({ ok: true, text });
    const reset = resetPassword('ann@example.org');
    // Two rounds, because the second request starts only after the first has been answered. Each
    // round moves the clock and then lets waiting promises run.
    for (let step = 0; step < 2; step++) {
      moveClock(100);
      await new Promise(resolve => setTimeout(resolve));
    }
    await reset;
    expect(openBoxes().map(box => box.element.textContent)).toEqual([expect.stringContaining(told)]);
    expect(post).toHaveBeenCalledTimes(asked);
    for (const box of openBoxes()) box.close('ok');
  },
);

// The refusal doesn't say which field it means, so it is found from what was typed: an empty name
// first, then an address without a full domain, and otherwise the password.
test.each([
  ['', 'ann@example.org', 'form_user_name'],
  ['Ann', 'ann@example', 'form_email'],
  ['Ann', 'ann@example.org', 'form_password'],
])('a refused sign-up of "%s" with %s leads to %s', async (name, email, meant) => {
  post.mockResolvedValue({ ok: true, text: '"Something is wrong."' });
  const fields = ['form_user_name', 'form_email', 'form_password'].map(id => ({ type: EmailField, id }));
  viewport.add({ id: 'register_tab', items: [{ id: 'error_message' }, ...fields] });
  const refused = createAccount({ ...typed, name, email });
  moveClock(100);
  await refused;
  // Comparing the two lists says two things: a single field is marked, and it is the one with the
  // focus.
  expect([...document.querySelectorAll('[aria-invalid="true"]')]).toEqual([document.activeElement]);
  expect(find(meant)!.query('input')).toBe(document.activeElement);
  // The corrected form is on its way.
  void createAccount({ ...typed, name, email });
  // No time has passed since the second call, so the old complaint goes at once and not only with
  // the reply.
  expect([
    find('error_message')!.element.textContent,
    document.querySelector('[aria-invalid="true"]'),
  ]).toEqual(['', null]);
});

test.each([
  ['"validated"', ''],
  ['"Please enter a valid e-mail address."', 'Please enter a valid e-mail address.'],
])('an address found to be %s once the terms are asked for', async (verdict, wrong) => {
  let answer: (reply: unknown) => void = () => {};
  post.mockReturnValue(new Promise(resolve => (answer = resolve)));
  const fields: FormFieldDescription[] = [
    { type: EmailField, id: 'form_email', value: 'ann' },
    { type: EmailField, id: 'form_password' },
    { ...termsCheckBox(), id: 'terms_privacy_check' },
  ];
  viewport.add({ id: 'register_tab', items: [{ id: 'error_message' }, ...fields.flatMap(withFaultLine)] });
  const told = () => fields.map(({ id }) => find(`${id}_fault`)!.element.textContent);
  const marked = () => fields.map(({ id }) => Boolean(find(id)!.query('[aria-invalid="true"]')));
  /** What a screen reader adds to a field. */
  const heard = () =>
    fields.map(({ id }) => {
      // The field points to its fault line by id, so the test follows the same path as a screen
      // reader.
      const reason = find(id)!.query('input')!.getAttribute('aria-describedby')!;
      return document.getElementById(reason)!.textContent;
    });
  const checked = checkField('form_email', 'ann');
  // This ends although the reply to the address check is still held back: the missing password and
  // tick are noticed without the server.
  await createAccount({ ...typed, name: 'Ann', email: 'ann', password: '' });
  // The address has no verdict yet, so the password is the first field known to be wrong.
  expect(find('form_password')!.element.contains(document.activeElement)).toBe(true);
  answer({ ok: true, text: verdict });
  await checked;
  const password = 'authenticate_inputs_password: basic_words_required';
  // The late verdict fills in or leaves empty the line of the address alone; the two other faults
  // stay.
  expect(told()).toEqual([wrong, password, 'basic_words_terms_privacy']);
  expect(marked()).toEqual(told().map(Boolean));
  expect(heard()).toEqual(told());
  // The common line tells the first fault in the order of the fields: that of the address if there
  // is one, else that of the password.
  expect(find('error_message')!.element.textContent).toBe(wrong || password);
  // What is put right leaves the rest in its place.
  showFieldError('', 'terms_privacy_check');
  expect(told()).toEqual([wrong, password, '']);
});

test('what is wrong besides stays under its field when the form is refused', async () => {
  const fields: FormFieldDescription[] = [
    { type: EmailField, id: 'form_user_name' },
    { type: EmailField, id: 'form_email', value: 'ann@' },
  ];
  viewport.add({ id: 'register_tab', items: [{ id: 'error_message' }, ...fields.flatMap(withFaultLine)] });
  // This fault stands before the form is sent. The refusal is about the empty name and must not
  // wipe it out.
  showFieldError('No address.', 'form_email');
  post.mockResolvedValue({ ok: true, text: '"Please enter your name."' });
  const refused = createAccount({ ...typed, name: '', email: 'ann@' });
  moveClock(100);
  await refused;
  expect(fields.map(({ id }) => find(`${id}_fault`)!.element.textContent)).toEqual([
    'Please enter your name.',
    'No address.',
  ]);
});
