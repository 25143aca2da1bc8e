import { QVApp } from '../../app';
import { mediaAddress } from '../../common/server/media';
import { markup } from '../../platform/markup';
import { type Chart, type Choice, decodedEntries, onTap, showPicture } from './chart';
import { choices, choose, nameChoice, otherChart } from './chart_box';
import { circleName, circlePicture, pictureNames } from './circle_words';
import { drawInNextFrame } from './drawing_steps';
import { addShareKey } from './keys';
import { type Amount, addCircles, amountsIn, type Group, namedCircles, packCircles } from './packed_circles';

interface Pictured {
  /** "yes", or something else without a picture. */
  image_exists?: string;
}

type Exercise = Amount & Pictured;

interface Exercises {
  /** By class, and by exercise. */
  totals: Record<string, Group<Pictured>>;
  /** Of all exercises with a history, by their ids. */
  names: Record<string, string>;
}

/** Newer data may lack the class that was chosen before. */
const shownClass = ({ totals }: Exercises, choice?: Choice): string =>
  choice && totals[choice.id] ? choice.id : 'all';

/** The exercises of a class, as large as they were trained. A tap shows the history of one. */
export const exercise_bubble: Chart<Exercises> = {
  extra_height: 14.5,
  can_be_tapped: true,
  read: all => {
    const totals = decodedEntries<Group<Pictured>>(all.exercise_totals_by_class);
    return totals && { totals, names: all.name_values_all_ex_array ?? {} };
  },
  draw: (holder, data, size, choice) => {
    const shown_class = shownClass(data, choice);
    const exercises = amountsIn(data.totals[shown_class]);
    const circles = packCircles(exercises, size.width);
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
      if (!drawing.isConnected || !largest || !sets) return;
      const id = chosenId();
      // An exercise of the samples has no history in the user's own data.
      if (!id || !(id in data.names)) choose(sets, largest.entry);
    });
    let names: ReturnType<typeof pictureNames> | undefined;
    const classesOf = ({ id }: Exercise) => `exercise_circle ${id === chosenId() ? 'is_chosen' : ''}`;
    addCircles(drawing, circles, classesOf, ({ entry, r }, rank) => {
      names ??= pictureNames(namedCircles(circles));
      const address = addressOf(entry, r);
      // A rim of ground keeps the figures of neighbours apart.
      return address ? circlePicture(address, 0.88 * r, names[rank]) : circleName(entry.name, r);
    });
  },
  figures: (data, choice) => ({ parts: amountsIn(data.totals[shownClass(data, choice)]) }),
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
