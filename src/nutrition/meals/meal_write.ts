import { QVApp } from '../../app';
import { showBasicError } from '../../common/dialogs';
import type { WriteKind } from '../../net';
import { withCode } from '../../platform/load_once';

interface LoggedMeal {
  date: string;
  /** 1 breakfast, 3 lunch, 5 dinner. */
  meal: number;
  /** The ingredients as JSON. */
  meal_details: string;
  /** For the word that it is logged. */
  title: string;
  /** The entries that the food log held before: they can't be this meal's. */
  known_ids: number[] | null;
}

/** A recipe that was eaten. The phone learns from the server what that puts into the food log. */
export const logged_meal: WriteKind<LoggedMeal> = {
  name: 'logged_meal',
  fields: { date: 'text', meal: 'int', meal_details: 'text', title: 'text', known_ids: 'value' },
  script: 'nutrition_meal_add.php',
  subject: ({ date }) => `meals of ${date}`,
  form: ({ date, meal, meal_details }) => ({ ...QVApp.net.commonFields(), date, meal_details, meal }),
  repeats: 1,
  patience: () => 'repeats',
  findLostReply: ({ date, meal_details, known_ids }) =>
    import('./logged_meals').then(meals => meals.askForMeal(date, JSON.parse(meal_details), known_ids ?? [])),
  afterwards: ({ title }) =>
    withCode(
      () => import('./logged_meals'),
      meals => meals.showLoggedMeal(title),
    ),
  dropped: showBasicError,
};
