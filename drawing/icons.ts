// Writes the icon style sheets, which aren't kept in the repository.
//
// To add an icon, give its class a drawing in one of the two tables. A drawing is the name of
// a Tabler icon ('filled/…' for the solid form) or, where the set has none, a path of our own: 24 x 24, lines of
// 2 with round ends. Of a pair the second one is pale: what a scale has room for. What the first screens need stands in START, the rest in LATER, so that the start stays light.

import { writeChanged } from '../scripts/written';
import { abdominals, arm, kettlebell, splitClean, tablerPath } from './pictures/drawings';

/** A drawing, or a strong and a pale one. */
type Drawing = string | string[];

const rising = (count: number) =>
  [3, 7.5, 12, 16.5, 21]
    .slice(0, count)
    .map((x, i) => `M${x} 20V${16 - 3 * i}`)
    .join('');
const bars = (count: number) => [rising(count), rising(5)];

/** A dumbbell that carries more the longer the user has trained: half the height of each plate, from the inside. */
function dumbbell(...plates: number[]): string {
  const end = plates.length > 1 ? 1 : 3.5;
  const plate = (x: number, half: number) => `M${x} ${12 - half}h1.5v${2 * half}h-1.5z`;
  const pairs = plates.map((half, i) => plate(6.5 - 4.25 * i, half) + plate(16 + 4.25 * i, half));
  return `M${end} 12H${24 - end}${pairs.join('')}`;
}

const START: Record<string, Drawing> = {
  'ion-android-alarm-clock': 'alarm',
  'ion-android-arrow-back': 'arrow-left',
  'ion-android-calendar': 'calendar',
  'ion-android-remove-circle': 'circle-minus',
  'ion-arrow-down-c': 'arrow-down',
  'ion-arrow-swap': 'arrows-exchange',
  'ion-arrow-up-c': 'arrow-up',
  'ion-checkmark': 'check',
  'ion-chevron-left': 'chevron-left',
  'ion-chevron-right': 'chevron-right',
  'ion-fast-forward': 'filled/player-track-next',
  'ion-flame': 'flame',
  'ion-locked': 'lock',
  'ion-home': 'home',
  'ion-information': 'info-circle',
  'ion-ios-flask': 'flask',
  'ion-ios-minus': 'circle-minus',
  'ion-ios-plus': 'circle-plus',
  'ion-pause': 'filled/player-pause',
  'ion-play': 'filled/player-play',
  'ion-plus': 'plus',
  'ion-stopwatch': 'stopwatch',
  'ion-wrench': 'tool',
  'qv-icon-bicep': arm,
  'qv-icon-dumbbell-full': 'filled/barbell',
  'qv-icon-dumbbell2': 'barbell',
  'qv-icon-intensity1': bars(1),
  'qv-icon-intensity2': bars(2),
  'qv-icon-intensity3': bars(3),
  'qv-icon-intensity4': bars(4),
  'qv-icon-intensity5': bars(5),
  'qv-icon-leg':
    'M6 3c0 4 1.8 6 1.8 9c-1.6 2.6-.3 6 .2 9h9.4a1 1 0 0 0 .4-1.9l-5.3-2.1c0-1.7 1-3 .7-5c.8-2.5 2.3-5 2.3-9',
  'qv-icon-no-wifi': 'wifi-off',
  'qv-icon-running': 'run',
  'qv-icon-yoga': 'yoga',
};

