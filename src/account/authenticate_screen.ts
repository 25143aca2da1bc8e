/*
 * Builds the pane for signing up or logging in and opens it in three places: within the
 * questionnaire, instead of its questions, and as a sheet over the app. One builder serves them
 * all, and is_login decides which parts it gets. Each way in calls prepareForms first, because the
 * terms link and the reply of the Google sign-in are reached by global names. The buttons only
 * pass on what was typed; signing in, signing up and resetting the password happen in other
 * modules.
 */
import { amazon_store, app_horizontal_version } from '../common/device';
import { loadPlugins } from '../common/device/plug_ins';
import { back_rank } from '../common/screen/back_rank';
import { type TextKey, text } from '../res';
import './authenticate.css';
import { QVApp } from '../app';
import { markup, richText } from '../platform/markup';
import { phone } from '../platform/phone';
import { type Component, type Description, defineTextLink, Field, find, viewport } from '../platform/screen';
import { noteSignUpOffered } from './auth_state';
import {
  asksForConsent,
  authenticateForm,
  entered,
  joinForm,
  logFormEvent,
  submitForm,
} from './authenticate_form';
import { offerStoredCredentials } from './credentials';
import { edition_titles } from './edition_titles';
import { chooseGoogleAccount, enterWithGoogle } from './google_sign_in';
import { isLoginOpen } from './later_screens';
import { resetPassword } from './password_reset';
import { surroundings } from './surroundings';
import { openTerms } from './terms_sheet';

/** The pane for signing up. */
export function signUpPane(): Description {
  // Remembered for the rest of the run, as in openLogin. The login sheet doesn't note it, since
  // its user keeps the same account.
  noteSignUpOffered();
  prepareForms();
  return authenticatePane(false);
}

function prepareForms(): void {
  defineTextLink('loadTermsPrivacy', openTerms);
  globalThis.successGoogleAuth = ({ email, displayName, userId }) =>
    void enterWithGoogle(email, displayName, userId);
}

/** Opens the login from anywhere in the questionnaire. Called again when late plug-ins have come, it uses them. */
export function openLogin(): void {
  QVApp.net.reportUsage('wizard', 'load_login');
  // A second tap or late plug-ins end here: the stored credentials are offered, and what has been
  // typed stays.
  if (isLoginOpen()) return offerStoredCredentials();
  if (!phone.plugins.present()) loadPlugins(usePlugins);
  // Somebody who began to sign up may have an account already.
  const email = entered('form_email');
  noteSignUpOffered();
  prepareForms();
  // Sign-up and login use the same id for the address field. So the address is read before this
  // call and set after it; read later, it would come from the new, empty field.
  surroundings.showInsteadOfQuestions(authenticatePane(true), backToQuestionnaire());
  offerStoredCredentials();
  find('form_email', Field)?.setValue(email);
}

/** Opens the login over the app: its user goes on with the same account. */
export function openLoginSheet(): void {
  prepareForms();
  // The pane's own way back is taken out, as it would open the questionnaire. Here the sheet's way
  // back counts, which just hides it.
  viewport.add({
    type: 'sheet.fullscreen',
    id: 'login_sheet',
    back: { rank: back_rank.login, go: (sheet: Component) => sheet.hide() },
    items: [
      QVApp.ui.sheetBar('login_sheet', richText('login_again_header')),
      { ...authenticatePane(true), back: undefined },
    ],
  });
  offerStoredCredentials();
}

/**
 * Runs when the plug-ins have come, perhaps long after the login was opened. With the login still
 * open, openLogin does no more than log and offer the credentials; the visitor is reminded in
 * either case.
 */
function usePlugins(): void {
  // Unless the user has left the login again.
  if (isLoginOpen()) openLogin();
  surroundings.remindVisitor();
}

function backToQuestionnaire(): Description {
  return {
    type: 'button',
    id: 'load_register_button',
    cls: 'right',
    text: richText('buttons_open_register'),
    handler: (button: Component) => {
      // The button stands outside the login pane, so it has to remove itself.
      button.destroy();
      surroundings.openQuestions();
      QVApp.net.reportUsage('wizard', 'exit_login');
    },
  };
}

