import { QVApp } from '../app';
import { current_lang, time_zone_raw } from '../common/device';
import { isBusy } from '../common/screen/busy_mask';
import { secondary_languages_supported } from '../platform/languages';
import { richText } from '../platform/markup';
import { type Component, type Description, Field, find, the } from '../platform/screen';
import { EmailField, PasswordField, TextField } from '../platform/screen/fields/text_field';
import { type FormFieldDescription, showFieldError, withFaultLine } from './error_line';
import { checkField } from './field_check';
import { signIn } from './login';
import { createAccount } from './registration';
import { termsCheckBox } from './terms_panel';

/** By it the styles tell that a field is empty. */
const blank = ' ';

/** Logs what happened in the form, with the form's name: the questionnaire ends with the registration. */
export function logFormEvent(action: string): void {
  QVApp.net.reportUsage('wizard', `${action}_${find('login_container') ? 'login' : 'register'}`);
}

/** What was typed into a field of the form; empty when the form has no such field. */
export function entered(field_id: string): string {
  return String(find(field_id, Field)?.getValue() ?? '');
}

/** Signs up or in with what was typed; tells which form it was, unless it has been sent already. */
export function submitForm(): 'login' | 'register' | undefined {
  // The keyboard reaches the form beneath the busy mask too.
  if (isBusy('register_tab') || isBusy('login_sheet')) return undefined;
  const credentials = {
    email: entered('form_email'),
    password: entered('form_password'),
    login_source: '',
  } as const;
  if (find('login_container')) {
    void signIn(credentials);
    return 'login';
  }
  const pane = find('register_container');
  if (!pane || pane.parent?.activeItem !== pane) return undefined;
  void createAccount({ ...credentials, name: entered('form_user_name') });
  return 'register';
}

const form_id = 'authenticate_form_panel';

/** Makes a button the form's own, though it stands elsewhere: a browser then offers to save what was sent. */
export function joinForm({ element }: Component): void {
  element.setAttribute('form', form_id);
  element.setAttribute('type', 'submit');
}

/** The fields: name, e-mail address and password to sign up, with a tick where the law asks for it. */
export function authenticateForm(is_login: boolean): Description {
  return {
    type: 'form',
    id: form_id,
    docked: 'bottom',
    cls: 'authenticate_form',
    // What is wrong is said in the app's own words.
    listeners: { initialize: ({ element }: Component) => element.setAttribute('novalidate', '') },
    item_defaults: { cls: 'needsclick', capitalize: false, listeners: { initialize: keepUnrecorded } },
    items: fields(is_login).flatMap(withFaultLine),
  };
}

function fields(is_login: boolean): FormFieldDescription[] {
  if (is_login) return [emailField(true), passwordField(true)];
  return [nameField(), emailField(false), passwordField(false), ...(asksForConsent() ? [consent()] : [])];
}

// For services that record what happens on the screen.
function keepUnrecorded(field: Component): void {
  field.query('input')?.setAttribute('data-recording', 'off');
}

function nameField(): FormFieldDescription {
  return {
    type: TextField,
    id: 'form_user_name',
    name: 'name',
    label: richText('authenticate_inputs_fullname'),
    placeholder: blank,
    autocomplete: 'name',
    enter_key: 'next',
    listeners: {
      focus: () => logFormEvent('username_focus'),
      change: (_, name) => {
        logFormEvent('username_change');
        void checkField('form_user_name', name);
      },
      action: () => the('form_email', Field).focus(),
    },
  };
}

function emailField(is_login: boolean): FormFieldDescription {
  return {
    type: EmailField,
    id: 'form_email',
    name: 'email',
    label: richText('authenticate_inputs_email'),
    placeholder: blank,
    autocomplete: is_login ? 'username' : 'email',
    enter_key: 'next',
    listeners: {
      focus: () => logFormEvent('email_focus'),
      change: (_, email) => {
        logFormEvent('email_change');
        if (!is_login) void checkField('form_email', email);
      },
      action: () => the('form_password', Field).focus(),
    },
  };
}

function passwordField(is_login: boolean): FormFieldDescription {
  return {
    type: PasswordField,
    id: 'form_password',
    name: 'password',
    label: richText('authenticate_inputs_password'),
    placeholder: blank,
    autocomplete: is_login ? 'current-password' : 'new-password',
    enter_key: 'go',
    listeners: {
      focus: (field: Field) => {
        logFormEvent('password_focus');
        field.selectText();
        // With its scroll margin, which brings the main button into sight.
        field.query('input')?.scrollIntoView({ block: 'nearest' });
      },
      change: () => showFieldError('', 'form_password'),
      action: (field: Field) => {
        logFormEvent('password_auto');
        field.blur();
        submitForm();
      },
    },
  };
}

/** Its tick answers the complaint that it is missing. */
function consent(): FormFieldDescription {
  return {
    ...termsCheckBox(),
    id: 'terms_privacy_check',
    listeners: { change: () => showFieldError('', 'terms_privacy_check') },
  };
}

/** Where the clocks and languages of Europe are, the terms take a tick. */
export function asksForConsent(): boolean {
  return time_zone_raw >= -1 && time_zone_raw <= 5 && secondary_languages_supported.has(current_lang);
}
