import { flags } from '../common/device/flags';
import * as stored from '../common/stored';
import { type Markup, markup } from '../platform/markup';
import { loadPictures } from '../platform/pictures';
import { text } from '../res';
import type { Phase } from '../training/session/exercises';
import female from './drawings/female.generated.svg';
import male from './drawings/male.generated.svg';
import type { TappedMap } from './muscle_marks';
import { muscle_regions, muscleLabel } from './muscle_regions';
import './muscle_map.css';

/** What the small pictures show of an exercise, or of anything that trains muscles. */
interface TrainedMuscles {
  /** How much each muscle has to do, from 1 for most to 4; an exercise without muscles may have a list here. */
  muscle_group_array: object;
  ex_phase_class: Phase;
}

const pictures = 'resources/images/visualizations/muscle_map';

const pictureName = (muscle: string): string => (muscle === 'lower_back' ? 'low_back' : muscle);

/** Muscles that have a layer of their own in the pictures, which skip all others. */
const muscle_map_supported_muscles = new Set(Object.keys(muscle_regions).map(pictureName));

const [full_width, full_height] = ['529px', '495px'];

interface MapSettings {
  width?: string | number;
  height?: string | number;
  /** Shows what it trains, by a few small pictures as lists need them. */
  exercise?: TrainedMuscles;
}

/**
 * A body from the front and from the back, drawn with a shape for each part of a muscle. The type tells maps apart:
 * it is part of every id.
 */
export function muscleMap(
  type: string,
  { width = full_width, height = full_height, exercise }: MapSettings = {},
): Markup {
  const size = markup`width="${width}" height="${height}"`;
  return exercise ? pictureStack(type, size, exercise) : visualLayer(type, size, false);
}

/** A body whose muscles can be tapped. */
export function tappedMap(type: TappedMap): Markup {
  const size = markup`width="${full_width}" height="${full_height}"`;
  return markup`<div class="muscle_map_layers">${tappingLayer(type, size)}${visualLayer(type, size, true)}</div>`;
}

/** Whose figure a map shows. */
export function figureGender(): 'male' | 'female' {
  return stored.gender.get() === 'female' ? 'female' : 'male';
}

const drawings: { male?: Promise<void>; female?: Promise<void> } = {};

/** The drawn body is there: what is marked on it waits for that, and doesn't float in the air. */
export function whenBodyDrawn(): Promise<void> {
  const gender = figureGender();
  drawings[gender] ??= loadPictures([gender === 'female' ? female : male]);
  return drawings[gender];
}

/** The folder of the pictures that have an exercise's colour. */
export function phaseFolder(phase: Phase): string {
  if (!flags.ex_list_visualization) return 'warm_up';
  return phase === 'warm_up' || phase === 'cool_down' ? phase : 'main_workout';
}

/** Names a shape of the drawing, which the browser loads when the first map is shown. */
export function shape(name: string): Markup {
  return markup`href="${figureGender() === 'female' ? female : male}#${name}"`;
}

function tappingLayer(type: string, size: Markup): Markup {
  const shapes = Object.entries(muscle_regions).flatMap(([muscle, { tapping_shapes }]) =>
    Array.from({ length: tapping_shapes }, (_, place) => {
      const name = `tap_${muscle}_${place + 1}`;
      // All shapes of a muscle do the same: one is enough for keyboards and screen readers.
      const role =
        place === 0
          ? markup`role="checkbox" aria-checked="false" tabindex="0" aria-label="${muscleLabel(muscle)}"`
          : markup`aria-hidden="true"`;
      return markup`<use id="muscle_map${type}_${name}" class="muscle_map_muscle" type="${type}" ${shape(name)} ${role}/>`;
    }),
  );
  return markup`<svg id="muscle_map_svg_tapping${type}" class="muscle_map_svg muscle_map_tapping_points" ${size} viewBox="0 0 529 495" role="group"><g><rect width="529" height="495" fill="#fff"/>${shapes}</g></svg>`;
}

function visualLayer(type: string, size: Markup, is_named_elsewhere: boolean): Markup {
  const muscles = Object.entries(muscle_regions).flatMap(([muscle, { half, parts }]) =>
    parts.map(
      part =>
        markup`<use id="muscle_map${type}_${muscle}_${part}" class="muscle_map_${half}" data-muscle="${muscle}" fill="var(--muscle)" ${shape(`${muscle}_${part}`)}/>`,
    ),
  );
  const body = markup`<use fill="#e3eff8" ${shape('skin')}/><use fill="#cfe2f0" ${shape('limbs')}/><use fill="#cfe2f0" ${shape('head')}/><use fill="#5b93c0" ${shape('hair')}/>`;
  const role = is_named_elsewhere
    ? markup`aria-hidden="true"`
    : markup`role="img" aria-label="${text('basic_words_muscles')}"`;
  // The frame gives the map its size before the drawing is there.
  return markup`<svg id="muscle_map_svg_visual${type}" class="muscle_map_svg" ${size} viewBox="0 0 529 495" ${role}><g><path fill="none" d="M0 0h529v495H0z"/>${body}${muscles}</g></svg>`;
}

function pictureStack(type: string, size: Markup, { muscle_group_array, ex_phase_class }: TrainedMuscles) {
  const folder = `${pictures}/${phaseFolder(ex_phase_class)}`;
  const overlays = Object.entries(muscle_group_array).map(([muscle, intensity]) => {
    const name = pictureName(muscle);
    if (!muscle_map_supported_muscles.has(name) || !/^[1-4]$/.test(String(intensity))) return false;
    return markup`<img class="muscle_map${type}${muscle}" src="${folder}/intensity_${intensity}/${name}.png" alt="">`;
  });
  return markup`<div id="muscle_map_svg_visual${type}" class="muscle_map_svg" ${size}><img class="muscle_map_base" src="${pictures}/muscle_map_base_${figureGender()}.png" alt="">${overlays}</div>`;
}
