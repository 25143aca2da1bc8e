/*
 * Checks that servedIngredients multiplies amounts by the servings and gives an array for an
 * array, an object for an object.
 */
import { expect, test } from 'vitest';
import { servedIngredients } from './served_ingredients';

const rice = { name: 'rice', serving_type: 'cup', serving_size: 2, serving_weight: 30, NDB_no: 20045 };
/**
 * 2 cups for each of 3 servings make 6, and 6 times 30 grams make 180.
 */
const eaten = { ...rice, serving_number: 6, quantity_in_grams: 180 };

test('a recipe is logged by its ingredients, in the form in which they came', () => {
  expect(servedIngredients([rice], 3)).toEqual([eaten]);
  expect(servedIngredients({ 1: rice }, 3)).toEqual({ 1: eaten });
});
