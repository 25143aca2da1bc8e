import { QVApp } from '../../app';
import { markup } from '../../platform/markup';
import { amountOf, type Chart, type Choice, decodedEntries, onTap, showPicture } from './chart';
import { nameChoice } from './chart_box';
import { circleWords, foodNames, pictureNames } from './circle_words';
import { addShapes } from './drawing_steps';
import { shareKey, smallPicture } from './keys';
import { type Amount, packCircles } from './packed_circles';

/** By nutrient number, and by food. */
type Totals = Record<string, Record<string, Omit<Amount, 'id'>>>;

const energy: Choice = { id: '208', name: 'calories' };

/** The foods that brought a nutrient, as large as their part of it. A tap tells the whole name of one. */
export const flat_nutrition_circles_container: Chart<Totals> = {
  extra_height: 7.5,
  can_be_tapped: true,
  has_no_first_day: true,
  read: all => decodedEntries(all.nutrient_totals_by_food),
  draw: (place, totals, size, choice = energy) => {
    const foods = Object.entries(totals[choice.id] ?? {}).map(([id, food]) => ({ ...food, id }));
    const circles = packCircles(foods, size.width);
    showPicture(place, size, markup`<g></g><g></g>`);
    nameChoice(place, choice);
    const drawing = place.firstElementChild!;
    const [shapes, names] = drawing.children;
    onTap(place, tapped => {
      const is_chosen = tapped.classList.toggle('is_chosen');
      for (const other of drawing.querySelectorAll('.is_chosen')) {
        if (other !== tapped) other.classList.remove('is_chosen');
      }
      nameChoice(place, is_chosen ? { ...choice, name: tapped.ariaLabel! } : choice);
    });
    // Without its picture a food still has its name.
    const loading = QVApp.nutrition.foodPictures().catch(() => () => undefined);
    void loading.then(pictureOf => {
      if (!drawing.isConnected) return;
      const parts = circles.map(({ entry }) => ({
        name: entry.name,
        amount: amountOf(entry.size),
        sign: smallPicture(pictureOf(Number(entry.id))),
      }));
      place.insertAdjacentHTML('beforeend', shareKey(parts).text);
      const pictured = circles.filter(({ entry }) => pictureOf(Number(entry.id)));
      const named = pictured.map(({ entry, x, y, r }) => ({ name: entry.name, x, y, r, has_room: true }));
      addShapes(names!, pictureNames(named, size.width, foodNames), name => name);
      addShapes(shapes!, circles, ({ entry, x, y, r }) => {
        const picture = pictureOf(Number(entry.id));
        const inside = picture
          ? markup`<image href="${picture}" x="${-r}" y="${-r}" width="${2 * r}" height="${2 * r}"/>`
          : circleWords(entry.name, r);
        return markup`<g class="food_circle" role="button" tabindex="0" aria-label="${entry.name}" transform="translate(${x}, ${y})">
          <circle r="${r}"/>${inside}</g>`;
      });
    });
  },
};