const LATER: Record<string, Drawing> = {
  'fontello-icon-abdominal-muscles': abdominals,
  'fontello-icon-chevrons': 'chevrons-up',
  'fontello-icon-flexibility': 'stretching',
  'fontello-icon-gi': 'karate',
  'fontello-icon-split_clean': splitClean,
  'ion-android-arrow-forward': 'arrow-right',
  'ion-android-walk': 'walk',
  'ion-android-search': 'search',
  'ion-chevron-down': 'chevron-down',
  'ion-clock': 'clock',
  'ion-edit': 'pencil',
  'ion-ios-close': 'circle-x',
  'ion-ios-color-filter-outline': 'color-filter',
  'ion-ios-gear': 'settings',
  'ion-ios-musical-notes': 'music',
  'ion-volume-high': 'volume',
  'ion-ios-nutrition': 'apple',
  'ion-ios-pulse': 'activity',
  'ion-lightbulb': 'bulb',
  'ion-man': 'man',
  'ion-navicon': 'menu-2',
  'ion-person-stalker': 'users',
  'ion-pizza': 'pizza',
  'ion-power': 'power',
  'ion-shuffle': 'arrows-shuffle',
  'ion-social-facebook': 'brand-facebook',
  'ion-social-twitter': 'brand-x',
  'ion-star-outline': 'star',
  'ion-stats-bars': 'chart-bar',
  'ion-sunny': 'sun',
  'ion-woman': 'woman',
  'qv-icon-apple-watch': 'device-watch',
  'qv-icon-baseball': 'ball-baseball',
  'qv-icon-basketball': 'ball-basketball',
  'qv-icon-calendar-gear': 'calendar-cog',
  'qv-icon-cognitive-health': 'brain',
  'qv-icon-equalizer': 'adjustments',
  'qv-icon-exclamation-one': 'M12 4v11M12 19v.01',
  'qv-icon-exclamation-strikethrough': 'exclamation-mark-off',
  'qv-icon-exclamation-three': 'M6 4v11M6 19v.01M12 4v11M12 19v.01M18 4v11M18 19v.01',
  'qv-icon-exclamation-two': 'M9 4v11M9 19v.01M15 4v11M15 19v.01',
  'qv-icon-experience1': dumbbell(2),
  'qv-icon-experience2': dumbbell(4.5),
  'qv-icon-experience3': dumbbell(4.5, 2.5),
  'qv-icon-experience4': dumbbell(7, 4.5),
  'qv-icon-experience5': dumbbell(9.5, 7),
  'qv-icon-face-neutral': 'mood-empty',
  'qv-icon-face-sad': 'mood-sad',
  'qv-icon-face-smile': 'mood-smile',
  'qv-icon-flash-off': 'bolt-off',
  'qv-icon-football': 'ball-american-football',
  'qv-icon-gain-muscle':
    'M6 15.5v-4.5a4 4 0 0 1 4-4h4a4 4 0 0 1 4 4v4.5M9 13v8M15 13v8M10 3.5a2 2 0 1 0 4 0a2 2 0 1 0-4 0M3 8v-5M1.5 4.5l1.5-1.5l1.5 1.5M21 8v-5M19.5 4.5l1.5-1.5l1.5 1.5',
  'qv-icon-graph-up': 'trending-up',
  'qv-icon-health': 'heartbeat',
  'qv-icon-kettlebell': kettlebell,
  'qv-icon-lose-fat': 'scale-outline',
  'qv-icon-meso': 'man',
  'qv-icon-moon-sleep': 'moon',
  'qv-icon-repeat': 'repeat',
  'qv-icon-rock-hand': 'hand-love-you',
  'qv-icon-sex-health': 'hearts',
  'qv-icon-soccer': 'ball-football',
  'qv-icon-target': 'target',
  'qv-icon-variety1': 'circles',
  'qv-icon-variety2': 'M8.5 7a3.5 3.5 0 1 0 7 0a3.5 3.5 0 1 0-7 0M3 14h7v7h-7zM14 14h7v7h-7z',
  'qv-icon-variety3': 'triangle-square-circle',
  'qv-icon-verified': 'filled/rosette-discount-check',
  'qv-icon-wearables': 'device-watch-stats',
  'qv-icon-weight': 'weight',
};

/**
 * A browser makes a document of each picture, which costs a start more than its drawing: a sheet's icons are one
 * picture. But each time that one of them is painted, it goes through them all. So those on the exercise cards,
 * painted with every swipe and tick, have pictures of their own.
 */
const OFTEN_PAINTED = ['ion-checkmark', 'ion-information'];
const SIZE = 24;
const PITCH = 32;
const em = (units: number) => `${Number((units / SIZE).toFixed(4))}em`;

function path(drawing: Drawing, index: number): string {
  if (Array.isArray(drawing)) {
    const [strong, pale] = drawing.map(part => path(part, index));
    return `<g opacity='.3'>${pale}</g>${strong}`;
  }
  const line = drawing.startsWith('M') ? drawing : tablerPath(drawing);
  const style = drawing.startsWith('filled/') ? ` fill='black' stroke='none'` : '';
  const place = index > 0 ? ` transform='translate(${PITCH * index})'` : '';
  return `<path${place}${style} d='${line}'/>`;
}

function strip(drawings: Drawing[]): string {
  const lines = `fill='none' stroke='black' stroke-width='2' stroke-linecap='round' stroke-linejoin='round'`;
  // Firefox rounds the size of a picture, and would otherwise make a long strip smaller to keep its shape.
  const size = `viewBox='0 0 ${PITCH * (drawings.length - 1) + SIZE} ${SIZE}' preserveAspectRatio='none'`;
  return `url("data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' ${size} ${lines}>${drawings.map(path).join('')}</svg>")`;
}

function write(name: string, table: Record<string, Drawing>) {
  const classes = Object.keys(table);
  const together = classes.filter(icon => !OFTEN_PAINTED.includes(icon));
  const places = together.map((icon, index) => `.${icon} {\n  --icon: ${index};\n}\n`);
  const alone = classes
    .filter(icon => OFTEN_PAINTED.includes(icon))
    .map(icon => `.${icon}::before {\n  mask:\n    ${strip([table[icon]!])}\n    0 / 1em no-repeat;\n}\n`);
  const width = em(PITCH * (together.length - 1) + SIZE);
  const sheet = `/* Written by drawing/icons.ts. An icon is as large as the text around it and takes its colour. */
${classes.map(icon => `.${icon}::before`).join(',\n')} {
  content: "";
  display: inline-block;
  width: 1em;
  height: 1em;
  vertical-align: -0.125em;
  background: currentColor;
  mask:
    ${strip(together.map(icon => table[icon]!))}
    calc(var(--icon) * -${em(PITCH)}) 0 / ${width} 1em no-repeat;
}
${places.join('')}${alone.join('')}`;
  writeChanged(`src/styles/${name}.generated.css`, sheet);
}

export function writeIcons(): void {
  write('icons', START);
  write('icons_later', LATER);
}
