import { viewed_day } from '../../common/days';
import { device_type } from '../../common/device';
import { flags } from '../../common/device/flags';
import * as stored from '../../common/stored';
import './training_header.css';
import { QVApp } from '../../app';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Component, type Description, find, setShown } from '../../platform/screen';
import { dayMuscles } from './day_muscles';
import {
  explainLocationToggle,
  isWorkoutChanged,
  locationOfDay,
  toggleLocation,
} from './pages/workout_location';

/** The bar over the exercise list: the viewed day, and where it is trained. */
export function trainingHeader(): Description {
  const { ui } = QVApp;
  const is_phone = device_type !== 'Tablet';
  const back = ui.dayButton('backward', 'training_menu');
  const forward = ui.dayButton('forward', 'training_menu');
  const day = ui.viewedDayText('training');
  const has_dashboard = is_phone && flags.pre_workout_dashboard;
  return {
    id: 'training_menu_header',
    cls: `primary_header location_button_container_${locationOfDay()}`,
    docked: 'top',
    layout: 'horizontal',
    align: 'center',
    pack: is_phone ? 'center' : 'start',
    items: has_dashboard
      ? [
          {
            layout: 'vertical',
            align: 'center',
            flex: 1,
            items: [
              { cls: 'pre_workout_dashboard_input', layout: 'horizontal', items: [back, forward] },
              day,
            ],
          },
          { ...locationToggle(), flex: 1 },
          dayMuscles(),
        ]
      : [back, is_phone && stepsBlock(), day, locationToggle(), forward],
  };
}

/** Shows one of its halves: the place where the day is trained. */
function locationToggle(): Description {
  const half = (location: 'home' | 'gym', icon: string) =>
    markup`<span class="location_${location}"><span class="location_icon ${icon}" aria-hidden="true"></span><span class="location_words"><b class="capital_first">${richText(`wizard_option_equipment_${location}`)}</b>${richText('basic_words_workout')}</span></span>`;
  return {
    type: 'button',
    id: 'location_toggle_button',
    cls: 'date_header_text location_toggle',
    disabled: isWorkoutChanged(),
    disabled_class: 'location_fixed',
    content: markup`${half('home', 'ion-home')}${half('gym', 'qv-icon-dumbbell-full')}<span class="location_sign ion-arrow-swap" aria-hidden="true"></span><span class="location_sign ion-locked" aria-hidden="true"></span>`,
    handler: toggleLocation,
    listeners: {
      // A disabled button hears no tap itself, but has to say why.
      initialize: ({ element }: Component) => element.addEventListener('click', explainLocationToggle),
    },
  };
}

/** The day's steps, where something counts them. Within the arrows, which keep their places on days without any. */
function stepsBlock(): Description | undefined {
  if (!QVApp.health.areStepsCounted()) return undefined;
  const is_counted = stored.download_steps_date.isOf(viewed_day);
  return {
    id: 'steps_header_object',
    cls: 'date_header_text steps_header_text',
    hidden: !is_counted,
    content: countedSteps(is_counted),
  };
}

function countedSteps(is_counted: boolean): Markup {
  const steps = is_counted ? stored.wearable_total_steps.get() : '';
  return markup`<b>${steps}</b><br>${richText('biometrics_labels_steps')}`;
}

/** Shows how many steps were counted on the viewed day, or takes the number away. */
export function showCountedSteps(is_counted: boolean): void {
  find('steps_header_object')?.setContent(countedSteps(is_counted));
  setShown('steps_header_object', is_counted);
}
