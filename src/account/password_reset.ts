/*
 * Checks the address on the phone, then asks the server whether it knows it, and only then asks
 * for the mail. A step that fails ends the run with a message, so the second request is never sent
 * without an answer to the first.
 */
import { QVApp } from '../app';
import { showBasicError } from '../common/screen/dialogs';
import { richText } from '../platform/markup';
import { phone } from '../platform/phone';
import { showAlert } from '../platform/screen';
import { postFromForm, readVerdict } from './form_request';
import { showLoginOffline } from './login';

/**
 * The key goes into the usage report, the value ends the name of the text: `no_email` shows the
 * body "instruction".
 */
const bodies = { no_email: 'instruction', invalid_email: 'invalid_email', success: 'success' } as const;

/** Has the server mail a link for a new password to an address that has an account. */
export async function resetPassword(email: string): Promise<void> {
  if (!email) return tell('no_email');
  if (phone.network.type === 'none') return showLoginOffline();
  const form = { validation_source: 'form_email', validation_contents: email, mobileSite: true };
  const known = await postFromForm('email_exists', form, { is_sentence: true });
  // False when the request failed, and possibly empty when it arrived; both end below.
  const answer = known.ok && readVerdict(known.text);
  // Without an answer nobody knows whether a mail would arrive.
  if (!answer) return showBasicError();
  // "validated" is no success here: it ends without a mail, and other verdicts go on.
  if (answer === 'validated' || answer === 'undefined') return tell('invalid_email');
  const mailed = await postFromForm('forgot_password', { Email: email, mobileSite: true });
  if (mailed.ok) tell('success');
  else showBasicError();
}

function tell(outcome: keyof typeof bodies): void {
  showAlert(
    richText('authenticate_forgot_password_dialog_header'),
    richText(`authenticate_forgot_password_dialog_body_${bodies[outcome]}`),
  );
  QVApp.net.reportUsage('wizard', `forgot_password_${outcome}`);
}
