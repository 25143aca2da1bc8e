import { followPlan } from './coming_plan';
import { drawOutdated, drawPreview } from './preview';
import { drawStatusLine } from './status_line';

export { endWalk, walkToPlan } from './plan_walk';

/** From now on the screen shows what is coming. */
export function drawComingPlan(): void {
  // In this order: a plan that stands at once sets the line at rest.
  followPlan(drawStatusLine);
  followPlan(drawPreview);
  followPlan(drawOutdated);
}
