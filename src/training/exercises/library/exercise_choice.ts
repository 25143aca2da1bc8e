import { exercisePicture } from '../../../common/media';
import './exercise_choice.css';
import { type Markup, markup } from '../../../platform/markup';
import { furtherPicture } from './further_pictures';

/** The row of an exercise in a list from which one is chosen. */
export function exerciseChoice(exercise: { ex_id: number; img_url: string; ex_name: string }): Markup {
  const { ex_id, img_url, ex_name } = exercise;
  const further = furtherPicture(ex_id);
  return markup`<div class="in_row exercise_choice"><img src="${exercisePicture(img_url)}" ${further && markup`srcset="${further}"`} alt="" decoding="async"><span>${ex_name}</span></div>`;
}
