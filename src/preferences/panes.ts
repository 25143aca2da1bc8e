import type { PaneHost } from '../common/pane_host';
import { type Description, later } from '../platform/screen';

/** What the questionnaires and the settings ask about the user. In the settings, what is stored is marked. */

/** The round options "female" and "male"; in the settings with the body measurements beneath. */
export function genderPane(source: PaneHost): Description {
  const load = () => import('./gender_pane').then(pane => pane.genderPane(source));
  return later(load, { id: 'gender' });
}

/** The list of goals, for `goalPane`. */
export function goalList(source: PaneHost): Description {
  return later(() => import('./goal_list').then(list => list.goalList(source)), { id: 'goals' });
}

export function goalPane(goals: Description): Description {
  return { id: 'goal', layout: 'fit', items: [goals] };
}

/** The inputs for height, age and weight in the units of that system, for `bodyPane`. */
export function bodyQuestions(source: PaneHost, measurement: string | undefined): Description[] {
  const load = () => import('./my_body').then(body => body.bodyQuestions(source, measurement));
  return [later(load, { cls: 'my_body_contents' })];
}

export function bodyPane(source: PaneHost, contents: readonly Description[]): Description {
  return {
    id: 'my_body',
    cls: `register_category answers ${source === 'settings' ? 'of_settings' : ''}`,
    scroll: source === 'settings' ? false : 'vertical',
    items: contents,
  };
}
