import { minutesOfWorkout } from '../../../protocol/sets';
import { dayExercises } from '../session/day';
import { isRecorded } from '../session/sets';
import './workout_figures.css';
import { QVApp } from '../../app';
import { viewed_day } from '../../common/days';
import { LateCode } from '../../platform/late_code';
import { type Markup, markup, richText } from '../../platform/markup';
import { type Description, find } from '../../platform/screen';
import type { TextKey } from '../../res';

const figure_ids = ['completed_workout_figures', 'workout_done_figures'] as const;

/** What the server counted last. */
let burned: { day: string; calories: number } | undefined;

/** The viewed day's workout in figures, as far as they are known: sets, minutes and calories. */
export function workoutFigures(id: (typeof figure_ids)[number]): Description {
  return { id, cls: 'workout_figures', content: figures() };
}

/** Whether there is a place for the figures. */
export function areFiguresShown(): boolean {
  return figure_ids.some(id => find(id));
}

const { downloadCalories } = new LateCode(() => import('./calories')).whenThere;

/** What was achieved changes with each set that is corrected, added or taken away afterwards. */
export function refreshFigures(): void {
  if (!areFiguresShown()) return;
  showFigures();
  downloadCalories();
}

/** Shows the figures anew, also with the calories that a workout burned. */
export function showFigures(counted = burned): void {
  burned = counted;
  for (const id of figure_ids) find(id)?.setContent(figures());
}

function figures(): Markup {
  const counted = burned?.day === viewed_day ? figure(burned.calories, 'workout_calories_burned') : undefined;
  const calories = counted ?? (QVApp.net.isOnline() && roomForCalories());
  const sets = setsDone();
  const minutes = minutesOfWorkout(dayExercises());
  return markup`${figure(sets, sets === 1 ? 'basic_words_workout_set' : 'basic_words_workout_sets')}${figure(minutes, minutes === 1 ? 'measurements_abbrev_minutes' : 'measurements_full_minutes')}${calories}`;
}

/** The server counts them after all else is known: the other figures don't move then. */
const roomForCalories = () =>
  markup`<div class="figure_to_come" aria-hidden="true"><b>&nbsp;</b> <span>${richText('workout_calories_burned')}</span></div>`;

function figure(amount: number, unit: TextKey): Markup | '' {
  return amount > 0
    ? markup`<div><b>${amount}</b> <span class="capital_first">${richText(unit)}</span></div>`
    : '';
}

function setsDone(): number {
  return dayExercises().flatMap(({ protocol }) => Object.values(protocol).filter(isRecorded)).length;
}
