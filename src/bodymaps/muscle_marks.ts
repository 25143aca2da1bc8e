import { after } from '../platform/tasks';
import { muscleLabel } from './muscle_regions';

const mark = 'muscle_group_selected';
const highlights = [1, 2, 3, 4].map(level => `muscle_highlight${level}`);
const longest_fade = 250;

/**
 * Colours the muscles of a map by grades from 0 to 1. The map is found by its type. True when there is nothing to show.
 */
export function gradeMuscles(
  data: Readonly<Record<string, number>> | null | undefined,
  object: string,
): boolean {
  const graded = Object.entries(data ?? {}).filter(([, grade]) => grade > 0);
  const levels = graded.map(([muscle, grade]) => [muscle, gradeLevel(grade)] as const);
  highlightMuscles(levels, object);
  return graded.length === 0;
}

/** 1 for the quarter that does most, 4 for the one that does least. */
function gradeLevel(grade: number): number {
  return grade > 1 ? grade : 5 - Math.ceil(grade * 4);
}

/** Colours these muscles of a map, and no others, by levels from 1, the strongest, to 4. */
export function highlightMuscles(levels: readonly (readonly [string, unknown])[], type: string): void {
  const map = document.getElementById(`muscle_map_svg_visual${type}`);
  if (!map?.querySelector('use')) return;
  for (const part of map.querySelectorAll(highlights.map(name => `.${name}`).join())) {
    part.classList.remove(...highlights);
  }
  for (const [muscle, level] of levels) {
    const highlight = highlights[Number(level) - 1];
    if (!highlight) continue;
    for (const part of partsOf(`muscle_map${type}_${muscle}_`)) part.classList.add(highlight);
  }
  nameHighlights(map);
}

/**
 * Selects the muscle whose parts' ids begin so, or takes it out again; also all of "muscle_map_upper" or
 * "muscle_map_lower". What is forced on is selected in any case, and at once. Gives the selected muscles of all maps;
 * `selectedMuscles` gives those of one.
 */
export function toggleMuscle(muscle_group_id?: string, force_on = false): string[] {
  const parts = muscle_group_id ? partsOf(muscle_group_id) : [];
  if (force_on) fadeNot(parts);
  for (const part of parts) {
    const is_selected = force_on || !part.classList.contains(mark);
    part.classList.toggle(mark, is_selected);
    tappingShape(part)?.setAttribute('aria-checked', String(is_selected));
  }
  const names = [...document.querySelectorAll(`.${mark}`)].map(part =>
    part.id.replace(/_\d/g, '').replace('muscle_map_', ''),
  );
  return [...new Set(names)];
}

/** The maps on which the user selects muscles: those to focus on, those of a weekday, and the sore ones. */
export type TappedMap = 'overall_focus' | `individual_day_${string}` | '';

/** The muscles that are selected on this map alone. */
export function selectedMuscles(type: TappedMap): string[] {
  return musclesWith(mark, document.getElementById(`muscle_map_svg_visual${type}`));
}

function musclesWith(style_class: string, map: Element | null): string[] {
  const parts = [...(map?.querySelectorAll<SVGElement>(`.${style_class}`) ?? [])];
  return [...new Set(parts.map(part => part.dataset.muscle!))];
}

/** The shapes of a muscle by the beginning of their ids, or of half the body by their class. */
function partsOf(muscle_group_id: string): SVGElement[] {
  if (muscle_group_id === 'muscle_map_upper' || muscle_group_id === 'muscle_map_lower') {
    return [...document.querySelectorAll<SVGElement>(`.${muscle_group_id}`)].slice(0, 30);
  }
  const prefix = muscle_group_id.replace(/_low_back_$/, '_lower_back_');
  return [1, 2, 3, 4]
    .map(part => document.getElementById(prefix + part) as SVGElement | null)
    .filter(part => part !== null);
}

/** What keyboards and screen readers use to select the muscle of this shape. */
function tappingShape({ id, dataset: { muscle } }: SVGElement): HTMLElement | null {
  return document.getElementById(id.replace(new RegExp(`_${muscle}_\\d$`), `_tap_${muscle}_1`));
}

function fadeNot(parts: SVGElement[]): void {
  for (const part of parts) part.classList.add('no_transition');
  after(longest_fade, () => {
    for (const part of parts) part.classList.remove('no_transition');
  });
}

/** Tells a screen reader which muscles have a colour. */
function nameHighlights(map: Element): void {
  const muscles = highlights.flatMap(highlight => musclesWith(highlight, map));
  map.ariaLabel = muscles.map(muscleLabel).join(', ');
}
