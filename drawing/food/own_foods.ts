// Foods that nobody else draws, in the soft style of those beside them: on 32 x 32, light from the upper left, no lines
// around. Each has colours of its own, which its gradients are named after.

/** From where the light falls to the shade. */
type Shades = [light: string, middle: string, dark: string];

/**
 * Turns '#e9b283', '#c07a48', '#8f4a4d' into 'ofe9b283c07a488f4a4d'. The '#' has to go because
 * url(#...) uses it to mark the id, and the letters in front keep an id from starting with a
 * digit. Equal shades give equal ids, which does no harm as long as soft makes the gradient from
 * the shades alone; anything else that varies there must go into the name too.
 */
const nameOf = (shades: string[]) => `of${shades.join('').replaceAll('#', '')}`;

/** A rounded thing, given as the path of its outline. */
function soft(path: string, shades: Shades, around = ''): string {
  const name = nameOf(shades);
  // The offsets come out as 0, 0.5 and 1, which fits exactly three shades.
  const stops = shades.map((colour, i) => `<stop offset="${i * 0.5}" stop-color="${colour}"/>`).join('');
  // cx, cy and r are shares of the path's own box, the default for gradients, so the bright spot
  // sits at 34% across and 26% down whatever the size of the shape.
  return `<radialGradient id="${name}" cx=".34" cy=".26" r=".82">${stops}</radialGradient><path d="${path}" fill="url(#${name})" ${around}/>`;
}

/**
 * fill="none" is needed because SVG would otherwise fill the open path with black.
 */
const line = (path: string, colour: string, width: number, opacity = 1) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" opacity="${opacity}"/>`;

/**
 * SVG applies the list from its right end: the drawing is scaled, then turned about its own
 * origin, then moved. So a drawing meant for this should be centred on 0 0. Stroke widths scale as
 * well: 0.5 at a size of 1.14 becomes 0.57.
 */
const placed = (x: number, y: number, turn: number, size: number, drawing: string) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${size})">${drawing}</g>`;

/** An oval around the middle. */
const oval = (wide: number, high: number) =>
  `M${-wide} 0a${wide} ${high} 0 1 1 ${2 * wide} 0a${wide} ${high} 0 1 1 ${-2 * wide} 0z`;

