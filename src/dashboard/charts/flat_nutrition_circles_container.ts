/*
 * Shows the foods behind one nutrient as packed circles, with a picture or a name in them. The
 * choice picks the nutrient for both the drawing and the figures. Packing and taps are ready at
 * once, but the circles and their key wait until the pictures have loaded or failed.
 */
import { QVApp } from '../../app';
import { markup } from '../../platform/markup';
import { type Chart, type Choice, decodedEntries, onTap, showPicture } from './chart';
import { nameChoice } from './chart_box';
import { circlePicture, circleWords, foodNames, pictureNames } from './circle_words';
import { addShareKey, markChosen } from './keys';
import { addCircles, amountsIn, type Group, namedCircles, packCircles } from './packed_circles';

/** The foods by nutrient number. */
type Totals = Record<string, Group>;

const energy: Choice = { id: '208', name: 'calories' };

/** The foods that brought a nutrient, as large as their part of it. A tap tells the whole name of one. */
export const flat_nutrition_circles_container: Chart<Totals> = {
  extra_height: 14.5,
  can_be_tapped: true,
  has_no_first_day: true,
  read: all => decodedEntries(all.nutrient_totals_by_food),
  draw: (holder, totals, size, choice = energy) => {
    const foods = amountsIn(totals[choice.id]);
    const circles = packCircles(foods, size.width);
    showPicture(holder, size, markup``);
    nameChoice(holder, choice);
    const drawing = holder.firstElementChild!;
    onTap(holder, tapped => {
      // A second tap on the chosen food finds none, which takes the mark away and brings back the
      // nutrient's name.
      const chosen = foods.find(({ id }) => id === tapped.dataset.id && !tapped.matches('.is_chosen'));
      markChosen(holder, chosen?.id);
      // Only the name becomes the food's; the id stays that of the nutrient.
      nameChoice(holder, chosen ? { ...choice, name: chosen.name } : choice);
    });
    // Without its picture a food still has its name.
    const loading = QVApp.nutrition.foodPictures().catch(() => () => undefined);
    void loading.then(pictureOf => {
      // Loading can outlast the drawing. Without this, an old chart would add its key to a holder
      // that shows something newer.
      if (!drawing.isConnected) return;
      addShareKey(holder, circles, ({ id }) => pictureOf(Number(id)));
      const names = pictureNames(namedCircles(circles), foodNames);
      const classesOf = () => 'food_circle';
      addCircles(drawing, circles, classesOf, ({ entry, r }, rank) => {
        const picture = pictureOf(Number(entry.id));
        return picture ? circlePicture(picture, 0.95 * r, names[rank]) : circleWords(entry.name, r);
      });
    });
  },
  figures: (totals, choice = energy) => ({ parts: amountsIn(totals[choice.id]) }),
};
