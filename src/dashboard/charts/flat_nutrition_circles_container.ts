import { markup } from '../../platform/markup';
import { type Chart, type Choice, decodedEntries, onTap, showPicture } from './chart';
import { nameChoice } from './chart_box';
import { circleWords } from './circle_words';
import { colourOf } from './colours';
import { addShapes } from './drawing_steps';
import { type Amount, packCircles } from './packed_circles';

/** By nutrient number, and by food. */
type Totals = Record<string, Record<string, Omit<Amount, 'id'>>>;

const energy: Choice = { id: '208', name: 'calories', colour: colourOf('calories')! };

/** The foods that brought a nutrient, as large as their part of it. A tap tells the whole name of one. */
export const flat_nutrition_circles_container: Chart<Totals> = {
  can_be_tapped: true,
  has_no_first_day: true,
  read: all => decodedEntries(all.nutrient_totals_by_food),
  draw: (place, totals, size, choice = energy) => {
    const foods = Object.entries(totals[choice.id] ?? {}).map(([id, food]) => ({ ...food, id }));
    showPicture(place, size, markup``);
    nameChoice(place, choice);
    const drawing = place.firstElementChild!;
    onTap(place, tapped => {
      const is_chosen = tapped.classList.toggle('is_chosen');
      for (const other of drawing.querySelectorAll('.is_chosen')) {
        if (other !== tapped) other.classList.remove('is_chosen');
      }
      nameChoice(place, is_chosen ? { ...choice, name: tapped.ariaLabel! } : choice);
    });
    addShapes(drawing, packCircles(foods, size.width), ({ entry, x, y, r }) => {
      return markup`<g class="food_circle" role="button" tabindex="0" aria-label="${entry.name}" transform="translate(${x}, ${y})">
          <circle r="${r}" fill="${choice.colour}"/>${circleWords(entry.name, r)}
        </g>`;
    });
  },
};
