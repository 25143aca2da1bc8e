import { markup } from '../../platform/markup';
import { type Chart, type Choice, decodedEntries, showPicture } from './chart';
import { nameChoice } from './chart_box';
import { circleWords } from './circle_words';
import { colourOf } from './colours';
import { addShapes } from './drawing_steps';
import { type Amount, packCircles } from './packed_circles';

/** By nutrient number, and by food. */
type Totals = Record<string, Record<string, Omit<Amount, 'id'>>>;

const energy: Choice = { id: '208', name: 'calories', colour: colourOf('calories')! };

/** The foods that brought a nutrient, as large as their part of it. */
export const flat_nutrition_circles_container: Chart<Totals> = {
  has_no_first_day: true,
  read: all => decodedEntries(all.nutrient_totals_by_food),
  draw: (place, totals, size, choice = energy) => {
    const foods = Object.entries(totals[choice.id] ?? {}).map(([id, food]) => ({ ...food, id }));
    showPicture(place, size, markup``);
    nameChoice(place, choice);
    addShapes(
      place.firstElementChild!,
      packCircles(foods, size.width),
      ({ entry, x, y, r }) => markup`<g transform="translate(${x}, ${y})">
          <circle r="${r}" fill="${choice.colour}"/>${circleWords(entry.name, r)}
        </g>`,
    );
  },
};
