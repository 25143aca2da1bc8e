// What kind of effort an exercise asks for: how heavy and how often, or how hard the heart works.
import { readFileSync } from 'node:fs';

const QUIET = '#c3ced8';
const HARD = '#2978ae';
const TEXT = '#004276';

const svg = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 55 55">${content}</svg>`;

/** The numbers' font, Roboto by the Apache License 2.0, comes along: which ones a machine has would show. */
const digits = readFileSync(new URL('roboto_bold.woff2', import.meta.url), 'base64');
const font = `<style>@font-face{font-family:digits;src:url(data:font/woff2;base64,${digits})}</style>`;

/** The more repetitions, the lighter the weight: where on that curve a set is, and how many it has. */
export function repetitions(count: number) {
  const place = (reps: number): [number, number] => [5 + reps * 2.25, 49 - 40 * Math.exp(-reps / 8)];
  const line = (from: number, to: number) =>
    Array.from({ length: to - from + 1 }, (_, i) =>
      place(from + i)
        .map(value => value.toFixed(1))
        .join(' '),
    ).join('L');
  const [x, y] = place(count);
  return svg(`${font}<path d="M${line(0, 20)}" fill="none" stroke="${QUIET}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>
<path d="M${line(0, count)}" fill="none" stroke="${HARD}" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>
<circle cx="${x}" cy="${y}" r="5" fill="${HARD}" stroke="white" stroke-width="1.5"/>
<text x="53" y="20" text-anchor="end" font-family="digits" font-size="21" fill="${TEXT}">${count || ''}</text>`);
}

/** Five bars, of which more are filled the harder the heart has to work. */
export function effort(level: number) {
  const bar = (_: unknown, i: number) => {
    const height = 12 + i * 8;
    return `<rect x="${3 + i * 10}" y="${50 - height}" width="8" height="${height}" rx="2" fill="${i < level ? HARD : QUIET}"/>`;
  };
  const heart = `<path transform="translate(2 4)" d="M10 18L2.300 10.300a5 5 0 0 1 7.700-6.300a5 5 0 0 1 7.700 6.300z" fill="${HARD}"/>`;
  return svg(Array.from({ length: 5 }, bar).join('') + heart);
}
