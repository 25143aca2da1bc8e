/*
 * Shows a modal form and turns what is typed into an account, as a promise that the caller awaits.
 * Submitting resolves it; closing the dialog any other way rejects it.
 */
import { markup } from '../markup';
import type { GoogleAccount } from './google';

const form = markup`
  <form method="dialog" style="display: grid; gap: 12px; font: 16px system-ui">
    <b>Simulated Google account</b>
    <label>E-mail<br><input name="email" type="email" required autofocus style="height: 44px; font: inherit"></label>
    <label>Name<br><input name="name" required style="height: 44px; font: inherit"></label>
    <button style="height: 44px; font: inherit">Sign in</button>
  </form>`;

/** Asks for an account in place of the provider, for trying the app without one. */
export function chooseAccount(): Promise<GoogleAccount> {
  const sheet = document.createElement('dialog');
  sheet.innerHTML = form.text;
  sheet.style.cssText = 'border: 0; border-radius: 16px; padding: 24px';
  document.body.append(sheet);
  sheet.showModal();
  return new Promise((resolve, reject) => {
    sheet.querySelector('form')!.addEventListener('submit', event => {
      const entries = new FormData(event.currentTarget as HTMLFormElement);
      const email = String(entries.get('email'));
      const displayName = String(entries.get('name'));
      resolve({ email, displayName, userId: `simulated-${email}`, idToken: 'simulated' });
    });
    // A submitted form closes the dialog too, but `submit` comes first, and a settled promise
    // ignores the later rejection.
    sheet.addEventListener('close', () => {
      sheet.remove();
      reject(new Error('no account was chosen'));
    });
  });
}
