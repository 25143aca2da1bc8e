import { type HierarchyRectangularNode, hierarchy, partition } from 'd3-hierarchy';
import { arc } from 'd3-shape';
import type { NutrientTree } from '../../../protocol';
import { QVApp } from '../../app';
import { nutrients } from '../../common/amounts/nutrients';
import { type Markup, markup } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { amountOf, type Chart, decodedTree, onTap, showPicture } from './chart';
import { choose, keepChoice, nameChoice, otherChart } from './chart_box';
import { colourOf } from './colours';
import { drawInNextFrame } from './drawing_steps';
import { dot, shareKey, showZoomKey } from './keys';
import { nutrientName, otherName, shortName, withoutGroup } from './nutrient_names';
import { between, type RingView, type Slice, sliceIn } from './ring_view';
import { ringWords } from './ring_words';
import { backButton, keepKeysInView, Zoom } from './zoom';

type Ring = HierarchyRectangularNode<NutrientTree>;

/** Whole groups have numbers of the server's, too. */
const group_numbers = {
  'non essential amino acids': 1101,
  'essential amino acids': 1102,
  'conditionally essential amino acids': 1103,
  minerals: 1104,
  macronutrients: 1105,
};

/** The numbers of what has foods to show, by the names in the rings. */
const numbers = new Map([
  ...nutrients.map(({ name, id }) => [name, id] as const),
  ...Object.entries(group_numbers),
]);

const outline = arc<Slice>();
/** Dividers between slices under this angle would be all that is seen of them. */
const sliver = (2 * Math.PI) / 180;

function isSeen({ startAngle, endAngle, outerRadius }: Slice): boolean {
  return endAngle - startAngle > 1e-6 && outerRadius > 0;
}

/** What isn't seen has no outline either. */
function outlineOf(slice: Slice): string {
  return isSeen(slice) ? outline(slice)! : '';
}

/** What the user's food is made of, from groups in the middle to single nutrients. A tap goes into one, and shows its foods. */
export const nutrients_starburst: Chart<NutrientTree> = {
  extra_height: 14.5,
  can_be_tapped: true,
  read: all => decodedTree(all.nutrition_probable_starburst),
  draw: (holder, tree, size, choice) => {
    const radius = size.width / 2;
    const slices = layOut(tree);
    const root = slices[0]!;
    const shapes = slices.map(
      (slice, index) =>
        markup`<path role="button" tabindex="0" data-index="${index}" fill="${shadeOf(slice)}"><title>${slice.data.name}\n${formatNumber(Math.round(slice.value!), 0)}</title></path>`,
    );
    showPicture(
      holder,
      size,
      markup`<g class="rings" transform="translate(${radius}, ${radius})">${shapes}<path class="ring_mark"/><g class="ring_words" aria-hidden="true"></g></g>${backButton()}`,
    );

    const paths = holder.querySelectorAll<SVGElement>('[data-index]');
    const mark = holder.querySelector('.ring_mark')!;
    const words = holder.querySelector('.ring_words')!;
    const zoom = new Zoom();
    let focus = slices.find(({ data }) => data.name === choice?.name) ?? root;
    let view: RingView = middleFor(focus);
    let showFoods: (() => void) | undefined;
    const look = (next: RingView) => {
      view = next;
      for (const [index, slice] of slices.entries()) {
        paths[index]!.setAttribute('d', outlineOf(sliceIn(view, slice, radius)));
      }
    };
    const nameFocus = () => {
      holder.classList.toggle('is_zoomed', focus !== root);
      const way = focus.ancestors().reverse().slice(1);
      nameChoice(holder, focus === root ? undefined : { name: way.map(nameOf).join(', ') });
    };
    const nameSlices = () => {
      // In the outer rings few whole names have room, and those would seem to matter more.
      const named = slices.map(slice => ({
        name: slice.depth > view.depth + 1 ? shortName(nameOf(slice)) : nameOf(slice),
        ...sliceIn(view, slice, radius),
      }));
      words.innerHTML = ringWords(named.filter(isSeen)).text;
      if (!focus.children) mark.setAttribute('d', outlineOf(sliceIn(view, focus, radius)));
      for (const [index, { startAngle, endAngle }] of named.entries()) {
        paths[index]!.classList.toggle('is_sliver', endAngle - startAngle < sliver);
      }
      drawInNextFrame(() => {
        if (words.isConnected) showZoomKey(holder, keyOf(focus, slices), index => goTo(slices[index]!));
      });
    };
    const goTo = (slice: Ring) => {
      keepKeysInView(holder, slice === root ? paths[slices.indexOf(focus)] : undefined);
      focus = slice;
      const { name } = slice.data;
      keepChoice(holder, { id: name, name });
      nameFocus();
      const number = numbers.get(name);
      const foods = otherChart(holder, 'flat_nutrition_circles_container');
      if (number && foods) {
        QVApp.net.reportUsage('dashboard', 'selected_nutrient_starburst_item', number, true);
        foods.replaceChildren();
        showFoods = () =>
          choose(foods, { id: String(number), name: nameOf(slice), colour: colourOfSlice(slice) });
      }
      const arrive = () => {
        nameSlices();
        if (showFoods) drawInNextFrame(showFoods);
        showFoods = undefined;
      };
      const [from, to] = [view, middleFor(slice)];
      mark.removeAttribute('d');
      if (from === to && !zoom.is_running) return arrive();
      words.innerHTML = '';
      zoom.run(share => look(share < 1 ? between(from, to, share) : to), arrive);
    };
    nameFocus();
    look(view);
    drawInNextFrame(nameSlices);
    onTap(holder, button => {
      const tapped = slices[Number(button.dataset.index)];
      goTo(tapped && tapped !== focus ? tapped : (focus.parent ?? root));
    });
  },
  figures: (tree, choice) => {
    const slices = layOut(tree);
    const focus = slices.find(({ data }) => data.name === choice?.name) ?? slices[0]!;
    return {
      parts: (middleFor(focus).children ?? []).map(slice => ({ name: nameOf(slice), amount: slice.value! })),
    };
  },
};

