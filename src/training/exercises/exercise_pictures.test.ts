import { readdirSync } from 'node:fs';
import { expect, test } from 'vitest';
import { checkExImagesFromArray, ex_image_list } from './exercise_pictures';

test('a record names its picture, or the placeholder when none ships', () => {
  const list = [{ ex_id: 18, img_url: 'other' }, { ex_id: '1154' }, { ex_id: 19 }, { ex_id: 1100 }, {}];
  checkExImagesFromArray(list);
  expect(list).toMatchObject(
    ['18', '1154', 'x-noimage', 'x-noimage', 'x-noimage'].map(img_url => ({ img_url })),
  );
});

test('the pictures of the list are exactly those that ship; twenty have none for the card', () => {
  const shippedIn = (folder: string) =>
    readdirSync(`public/resources/images/exercises/${folder}`).flatMap(
      name => name.match(/^(.+)\.jpg$/)?.[1] ?? [],
    );
  const listed = [...ex_image_list, 'x-noimage'];
  expect(shippedIn('square').sort()).toEqual(listed.sort());
  const list_only = listed.filter(name => !shippedIn('').includes(name));
  expect(list_only.join(' ')).toBe(
    '598 808 809 819 820 821 822 823 824 825 826 827 845 846 847 849 851 853 854 873',
  );
});
