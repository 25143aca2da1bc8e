// The pictures of the course for new users, each a square on the ground of the insights.
import { tablerPath } from './drawings';
import { body, muscle } from './figures';
import { joints } from './joints';
import { planeLayers } from './planes';

const LINE = '#2978ae';
const ACCENT = '#e08a2e';

const picture = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" fill="none" stroke-linecap="round" stroke-linejoin="round"><rect width="100" height="100" fill="#e3f0f9"/>${content}</svg>`;

/** A sign of 24 x 24, `size` large around a point. */
function sign(name: string, size = 56, [x, y] = [50, 50], colour = LINE) {
  return `<path transform="translate(${x} ${y}) scale(${size / 24}) translate(-12 -12)" d="${tablerPath(name)}" stroke="${colour}" stroke-width="1.6"/>`;
}

/** Arcs side by side around a sign, each so many hundredths of the circle long. */
function ring(shares: number[], colours: string[], name: string): string {
  let start = 0;
  const arcs = shares.map((share, place) => {
    const arc = `<circle cx="50" cy="50" r="36" pathLength="100" stroke="${colours[place]}" stroke-width="10" stroke-linecap="butt" stroke-dasharray="${share - 2} 100" stroke-dashoffset="${-start}" transform="rotate(-90 50 50)"/>`;
    start += share;
    return arc;
  });
  return picture(arcs.join('') + sign(name, 36));
}

/** A part of the body, with some of its muscles at work. */
function atWork(view: string, ...muscles: string[]): string {
  const shapes = muscles.map(name => muscle('male', name)).join('');
  const figure = body('male', '#fff', '#a9b6c2', '#a9c8de');
  return picture(
    `<svg width="100" height="100" viewBox="${view}">${figure}<path d="${shapes}" fill="#d52000"/></svg>`,
  );
}

const inside = (svg: string, place: string) => svg.replace('<svg ', `<svg ${place} `);
const planes = planeLayers().map(([, svg]) => inside(svg, 'x="8" y="4" width="84" height="92"'));

/** By the name of the file. */
export const course = {
  modalities: ring(
    [12, 24, 24, 12, 18, 10],
    ['#93dfd0', '#17609d', '#3f94d1', '#0b3358', '#8570d4', '#35b3a2'],
    'barbell',
  ),
  movementplanes: picture(planes.join('')),
  musclefocus: atWork('32 40 200 200', 'chest', 'biceps', 'deltoids'),
  adductiontest: atWork('42 200 180 180', 'adductors'),
  jointselect: async () => picture(inside(await joints.knees(), 'width="100" height="100"')),
  nutritiontarget: ring([30, 45, 25], ['#5aa5de', '#62cbbb', '#f6d384'], 'target-arrow'),
  foodlog: picture(sign('list-check')),
  suggestedfood: picture(sign('salad') + sign('plus', 24, [80, 22], ACCENT)),
  advancednutrition: picture(sign('adjustments-horizontal')),
};
