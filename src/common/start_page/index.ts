import { after } from '../../platform/tasks';

function empty(...ids: string[]): void {
  for (const id of ids) document.getElementById(id)?.replaceChildren();
}

/** Takes away the first pane that the page shows by itself, for the first question ("get_started") or the "login". */
export function leaveFirstPane(type?: 'login'): void {
  empty('wizard_hardcoded', 'wizard_hardcoded_css');
  if (type === 'login') empty('quorva_logo_loadingcontainer');
  document.body.classList.remove('show_wizard_hardcoded');
}

/** The app's own screens show now: all that the page showed in their place goes. */
export function clearStartPage(): void {
  leaveFirstPane();
  empty('appLoadingIndicator');
  document.getElementById('seen_list')?.remove();
  after(2000, () => empty('main_navbar_loadingcontainer', 'quorva_logo_loadingcontainer'));
}