function authenticatePane(is_login: boolean): Description {
  // The id is more than a name: submitForm and logFormEvent take the form for a login when
  // login_container exists. Items that come out as false are parts this form doesn't have.
  return {
    id: is_login ? 'login_container' : 'register_container',
    back: is_login ? { rank: back_rank.login, go: leaveLogin } : undefined,
    cls: 'register_category authenticate',
    items: [
      {
        cls: 'authenticate_logo',
        content: logo(),
        // The questionnaire has a title of its own over the sign-up.
        ...(is_login && { role: 'heading', spoken_name: text('buttons_login') }),
      },
      !is_login && termsOfService(),
      roundButton(is_login ? 'login' : 'register'),
      is_login && forgotPassword(),
      authenticateForm(is_login),
      !amazon_store && googleButton(is_login),
      // It goes under the field that is wrong. A screen reader reads out what appears in it.
      { id: 'error_message', docked: 'bottom', role: 'alert' },
    ],
  };
}

function leaveLogin(pane: Component): void {
  // Destroying the pane also calls off a sign-in under way: its late reply finds no
  // login_container and keeps no session.
  pane.destroy();
  surroundings.openQuestions();
}

function logo() {
  // An edition without a title of its own gets beta.
  const subtitle = edition_titles[app_horizontal_version] ?? 'beta';
  return markup`<img src="resources/images/system_icons/quorva_logo_grey.png" width="140" height="32" alt="Quorva"><p>${subtitle}</p>`;
}

/**
 * The short text goes with the tick box in the form. With a time zone of 1 and a supported
 * language it is the short one, with -5 the full one.
 */
function termsOfService(): Description {
  return {
    id: 'terms_of_service',
    docked: 'bottom',
    content: richText(`authenticate_terms_disclaimer${asksForConsent() ? '_short' : ''}`),
  };
}

function roundButton(form: 'login' | 'register'): Description {
  return {
    id: `${form}_get_started_button_container`,
    docked: 'bottom',
    cls: 'shrunk_circle primary_button_circle_container',
    items: [
      {
        type: 'button.circle',
        id: `${form}_get_started_button`,
        cls: `get_started_wizard_${form} sends_form`,
        listeners: { initialize: joinForm },
        content: markup`<span class="finish_label capital_first">${richText('buttons_finish')}</span><span class="login_label capital_first">${richText('buttons_login')}</span>`,
        handler: () => {
          // submitForm gives undefined while a form is already under way, so a repeated tap is
          // neither sent nor logged. Otherwise the log reads circle_button_login or
          // circle_button_register.
          const submitted = submitForm();
          if (submitted) QVApp.net.reportUsage('wizard', `circle_button_${submitted}`);
        },
      },
    ],
  };
}

function forgotPassword(): Description {
  return {
    type: 'button',
    id: 'log_in_button',
    docked: 'bottom',
    text: richText('authenticate_forgot_password'),
    handler: async (button: Component) => {
      // The class sends_form moves from the main button to this one for the time of the request,
      // so that only one of them turns.
      const login = find('login_container')?.query('.get_started_wizard_login');
      // What was tapped turns while the server is asked.
      const turn = (is_asking: boolean) => {
        button.toggleClass('sends_form', is_asking);
        login?.classList.toggle('sends_form', !is_asking);
      };
      turn(true);
      await resetPassword(entered('form_email'));
      turn(false);
    },
  };
}

function googleButton(is_login: boolean): Description {
  const [label, picture]: [TextKey, string] = is_login
    ? ['buttons_login_with_google', 'oauth_google_signin']
    : ['buttons_register_with_google', 'oauth_google_register'];
  return {
    id: 'register_button_google',
    docked: 'bottom',
    items: [
      {
        type: 'button',
        cls: 'oauth_google',
        text: markup`<img src="resources/images/system_icons/${picture}.png" width="20" height="20" alt="">${richText(label)}`,
        // The tap only starts the choice of an account. Its result comes later through
        // successGoogleAuth, which prepareForms has set.
        handler: () => {
          chooseGoogleAccount();
          logFormEvent('google');
        },
      },
    ],
  };
}
