import './target_bars.css';
import { QVApp } from '../../app';
import { nutritionOfDay, titleOfDay } from '../../common/days/day_title';
import { device_type } from '../../common/device';
import { pageTitle } from '../../common/screen/page_title';
import { listComma } from '../../common/screen/within_sentence';
import * as stored from '../../common/stored';
import { type Content, contentText, type Markup, markup, richText } from '../../platform/markup';
import { type Component, Container, type Description, find } from '../../platform/screen';
import { text } from '../../res';
import { openFoodLog } from '../index';
import { foodLog, type NutritionTarget, nutritionTargets } from '../records';
import { noteCompletedDay } from './completed_day';
import { nutrientName } from './nutrient_names';
import {
  addedByTraining,
  type Burn,
  eatenNutrients,
  type FoodInSheet,
  type Progress,
  progressOf,
} from './progress';
import { targetRows } from './target_rows';

/**
 * The viewed day, what training adds to it, and the bars of its targets. There is one such panel: the pages and the
 * sheet of a food hand it on, see `panel_place.ts`.
 */
export function targetsPanel(): Description {
  return {
    id: 'nutrition_targets',
    cls: 'nutrition_targets',
    items: [
      {
        cls: 'nutrition_targets_header',
        items: [
          device_type === 'Tablet' ? dayHeader() : QVApp.ui.viewedDayText('nutrition_dashboard'),
          {
            id: 'training_impact_holder',
            type: 'component',
            cls: 'training_impact',
            hidden: true,
            show_motion: { kind: 'fade' },
          },
        ],
      },
      // Takes the room of the bars until they come.
      { cls: 'nutrition_targets_waiting', content: markup`<div aria-hidden="true">${waitingRows()}</div>` },
    ],
  };
}

function dayHeader(): Description {
  return { ...pageTitle(titleOfDay(nutritionOfDay()), 'primary_header'), id: 'nutrition_day_title' };
}

/** Those that most people have, row by row. */
const usual_targets = [[208], [203, 205, 204], [291, 301, 307, 606]] as const;

/** The names take as many lines as they will. */
function waitingRows(): Markup {
  const values = markup`<div class="nutrient_values"><b>&nbsp;</b><span class="target_value">&nbsp;</span></div>`;
  const rows = usual_targets.map((targets, place) => {
    const bars = targets.map(
      id =>
        markup`<div class="nutrient_target"><span class="nutrient_name"><span>${richText(`nutrient_${id}`)}</span></span>${place < 2 && values}<div class="nutrient_bar_target"></div></div>`,
    );
    return markup`<div class="nutrition_targets_row nutrition_targets_tier${place + 1}"><div>${bars}</div></div>`;
  });
  return markup`${rows}`;
}

/** Shows the bars, or brings those that are there up to date. */
export function showTargetBars(): void {
  const panel = find('nutrition_targets', Container);
  if (!panel) return;
  if (find('nutrition_targets_contents')) refreshTargetBars();
  else {
    panel.add(allBars());
    showProgress();
  }
}

function allBars(): Description {
  const targets = (nutritionTargets()?.records() ?? []).map(record => record.data());
  // The smallest bars have no figures, and the last ones may find no room: everybody wants to see the calories.
  const isCalories = ({ nutrient_id }: NutritionTarget) => nutrient_id === 208;
  const rows = targetRows([
    ...targets.filter(isCalories).map(each => ({ ...each, priority: Math.min(each.priority, 2) })),
    ...targets.filter(each => !isCalories(each)),
  ]);
  return {
    id: 'nutrition_targets_contents',
    cls: 'nutrition_targets_bars',
    items: [
      ...Object.entries(rows).map(([row, targets]) => ({
        id: `nutrition_targets_${row}`,
        cls: `nutrition_targets_row nutrition_targets_${row.slice(0, 'tier1'.length)}`,
        items: targets.map(targetBar),
      })),
      wayToLog(),
    ],
    listeners: { initialize: leadToLog },
  };
}

/** The card's sign of where it leads. */
function wayToLog(): Description {
  return {
    type: 'button',
    cls: 'way_to_food_log',
    text: markup`${richText('nutrition_menu_foodlog')} <span class="ion-chevron-right" aria-hidden="true"></span>`,
  };
}

/** On the page of the day the whole card leads to the foods that its figures come from. */
function leadToLog(bars: Component): void {
  const open = () => {
    openFoodLog();
    QVApp.net.reportUsage('FoodLog', 'show');
  };
  bars.on('tap', open, { within: '.nutrition_page .nutrition_targets_bars' });
}

function targetBar({ nutrient_id: id, nutrient_name, priority }: NutritionTarget): Description {
  const shown = nutrientName(nutrient_name, id);
  const name = priority === 3 ? shown.replaceAll('_', ' ') : shown;
  const values =
    priority < 3 &&
    markup`<span class="nutrient_value_change" id="nutrient_value_change_${id}"></span><div class="nutrient_values" aria-hidden="true"><span class="current_value" id="nutrient_current_value_${id}"></span> <span class="target_value" id="nutrient_target_value_${id}"></span></div>`;
  return {
    id: `nutrient_target_${id}`,
    cls: 'nutrient_target',
    content: markup`<span class="nutrient_name capital_first">${name}</span>${values}<div class="nutrient_bar_target" id="nutrient_bar_${id}" role="img"><div class="nutrient_bar_current" id="nutrient_bar_current_${id}"><div class="nutrient_bar_current_foods" id="nutrient_bar_current_foods_${id}"></div><div class="nutrient_bar_tentative" id="nutrient_bar_tentative_${id}"></div></div></div><span class="nutrient_state"></span>`,
  };
}

