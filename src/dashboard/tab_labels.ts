import { app_horizontal_version } from '../common/device';
import { findStore } from '../platform/data';
import { type Markup, markup, trusted } from '../platform/markup';
import { type TextKey, text } from '../res';
import type { ChartCategory } from './category_page';
import { has_charts } from './dashboard_data';

/** A tab's picture, and the label with its first word on a line of its own. */
function tabLabel(picture: Markup, key: TextKey): Markup {
  return markup`${picture}<span>${trusted(text(key).replace(' ', '<br>'))}</span>`;
}

/** Of each category: the class of the chart on its tab, the sign that stands there without data, and its name. */
const chart_tabs = {
  train: ['dashboard_exercise_type_radar', 'qv-icon-dumbbell2', 'insights_tab_train'],
  calories: ['dashboard_nutrients_starburst', 'ion-ios-nutrition', 'insights_tab_nutrition'],
  steps: ['dashboard_steps_bar', 'ion-man', 'insights_tab_steps'],
} as const satisfies Record<ChartCategory, [string, string, TextKey]>;

export function chartsTab(category: ChartCategory): Markup {
  const [chart, sign, name] = chart_tabs[category];
  const holder = markup`<div id="category_chart_${category}" class="tab_chart ${chart}">${!has_charts && tabSign(sign)}</div>`;
  return tabLabel(holder, name);
}

function tabSign(icon: string): Markup {
  return markup`<div class="icon-font-div insights_tab_icon ${icon}"></div>`;
}

/** The tab of the insights shows the picture of the first one; a sign as long as there is none. */
export function insightsTab(): Markup {
  const icon = findStore<{ icon: string }>('notifications_list')?.at(0)?.get('icon') ?? '';
  const is_nutrition = app_horizontal_version === 'nutrition';
  return tabLabel(
    markup`<div id="recs_tab_icon" class="tab_chart">${insightPicture(icon || 'ion-lightbulb')}</div>`,
    is_nutrition ? 'insights_tab_rec_changes_alt' : 'insights_tab_rec_changes',
  );
}

/** Of two pictures the later one stands first. */
function insightPicture(icon: string): Markup {
  if (!icon.includes('images/')) return tabSign(icon);
  const pictures = icon
    .split(',')
    .reverse()
    .map(path => markup`<img class="insights_tab_icon" src="resources/${path}" alt="">`);
  return markup`${pictures}`;
}
