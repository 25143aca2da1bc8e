import { QVApp } from '../app';
import type { Description } from '../platform/screen';

/** The ranges that the user sets for single nutrients. The source is "nutrition", "settings" or a questionnaire. */
export function targetsPage(_source: string): Description {
  return { items: [QVApp.ui.missingPage('custom targets')] };
}
