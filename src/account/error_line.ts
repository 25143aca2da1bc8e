import { type Content, contentText } from '../platform/markup';
import { Field, find } from '../platform/screen';

declare module '../platform/screen/description' {
  interface OwnSettings {
    /** What is wrong with a form, by its fields. The line tells the first of it. */
    faults: Faults;
  }
}

const field_ids = ['form_user_name', 'form_email', 'form_password', 'terms_privacy_check'] as const;
export type FormField = (typeof field_ids)[number];
type Faults = ReadonlyMap<FormField | 'form', Content>;

const inputOf = (id: FormField) => find(id)?.query('input');

const knownFaults = (): Faults => find('error_message')?.own.faults ?? new Map();

/** Writes into the one line that tells what is wrong with the form, and marks the field meant; an empty text clears it. */
export function showFormError(content: Content, meant?: FormField): void {
  showFaults(new Map([[meant ?? 'form', content]]));
}

/** Marks one field for what is wrong with it, or for an empty text no more. What is known of the others stays. */
export function showFieldError(content: Content, field: FormField): void {
  showFaults(new Map([...knownFaults(), [field, content]]));
}

function showFaults(faults: Faults): void {
  const line = find('error_message');
  if (!line) return;
  const standing = new Map([...faults].filter(([, content]) => contentText(content)));
  line.own.faults = standing;
  line.setContent([...standing.values()][0] ?? '');
  for (const id of field_ids) inputOf(id)?.setAttribute('aria-invalid', String(standing.has(id)));
  if (standing.size > 0) line.element.scrollIntoView({ block: 'nearest' });
}

/** Says why the form isn't taken, and leads to the field meant. What else is wrong stays marked, and is said next. */
export function refuseForm(reason: Content, meant: FormField): void {
  const others = [...knownFaults()].filter(([field]) => field !== meant);
  showFaults(new Map([[meant, reason], ...others]));
  find(meant, Field)?.focus();
}

/** The first field that is marked. */
export function markedField(): FormField | undefined {
  return field_ids.find(id => inputOf(id)?.getAttribute('aria-invalid') === 'true');
}
