// @ts-nocheck
// Writes the icons and pictures of public/resources/images: `node scripts/run.mjs render_pictures`.
//
// To add one, give its file a drawing, a colour and the width at which it is shown. All are drawn three times as
// large, for sharp phones.
import { answers, counted } from './pictures/answers';
import { course } from './pictures/course';
import { tablerPath } from './pictures/drawings';
import { EQUIPMENT_SIGNS } from './pictures/equipment_signs';
import { guide } from './pictures/guide';
import { ring } from './pictures/intro';
import { joints } from './pictures/joints';
import { appIcon, homeScreenIcon, logo } from './pictures/logo';
import { openRaster, writeImage } from './pictures/raster';
import { testFigures } from './pictures/test_figures';
import { triumph } from './pictures/triumph';

/**
 * Goes into the SVG text as it stands, as do the three below. It marks the selected state of tabs,
 * topics and menu pages, and also colours the logo and some plain icons.
 */
const TEXT = '#004276';
const QUIET = '#5f7a90';
const TAP = '#2978ae';
const ERROR = '#d52000';

/**
 * A key gives the file name in both `nav_bar/` and `nav_bar/selected/`; the value is the name that
 * `icon` hands to `tablerPath`.
 */
const TABS = {
  train: 'barbell',
  nutrition: 'apple',
  analyze: 'chart-line',
  settings: 'adjustments-horizontal',
  insights: 'bulb',
};

/**
 * A key is a path below `system_icons`, folder included. The value holds the drawing, its colour
 * and the width as shown, so 28 becomes a file 84 pixels wide.
 */
const ICONS = {
  menu: ['menu-2', TEXT, 28],
  speedometer: ['gauge', TAP, 28],
  previous_day: ['history', TAP, 28],
  clock: ['clock', TAP, 28],
  'section_headers/dumbbell': ['barbell', TAP, 96],
  'dialog/wifi': ['wifi-off', TEXT, 48],
  'dialog/error': ['alert-circle', ERROR, 48],
  // Red is for what deletes.
  'dialog/delete': ['trash', ERROR, 48],
  'dialog/remove': ['circle-minus', TEXT, 48],
  'dialog/log_out': ['logout', TEXT, 48],
  'dialog/settings': ['settings', TEXT, 48],
  'dialog/check': ['circle-check', TAP, 48],
  'dialog/google_fit': ['heartbeat', ERROR, 48],
};

/** What a question or a page of the settings is about. */
const TOPICS = {
  equipment: 'barbell',
  my_body: 'user',
  goal: 'target-arrow',
  preferences: 'adjustments-horizontal',
  schedule: 'calendar-week',
  fitness_tests: 'stopwatch',
  muscles: 'stretching',
  supersets: 'repeat',
  recommended_meals: 'salad',
  adaptive_progression: 'trending-up',
  joints: 'bone',
  recovery: 'battery-charging',
  app_preferences: 'device-mobile-cog',
  audio: 'music',
  my_account: 'user-circle',
  connect_health: 'heartbeat',
  feedback: 'star',
  goal_arrow: 'target',
};

/** The pages of the nutrition that no setting stands for. */
const MENU = {
  today: 'apple',
  food_log: 'clipboard-list',
  food_globe: 'world-search',
  stats: 'chart-bar',
  pencil: 'pencil',
};

/**
 * Takes the name of a drawing or bare path data, and gives an SVG without a size of its own.
 */
function icon(drawing, colour) {
  // A filled drawing gets no stroke at all, since an outline would thicken it.
  const style = drawing.startsWith('filled/')
    ? `fill="${colour}"`
    : `fill="none" stroke="${colour}" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"`;
  // Path data begins with a capital M, while the names here are in small letters, so the first
  // letter tells them apart.
  const path = drawing.startsWith('M') ? drawing : tablerPath(drawing);
  // `drawInPage` puts the width and height in right after `<svg `, so that start has to stay. The
  // namespace is needed too, because the text is loaded as an image.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" ${style}><path d="${path}"/></svg>`;
}

/** An icon in white on a round ground. */
function badge(drawing, colour) {
  // There is no test for path data here as in `icon`: a badge takes names alone.
  const path = tablerPath(drawing);
  // The drawing shrinks to 24 × .625 = 15 units, and moving it by 4.5 leaves the same margin on
  // both sides. Its stroke shrinks as well, from 2.25 to about 1.4.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><circle cx="12" cy="12" r="12" fill="${colour}"/><path transform="translate(4.5 4.5) scale(.625)" d="${path}" fill="none" stroke="#fff" stroke-width="2.25" stroke-linecap="round" stroke-linejoin="round"/></svg>`;
}

