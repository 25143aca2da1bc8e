import { type Markup, markup } from '../platform/markup';
import type { Phase } from '../training/session/exercises';
import joints from './joints.json';
import './joint_map.css';
import { figureGender, phaseFolder, shape, whenBodyDrawn } from './muscle_map';

type Joint = keyof typeof joints.male;

/** What a joint map shows of an exercise. */
interface StressedJoints {
  /** Its keys are the joints; an exercise without any may have a list here. */
  array_of_joints: object;
  ex_phase_class: Phase;
}

const pictures = 'resources/images/visualizations/joints';

/** The canvas of a figure, and how the body's front is fitted into it. */
const canvases = {
  male: { width: 273, height: 489, fit: 'translate(8 0) scale(.988)' },
  female: { width: 272, height: 496, fit: 'translate(6 .5)' },
};

/** Two bones that meet, or for the trunk a piece of the spine, around the middle of the marker. */
const bone = 'M-6-35v14a9 9 0 1 0 6 14a9 9 0 1 0 6-14v-14z';
const vertebra = 'M-14-7q14 4 28 0v14q-14-4-28 0z';

/**
 * A body from the front: with the joints that an exercise stresses as small pictures for lists, or as a drawing on which
 * `highlightJoints` marks them.
 */
export function jointMap(type: string, exercise?: StressedJoints): Markup {
  if (exercise) return pictureStack(type, exercise);
  const gender = figureGender();
  const { width, height, fit } = canvases[gender];
  const layer = (id: string, style_class: string, content: Markup) =>
    markup`<svg id="${id}${type}" class="${style_class}" width="${width}px" height="${height}px" viewBox="0 0 ${width} ${height}" aria-hidden="true"><g transform="${fit}">${content}</g></svg>`;
  const { trunk, ...limbs } = joints[gender];
  const markers = Object.entries(limbs).map(([joint, middle]) => marker(joint, middle));
  return markup`${layer('joints_map_circles_visual', 'joints_map_circles', markup`<g>${markers}</g><g>${marker('trunk', trunk)}</g>`)}${layer('joints_map_background_visual', 'joints_map', markup`<use fill="#e3eff8" ${shape('skin')}/><use fill="#cfe2f0" ${shape('limbs')}/><use fill="#cfe2f0" ${shape('head')}/><use fill="#a9cfe8" ${shape('muscles')}/><use fill="#5b93c0" ${shape('hair')}/>`)}`;
}

function marker(joint: string, [x, y]: number[]): Markup {
  const detail = (path: string, fill: string, transform: string) =>
    markup`<path class="joint_circle_${joint}" d="${path}" fill="${fill}" transform="translate(${x} ${y}) ${transform}"/>`;
  const details =
    joint === 'trunk'
      ? [-21, 0, 21].map(offset => detail(vertebra, '#fff', `translate(0 ${offset})`))
      : [detail(bone, '#fff', ''), detail(bone, '#e3eff8', 'rotate(180)')];
  return markup`<circle class="joint_circle_${joint} joint_circle" cx="${x}" cy="${y}" r="38" fill="#ff8b0b"/>${details}`;
}

function pictureStack(type: string, { array_of_joints, ex_phase_class }: StressedJoints): Markup {
  const circles = Object.keys(array_of_joints)
    .filter((joint): joint is Joint => joint in joints.male)
    .map(
      joint =>
        markup`<img class="joint_circle_${joint}" src="${pictures}/${phaseFolder(ex_phase_class)}/circle_${joint}.png" alt="">`,
    );
  return markup`<div class="joints_pictures"><img id="joints_map_background_visual${type}" class="joints_map" src="${pictures}/joints_base_${figureGender()}.png" alt=""><div id="joints_map_circles_visual${type}" class="joints_map_circles">${circles}</div></div>`;
}

/** Marks these joints, and no others, on the drawing of this type. */
export function highlightJoints(stressed: readonly string[], type: 'exercise_info' | 'joints'): void {
  const map = document.getElementById(`joints_map_circles_visual${type}`);
  for (const joint of Object.keys(joints.male)) {
    for (const part of map?.querySelectorAll(`.joint_circle_${joint}`) ?? [])
      part.classList.toggle('stressed', stressed.includes(joint));
  }
  map?.classList.add('awaits_body');
  void whenBodyDrawn().then(() => map?.classList.remove('awaits_body'));
}