/** Brings the bars up to date with the food log, and shows on them what the food of an open sheet brings. */
export function refreshTargetBars(): void {
  const states = showProgress();
  if (!foodInSheet()) noteCompletedDay(states);
}

/** Once the sheet of an added food has slid away, the bars grow by what the food has brought. */
export function growBars(): void {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
  const share = (part: Element | null) => Number.parseFloat((part as HTMLElement).style.width) / 100 || 0;
  const bars = find('nutrition_targets')?.element.querySelectorAll('.nutrient_bar_current') ?? [];
  for (const bar of bars) {
    const before = share(bar) * share(bar.querySelector('.nutrient_bar_current_foods'));
    const growth = [{ width: `${before * 100}%`, offset: 0 }];
    bar.animate(growth, { delay: 250, duration: 600, easing: 'ease-in-out', fill: 'backwards' });
  }
}

/** The food that lies open, whatever has the bars drawn anew meanwhile. */
function foodInSheet(): FoodInSheet | undefined {
  return find('food_item')?.own.on_bars?.();
}

function showProgress(): Progress['state'][] {
  const food = foodInSheet();
  const logged = foodLog()?.records() ?? [];
  const eaten = eatenNutrients(logged.map(record => record.get('nutrients')));
  find('nutrition_targets')?.element.classList.toggle('nothing_eaten', logged.length === 0 && !food);
  const burn = burnOfDay();
  const targets =
    nutritionTargets()
      ?.records()
      .map(record => record.data()) ?? [];
  showImpact(targets, burn);
  return targets.flatMap(target => {
    const bar = find(`nutrient_target_${target.nutrient_id}`);
    if (!bar) return [];
    const progress = progressOf(target, eaten[target.nutrient_id] ?? 0, burn, food);
    dressBar(bar.element, target, progress);
    return progress.state;
  });
}

function burnOfDay(): Burn {
  const burned = (energy: typeof stored.calories_burned) => Math.round(Number(energy.get()) || 0);
  const from_health_app = Number(stored.calories_burned_healthapp.get());
  return {
    calories: from_health_app || burned(stored.calories_burned),
    glycogen: burned(stored.glycogen_burned),
  };
}

/** Says what training adds, as far as it does: a range that the user has set may stay as it is. */
function showImpact(targets: readonly NutritionTarget[], burn: Burn): void {
  const holder = find('training_impact_holder');
  const units = [
    [208, text('basic_words_calories_short')],
    [205, text('basic_words_carbohydrates_short')],
  ] as const;
  const parts = units.flatMap(([id, unit]) => {
    const target = targets.find(({ nutrient_id }) => nutrient_id === id);
    const added = target ? addedByTraining(target, burn) : 0;
    return added > 0 ? `+${added} ${unit}` : [];
  });
  if (parts.length === 0) return holder?.hide();
  holder?.setContent(
    markup`<span class="qv-icon-dumbbell-full" aria-hidden="true"></span> <span class="training_impact_header">${richText('nutrition_training_impact_header')}</span><br>${parts.join(listComma())}`,
  );
  holder?.show();
}

/** "/ 50 - 60g", with its slash and the letters that end it apart for the styles. */
function targetParts(target: string): Markup {
  const unit_at = target.search(/[^\d\s]*$/);
  return markup`<span class="target_slash">/ </span><span>${target.slice(0, unit_at)}</span><span class="unit_apart">${target.slice(unit_at)}</span>`;
}

function dressBar(
  bar: HTMLElement,
  { nutrient_id, nutrient_name, unit }: NutritionTarget,
  progress: Progress,
): void {
  const part = (name: string) => bar.querySelector<HTMLElement>(`.${name}`);
  const write = (name: string, content: Content) => {
    const element = part(name);
    if (element) element.innerHTML = contentText(content);
  };
  const track = part('nutrient_bar_target')!;
  track.classList.toggle('good_nutrient_bar', progress.state === 'good');
  track.classList.toggle('bad_nutrient_bar', progress.state === 'bad');
  track.ariaLabel = `${nutrientName(nutrient_name, nutrient_id).replaceAll('_', ' ')}: ${progress.eaten}${unit} / ${progress.target}`;
  part('nutrient_bar_current')!.style.width = `${progress.width}%`;
  part('nutrient_bar_current_foods')!.style.width = `${100 - progress.tentative}%`;
  part('nutrient_bar_tentative')!.style.width = `${progress.tentative}%`;
  write('current_value', String(progress.eaten));
  write('target_value', targetParts(progress.target));
  part('current_value')?.setAttribute('data-unit', unit);
  write('nutrient_value_change', progress.change);
}
