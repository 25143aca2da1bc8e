/*
 * Builds the greeting from the hour of the app's clock and the first word of the stored user name.
 */
import * as stored from '../../../common/stored';
import { type Markup, markup, richText } from '../../../platform/markup';
import { today } from '../../../platform/tasks';

const longest_name = 10;

/** Greets the user by name, as the time of the day asks. */
export function greeting(): Markup {
  // "Ann Miller" gives "Ann". Without a stored name the greeting ends after its phrase.
  const [name = ''] = (stored.user_name.get() ?? '').split(' ');
  const shown = name.length > longest_name ? `${name.slice(0, longest_name)}...` : name;
  // The name is cut before markup escapes it, so no escaped character is split.
  return markup`${richText(dayPhase())}${shown}`;
}

function dayPhase() {
  const hour = today().getHours();
  if (hour < 12) return 'basic_phrases_good_morning';
  return hour < 18 ? 'basic_phrases_good_afternoon' : 'basic_phrases_good_evening';
}
