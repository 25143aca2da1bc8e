/*
 * Checks the picture names that records get, and compares the picture sets in the code with the
 * files under public. The paths are relative, so the tests have to run from the project's root.
 */
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { expect, test } from 'vitest';
import { largePicture } from '../../common/exercises/large_pictures';
import { exercises_with_picture, further_pictures } from '../../common/exercises/pictured_exercises';
import { addPictureNames } from './exercise_pictures';

test('a record names its picture, or the placeholder when none ships', () => {
  // An img_url that is already there gets overwritten, an id may be a number or a text, and a
  // record without an id gets the placeholder.
  const list = [{ ex_id: 18, img_url: 'other' }, { ex_id: '1154' }, { ex_id: 19 }, { ex_id: 1100 }, {}];
  addPictureNames(list);
  expect(list).toMatchObject(
    ['18', '1154', 'x-noimage', 'x-noimage', 'x-noimage'].map(img_url => ({ img_url })),
  );
});

test('every exercise of the library has a picture of its own', () => {
  const library = readFileSync('public/resources/textfiles/datastores/all_exercises/en.txt', 'utf8');
  const ids = (JSON.parse(library) as { ex_id: string }[]).map(({ ex_id }) => ex_id);
  expect(ids.filter(id => !exercises_with_picture.has(id) && !further_pictures.has(id))).toEqual([]);
});

test('every exercise has a large picture; those that look alike share it', () => {
  const folder = 'resources/images/exercises/large';
  // The set merges exercises for which largePicture gives the same address.
  const shown = new Set([...exercises_with_picture, ...further_pictures, 'x-noimage'].map(largePicture));
  const shipped = readdirSync(`public/${folder}`).map(name => `${folder}/${name}`);
  // Equality works both ways: a missing file fails the test, and so does a leftover one.
  expect(shipped.sort()).toEqual([...shown].sort());
});

test('all pictures together stay light enough to be kept on a phone', () => {
  const files = readdirSync('public/resources/images', { recursive: true, withFileTypes: true });
  // Folders count as 0, so only the bytes of files add up.
  const sizes = files.map(file => (file.isFile() ? statSync(`${file.parentPath}/${file.name}`).size : 0));
  expect(sizes.reduce((sum, size) => sum + size)).toBeLessThan(25_000_000);
});
