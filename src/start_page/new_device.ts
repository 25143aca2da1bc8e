import { forgetNamed, readNamed, writeNamed } from '../common/stored/stored_by_name';
import languages_with_first_pane from './first_pane_languages.json';

/** Has a fresh start show the first pane at once, in the languages that the page has texts for. */
export function chooseFirstPane(current_lang: string): void {
  if (!languages_with_first_pane.includes(current_lang)) {
    // The phone may have spoken another language at the first start.
    return forgetNamed('block_wizard_initialize');
  }
  if (readNamed('ab_test_type')) return;
  writeNamed('block_wizard_initialize', 'YES');
  writeNamed('ab_test_type', 'main_app_replica_to_nutrition_v2');
}

/** Gives a new device the number that stands for its user until there is an account; true when it got one now. */
export function identifyDevice(): boolean {
  if (!readNamed('block_wizard_initialize') || readNamed('pre_auth_identifier')) return false;
  writeNamed('pre_auth_identifier', String(Math.floor(Math.random() * 1_000_000_000)));
  writeNamed('pre_auth_identifier_partially_stored', 'YES');
  return true;
}
