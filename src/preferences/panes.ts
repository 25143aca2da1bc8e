import type { PaneHost } from '../common/screen/pane_host';
import { type Description, later, laterPanes } from '../platform/screen';
import type { MeasurementSystem } from './body_units';

/** What the questionnaires and the settings ask about the user. */

const loadGender = () => import('./gender_pane');
const loadGoals = () => import('./goal_list');
const loadBody = () => import('./my_body');

export const { genderPane } = laterPanes(loadGender, { genderPane: 'gender' });
const { goalList } = laterPanes(loadGoals, { goalList: 'goals' });

/** Fetches them ahead, so that they open in one step. */
export const loadPanes = (): Promise<unknown> => Promise.all([loadGoals(), loadGender(), loadBody()]);

export function goalPane(source: PaneHost): Description {
  return { id: 'goal', layout: 'fit', items: [goalList(source)] };
}

/** The inputs for height, age and weight, in the units of that system. */
export function bodyPane(source: PaneHost, measurement: MeasurementSystem | undefined): Description {
  const load = () => loadBody().then(body => body.bodyQuestions(source, measurement));
  return {
    id: 'my_body',
    cls: `register_category answers ${source === 'settings' ? 'of_settings' : ''}`,
    scroll: source === 'settings' ? false : 'vertical',
    items: [later(load, { cls: 'my_body_contents' })],
  };
}
