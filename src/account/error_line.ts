import { type Content, contentText } from '../platform/markup';
import { type Description, Field, find } from '../platform/screen';

declare module '../platform/screen/description' {
  interface OwnSettings {
    /** What is wrong with a form, by its fields. */
    faults: Faults;
  }
}

const field_ids = ['form_user_name', 'form_email', 'form_password', 'terms_privacy_check'] as const;
export type FormField = (typeof field_ids)[number];
export type FormFieldDescription = Description & { id: FormField };
export type Faults = ReadonlyMap<FormField | 'form', Content>;

/** What is wrong with all of the form stands at its end. */
const lineOf = (fault: FormField | 'form') => find(`${fault === 'form' ? 'form_password' : fault}_fault`);

/** What is wrong with the form, as far as it is marked. */
export const knownFaults = (): Faults => find('error_message')?.own.faults ?? new Map();

/** The first field of the form that something is wrong with. */
export const firstFieldOf = (faults: Faults): FormField | undefined => field_ids.find(id => faults.has(id));

/** A field of the form, with room under it for what is wrong with it. */
export function withFaultLine(field: FormFieldDescription): Description[] {
  return [field, { id: `${field.id}_fault`, cls: 'field_fault' }];
}

/** Says what is wrong with the form, under the field meant or at its end, and nothing else; an empty text clears it. */
export function showFormError(content: Content, meant: FormField | 'form' = 'form'): void {
  showFaults(new Map([[meant, content]]));
  if (contentText(content)) lineOf(meant)?.element.scrollIntoView({ block: 'nearest' });
}

/** Marks one field for what is wrong with it, or for an empty text no more. What is known of the others stays. */
export function showFieldError(content: Content, field: FormField): void {
  showFaults(new Map([...knownFaults(), [field, content]]));
}

/** As the fields stand on the form, whose own come last. */
function inOrder(faults: Faults): [FormField | 'form', Content][] {
  return ([...field_ids, 'form'] as const).flatMap(fault =>
    faults.has(fault) ? [[fault, faults.get(fault)!]] : [],
  );
}

function showFaults(faults: Faults): void {
  const spoken = find('error_message');
  if (!spoken) return;
  const standing = new Map(inOrder(faults).filter(([, content]) => contentText(content)));
  spoken.own.faults = standing;
  const [first, ...others] = standing;
  for (const id of field_ids) {
    find(id, Field)?.setFault(standing.has(id), lineOf(id)?.element);
    lineOf(id)?.setContent('');
  }
  for (const [fault, content] of others) lineOf(fault)?.setContent(content);
  // The first one is read out from where it stands.
  if (first) lineOf(first[0])?.element.replaceChildren(spoken.element);
  spoken.setContent(first?.[1] ?? '');
}

/** Says why the form isn't taken. What else is wrong, also since earlier, stays marked. */
export function refuseForm(reason: Content, meant: FormField, earlier: Faults): void {
  const others = [...earlier, ...knownFaults()].filter(([field]) => field !== meant);
  showFaults(new Map([[meant, reason], ...others]));
}

/** Leads to the first field that something is wrong with; what is wrong with all of the form stands at its end. */
export function goToFault(): void {
  find(firstFieldOf(knownFaults()) ?? 'form_password', Field)?.focus();
}
