/*
 * Checks which picture file a food's number and group lead to, read back out of the rendered
 * markup, and that the files for the shipped table exist on disk.
 */
import { existsSync } from 'node:fs';
import { expect, test } from 'vitest';
import shipped from '../../../protocol/food_pictures.json';
import { foodPicture } from './food_pictures';

/**
 * The sign for a food without a picture holds no image address, so nothing matches and this gives
 * undefined.
 */
const fileOf = (NDB_no: number, food_group: number): string | undefined =>
  /images\/nutrition\/([\w/]+)\.jpg/.exec(String(foodPicture({ NDB_no, food_group })))?.[1];

test.each([
  ['an omelet shows an egg in a pan, not milk and cheese', 1130, 100, 'foods/1128'],
  ['a food like no other shows its group', 9089, 900, 'food_groups/0900'],
  ['a food that somebody built has none', 900000001, 0, undefined],
])('%s', (_, food, group, file) => {
  expect(fileOf(food, group)).toBe(file);
});

test('each picture that a food may show is shipped', () => {
  const files = shipped.foods.map(([from]) => fileOf(from!, 100));
  expect(files.filter(file => !existsSync(`public/resources/images/nutrition/${file}.jpg`))).toEqual([]);
});
