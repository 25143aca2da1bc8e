/** Words in drawings. */
import { whenIdle } from '../../platform/idle';

let canvas: CanvasRenderingContext2D | undefined;
let family = '';
/** Measuring takes long, and charts ask for the same words in many sizes and lines. */
const widths = new Map<string, number>();
const measured_size = 100;

function wordWidth(word: string, weight: number): number {
  const key = `${weight}${word}`;
  const known = widths.get(key);
  if (known !== undefined) return known;
  canvas ??= document.createElement('canvas').getContext('2d')!;
  // Asking for a style makes the browser lay out all that was just drawn.
  family ||= getComputedStyle(document.body).fontFamily;
  canvas.font = `${weight} ${measured_size}px ${family}`;
  const { width } = canvas.measureText(word);
  widths.set(key, width);
  return width;
}

/** How wide a text will be, in px. */
export function textWidth(text: string, font_size = smallest(), weight = 400): number {
  const words = text.split(' ');
  const blanks = (words.length - 1) * wordWidth(' ', weight);
  const width = words.reduce((sum, word) => sum + wordWidth(word, weight), blanks);
  return (width * font_size) / measured_size;
}

/** Measures once in each weight of the charts' words, since the first time takes as long as drawing a whole chart. */
export function prepareWords(): void {
  for (const weight of [400, 500]) whenIdle(async () => void wordWidth('a', weight));
}

/** The size of small words, in px: tablets stand further away. */
export function smallest(): number {
  return document.body.classList.contains('device_tablet') ? 13 : 11;
}
