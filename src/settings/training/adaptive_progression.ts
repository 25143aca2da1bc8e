import { QVApp } from '../../app';
import { type RoundChoice, roundChoices } from '../../common/round_choices';
import * as stored from '../../common/stored';
import { richText } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import type { TextEnd } from '../../res';
import { explanation } from '../explanation';

const type = 'adaptive_progression';

/** Whether the app learns from each set and recommends weights. */
export function progressionPage(): Description {
  const chosen = QVApp.preferences.preferenceText(type);
  const choice = (
    value: '0' | '1',
    icon: string,
    label: TextEnd<'settings_adaptive_progression_'>,
  ): RoundChoice => ({
    id: `${type}_${value}`,
    icon,
    label: richText(`settings_adaptive_progression_${label}`),
    is_chosen: value === chosen,
    choose: () => choose(value),
  });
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
        ...roundChoices([choice('1', 'qv-icon-graph-up', 'on'), choice('0', 'qv-icon-flash-off', 'off')]),
        id: 'adaptive_progression_options',
      },
    ],
  };
}

function choose(value: '0' | '1'): void {
  // The next rest asks how hard the set was, or no longer does.
  if (value === '1') stored.adaptive_progression_on.set();
  else stored.adaptive_progression_on.forget();
  QVApp.preferences.giveAnswer({ type, text: value });
}
