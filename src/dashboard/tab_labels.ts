import { app_horizontal_version } from '../common/device';
import { findStore } from '../platform/data';
import { type Markup, markup, trusted } from '../platform/markup';
import { type TextKey, text } from '../res';
import { has_charts } from './dashboard_data';

/** A tab's picture, and the label with its first word on a line of its own. */
function tabLabel(picture: Markup, key: TextKey): Markup {
  return markup`${picture}<span>${trusted(text(key).replace(' ', '<br>'))}</span>`;
}

/** What holds the tab's chart; without data for it, a sign says what the tab is about. */
function chartHolder(id: string, name: string, sign: string): Markup {
  return markup`<div id="${id}" class="tab_chart ${name}">${!has_charts && tabSign(sign)}</div>`;
}

function tabSign(icon: string): Markup {
  return markup`<div class="icon-font-div insights_tab_icon ${icon}"></div>`;
}

export function trainingTab(): Markup {
  const holder = chartHolder('category_chart_train', 'dashboard_exercise_type_radar', 'qv-icon-dumbbell2');
  return tabLabel(holder, 'insights_tab_train');
}

export function stepsTab(): Markup {
  return tabLabel(
    chartHolder('category_chart_steps', 'dashboard_steps_bar', 'ion-man'),
    'insights_tab_steps',
  );
}

export function caloriesTab(): Markup {
  const holder = chartHolder('category_chart_calories', 'dashboard_nutrients_starburst', 'ion-ios-nutrition');
  return tabLabel(holder, 'insights_tab_nutrition');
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
