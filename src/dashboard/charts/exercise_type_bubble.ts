import { type HierarchyCircularNode, type HierarchyNode, hierarchy, pack } from 'd3-hierarchy';
import { interpolateZoom, type ZoomView } from 'd3-interpolate';
import type { ExerciseTree } from '../../../protocol';
import { QVApp } from '../../app';
import { type Markup, markup } from '../../platform/markup';
import { amountOf, type Chart, type Choice, decodedTree, onTap, showPicture } from './chart';
import { choices, choose, keepChoice, nameChoice, otherChart } from './chart_box';
import { besideNamer, circleWords } from './circle_words';
import { colourOf, inOrderOfColours, isDeep } from './colours';
import { addShapes, drawInNextFrame } from './drawing_steps';
import { colourKey, dot, percent, shareKey, showZoomKey } from './keys';
import { withCapitals } from './words';
import { backButton, keepKeysInView, Zoom } from './zoom';

type Circle = HierarchyCircularNode<ExerciseTree>;

/** Kinds of exercise within each other, as large as they were trained. A tap goes into one, and shows its exercises. */
export const exercise_type_bubble: Chart<ExerciseTree> = {
  extra_height: 12,
  can_be_tapped: true,
  read: all => decodedTree(all.exercise_types_hierarchical),
  draw: (holder, tree, { width: side }, choice) => {
    const root: Circle = pack<ExerciseTree>().size([side, side]).padding(2)(sizeClasses(tree));
    const circles = root.descendants();
    const size = { width: side, height: side };
    showPicture(
      holder,
      size,
      markup`<rect class="touched" width="100%" height="100%"/><g></g>${lensRim(side)}${backButton()}`,
    );

    const drawing = holder.firstElementChild!;
    const group = drawing.querySelector('g')!;
    const zoom = new Zoom();
    let focus = circles.find(({ data }) => data.id === choice?.id) ?? root;
    let view = viewOf(focus);
    let words: Words[] = [];
    const look = ([x, y, width]: ZoomView) => {
      const scale = side / width;
      view = [x, y, width];
      group.setAttribute(
        'transform',
        `translate(${side / 2 - x * scale}, ${side / 2 - y * scale}) scale(${scale})`,
      );
      for (const { element, circle } of words) {
        const [left, top] = [(circle.x - x) * scale + side / 2, (circle.y - y) * scale + side / 2];
        element.setAttribute('transform', `translate(${left}, ${top})`);
      }
    };
    const nameClasses = () => {
      drawing.querySelector('.appearing')?.remove();
      words = showWords(drawing, focus, side);
      look(view);
      holder.classList.toggle('is_zoomed', focus !== root);
      holder.classList.toggle('names_kinds', kindsOf(focus.children ?? []).length > 0);
      for (const [index, shape] of [...group.children].entries()) {
        const circle = circles[index]!;
        shape.classList.toggle('is_named', circle.parent === focus);
        const is_in_view = circle.ancestors().includes(focus) || focus.ancestors().includes(circle);
        shape.classList.toggle('is_out_of_view', !is_in_view);
      }
      showZoomKey(holder, keyOf(focus, circles), index => goTo(circles[index]!));
    };
    const goTo = (circle: Circle) => {
      keepKeysInView(holder, circle === root ? group.children[circles.indexOf(focus)] : undefined);
      focus = circle;
      const chosen = choiceOf(circle);
      keepChoice(holder, chosen);
      nameChoice(holder, circle === root ? undefined : chosen);
      QVApp.net.reportUsage('dashboard', 'selected_exercise_hierarchical_circle', chosen.id, true);
      const exercises = otherChart(holder, 'exercise_bubble');
      const sets = otherChart(holder, 'time_series_chart');
      exercises?.replaceChildren();
      // The largest exercise of this class comes, unless the user is quicker.
      if (sets) choices.delete(sets);
      nameClasses();
      const way = interpolateZoom(view, viewOf(circle));
      zoom.run(
        share => look(way(share)),
        () => exercises && choose(exercises, chosen),
      );
    };
    look(view);
    drawInNextFrame(nameClasses);
    addShapes(
      group,
      [...circles.entries()],
      ([index, circle]) =>
        markup`<circle ${buttonOf(circle, index)} cx="${circle.x}" cy="${circle.y}" r="${circle.r}" fill="${fillOf(circle)}">${titleOf(circle)}</circle>`,
      { at_once: 50 },
    );
    nameChoice(holder, focus === root ? undefined : choice);
    drawing.addEventListener('click', ({ target }) => {
      if (!(target as Element).closest('[role="button"]')) goTo(root);
    });
    onTap(holder, button => {
      const tapped = button.matches('.way_back') ? focus.parent : circles[Number(button.dataset.index)];
      goTo(!tapped || tapped === focus ? root : tapped);
    });
  },
  figures: (tree, choice) => {
    const root = sizeClasses(tree);
    const focus = root.find(({ data }) => data.id === choice?.id) ?? root;
    const parts = (focus.children ?? []).filter(isTrained).map(({ data, value }) => ({
      name: withCapitals(labelOf(data)),
      amount: value!,
    }));
    return { parts };
  },
};

