import { QVApp } from '../../app';
import { mediaAddress } from '../../common/media';
import { markup } from '../../platform/markup';
import { amountOf, type Chart, decodedEntries, onTap, showPicture } from './chart';
import { choices, choose, nameChoice, otherChart } from './chart_box';
import { pictureNames } from './circle_words';
import { addShapes, drawInNextFrame } from './drawing_steps';
import { shareKey, smallPicture } from './keys';
import { type Amount, packCircles } from './packed_circles';

interface Exercise extends Amount {
  /** "yes", or something else without a picture. */
  image_exists?: string;
}

/** By class, and by exercise. */
type Totals = Record<string, Record<string, Omit<Exercise, 'id'>>>;

/** The exercises of a class, as large as they were trained. A tap shows the history of one. */
export const exercise_bubble: Chart<Totals> = {
  extra_height: 7.5,
  can_be_tapped: true,
  read: all => decodedEntries(all.exercise_totals_by_class),
  draw: (place, totals, size, choice) => {
    const shown_class = choice?.id ?? 'all';
    const exercises = Object.entries(totals[shown_class] ?? {}).map(([id, each]) => ({ ...each, id }));
    const circles = packCircles<Exercise>(exercises, size.width);
    showPicture(place, size, markup`<g></g><g></g>`);
    const drawing = place.firstElementChild!;
    const [pictures, names] = drawing.children;
    const parts = circles.map(({ entry }) => ({
      name: entry.name,
      amount: amountOf(entry.size),
      sign: smallPicture(addressOf(entry, 0)),
    }));
    place.insertAdjacentHTML('beforeend', shareKey(parts).text);
    for (const part of place.children) part.addEventListener('error', takeOwnPicture, { capture: true });
    nameChoice(place, shown_class === 'all' ? undefined : choice);
    const sets = otherChart(place, 'time_series_chart');
    onTap(place, button => {
      const { id } = button.dataset;
      const { name } = exercises.find(each => each.id === id)!;
      QVApp.net.reportUsage('dashboard', 'selected_exercise_bubble', id, true);
      nameChoice(place, { name });
      if (sets) choose(sets, { id: id!, name });
    });
    const [largest] = circles;
    drawInNextFrame(() => {
      if (drawing.isConnected && largest && sets && !choices.get(sets)) choose(sets, largest.entry);
    });
    // Names lie over all circles, as they may be wider than their own.
    const named = circles.map(({ entry, x, y, r }) => ({ name: entry.name, x, y, r }));
    drawInNextFrame(() => addShapes(names!, pictureNames(named, size.width), name => name));
    addShapes(pictures!, circles, ({ entry, x, y, r }) => {
      const is_chosen = sets && choices.get(sets)?.id === entry.id;
      return markup`<g class="exercise_circle ${is_chosen && 'is_chosen'}" role="button" tabindex="0" aria-label="${entry.name}" data-id="${entry.id}" transform="translate(${x}, ${y})">
          <circle r="${r}"/>${pictureOf(entry, r)}</g>`;
    });
  },
};

/** Without reception the app's own picture has to do. */
function takeOwnPicture({ target }: Event): void {
  const picture = target as Element;
  const source = picture.localName === 'img' ? 'src' : 'href';
  const [, file] = /exercises\/(?:tiny\/)?([^/]+)$/.exec(picture.getAttribute(source)!) ?? [];
  if (file) picture.setAttribute(source, `resources/images/exercises/square/${file}`);
}

function addressOf({ id, image_exists }: Exercise, r: number): string | false {
  return (
    image_exists === 'yes' &&
    mediaAddress(`exercises/${2 * r <= 60 ? 'tiny/' : ''}${encodeURIComponent(id)}.jpg`)
  );
}

function pictureOf(exercise: Exercise, r: number) {
  const address = addressOf(exercise, r);
  // A rim of ground keeps the figures of neighbours apart.
  const half = 0.88 * r;
  return (
    address &&
    markup`<image href="${address}" x="${-half}" y="${-half}" width="${2 * half}" height="${2 * half}"/>`
  );
}
