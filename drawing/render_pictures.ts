// Draws the icons and pictures of public/resources/images that are missing or have changed:
// `node scripts/run.mjs render_pictures`. Those with a posed figure take long: name them when they change.
//
// To add one, give its file a drawing, a colour and the width at which it is shown. All are drawn three times as
// large, for sharp phones.
import { answers, counted } from './pictures/answers';
import { coming_days } from './pictures/coming_days';
import { course } from './pictures/course';
import { tablerPath } from './pictures/drawings';
import { EQUIPMENT_SIGNS } from './pictures/equipment_signs';
import { guide } from './pictures/guide';
import { ring } from './pictures/intro';
import { joints } from './pictures/joints';
import { appIcon, homeScreenIcon, logo } from './pictures/logo';
import { drawPictures, type Picture, type Pictures } from './pictures/raster';
import { testFigures } from './pictures/test_figures';
import { triumph } from './pictures/triumph';

const TEXT = '#004276';
const QUIET = '#5f7a90';
const TAP = '#2978ae';
const ERROR = '#d52000';

const TABS = {
  train: 'barbell',
  nutrition: 'apple',
  analyze: 'chart-line',
  settings: 'adjustments-horizontal',
  insights: 'bulb',
};

const ICONS: Record<string, [drawing: string, colour: string, width: number]> = {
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

function icon(drawing: string, colour: string): string {
  const style = drawing.startsWith('filled/')
    ? `fill="${colour}"`
    : `fill="none" stroke="${colour}" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round"`;
  const path = drawing.startsWith('M') ? drawing : tablerPath(drawing);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" ${style}><path d="${path}"/></svg>`;
}

/** An icon in white on a round ground. */
function badge(drawing: string, colour: string): string {
  const path = tablerPath(drawing);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><circle cx="12" cy="12" r="12" fill="${colour}"/><path transform="translate(4.5 4.5) scale(.625)" d="${path}" fill="none" stroke="#fff" stroke-width="2.25" stroke-linecap="round" stroke-linejoin="round"/></svg>`;
}

/** A weight that carries its unit. */
function weight(unit: 'kg' | 'lb'): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke="${TAP}" stroke-width="1.75" stroke-linejoin="round">
<circle cx="12" cy="5" r="2.5"/><path d="M7 7.500h10a1.5 1.5 0 0 1 1.5 1.200l2.2 10.500a1.5 1.5 0 0 1-1.5 1.800h-14.400a1.5 1.5 0 0 1-1.5-1.800l2.2-10.500a1.5 1.5 0 0 1 1.5-1.200z"/>
<path d="${unit === 'kg' ? 'M8 11v7M11.5 13.500l-3.5 2.500l3.5 2M16.5 13.500v4.500a1.5 1.5 0 0 1-1.5 1.500h-1.500M16.5 15.500a1.7 2 0 1 0-.1 .5' : 'M8.5 11v7M11.5 11v7M11.5 15.700a2 2.2 0 1 1 0 .1'}" stroke-width="1.5" stroke-linecap="round"/></svg>`;
}

/** The mark that people know the account by: an open ring of four colours with a bar. */
const account_mark = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" fill="none" stroke-width="4.200">
<path d="M18.400 6.100A8.700 8.700 0 0 0 4.500 7.600" stroke="#ea4335"/><path d="M4.500 7.600A8.700 8.700 0 0 0 4.500 16.400" stroke="#fbbc05"/>
<path d="M4.500 16.400A8.700 8.700 0 0 0 17.800 18.500" stroke="#34a853"/><path d="M17.800 18.500A8.700 8.700 0 0 0 20.700 12H12" stroke="#4285f4"/></svg>`;

/** A picture that is shown in that size. */
const shown = (svg: Picture['svg'], width: number, height = width): Picture => ({
  svg,
  width: width * 3,
  height: height * 3,
});

const pictures: Pictures = {};
/** Pictures of a folder, each drawn from its entry in a table. */
function add<Entry>(
  folder: string,
  table: Record<string, Entry>,
  pictureOf: (entry: Entry) => Picture,
): void {
  for (const [name, entry] of Object.entries(table)) pictures[`${folder}/${name}.png`] = pictureOf(entry);
}

const icons = 'system_icons';
const settings = 'visualizations/settings';
add(`${icons}/nav_bar`, TABS, drawing => shown(icon(drawing, QUIET), 28));
add(`${icons}/nav_bar/selected`, TABS, drawing => shown(icon(drawing, TEXT).replace('1.75', '2.4'), 28));
add(`${icons}/menu`, { ...TOPICS, ...MENU }, drawing => shown(icon(drawing, TAP), 28));
add(`${icons}/menu/selected`, { ...TOPICS, ...MENU }, drawing => shown(icon(drawing, TEXT), 28));
// The same on a ground of its own, for menus with more colour.
add(`${settings}/list`, TOPICS, drawing => shown(badge(drawing, TAP), 28));
add(`${settings}/list/selected`, TOPICS, drawing => shown(badge(drawing, TEXT), 28));
add(`${icons}/joints`, joints, svg => shown(svg, 56));
add(icons, ICONS, ([drawing, colour, width]) => shown(icon(drawing, colour), width));
add(`${icons}/equipment`, EQUIPMENT_SIGNS, sign => shown(icon(sign, TAP), 32));
add(
  icons,
  {
    weight_kg: shown(weight('kg'), 28),
    weight_lb: shown(weight('lb'), 28),
    quorva_logo_grey: shown(logo(TEXT), 140, 32),
    oauth_google_register: shown(account_mark, 20),
    oauth_google_signin: shown(account_mark, 20),
    app_icon: shown(appIcon(), 64),
    app_icon_large: { svg: appIcon(), width: 512 },
    home_screen_icon: { svg: homeScreenIcon(), width: 512 },
    visualizations_around_getstarted_nutrition: shown(ring(''), 310),
  },
  picture => picture,
);
add(settings, answers, svg => shown(svg!, 48));
add(`${icons}/notifications`, counted, svg => shown(svg, 48));
add('insights', course, svg => shown(svg, 100));
// The figure is shaded.
add(
  'app_guide',
  { ...guide, ...testFigures } as Record<string, [svg: Picture['svg'], width: number, height: number]>,
  ([svg, width, height]) => ({
    ...shown(svg, width, height),
    shades: 256,
  }),
);
pictures['app_guide/triumph.webp'] = { svg: triumph, width: 720, quality: 80 };
pictures['register/coming_days.webp'] = coming_days;

await drawPictures(pictures);