function sizeClasses(tree: ExerciseTree): HierarchyNode<ExerciseTree> {
  // Classes without any training are still there, too small to be seen.
  const amount = ({ children, size }: ExerciseTree) => (children?.length ? 0 : amountOf(size) || 1e-6);
  return hierarchy(tree)
    .sum(amount)
    .sort((one, other) => other.value! - one.value!);
}

function viewOf({ x, y, r }: Circle): ZoomView {
  return [x, y, 2 * r];
}

function labelOf({ name }: ExerciseTree): string {
  return name.replace('mobility_flexibility', 'mobility').replaceAll('_', ' ');
}

function kindsOf(circles: Circle[]): string[] {
  return circles.map(({ data }) => data.name).filter(colourOf);
}

/** The colour of the kind that a class is, or is in. */
function kindColour(circle: Circle): string | undefined {
  return colourOf(kindsOf(circle.ancestors()).at(-1) ?? '');
}

/** The shares of what is directly in a class, each with the colours that are seen of it. */
function keyOf(focus: Circle, circles: Circle[]): Markup {
  const parts = (focus.children ?? []).filter(isTrained).map(circle => {
    const colour = kindColour(circle);
    const kinds = kindsOf(circle.descendants().filter(isTrained));
    return {
      name: withCapitals(labelOf(circle.data)),
      amount: circle.value!,
      ...(colour ? { sign: dot(colour) } : { note: colourKey(inOrderOfColours(kinds)) }),
      ...(circle.children && { index: circles.indexOf(circle) }),
    };
  });
  return shareKey(parts);
}

function isTrained(circle: HierarchyNode<ExerciseTree>): boolean {
  return circle.leaves().some(({ data }) => amountOf(data.size) > 0);
}

/** A class is named with those around it: "strength, upper body". */
function choiceOf(circle: Circle): Choice {
  const way = circle.ancestors().reverse().slice(1);
  const colour = kindColour(circle);
  return {
    id: circle.data.id,
    name: way.map(({ data }) => labelOf(data)).join(', '),
    ...(colour && { colour }),
  };
}

function isButton(circle: Circle): boolean {
  return !!circle.parent && !!circle.children;
}

/** What a button says: a class and its share of the whole. */
function titleOf(circle: Circle): Markup | false {
  const whole = circle.ancestors().at(-1)!;
  return (
    isButton(circle) &&
    markup`<title>${choiceOf(circle).name}\n${percent(circle.value! / whole.value!)}</title>`
  );
}

/** The whole and the single muscles let a tap through to what is around them. */
function buttonOf(circle: Circle, index: number) {
  if (!isButton(circle)) return markup`class="is_passive"`;
  return markup`role="button" tabindex="0" data-index="${index}"`;
}

/** Classes are pale, kinds have their colour, and what is within a kind lets that shine through. */
function fillOf(circle: Circle): string {
  const own = colourOf(circle.data.name);
  if (own) return own;
  if (circle.depth === 0) return 'var(--ground-picture)';
  if (!kindColour(circle)) return circle.depth === 1 ? 'var(--ground-rest)' : 'var(--ground)';
  // One that fills its parent would only make that pale.
  if (circle.parent!.children!.length === 1) return 'transparent';
  return `rgb(255 255 255 / ${circle.children ? 16 : 32}%)`;
}

/** Covers the corners, so that only the class in view is seen. A clip would cost each frame of a zoom more. */
function lensRim(side: number): Markup {
  const r = side / 2;
  return markup`<path class="lens_rim" d="M-1,-1H${side + 1}V${side + 1}H-1Z M0,${r}a${r},${r} 0 0 0 ${side},0a${r},${r} 0 0 0 ${-side},0"/>`;
}

interface Words {
  element: Element;
  circle: Circle;
}

/** Names what is directly in a class: in its middle, and beside it where there is no room or kinds would be hidden. */
function showWords(drawing: Element, focus: Circle, side: number): Words[] {
  const scale = side / viewOf(focus)[2];
  const classes = (focus.children ?? []).map(circle => ({
    circle,
    name: withCapitals(labelOf(circle.data)),
    x: (circle.x - focus.x) * scale + side / 2,
    y: (circle.y - focus.y) * scale + side / 2,
    r: circle.r * scale,
  }));
  const nameBeside = besideNamer(classes, side, !focus.parent);
  const named = classes.flatMap(each => {
    const { circle, name, r } = each;
    const within = kindsOf(circle.children ?? []).length === 0 && circleWords(name, r);
    // What is too small to be seen has no name either.
    const words = within || (r > 2 && nameBeside(each));
    const ground = within ? colourOf(circle.data.name) : kindColour(focus);
    return words ? [{ circle, shape: markup`<g class="${isDeep(ground) && 'on_deep'}">${words}</g>` }] : [];
  });
  const shapes = named.map(({ shape }) => shape);
  drawing.insertAdjacentHTML('beforeend', markup`<g class="appearing" aria-hidden="true">${shapes}</g>`.text);
  return named.map(({ circle }, place) => ({ circle, element: drawing.lastElementChild!.children[place]! }));
}
