/** Words in drawings. */
import { loadWhenIdle } from '../../platform/idle';

let canvas: CanvasRenderingContext2D | undefined;
let family = '';
/** Measuring takes long, and charts ask for the same words in many sizes and lines. */
const widths = new Map<string, number>();
const measured_size = 100;

function measure(word: string, weight: number, size: number): number {
  canvas ??= document.createElement('canvas').getContext('2d')!;
  // Asking for a style makes the browser lay out all that was just drawn.
  family ||= getComputedStyle(document.body).fontFamily;
  canvas.font = `${weight} ${size}px ${family}`;
  return canvas.measureText(word).width;
}

function wordWidth(word: string, weight: number): number {
  const key = `${weight}${word}`;
  const width = widths.get(key) ?? measure(word, weight, measured_size);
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

/** Weights of the letters in charts, each with how much larger they are than the smallest. */
const letters = { 400: [0, 4], 500: [0, 2], 600: [3, 5, 8], 700: [0, 4, 7] };

/** The browser takes as long for the first word in new letters as for a whole chart. */
export function prepareWords(): void {
  for (const [weight, sizes] of Object.entries(letters)) {
    for (const size of [measured_size, ...sizes.map(larger => smallest() + larger)]) {
      loadWhenIdle(async () => void measure('a', Number(weight), size));
    }
  }
}

/** No words in a drawing are smaller, in px. */
export const least_size = 12;

let font_share: number | undefined;

/** From this width on, in px, a drawing has the whole row of a tablet. */
const whole_row = 600;

/** The size of small words, in px, which all others in a drawing go by: tablets stand further away. */
export function smallest(width = 0): number {
  // They grow with the font that the user has set.
  font_share ??= Number.parseFloat(getComputedStyle(document.documentElement).fontSize) / 16;
  const is_far = width >= whole_row || document.body.classList.contains('device_tablet');
  return Math.round((is_far ? 14 : least_size) * font_share);
}

/** A name of the server's as charts show it: "Vitamin B6". */
export function withCapitals(name: string): string {
  return name.replace(/(?<=^| )(?!and )\p{Ll}/gu, letter => letter.toUpperCase());
}