/** A weight that carries its unit. */
function weight(unit) {
  // The letters are paths, so no font is needed. Any unit but `kg` gets the letters of `lb`.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="${TAP}" stroke-width="1.75" stroke-linejoin="round">
<circle cx="12" cy="5" r="2.5"/><path d="M7 7.500h10a1.5 1.5 0 0 1 1.5 1.200l2.2 10.500a1.5 1.5 0 0 1-1.5 1.800h-14.400a1.5 1.5 0 0 1-1.5-1.800l2.2-10.500a1.5 1.5 0 0 1 1.5-1.200z"/>
<path d="${unit === 'kg' ? 'M8 11v7M11.5 13.500l-3.5 2.500l3.5 2M16.5 13.500v4.500a1.5 1.5 0 0 1-1.5 1.500h-1.500M16.5 15.500a1.7 2 0 1 0-.1 .5' : 'M8.5 11v7M11.5 11v7M11.5 15.700a2 2.2 0 1 1 0 .1'}" stroke-width="1.5" stroke-linecap="round"/></svg>`;
}

/** The mark that people know the account by: an open ring of four colours with a bar. */
const account_mark = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke-width="4.200">
<path d="M18.400 6.100A8.700 8.700 0 0 0 4.500 7.600" stroke="#ea4335"/><path d="M4.500 7.600A8.700 8.700 0 0 0 4.500 16.400" stroke="#fbbc05"/>
<path d="M4.500 16.400A8.700 8.700 0 0 0 17.800 18.500" stroke="#34a853"/><path d="M17.800 18.500A8.700 8.700 0 0 0 20.700 12H12" stroke="#4285f4"/></svg>`;

/**
 * One browser serves all the pictures below, which are drawn one after the other.
 */
const raster = await openRaster();

/**
 * Takes the size as shown and triples it for the file; without a height the picture is square. The
 * palette keeps to the 64 shades that `png` has by default.
 */
async function write(path, svg, width, height = width) {
  writeImage(`system_icons/${path}.png`, await raster.png(svg, width * 3, height * 3));
}

for (const [name, drawing] of Object.entries(TABS)) {
  await write(`nav_bar/${name}`, icon(drawing, QUIET), 28);
  // `replace` changes the first match alone. That is the stroke width, because `icon` writes the
  // style before the path; a new width there has to be changed here too, or the selected tab loses
  // its bolder line.
  await write(`nav_bar/selected/${name}`, icon(drawing, TEXT).replace('1.75', '2.4'), 28);
}
for (const [name, drawing] of Object.entries(TOPICS)) {
  await write(`menu/selected/${name}`, icon(drawing, TEXT), 28);
  await write(`menu/${name}`, icon(drawing, TAP), 28);
  // The same on a ground of its own, for those whose menu is more colourful.
  await write(`../visualizations/settings/list/selected/${name}`, badge(drawing, TEXT), 28);
  // The `../` leads out of `system_icons`, which `write` puts in front of each path.
  await write(`../visualizations/settings/list/${name}`, badge(drawing, TAP), 28);
}
// The rings are measured in 56ths of the view, so at this width a radius of 5 is 5 pixels as shown
// and 15 in the file.
for (const [name, svg] of Object.entries(joints)) await write(`joints/${name}`, svg, 56);
// These go to the same folders as the topics, so a name used in both lists would overwrite the
// earlier file.
for (const [name, drawing] of Object.entries(MENU)) {
  await write(`menu/${name}`, icon(drawing, TAP), 28);
  await write(`menu/selected/${name}`, icon(drawing, TEXT), 28);
}
for (const [path, [drawing, colour, width]] of Object.entries(ICONS)) {
  await write(path, icon(drawing, colour), width);
}
for (const [id, sign] of Object.entries(EQUIPMENT_SIGNS)) await write(`equipment/${id}`, icon(sign, TAP), 32);
await write('weight_kg', weight('kg'), 28);
await write('weight_lb', weight('lb'), 28);
await write('quorva_logo_grey', logo(TEXT), 140, 32);
for (const name of ['oauth_google_register', 'oauth_google_signin']) await write(name, account_mark, 20);
await write('app_icon', appIcon(), 64);
// Written without `write`, because 512 is already the size of the file and must not be tripled.
writeImage('system_icons/app_icon_large.png', await raster.png(appIcon(), 512, 512));
writeImage('system_icons/home_screen_icon.png', await raster.png(homeScreenIcon(), 512, 512));
await write('visualizations_around_getstarted_nutrition', ring(''), 310);
for (const [name, svg] of Object.entries(answers)) {
  writeImage(`visualizations/settings/${name}.png`, await raster.png(svg, 144, 144));
}
for (const [name, svg] of Object.entries(counted)) await write(`notifications/${name}`, svg, 48);
for (const [name, svg] of Object.entries(course)) {
  writeImage(`insights/${name}.png`, await raster.png(svg, 300, 300));
}
// Both sources give a name with an SVG, its width and its height. A test figure of 310 by 230
// becomes 930 by 690 pixels, with up to 256 shades, the most that a PNG palette holds.
for (const [name, [svg, width, height]] of [...Object.entries(guide), ...(await testFigures())]) {
  // The figure is shaded.
  writeImage(`app_guide/${name}.png`, await raster.png(svg, width * 3, height * 3, 256));
}
// The quality must not be 0, or `drawInPage` would give bare pixels in place of a file. Only JPEG
// gets a white ground, so what is clear here stays clear.
writeImage('app_guide/triumph.webp', await raster.webp(await triumph(), 720, 720, 0.8));
// Has to come last: every call of `raster` needs the open page, and a browser left open can keep
// the script from ending.
await raster.close();
