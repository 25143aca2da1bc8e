import { QVApp } from '../app';
import { trusted } from '../platform/markup';
import { phone } from '../platform/phone';
import { showAlert } from '../platform/screen';
import { text } from '../res';
import { showBasicError } from './login';

type Outcome = 'no_email' | 'invalid_email' | 'success';

const bodies: Record<Outcome, string> = {
  no_email: 'instruction',
  invalid_email: 'invalid_email',
  success: 'success',
};

/** Has the server mail a link for a new password to an address that has an account. */
export async function resetPassword(email: string): Promise<void> {
  if (!email) return tell('no_email');
  if (phone.network.type === 'none') {
    showAlert(
      QVApp.shell.no_internet_connection_title_dialog,
      trusted(text('dialogs_body_text_login_no_internet')),
    );
    return;
  }
  const known = await QVApp.net.post('email_exists.php', {
    validation_source: 'form_email',
    validation_contents: email,
    mobileSite: true,
  });
  if (!known.ok) return showBasicError();
  const answer = QVApp.net.decodeReply(known.text);
  if (answer === 'validated' || answer === 'undefined') return tell('invalid_email');
  const mailed = await QVApp.net.post('forgot_password.php', { Email: email, mobileSite: true });
  if (mailed.ok) tell('success');
  else showBasicError();
}

function tell(outcome: Outcome): void {
  showAlert(
    trusted(text('authenticate_forgot_password_dialog_header')),
    trusted(text(`authenticate_forgot_password_dialog_body_${bodies[outcome]}`)),
  );
  QVApp.net.storeSQMData('wizard', `forgot_password_${outcome}`);
}
