/*
 * Builds the list in which a user picks a goal. goalsFor decides what is offered, and each goal
 * becomes a record in a store, after one extra record for the heading. The list draws its rows and
 * group titles from these records. It marks the stored goal when it is set up, and a tap gives the
 * new answer.
 */
import type { PaneHost } from '../common/screen/pane_host';
import './goal_list.css';
import { app_horizontal_version, current_country, current_lang } from '../common/device';
import { flags } from '../common/device/flags';
import { headingRow, optionRow } from '../common/screen/option_row';
import { createStore, defineRecord } from '../platform/data';
import { secondary_languages_supported } from '../platform/languages';
import { type Markup, markup, richText } from '../platform/markup';
import type { AnyRecord, Description, List, RowTouch } from '../platform/screen';
import { text } from '../res';
import { type GoalGroup, goalsFor } from './goals';
import { answerText, preferenceText } from './preference_store';
import { giveAnswer } from './set_preference';

interface GoalRow {
  /** A catalogue key. */
  name: string;
  /**
   * A class name that draws the icon, such as 'qv-icon-bicep', not an address.
   */
  img_url: string;
  /**
   * Empty in a list without groups.
   */
  type: GoalGroup | '';
}

const header_id = 'list_header';

/** The goals to choose from, under the question. */
export function goalList(source: PaneHost): Description {
  const in_questionnaire = source === 'register';
  const nutrition_edition = app_horizontal_version === 'nutrition';
  const alternative = flags.goals_presentation_v2;
  const goals = goalsFor({
    in_questionnaire,
    alternative,
    nutrition_edition,
    country: current_country,
    age: Number(preferenceText('age')),
  });
  // Heading and goals take the same ending: bulk reads 'wizard_option_goal_gain_muscle_v2' with
  // the alternative texts.
  const ending = alternative ? '_v2' : '';
  // Only the plain presentation has groups, so a record's type stays empty in the other two.
  const is_grouped = !alternative && !nutrition_edition;
  defineRecord<GoalRow>('Goal', { fields: { name: 'text', img_url: 'text', type: 'text' } });
  const store = createStore<GoalRow>({
    record: 'Goal',
    records: [
      { id: header_id, name: `wizard_header_goal${ending}` },
      ...goals.map(({ id, word, icon, group }) => ({
        id,
        name: `wizard_option_goal_${word}${ending}`,
        img_url: icon,
        type: is_grouped ? group : '',
      })),
    ],
  });
  return {
    type: 'list',
    id: 'goals',
    cls: 'option_cards',
    spoken_name: text('settings_list_goal'),
    store,
    // The heading is a record of the same store, so its id alone tells it from a goal, here as in
    // goalRow.
    isHeading: record => record.id === header_id,
    template: record => goalRow(record),
    groupText: record => groupTitle(record.get('type'), in_questionnaire),
    listeners: {
      initialize: (list: List) => {
        const chosen = store.find('id', answerText('goal'));
        if (chosen) list.select(chosen);
      },
      rowtap: (_list, { record }: RowTouch) => {
        giveAnswer({ type: 'goal', text: String(record.id) });
      },
    },
  };
}

function goalRow(record: AnyRecord): Markup {
  const name = richText(record.get('name'));
  // This comes first because the heading's record has no icon to draw.
  if (record.id === header_id) return headingRow(name);
  return optionRow(markup`<span class="${record.get('img_url')}"></span>`, name);
}

function groupTitle(group: GoalGroup | '', in_questionnaire: boolean): Markup | '' {
  if (!group) return '';
  // Only the appearance group changes its title, and only for a new user whose language is in the
  // set; its key then ends in 'body_composition'.
  const is_body =
    group === 'appearance' && in_questionnaire && secondary_languages_supported.has(current_lang);
  return richText(`wizard_option_goal_group_${is_body ? 'body_composition' : group}`);
}
