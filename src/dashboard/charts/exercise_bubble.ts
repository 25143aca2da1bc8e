import { QVApp } from '../../app';
import { mediaAddress } from '../../common/media';
import { markup } from '../../platform/markup';
import { type Chart, decodedEntries, onTap, showPicture } from './chart';
import { choices, choose, nameChoice, otherChart } from './chart_box';
import { circlePicture, circleWords, pictureNames } from './circle_words';
import { drawInNextFrame } from './drawing_steps';
import { addShareKey } from './keys';
import { type Amount, addCircles, figuresOf, namedCircles, packCircles } from './packed_circles';

interface Exercise extends Amount {
  /** "yes", or something else without a picture. */
  image_exists?: string;
}

/** By class, and by exercise. */
type Totals = Record<string, Record<string, Omit<Exercise, 'id'>>>;

/** The exercises of a class, as large as they were trained. A tap shows the history of one. */
export const exercise_bubble: Chart<Totals> = {
  extra_height: 14.5,
  can_be_tapped: true,
  read: all => decodedEntries(all.exercise_totals_by_class),
  draw: (holder, totals, size, choice) => {
    const shown_class = choice?.id ?? 'all';
    const exercises = Object.entries(totals[shown_class] ?? {}).map(([id, each]) => ({ ...each, id }));
    const circles = packCircles<Exercise>(exercises, size.width);
    showPicture(holder, size, markup``);
    const drawing = holder.firstElementChild!;
    const sets = otherChart(holder, 'time_series_chart');
    const chosenId = () => (sets ? choices.get(sets)?.id : undefined);
    addShareKey(holder, circles, exercise => addressOf(exercise, 0), chosenId());
    for (const part of holder.children) part.addEventListener('error', takeOwnPicture, { capture: true });
    nameChoice(holder, shown_class === 'all' ? undefined : choice);
    onTap(holder, button => {
      const { id } = button.dataset;
      const { name } = exercises.find(each => each.id === id)!;
      QVApp.net.reportUsage('dashboard', 'selected_exercise_bubble', id, true);
      nameChoice(holder, { name });
      if (sets) choose(sets, { id: id!, name });
    });
    const [largest] = circles;
    drawInNextFrame(() => {
      if (drawing.isConnected && largest && sets && !choices.get(sets)) choose(sets, largest.entry);
    });
    let names: ReturnType<typeof pictureNames> | undefined;
    const classesOf = ({ id }: Exercise) => `exercise_circle ${id === chosenId() ? 'is_chosen' : ''}`;
    addCircles(drawing, circles, classesOf, ({ entry, r }, rank) => {
      names ??= pictureNames(namedCircles(circles));
      const address = addressOf(entry, r);
      // A rim of ground keeps the figures of neighbours apart.
      return address ? circlePicture(address, 0.88 * r, names[rank]) : circleWords(entry.name, r);
    });
  },
  figures: (totals, choice) => figuresOf(Object.values(totals[choice?.id ?? 'all'] ?? {})),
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
    mediaAddress(`Images/exercises/${2 * r <= 60 ? 'tiny/' : ''}${encodeURIComponent(id)}.jpg`)
  );
}
