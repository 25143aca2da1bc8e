import type { Content } from '../platform/markup';
import { Field, find } from '../platform/screen';

const field_ids = ['form_user_name', 'form_email', 'form_password', 'terms_privacy_check'] as const;
export type FormField = (typeof field_ids)[number];

const inputOf = (id: FormField) => find(id)?.query('input');

/** Writes into the one line that tells what is wrong with the form, and marks the field meant; an empty text clears it. */
export function showFormError(content: Content, meant?: FormField): void {
  const line = find('error_message');
  line?.setContent(content);
  const is_wrong = Boolean(line?.element.textContent);
  for (const id of field_ids) inputOf(id)?.setAttribute('aria-invalid', String(is_wrong && id === meant));
  if (is_wrong) line?.element.scrollIntoView({ block: 'nearest' });
}

/** How often the form was refused as a whole: what was asked about one of its fields before that is old by then. */
export let refusals = 0;

/** Says why the form isn't taken, and leads to the field meant. */
export function refuseForm(reason: Content, meant?: FormField): void {
  showFormError(reason, meant);
  // The field that is left is asked about at this moment.
  if (meant) find(meant, Field)?.focus();
  refusals++;
}

/** The field that the line speaks of. */
export function markedField(): FormField | undefined {
  return field_ids.find(id => inputOf(id)?.getAttribute('aria-invalid') === 'true');
}