/** A single nutrient is marked among its neighbours: alone it would be a bare disc. */
function middleFor(focus: Ring): Ring {
  return focus.children ? focus : focus.parent!;
}

function nameOf({ data }: Ring): string {
  return nutrientName(data.name);
}

/**
 * The largest slices around the middle with what they are made of. They have no figures: their sizes are no weights, and
 * as shares they would contradict the ring of the macronutrients.
 */
function keyOf(focus: Ring, slices: Ring[]): Markup {
  const parts = largestFirst(middleFor(focus).children).map(slice => ({
    id: slice.data.name,
    index: slices.indexOf(slice),
    name: nameOf(slice),
    note:
      largestFirst(slice.children).slice(0, 3).map(nameOf).map(withoutGroup).join(', ') ||
      otherName(nameOf(slice)),
    // The shades of a group are too pale for so small a dot.
    sign: dot(colourOfSlice(slice)),
  }));
  return shareKey(parts, focus.data.name);
}

function largestFirst(slices: Ring[] = []): Ring[] {
  return slices.filter(slice => slice.value).sort((one, other) => other.value! - one.value!);
}

/** The same rings without words, for a small picture around its middle. */
export function ringShapes(tree: NutrientTree, radius: number): Markup {
  const slices = layOut(tree);
  const groups = slices.filter(({ depth }) => depth === 1);
  const view = { ...slices[0]!, height: 1 };
  return markup`${groups.map(slice => markup`<path d="${outlineOf(sliceIn(view, slice, radius))}" fill="${colourOfSlice(slice)}"/>`)}`;
}

/** The centre first, then ring by ring. */
function layOut(tree: NutrientTree): Ring[] {
  const root = hierarchy({ ...tree, name: 'macronutrients' }).sum(({ size }) => amountOf(size));
  return partition<NutrientTree>()(root).descendants();
}

/** How much of its group's colour a part has, in percent: the smaller, the paler. */
const strengths = [86, 71, 58, 47, 38, 31];

function shadeOf(slice: Ring): string {
  if (slice.depth < 2) return colourOfSlice(slice);
  const rank = slice.parent!.children!.filter(other => other.value! > slice.value!).length;
  return `color-mix(in srgb, ${colourOfSlice(slice)} ${strengths[rank] ?? strengths.at(-1)}%, white)`;
}

const other_colours = ['#a8c8ec', '#d3e6f5', '#86b5e4'];

/** All of a group have its colour. */
function colourOfSlice(slice: Ring): string {
  const way = slice.ancestors();
  const group = way.at(-2) ?? slice;
  const known = colourOf(group.data.name.replace(/[()]/g, ''));
  const index = way.at(-1)!.children?.indexOf(group) ?? 0;
  return known ?? other_colours[index % other_colours.length]!;
}
