import type { Ingredient, ServedIngredient } from '../../../protocol';

/** What goes into a recipe, as the server sent it. */
export type Ingredients = Ingredient[] | Record<string, Ingredient> | null;

/** The ingredients with what they come to in so many servings, in the form in which the server sent them. */
export function servedIngredients(
  ingredients: Ingredients,
  servings: number,
): Record<string, ServedIngredient> | ServedIngredient[] {
  const serve = (each: Ingredient) => {
    const serving_number = each.serving_size * servings;
    return { ...each, serving_number, quantity_in_grams: each.serving_weight * serving_number };
  };
  if (Array.isArray(ingredients)) return ingredients.map(serve);
  const named = Object.entries(ingredients ?? {});
  return Object.fromEntries(named.map(([name, ingredient]) => [name, serve(ingredient)]));
}
