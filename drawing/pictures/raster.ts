// Draws SVG texts as the app's pictures, with the browser that the tests use.
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright';
import sharp from 'sharp';
import { findChromium } from '../../scripts/chromium';

const images = fileURLToPath(new URL('../../public/resources/images/', import.meta.url));

export interface Picture {
  /** A text, or what draws it at length. */
  svg: string | (() => Promise<string>);
  width: number;
  height?: number;
  /** How many colours a PNG has; fewer make it smaller. Shaded drawings need them all. */
  shades?: number | 'all';
  /** Of a JPEG or WebP, 1 to 100. */
  quality?: number;
}

/** The pictures by their paths in the app's images folder; the ending says of which kind a file is. */
export type Pictures = Record<string, Picture>;

/**
 * Draws the pictures that the words behind the command name, by path, folder or file. Without a word it draws what is
 * missing or changed. Pictures that take long are drawn only where they are missing or named: whether they have changed
 * would show only once they are drawn.
 */
export async function drawPictures(pictures: Pictures): Promise<void> {
  const words = process.argv.slice(2);
  const isNamed = (path: string) =>
    words.some(word => `/${path.replace(/\.\w+$/, '')}/`.includes(`/${word.replace(/\.\w+$/, '')}/`));
  const isDue = (path: string, { svg }: Picture) => typeof svg === 'string' || !existsSync(images + path);
  const chosen = Object.entries(pictures).filter(([path, picture]) =>
    words.length > 0 ? isNamed(path) : isDue(path, picture),
  );
  if (words.length > 0 && chosen.length === 0) throw Error(`No picture is called ${words.join(' or ')}`);
  const raster = await openRaster();
  for (const [path, { svg, width, height = width, shades = 64, quality }] of chosen) {
    const drawn = sharp(await raster.draw(typeof svg === 'string' ? svg : await svg(), width, height));
    if (path.endsWith('.jpg')) drawn.flatten({ background: 'white' }).jpeg({ quality });
    else if (path.endsWith('.webp')) drawn.webp({ quality });
    else
      drawn.png(
        shades === 'all' ? { effort: 10 } : { palette: true, colours: shades, dither: 0, effort: 10 },
      );
    await writePicture(path, await drawn.toBuffer());
  }
  await raster.close();
}

/** Writes a file below the app's images folder, unless the one that is there looks the same. */
export async function writePicture(path: string, file: Buffer): Promise<void> {
  if (existsSync(images + path) && (await lookAlike(readFileSync(images + path), file))) return;
  mkdirSync(dirname(images + path), { recursive: true });
  writeFileSync(images + path, file);
  console.log(path);
}

/** Whether two pictures look the same: another browser or coder draws edges a little differently. */
async function lookAlike(one: Buffer, other: Buffer): Promise<boolean> {
  const [here, there] = await Promise.all([one, other].map(asSeen));
  return here!.length === there!.length && here!.every((value, i) => Math.abs(value - there![i]!) <= 12);
}

/** The colours of a picture as small as it is shown, on a ground that no picture has. */
async function asSeen(file: Buffer): Promise<Buffer> {
  const { width } = await sharp(file).metadata();
  const small = sharp(file).resize(Math.ceil(width / 3));
  return small.flatten({ background: '#c000c0' }).toColourspace('srgb').raw().toBuffer();
}

interface Raster {
  /** An SVG text as a PNG of that size. */
  draw(svg: string, width: number, height: number): Promise<Buffer>;
  /** The colours of each pixel: red, green, blue and how much it covers, 0 to 255. */
  pixels(svg: string, width: number, height: number): Promise<Buffer>;
  close(): Promise<void>;
}

export async function openRaster(): Promise<Raster> {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  const draw: Raster['draw'] = async (svg, width, height) =>
    Buffer.from(await page.evaluate(drawInPage, { svg, width, height }), 'base64');
  return {
    draw,
    pixels: async (...drawing) =>
      sharp(await draw(...drawing))
        .ensureAlpha()
        .raw()
        .toBuffer(),
    close: () => browser.close(),
  };
}

/** Runs in the page. */
async function drawInPage(drawing: { svg: string; width: number; height: number }): Promise<string> {
  const { svg, width, height } = drawing;
  const image = new Image();
  image.src = `data:image/svg+xml,${encodeURIComponent(svg.replace('<svg ', `<svg width="${width}" height="${height}" `))}`;
  await image.decode();
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  canvas.getContext('2d')!.drawImage(image, 0, 0, width, height);
  return canvas.toDataURL('image/png').split(',')[1]!;
}
