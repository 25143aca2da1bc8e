import { reportUsage } from '../common/server/visitor_reports';
import { forgetNamed, readNamed, writeNamed } from '../common/stored/stored_by_name';

declare global {
  /** Builds the questionnaire. It is there once the app has found nobody signed in. */
  var loadWizardInitializeTmp: (() => void) | undefined;
}

const buttons = {
  first_pane_get_started_button_hardcoded: ['get_started_hardcoded_clicked', 'circle_button_get_started'],
  log_in_button_hardcoded: ['login_button_hardcoded_clicked', 'tap_go_to_login'],
} as const;

/** Keeps the first tap on the first pane. The questionnaire honours it, now or when the app has loaded. */
export function followFirstPane(): void {
  document.addEventListener('click', ({ target }) => {
    const button = (target as Element).closest('#wizard_hardcoded button');
    if (!button || !readNamed('block_wizard_initialize')) return;
    const [key, action] = buttons[button.id as keyof typeof buttons];
    writeNamed(key, 'YES');
    forgetNamed('block_wizard_initialize');
    button.classList.add('waiting');
    globalThis.loadWizardInitializeTmp?.();
    reportUsage('wizard', action);
  });
}
