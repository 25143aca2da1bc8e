import { followLine } from './connection';
import {
  add_exercise,
  delete_exercise,
  exclude_exercise,
  protocol_edited,
  workout_completed,
} from './exercise_writes';
import { add_food, edit_food, remove_food } from './food_writes';
import { logged_meal } from './meal_writes';
import { defineWrites, followOtherTab, replayWrites, tryTroubled } from './offline_queue';
import { new_plan, replaced_exercise } from './plan_writes';
import { rated_set } from './rating_writes';
import { reportUsage } from './usage_events';

/**
 * Makes the offline stores of exercises and foods, which go on when the server answers. What is persisted stays there
 * until `readKeptWrites`.
 */
export function createWriteStores(): void {
  defineWrites(
    exclude_exercise,
    delete_exercise,
    protocol_edited,
    workout_completed,
    add_exercise,
    edit_food,
    remove_food,
    add_food,
    logged_meal,
    replaced_exercise,
    new_plan,
    rated_set,
  );
  followLine({
    accepted: tryTroubled,
    changed(line) {
      if (line === 'back_online') replayWrites();
      reportUsage('network', line);
    },
  });
  window.addEventListener('storage', followOtherTab);
}
