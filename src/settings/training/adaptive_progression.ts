/*
 * Offers the choice between adaptive progression on and off, with an explanation above it. The
 * current preference marks one option, and a tap on either goes through choose, which updates a
 * flag on the device and then gives the answer.
 */
import { QVApp } from '../../app';
import type { Choice } from '../../common/screen/radio_choice';
import { roundChoices } from '../../common/screen/round_choices';
import * as stored from '../../common/stored';
import type { Description } from '../../platform/screen';
import { explanation } from '../explanation';

/**
 * Serves as the name of the preference, the type of the answer and the id of the page.
 */
const type = 'adaptive_progression';
const options = [
  { value: '1', icon: 'qv-icon-graph-up', label: 'settings_adaptive_progression_on' },
  { value: '0', icon: 'qv-icon-flash-off', label: 'settings_adaptive_progression_off' },
] as const satisfies readonly Choice[];

/** Whether the app learns from each set and recommends weights. */
export function progressionPage(): Description {
  return {
    id: type,
    cls: 'over_plan',
    scroll: 'vertical',
    items: [
      ...explanation(
        'qv-icon-graph-up',
        'settings_adaptive_progression_text',
        'settings_question_adaptive_progression',
      ),
      {
        ...roundChoices(type, QVApp.preferences.preferenceText(type), options, choose),
        id: 'adaptive_progression_options',
      },
    ],
  };
}

/**
 * Off is kept as the absence of the flag, not as a stored "0".
 */
function choose(value: '0' | '1'): void {
  // The next rest asks how hard the set was, or no longer does.
  if (value === '1') stored.adaptive_progression_on.set();
  else stored.adaptive_progression_on.forget();
  QVApp.preferences.giveAnswer({ type, text: value });
}
