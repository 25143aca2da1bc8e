import type { PaneHost } from '../common/pane_host';
import { type Description, later, laterPanes } from '../platform/screen';

/** What the questionnaires and the settings ask about the user. In the settings, what is stored is marked. */

export const { genderPane } = laterPanes(() => import('./gender_pane'), { genderPane: 'gender' });
export const { goalList } = laterPanes(() => import('./goal_list'), { goalList: 'goals' });

export function goalPane(goals: Description): Description {
  return { id: 'goal', layout: 'fit', items: [goals] };
}

/** The inputs for height, age and weight in the units of that system, for `bodyPane`. Until they come they keep that room. */
export function bodyQuestions(
  source: PaneHost,
  measurement: string | undefined,
  min_height?: number,
): Description {
  const load = () => import('./my_body').then(body => body.bodyQuestions(source, measurement));
  return later(load, { cls: 'my_body_contents', min_height });
}

export function bodyPane(source: PaneHost, questions: Description): Description {
  return {
    id: 'my_body',
    cls: `register_category answers ${source === 'settings' ? 'of_settings' : ''}`,
    scroll: source === 'settings' ? false : 'vertical',
    items: [questions],
  };
}
