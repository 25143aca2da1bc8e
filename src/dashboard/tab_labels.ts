import { type Markup, markup, trusted } from '../platform/markup';
import { text } from '../res';

/** A place for the tab's chart, and the label with its first word on a line of its own. */
function tabLabel(holder: string, holder_class: string, key: string): Markup {
  const label = trusted(text(key).replace(' ', '<br>'));
  return markup`<div id="${holder}" class="${holder_class}"></div>${label}`;
}

export function getInsightsTrainTabHtml(): Markup {
  return tabLabel('category_chart_train', 'dashboard_exercise_type_radar', 'insights_tab_train');
}

export function getStepsTabHtml(): Markup {
  return tabLabel('category_chart_steps', 'dashboard_steps_bar', 'insights_tab_steps');
}

export function getCaloriesTabHtml(): Markup {
  return tabLabel('category_chart_calories', 'dashboard_nutrients_starburst', 'insights_tab_nutrition');
}
