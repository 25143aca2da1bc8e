/*
 * Lays pictures out in a grid on a canvas inside a browser page and brings the result back as PNG
 * bytes. Pictures and result cross between Node and the page as base64 text, since the arguments
 * and results of `evaluate` are serialised.
 */
import type { Page } from 'playwright';

interface Size {
  width: number;
  height: number;
}

/** A PNG with all pictures side by side, each with its name below. */
export async function sheetOf(
  page: Page,
  pictures: { label: string; file: Buffer }[],
  { width, height }: Size,
): Promise<Buffer> {
  const urls = pictures.map(({ label, file }) => ({
    label,
    url: `data:image/jpeg;base64,${file.toString('base64')}`,
  }));
  // The function is sent to the page as source, so it can use its argument and browser globals but
  // nothing from this module.
  return Buffer.from(await page.evaluate(drawSheet, { urls, width, height }), 'base64');
}

/** Runs in the page. */
async function drawSheet(sheet: Size & { urls: { label: string; url: string }[] }): Promise<string> {
  const { urls, width, height } = sheet;
  // Pictures 300 wide give floor(1600 / 300) = 5 columns, or fewer if there are fewer pictures.
  const columns = Math.min(urls.length, Math.floor(1600 / width));
  const canvas = document.createElement('canvas');
  canvas.width = columns * (width + 4);
  canvas.height = Math.ceil(urls.length / columns) * (height + 18);
  const paint = canvas.getContext('2d')!;
  paint.fillStyle = '#fff';
  paint.fillRect(0, 0, canvas.width, canvas.height);
  paint.fillStyle = '#004276';
  paint.font = '12px sans-serif';
  for (const [i, { label, url }] of urls.entries()) {
    const image = new Image();
    image.src = url;
    // Drawing has to wait for this, or the image could still be empty.
    await image.decode();
    const [x, y] = [(i % columns) * (width + 4), Math.floor(i / columns) * (height + 18)];
    paint.drawImage(image, x, y);
    paint.fillText(label, x + 4, y + height + 12, width - 8);
  }
  return canvas.toDataURL('image/png').split(',')[1]!;
}
