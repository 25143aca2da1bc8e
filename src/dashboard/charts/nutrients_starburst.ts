import { type HierarchyRectangularNode, hierarchy, partition } from 'd3-hierarchy';
import { arc } from 'd3-shape';
import { QVApp } from '../../app';
import { type Markup, markup } from '../../platform/markup';
import { formatNumber } from '../../platform/numbers';
import { amountOf, type Chart, decodedTree, onTap, showPicture } from './chart';
import { choices, choose, otherChart } from './chart_box';
import { colourOf } from './colours';
import { drawInNextFrame } from './drawing_steps';
import { dot, shareKey } from './keys';
import { nutrient_numbers } from './nutrient_numbers';
import { between, type RingView, type Slice, sliceIn, whole } from './ring_view';
import { ringWords } from './ring_words';
import { withCapitals } from './words';
import { way_back, Zoom } from './zoom';

interface Nutrient {
  name: string;
  size?: number | string;
  children?: Nutrient[];
}

type Ring = HierarchyRectangularNode<Nutrient>;

const outline = arc<Slice>();
/** Dividers between slices under this angle would be all that is seen of them. */
const sliver = (4 * Math.PI) / 180;

function isSeen({ startAngle, endAngle, outerRadius }: Slice): boolean {
  return endAngle - startAngle > 1e-6 && outerRadius > 0;
}

/** What isn't seen has no outline either. */
function outlineOf(slice: Slice): string {
  return isSeen(slice) ? outline(slice)! : '';
}

/** What the user's food is made of, from groups in the middle to single nutrients. A tap goes into one, and shows its foods. */
export const nutrients_starburst: Chart<Nutrient> = {
  extra_height: 14.5,
  can_be_tapped: true,
  read: all => decodedTree(all.nutrition_probable_starburst),
  draw: (place, tree, size, choice) => {
    const radius = size.width / 2;
    // Large enough for a thumb, since it is the way back
    const disc = Math.max(radius * 0.1, 22);
    const slices = layOut(tree);
    const shapes = slices.map(
      (slice, index) =>
        markup`<path role="button" tabindex="0" data-index="${index}" fill="${colourOfSlice(slice)}" fill-opacity="${strengthOf(slice)}"><title>${slice.data.name}\n${formatNumber(Math.round(slice.value!), 0)}</title></path>`,
    );
    showPicture(
      place,
      size,
      markup`<g class="rings" transform="translate(${radius}, ${radius})">${shapes}<g class="way_back">${way_back}</g><g class="ring_words"></g></g>`,
    );

    const paths = place.querySelectorAll('[role="button"]');
    const words = place.querySelector('.ring_words')!;
    const zoom = new Zoom();
    let view = whole;
    let showFoods: (() => void) | undefined;
    const look = (next: RingView) => {
      view = next;
      for (const [index, slice] of slices.entries()) {
        paths[index]!.setAttribute('d', outlineOf(sliceIn(view, slice, disc, radius)));
      }
    };
    const nameSlices = (focus: Ring) => {
      const named = slices.map(slice => ({
        name: withCapitals(slice.data.name),
        ...sliceIn(view, slice, disc, radius),
      }));
      // The disc in the middle has the sign of the way back.
      const seen = named.filter(slice => isSeen(slice) && (slice.innerRadius > 0 || view.y0 === 0));
      words.innerHTML = ringWords(seen).text;
      for (const [index, { startAngle, endAngle }] of named.entries()) {
        paths[index]!.classList.toggle('is_sliver', endAngle - startAngle < sliver);
      }
      drawInNextFrame(() => {
        if (!words.isConnected) return;
        place.querySelector('.share_key')?.remove();
        place.insertAdjacentHTML('beforeend', keyOf(focus).text);
      });
    };
    const goTo = (slice: Ring) => {
      const from = view;
      words.innerHTML = '';
      place.classList.toggle('is_zoomed', slice.depth > 0);
      zoom.run(
        share => look(between(from, slice, share)),
        () => {
          nameSlices(slice);
          if (showFoods) drawInNextFrame(showFoods);
          showFoods = undefined;
        },
      );
    };
    const chosen = slices.find(({ data }) => data.name === choice?.name) ?? slices[0]!;
    place.classList.toggle('is_zoomed', chosen.depth > 0);
    look(chosen);
    drawInNextFrame(() => nameSlices(chosen));
    onTap(place, button => {
      const slice = slices[Number(button.dataset.index)]!;
      const { name } = slice.data;
      choices.set(place, { id: name, name });
      const number = nutrient_numbers.get(name);
      const foods = otherChart(place, 'flat_nutrition_circles_container');
      if (number && foods) {
        QVApp.net.reportUsage('dashboard', 'selected_nutrient_starburst_item', number, true);
        foods.replaceChildren();
        showFoods = () => choose(foods, { id: String(number), name, colour: colourOfSlice(slice) });
      }
      goTo(slice);
    });
  },
};

/**
 * The largest parts of a slice with what they are made of; a single nutrient stands among its neighbours. They have no
 * figures: their sizes are no weights, and as shares they would contradict the ring of the macronutrients.
 */
function keyOf(focus: Ring): Markup {
  const parts = largestFirst(focus.children ?? focus.parent?.children).map(slice => ({
    id: slice.data.name,
    name: withCapitals(slice.data.name),
    note: largestFirst(slice.children)
      .slice(0, 3)
      .map(({ data }) => withCapitals(data.name))
      .join(', '),
    sign: dot(colourOfSlice(slice)),
  }));
  return shareKey(parts, focus.data.name);
}

function largestFirst(slices: Ring[] = []): Ring[] {
  return slices.filter(slice => slice.value).sort((one, other) => other.value! - one.value!);
}

/** The same rings without words, for a small picture around its middle. */
export function ringShapes(tree: Nutrient, radius: number): Markup {
  return markup`${layOut(tree).map(slice => markup`<path d="${outlineOf(sliceIn(whole, slice, 0, radius))}" fill="${colourOfSlice(slice)}"/>`)}`;
}

/** The centre first, then ring by ring. */
function layOut(tree: Nutrient): Ring[] {
  const root = hierarchy({ ...tree, name: 'macronutrients' }).sum(({ size }) => amountOf(size));
  return partition<Nutrient>()(root).descendants();
}

/** Each ring is paler than the one within it. */
function strengthOf({ depth }: Ring): number {
  return 0.62 ** Math.max(depth - 1, 0);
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
