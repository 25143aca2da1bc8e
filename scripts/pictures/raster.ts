// @ts-nocheck
// Turns SVG into PNG and JPEG files, with the browser that the tests use.
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { crc32, deflateSync } from 'node:zlib';
import { chromium } from 'playwright';
import { findChromium } from '../chromium';

const images = fileURLToPath(new URL('../../public/resources/images/', import.meta.url));

/** Writes a file below the app's images folder. */
export function writeImage(path, content) {
  mkdirSync(dirname(images + path), { recursive: true });
  writeFileSync(images + path, content);
}

/**
 * Opens a browser; `png`, `jpeg` and `webp` take an SVG text and a size in pixels and give a file's content, `pixels`
 * gives the colours of each pixel: red, green, blue and how much it covers, 0 to 255. `webp` is for shaded drawings on no
 * ground of their own.
 */
export async function openRaster() {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  const draw = (svg, width, height, quality, type = 'image/jpeg') =>
    page.evaluate(drawInPage, { svg, width, height, quality, type });
  return {
    pixels: async (svg, width, height) => Buffer.from(await draw(svg, width, height), 'base64'),
    png: async (svg, width, height, shades = 64) =>
      indexedPng(Buffer.from(await draw(svg, width, height), 'base64'), width, shades),
    shadedPng: async (svg, width, height) =>
      Buffer.from(await draw(svg, width, height, 1, 'image/png'), 'base64'),
    jpeg: async (svg, width, height, quality) =>
      Buffer.from(await draw(svg, width, height, quality), 'base64'),
    webp: async (svg, width, height, quality) =>
      Buffer.from(await draw(svg, width, height, quality, 'image/webp'), 'base64'),
    close: () => browser.close(),
  };
}

/** Runs in the page: a file of that type if a quality is given, else the bare pixels; both in base64. */
async function drawInPage({ svg, width, height, quality, type }) {
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(svg.replace('<svg ', `<svg width="${width}" height="${height}" `))}`;
  await image.decode();
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d');
  if (type === 'image/jpeg' && quality) {
    context.fillStyle = 'white';
    context.fillRect(0, 0, width, height);
  }
  context.drawImage(image, 0, 0, width, height);
  if (quality) return canvas.toDataURL(type, quality).split(',')[1];
  const pixels = context.getImageData(0, 0, width, height).data;
  let text = '';
  for (let i = 0; i < pixels.length; i += 8192) text += String.fromCharCode(...pixels.subarray(i, i + 8192));
  return btoa(text);
}

/** A PNG of so many shades: those that cover most of the picture, each hue among them; other shades take the nearest. */
function indexedPng(pixels, width, most_shades) {
  const height = pixels.length / 4 / width;
  const shades = new Map();
  const shadeOf = Array.from({ length: width * height }, (_, i) => {
    const pixel = pixels.subarray(i * 4, i * 4 + 4);
    const key = pixel[3] < 2 ? '' : pixel.map(value => value >> 2).join();
    const shade = shades.get(key) ?? { rgba: key ? [...pixel] : [0, 0, 0, 0], pixels: 0 };
    shades.set(key, shade);
    shade.pixels++;
    return shade;
  });
  const largestFirst = (one, other) => other.pixels - one.pixels;
  const by_size = [...shades.values()].sort(largestFirst);
  const hueOf = ({ rgba }) => rgba.map(value => value >> 5).join();
  const by_hue = new Map(by_size.toReversed().map(shade => [hueOf(shade), shade]));
  // The ground is never left out.
  const one_of_each_hue = [...by_hue.values()].sort(largestFirst);
  const palette = [...new Set([...one_of_each_hue, ...by_size])]
    .slice(0, most_shades)
    .map(({ rgba }) => rgba);
  for (const shade of by_size) shade.index = nearest(palette, shade.rgba);
  const rows = Buffer.alloc((width + 1) * height);
  for (const [i, { index }] of shadeOf.entries()) rows[i + 1 + Math.floor(i / width)] = index;
  return pngFile(width, height, palette, rows);
}

function nearest(palette, rgba) {
  const distances = palette.map(colour => colour.reduce((sum, value, i) => sum + (value - rgba[i]) ** 2, 0));
  return distances.indexOf(Math.min(...distances));
}

function pngFile(width, height, colours, rows) {
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 3, 0, 0, 0]);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', header),
    chunk('PLTE', Buffer.from(colours.flatMap(rgba => rgba.slice(0, 3)))),
    chunk('tRNS', Buffer.from(colours.map(rgba => rgba[3]))),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}
