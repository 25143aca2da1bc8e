import { createStore } from '../../platform/data';
import { loadOnce } from '../../platform/load_once';
import { type Markup, markup } from '../../platform/markup';
import { find, List } from '../../platform/screen';
import type { Exercise_Info } from '../../training/plan';
import type { PlanList } from './plan_walk';

export { wizard_animation_duration_global } from './step_time';

const previewCode = loadOnce(() => import('./preview'));
let preview: typeof import('./preview') | undefined;

/** Brings the preview and its pictures, which the start doesn't need. Whoever shows a change first asks for it. */
export async function loadProjectedPlan(): Promise<typeof import('./preview')> {
  preview = await previewCode();
  return preview;
}

/** Creates the store of the projected plan, empty: the week as the server would make it from the answers so far. */
export function createProjectedPlanStore(): void {
  createStore<Exercise_Info>({
    id: 'wizard_exercises_store',
    record: 'Exercise_Info',
    // The text begins with the number of the day.
    group: { by: 'day_of_week_display' },
    sorters: [{ by: 'ex_index' }],
  });
}

/** Puts the preview of the plan, made hidden when there is none, where it belongs on the screen of the moment. */
export function placePlanPreview(): void {
  if (preview) preview.placePreview();
  else void loadProjectedPlan().then(({ placePreview }) => placePreview());
}

/** That preview, once there is one. */
export function planPreview(): List | undefined {
  return find('wizard_training_plan', List);
}

/** Turns a list into what its store holds now, row by row. */
export function wizardTrainingPlanAnimate(list: PlanList): void {
  void loadProjectedPlan().then(({ walkToPlan }) => walkToPlan(list));
}

/**
 * The picture of a setting for the banner's status line, by default of the latest answer; false leaves there what is
 * shown. An animated one turns from the picture shown into the new one, `delay` ms after both are there.
 */
export function getProjectedPlanIcon(
  type?: string,
  text?: string,
  animated?: boolean,
  delay?: number,
): Markup | false {
  return preview?.settingPicture(type, text, animated, delay) ?? false;
}

/** What the status line says of a setting after its first words, by default of the latest answer. */
export function getProjectedRegimenNotificationText(type?: string, text?: string): Markup {
  return preview?.clueText(type, text) ?? markup``;
}
