import { QVApp } from '../app';
import { languageFields } from '../common/device';
import { error_title_icon } from '../common/screen/constants';
import { markup, richText } from '../platform/markup';
import { phone } from '../platform/phone';
import { plainLines } from '../platform/plain_lines';
import { find, showConfirm } from '../platform/screen';
import { TextField } from '../platform/screen/fields/text_field';
import { type FormField, showFieldError } from './error_line';
import { readVerdict } from './form_request';
import { openLogin } from './later_screens';

/** Asks the server about one field of the registration and shows its verdict. */
export async function checkField(field_id: FormField, contents: string): Promise<void> {
  // What was wrong was so of another entry.
  showFieldError('', field_id);
  if (phone.network.type === 'none') return;
  const form = {
    validation_source: field_id,
    validation_contents: contents,
    mobileSite: true,
    ...languageFields(),
  };
  const reply = await QVApp.net.post('stringtest_registration_validation', form, { is_sentence: true });
  // The verdict is about what was typed then.
  if (!reply.ok || find(field_id, TextField)?.getValue() !== contents) return;
  if (reply.text.includes('email_unavailable')) offerLogin();
  const said = readVerdict(reply.text);
  const verdict = said === 'validated' || said === 'undefined' ? '' : said;
  showFieldError(plainLines(verdict), field_id);
  if (verdict) QVApp.net.reportUsage('wizard', `authenticate_error_${verdict}`);
}

function offerLogin(): void {
  QVApp.net.reportUsage('wizard', 'register_with_existing_email');
  showConfirm(
    markup`${error_title_icon}${richText('authenticate_existing_account_header')}`,
    richText('authenticate_existing_account_body'),
    answer => {
      if (answer === 'yes') openLogin();
    },
  );
}
