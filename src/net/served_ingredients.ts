/** What goes into a recipe, as the server sent it: so much of a food for one serving. */
interface Ingredient {
  /** Of the ingredient, in one serving of the meal. */
  serving_size: number;
  /** Of one serving of the ingredient, in grams. */
  serving_weight: number;
  NDB_no?: number;
}

export type Ingredients = Ingredient[] | Record<string, Ingredient> | null;

interface Served extends Ingredient {
  serving_number: number;
  quantity_in_grams: number;
}

/** The ingredients with what they come to in so many servings, in the form in which the server sent them. */
export function servedIngredients(
  ingredients: Ingredients,
  servings: number,
): Record<string, Served> | Served[] {
  const serve = (each: Ingredient) => {
    const serving_number = each.serving_size * servings;
    return { ...each, serving_number, quantity_in_grams: each.serving_weight * serving_number };
  };
  if (Array.isArray(ingredients)) return ingredients.map(serve);
  const named = Object.entries(ingredients ?? {});
  return Object.fromEntries(named.map(([name, ingredient]) => [name, serve(ingredient)]));
}
