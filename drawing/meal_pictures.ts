// Draws the pictures of the recommended meals: `node scripts/run.mjs meal_pictures [number]…`, all if none is named.
//
// --browsers=4 is how many draw side by side; a meal takes ten seconds of a processor and more. --draft shows quickly
// and roughly how it will look. What lies on the plates: food/dishes.ts. Then `food_pictures` tells the app that a new
// meal has a picture.
import sharp from 'sharp';
import { openStudio } from './figure/studio';
import { dishes } from './food/dishes';
import { pictureOf } from './food/picture';
import { writePicture } from './pictures/raster';

const options = process.argv.filter(word => word.startsWith('--'));
const chosen = process.argv.slice(2).filter(word => !word.startsWith('--'));
const browsers = Number(options.find(word => word.startsWith('--browsers='))?.slice(11) ?? 2);

/** As sharp as the densest screens: three times the 104 px of a meal's sheet. */
const shape = { size: 312, samples: options.includes('--draft') ? 5 : 28 };

const studio = await openStudio(browsers, new URL('food/page.js', import.meta.url));
await studio.drawAll(
  chosen.length ? chosen : Object.keys(dishes),
  meal => pictureOf(dishes[meal]!(), shape),
  async (meal, file) =>
    writePicture(
      `nutrition/meals/meal_${meal}.jpg`,
      await sharp(file).flatten().jpeg({ quality: 82, mozjpeg: true }).toBuffer(),
    ),
);
await studio.close();
