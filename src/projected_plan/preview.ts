import { QVApp } from '../app';
import { findStore } from '../platform/data';
import { find, List, setShown } from '../platform/screen';
import { after, now, type Task } from '../platform/tasks';
import { type Answer, type ComingPlan, changePlan, coming_plan, type Plan, rest } from './coming_plan';
import { walkToPlan } from './plan_walk';
import { previewPanel } from './preview_panel';

/** In ms from the answer: no sooner does the panel slide in, or one plan turn into the next. */
const panel_pace = 500;
const walk_pace = 600;
const walk_pace_at_check = 1250;
/** A panel that comes up shows for so long, in ms, what was planned until now. */
const time_to_see = 1000;

let walk: Task | undefined;

/** A plan that doesn't follow from the latest answer steps back, and says so if the connection is to blame. */
export function drawOutdated({ is_outdated = false, plan }: ComingPlan, before: ComingPlan): void {
  find('wizard_training_plan')?.toggleClass('outdated', is_outdated);
  if (!is_outdated) setShown('plan_offline', false);
  else if (!before.is_outdated && plan !== undefined)
    void QVApp.net.serverAnswers().then(is_there => {
      if (!is_there && coming_plan.is_outdated) setShown('plan_offline', true);
    });
}

/** Shows the plan where the answer was given: the first one as it is, later ones by walking there from the one before. */
export function drawPreview({ answer, plan, is_at_work }: ComingPlan, before: ComingPlan): void {
  if (plan === before.plan) return;
  walk?.cancel();
  if (!answer || plan === undefined) return find('wizard_training_plan')?.hide();
  const comes_up = before.plan === undefined;
  const stands_at_once = plan === null || findStore('wizard_exercises_store')?.count() === 0;
  if (stands_at_once) fillStore(plan);
  placePanel(answer, stands_at_once);
  if (comes_up) after(restOf(panel_pace, answer), showPanel);
  if (stands_at_once) return changePlan(rest(answer.time));
  // The panel still shows the plan before.
  fillStore(plan);
  if (comes_up) walkAfter(time_to_see, answer);
  else if (is_at_work)
    walkAfter(restOf(answer.room.kind === 'check' ? walk_pace_at_check : walk_pace, answer), answer);
}

/** Makes the panel where the answer was given, hidden, unless it is there. It then shows what the store holds. */
function placePanel({ room: { host, kind } }: Answer, is_drawn_anew: boolean): void {
  const panel = find('wizard_training_plan', List);
  if (panel?.parent !== host) {
    panel?.destroy();
    host.add(previewPanel(kind));
  } else if (is_drawn_anew) panel.refresh();
}

function showPanel(): void {
  // The user may have left in the meantime.
  if (coming_plan.plan !== undefined) find('wizard_training_plan')?.show();
}

function walkAfter(delay: number, { time }: Answer): void {
  walk = after(delay, () => walkToPlan('wizard_training_plan', () => changePlan(rest(time))));
}

function fillStore(plan: Plan): void {
  findStore('wizard_exercises_store')?.replaceAll([...(plan ?? [])]);
}

function restOf(pace: number, { time }: Answer): number {
  return Math.max(1, Math.min(pace, time + pace - now()));
}
