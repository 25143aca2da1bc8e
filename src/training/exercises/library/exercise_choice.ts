import { exercisePicture } from '../../../common/server/media';
import './exercise_choice.css';
import { type Markup, markup } from '../../../platform/markup';

/** The row of an exercise in a list from which one is chosen. */
export function exerciseChoice({ ex_id, ex_name }: { ex_id: number; ex_name: string }): Markup {
  return markup`<div class="in_row exercise_choice"><img src="${exercisePicture(ex_id)}" alt="" decoding="async"><span>${ex_name}</span></div>`;
}
