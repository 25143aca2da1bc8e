/** Words in drawings. */

let canvas: CanvasRenderingContext2D | undefined;

/** How wide a text will be, in px. */
export function textWidth(text: string, font_size = smallest(), weight = 400): number {
  canvas ??= document.createElement('canvas').getContext('2d')!;
  canvas.font = `${weight} ${font_size}px ${getComputedStyle(document.body).fontFamily}`;
  return canvas.measureText(text).width;
}

/** The size of small words, in px: tablets stand further away. */
export function smallest(): number {
  return document.body.classList.contains('device_tablet') ? 13 : 11;
}