const circle = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`;

const almond =
  soft(
    'M0-7.600C3.200-5 5-1.600 4.700 2C4.500 5.200 2.400 7.200 0 7.200S-4.500 5.200-4.700 2C-5-1.600-3.200-5 0-7.600z',
    ['#e9b283', '#c07a48', '#8f4a4d'],
  ) +
  line('M0-5.400V5.200M-2-3C-3-.5-3 2.500-1.900 4.900M2-3C3-.5 3 2.500 1.900 4.900', '#7d4226', 0.5, 0.45);

/**
 * The outline runs down the right side and back up the left with the same numbers mirrored, and so
 * do the two wavy lines. A point changed on one side needs its twin changed too.
 */
const pecan =
  soft(
    'M0-8C1.600-8.200 2.400-7 3.400-5.800C4.800-4.400 4.600-3 5.100-1.400C5.600.4 5 1.600 4.700 3.200C4.300 5.200 3.200 5.800 2.200 7C1.500 7.900.8 8 0 7.400C-.8 8-1.500 7.900-2.200 7C-3.200 5.800-4.300 5.200-4.700 3.200C-5 1.600-5.600.4-5.100-1.400C-4.600-3-4.800-4.400-3.400-5.800C-2.400-7-1.600-8.200 0-8z',
    ['#c98a55', '#93552f', '#6a3038'],
  ) +
  line('M0-6.600V6.200', '#4a2413', 1.1, 0.7) +
  line(
    'M-2.300-5.400C-1.500-3.600-3-2.600-2.300-.8C-1.600 1-3 2-2.200 5M2.300-5.400C1.500-3.600 3-2.600 2.300-.8C1.600 1 3 2 2.200 5',
    '#55290f',
    0.7,
    0.55,
  );

const cashew = soft(
  'M-4.800-6.400C-1.200-8.600 4.600-6.400 6 -1.400C7.200 3.400 4.800 7.400 1.400 7.600C-1.400 7.700-2.400 5-.8 3C.6 1 .4-.8-1.200-1.400C-3-2-5-1.200-6.200-2.600C-7.200-3.800-6.400-5.500-4.800-6.400z',
  ['#fff0cf', '#f0cf98', '#c8925f'],
);

/**
 * The pale base is painted over the shell and meets its outline at the bottom, 0 7.200. The three
 * lines end at .4, short of the base, whose upper edge rises to about 1.95 in the middle.
 */
const hazelnut =
  soft(
    'M0-7.200C1.800-5.700 6.300-4.800 6.300.6C6.300 5 3.400 7.200 0 7.200S-6.300 5-6.300.6C-6.300-4.800-1.800-5.700 0-7.200z',
    ['#dc9a5d', '#ac6a35', '#7c4030'],
  ) +
  soft(
    'M-5.900 2.700C-3.600 1.700 3.600 1.700 5.900 2.700C5 5.900 2.800 7.200 0 7.200S-5 5.900-5.900 2.700z',
    ['#f3d8ae', '#ddb483', '#b9835c'],
  ) +
  line(
    'M-2.700-3.600C-3.600-2.200-3.800-1-3.700.4M0-5V.4M2.700-3.600C3.600-2.200 3.800-1 3.700.4',
    '#7c4426',
    0.5,
    0.4,
  );

/**
 * Drawn straight in the 32 x 32 square around x 16, so own_foods takes it as it is. To go through
 * placed or three it would first have to be centred on 0 0.
 */
const walnut =
  soft(
    'M16 4.600C19.600 4.200 22.600 6 24.500 8.600C26.900 11.400 27.400 15 26.900 18.200C26.300 22.600 23 26.800 16 27.800C9 26.800 5.700 22.600 5.100 18.200C4.600 15 5.100 11.400 7.500 8.600C9.400 6 12.400 4.200 16 4.600z',
    ['#efc793', '#cf9a63', '#9d5c50'],
  ) +
  line('M16 5.400C15.300 10 16.700 14 15.800 18S16.300 25 16 27', '#7d4d23', 1.3, 0.8) +
  line(
    'M12.600 8C10.400 9.200 12.400 11.400 10 12.600S8.600 15.600 10.800 16.800S9.800 19.800 11.200 21.200S12 23.600 13 24.200M7.800 12.600C8.600 14 7 15.200 7.600 17.200M19.400 8C21.600 9.200 19.600 11.400 22 12.600S23.400 15.600 21.200 16.800S22.200 19.800 20.800 21.200S20 23.600 19 24.200M24.200 12.600C23.400 14 25 15.200 24.400 17.200',
    '#8b5a2b',
    0.9,
    0.6,
  );

/**
 * The green kernel comes first and the two halves of the shell cover its sides. Between them a
 * slit stays open, 2.4 wide at the top, about 6 in the middle and 0.8 at the bottom, and the
 * kernel, 8.6 wide, fills it at the middle.
 */
const pistachio =
  soft(oval(4.3, 6.2), ['#c9dc7e', '#93b449', '#5f8430']) +
  soft(
    'M-1.200-8C-5.800-6.600-7.200-1.600-6 2.600C-5.200 5.800-3 7.800-.4 7.800C-3.600 3.600-3.800-3.600-1.200-8z',
    ['#fbeed3', '#e8cd9f', '#bd9763'],
  ) +
  soft(
    'M1.200-8C5.800-6.600 7.200-1.600 6 2.600C5.200 5.800 3 7.800.4 7.800C3.600 3.600 3.800-3.600 1.200-8z',
    ['#f6e4c2', '#e2c392', '#b58d58'],
  );

const raisin =
  soft(
    'M-5.400-.6C-5.200-3.600-2.600-4.800.2-4.500C3.200-4.700 5.600-2.800 5.400.2C5.500 3.200 2.800 4.700 0 4.400C-3 4.800-5.600 2.600-5.400-.6z',
    ['#9a6488', '#5f3450', '#351a2c'],
  ) +
  line(
    'M-3.200-1.600C-1.400-2.800.2-1 2.600-2.200M-3.400 1C-1.600-.2.6 1.800 3.400.2M-1.600 2.800C-.2 2 1 3 2.400 2.500',
    '#27101f',
    0.6,
    0.6,
  );

/**
 * The pale stroke is painted last, along the upper left edge, as a glint. The date is 16 long, or
 * 17.6 at the size of 1.1 used in own_foods.
 */
const date =
  soft('M-8-.2C-8-3.400-4.600-4.700 0-4.600S8-3.200 8 .2S4.600 4.700 0 4.600S-8 3.200-8-.2z', [
    '#c9793f',
    '#8a4420',
    '#5e2430',
  ]) +
  line(
    'M-5.600-1.400C-2-2.400 2-2.200 5.600-1.200M-5.800 1.200C-2 .4 2 .8 5.800 1.500',
    '#451c0c',
    0.6,
    0.5,
  ) +
  line('M-4.400-2.700C-2.400-3.300-.8-3.300.8-3.200', '#f0b684', 0.8, 0.7);

/** A slice of citrus: its segments stand round the middle. */
const segments = (shades: Shades) =>
  Array.from({ length: 9 }, (_, i) =>
    placed(16, 16, i * 40, 1, soft('M0-1.300L3-8.700C3-9.700-3-9.700-3-8.700z', shades)),
  ).join('');
/**
 * Painted from the outside in: a rind of radius 13.4, pale pith of 11.7, then the segments. Nine
 * segments at steps of 40 degrees close the circle of 360, so their number and step must change
 * together. They start 1.3 from the middle and end at about 9.45, which leaves pith showing on
 * both sides.
 */
const grapefruit =
  soft('M16 2.600a13.400 13.400 0 1 1 0 26.800a13.400 13.400 0 1 1 0-26.800z', [
    '#ffd27a',
    '#ffab4a',
    '#f07b3f',
  ]) +
  circle(16, 16, 11.7, '#fff1df') +
  segments(['#ff9c8f', '#f9686f', '#e5465f']);

/**
 * From tip to foot it nearly fills the square: at a size of 1.06 around y 16 the tip comes to
 * about 2.2.
 */
const spear =
  soft(
    'M-1.700-5C-1.700-9-.8-12 0-13C.8-12 1.700-9 1.700-5L1.500 12.500C1.500 13.500-1.500 13.500-1.500 12.500z',
    ['#b6e07a', '#6fb545', '#3b8237'],
  ) +
  line('M-.9-10L.5-8.200M.9-7.600L-.8-5.800M-.9-5L.7-3.200M.6.6L-.5 2M-.5 5.600L.6 7', '#2c6a3a', 0.9, 0.6);

/**
 * The top edge at -6 is where own_foods puts the leaves, at -7.5 and -5.8, painted after the stalk
 * so that they hide its cut end. Moving this edge means moving them.
 */
const stalk =
  soft('M-2.200-6L2.200-6L2.800 12.400C2.800 13.600-2.800 13.600-2.800 12.400z', [
    '#e4f5a8',
    '#b4dc6c',
    '#7fb544',
  ]) + line('M-.9-5L-1.200 11.600M.9-5L1.200 11.600', '#6da03a', 0.6, 0.6);
const celery_leaf = soft(
  'M0-4.600C2-6.400 4.600-4.800 3.900-2.400C6 -1.400 5 2 2.600 1.800C1.800 4-1.800 4-2.600 1.800C-5 2-6-1.400-3.900-2.400C-4.600-4.800-2-6.400 0-4.600z',
  ['#8fd05a', '#4fa03c', '#2c7436'],
);

/**
 * The stem comes first so that the middle rib, whose top is at 8, covers its foot at about 8.5.
 * The ribs are listed as a middle x and half a width, from the outer pair inwards: the first spans
 * 2 to 13.2, and the last, 10.6 to 21.4, lies over its neighbours. Listed from left to right, they
 * would overlap to one side only.
 */
const pumpkin =
  soft('M15 8.500C14.600 6.400 13.800 5.200 12.400 4.400L15 2.700C16.800 4 17.600 6 17.700 8.600z', [
    '#a6cf5c',
    '#6f9c3c',
    '#4a7230',
  ]) +
  [
    [7.6, 5.6],
    [24.4, 5.6],
    [11.6, 6],
    [20.4, 6],
    [16, 5.4],
  ]
    .map(([x, wide]) => placed(x!, 18, 0, 1, soft(oval(wide!, 10), ['#ffc05c', '#fb8c2e', '#d95a1c'])))
    .join('');

/** A spread in a bowl, with a drop of oil in its swirl. */
const hummus =
  soft('M3 14.500H29C29 22.500 23.500 27.500 16 27.500S3 22.500 3 14.500z', [
    '#8fc4ee',
    '#4b8fd0',
    '#2c5f9e',
  ]) +
  placed(16, 14.5, 0, 1, soft(oval(13, 5.6), ['#6aa9de', '#4b8fd0', '#3a76b4'])) +
  placed(16, 13.8, 0, 1, soft(oval(11.6, 5), ['#fbe9c3', '#ecca90', '#cf9f5d'])) +
  line(
    'M8.800 13.800C10 10.800 20.500 10.300 22.400 13.300C23.500 16 13.500 17 13 14.600C13 13.300 17 12.900 18.500 13.800',
    '#b98a45',
    0.9,
    0.6,
  ) +
  placed(16, 14, 0, 1, soft(oval(2.2, 0.9), ['#fbe36a', '#e8b92e', '#c08a18']));

/** Three of a kind lie together as the beans do. */
const three = (drawing: string, size: number, turns: [number, number, number]) =>
  placed(10.3, 10.2, turns[0], size, drawing) +
  placed(21.8, 12.2, turns[1], size, drawing) +
  placed(13.8, 22.3, turns[2], size, drawing);

/**
 * The strings are built once, at load, and hold bare shapes with no svg element, so whoever shows
 * one must supply a 32 x 32 view. What is painted later lies on top, which is why the upright
 * spear and the upright celery stalk come last. For celery the turn also sets the place: -13 gives
 * x 16 - 13 / 2.4, about 10.6, and 13 gives about 21.4. The index turns the top leaf by 0, 40 or
 * 80 so that the stalks differ. An unknown key gives undefined, though the type says string.
 */
export const own_foods: Record<string, string> = {
  almonds: three(almond, 1.14, [-32, 24, 74]),
  asparagus:
    placed(10.5, 16.5, -14, 1, spear) + placed(21.5, 16.5, 14, 1, spear) + placed(16, 16, 0, 1.06, spear),
  cashews: three(cashew, 1, [-30, 60, 170]),
  celery: [-13, 13, 0]
    .map((turn, i) =>
      placed(
        16 + turn / 2.4,
        17.5,
        turn,
        0.95,
        stalk +
          placed(0, -7.5, i * 40, 0.62, celery_leaf) +
          placed(-2.8, -5.8, -50, 0.42, celery_leaf) +
          placed(2.8, -5.8, 50, 0.42, celery_leaf),
      ),
    )
    .join(''),
  dates: placed(13, 10.5, -20, 1.1, date) + placed(19, 21.5, 12, 1.1, date),
  grapefruit,
  hazelnuts: three(hazelnut, 0.98, [-24, 20, 4]),
  hummus,
  pecans: placed(10.5, 14, -22, 1.12, pecan) + placed(21.5, 18, 20, 1.12, pecan),
  pistachios: three(pistachio, 0.94, [-28, 30, 78]),
  pumpkin,
  raisins: three(raisin, 1.14, [-20, 24, 4]),
  walnut,
};
