/*
 * Builds the page on which the user picks how sets follow each other, for the settings as well as
 * the questionnaire. The settings show all structures with the stored one chosen; the
 * questionnaire narrows them by the answer to "gym" and words its explanation to match.
 */
import { QVApp } from '../../app';
import type { PaneHost } from '../../common/screen/pane_host';
import { type Choice, radioChoice } from '../../common/screen/radio_choice';
import type { Description } from '../../platform/screen';
import { explanation } from '../explanation';

const structures = [
  { value: '0', icon: 'ion-navicon', label: 'settings_standard_label' },
  { value: '1', icon: 'ion-arrow-swap', label: 'settings_supersets_label' },
  { value: '2', icon: 'ion-shuffle', label: 'settings_supersets_expansive_label' },
  { value: '3', icon: 'qv-icon-repeat', label: 'settings_circuits_label' },
] as const satisfies readonly Choice[];

/** How the sets of a workout follow each other; the questionnaire ("auth_wizard") offers what suits the place. */
export function supersetsPage(source: PaneHost): Description {
  const { preferenceText, giveAnswer } = QVApp.preferences;
  const is_wizard = source === 'auth_wizard';
  // Only a stored "0" means at home; a question not yet answered counts as a gym.
  const is_at_home = preferenceText('gym') === '0';
  // At home that leaves standard and circuits, elsewhere standard and both kinds of supersets.
  const offered = is_at_home ? ['0', '3'] : ['0', '1', '2'];
  const words = is_at_home ? '_circuits' : '_supersets';
  // The questionnaire starts from "0", which is offered in both places; a stored "3" would have no
  // option to mark in a gym.
  const choice = radioChoice(
    'circuit_toggle',
    is_wizard ? '0' : preferenceText('circuiting'),
    structures.filter(({ value }) => !is_wizard || offered.includes(value)),
    value => giveAnswer({ type: 'circuiting', text: value }),
  );
  return {
    id: 'supersets',
    cls: 'answers',
    scroll: 'vertical',
    items: [
      ...explanation(
        'ion-shuffle',
        `settings_supersets_text${is_wizard ? words : ''}`,
        'settings_question_supersets',
      ),
      { ...choice, id: 'supersets_options' },
    ],
  };
}
