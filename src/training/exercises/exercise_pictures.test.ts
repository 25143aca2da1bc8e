import { existsSync, readdirSync } from 'node:fs';
import { expect, test } from 'vitest';
import { exerciseCardPicture } from '../../common/media';
import { checkExImagesFromArray, ex_image_list } from './exercise_pictures';

test('a record names its picture, or the placeholder when none ships', () => {
  const list = [{ ex_id: 18, img_url: 'other' }, { ex_id: '1154' }, { ex_id: 19 }, { ex_id: 1100 }, {}];
  checkExImagesFromArray(list);
  expect(list).toMatchObject(
    ['18', '1154', 'x-noimage', 'x-noimage', 'x-noimage'].map(img_url => ({ img_url })),
  );
});

test('the pictures of the list are exactly those that ship, and the card has one for each', () => {
  const shipped = readdirSync('public/resources/images/exercises/square');
  const listed = [...ex_image_list, 'x-noimage'];
  expect(shipped.sort()).toEqual(listed.map(name => `${name}.jpg`).sort());
  expect(listed.filter(name => !existsSync(`public/${exerciseCardPicture(name)}`))).toEqual([]);
});
