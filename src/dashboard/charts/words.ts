/** Words in drawings. */

let canvas: CanvasRenderingContext2D | undefined;
let family = '';
/** Charts ask for the same words again and again. */
const widths = new Map<string, number>();

/** How wide a text will be, in px. */
export function textWidth(text: string, font_size = smallest(), weight = 400): number {
  const key = `${weight} ${font_size} ${text}`;
  const known = widths.get(key);
  if (known !== undefined) return known;
  canvas ??= document.createElement('canvas').getContext('2d')!;
  family ||= getComputedStyle(document.body).fontFamily;
  canvas.font = `${weight} ${font_size}px ${family}`;
  const { width } = canvas.measureText(text);
  widths.set(key, width);
  return width;
}

/** The size of small words, in px: tablets stand further away. */
export function smallest(): number {
  return document.body.classList.contains('device_tablet') ? 13 : 11;
}
