import { QVApp } from '../../app';
import { mediaAddress } from '../../common/media';
import { markup } from '../../platform/markup';
import { type Chart, decodedEntries, onTap, showPicture } from './chart';
import { choose, hasChoice, nameChoice, otherChart } from './chart_box';
import { pictureWords } from './circle_words';
import { type Amount, packCircles } from './packed_circles';

interface Exercise extends Amount {
  /** "yes", or something else without a picture. */
  image_exists?: string;
}

/** By class, and by exercise. */
type Totals = Record<string, Record<string, Omit<Exercise, 'id'>>>;

/** The exercises of a class, as large as they were trained. A tap shows the history of one. */
export const exercise_bubble: Chart<Totals> = {
  can_be_tapped: true,
  read: all => decodedEntries(all.exercise_totals_by_class),
  draw: (place, totals, size, choice) => {
    const shown_class = choice?.id ?? 'all';
    const exercises = Object.entries(totals[shown_class] ?? {}).map(([id, each]) => ({ ...each, id }));
    const circles = packCircles<Exercise>(exercises, size.width);
    const shapes = circles.map(
      ({ entry, x, y, r }) =>
        markup`<g class="exercise_circle" role="button" tabindex="0" aria-label="${entry.name}" data-id="${entry.id}" transform="translate(${x}, ${y})">
          <circle class="raised" cy="1.5" r="${r}"/><circle r="${r}"/>${pictureOf(entry, r)}
          ${pictureWords(entry.name, r)}
        </g>`,
    );
    showPicture(place, size, markup`${shapes}`);
    place.firstElementChild!.addEventListener('error', takeOwnPicture, { capture: true });
    loadPictures([...place.querySelectorAll('image')]);
    nameChoice(place, shown_class === 'all' ? undefined : choice);
    const sets = otherChart(place, 'time_series_chart');
    onTap(place, button => {
      const { id } = button.dataset;
      const { name } = exercises.find(each => each.id === id)!;
      QVApp.net.storeSQMData('dashboard', 'selected_exercise_bubble', id, true);
      if (sets) choose(sets, { id: id!, name });
    });
    const [largest] = circles;
    if (largest && sets && !hasChoice(sets)) choose(sets, largest.entry);
  },
};

/** Loads a few with each frame, the largest first: dozens at once would hold up the screen. */
function loadPictures(pictures: SVGImageElement[]): void {
  for (const picture of pictures.splice(0, 8)) picture.setAttribute('href', picture.dataset.address!);
  if (pictures[0]?.isConnected) requestAnimationFrame(() => loadPictures(pictures));
}

/** Without reception the app's own picture has to do. */
function takeOwnPicture({ target }: Event): void {
  const picture = target as SVGImageElement;
  const [, file] = /exercises\/(?:tiny\/)?([^/]+)$/.exec(picture.getAttribute('href')!) ?? [];
  if (file) picture.setAttribute('href', `resources/images/exercises/square/${file}`);
}

function pictureOf({ id, image_exists }: Exercise, r: number) {
  if (image_exists !== 'yes') return false;
  const address = mediaAddress(`exercises/${2 * r <= 60 ? 'tiny/' : ''}${encodeURIComponent(id)}.jpg`);
  return markup`<image data-address="${address}" x="${-r}" y="${-r}" width="${2 * r}" height="${2 * r}"/>`;
}
