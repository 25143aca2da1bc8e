import { QVApp } from '../app';
import type { Description } from '../platform/screen';

/** What the user doesn't eat. The source is "nutrition", "settings" or a questionnaire. */
export function preferencesPage(_source: string): Description {
  return { items: [QVApp.ui.missingPage('food preferences')] };
}
