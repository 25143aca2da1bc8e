import type { Modality } from '../../../protocol';
import { QVApp } from '../../app';
import { type Markup, markup } from '../../platform/markup';
import { find } from '../../platform/screen';
import { dayExercises } from '../session/day';
import type { ExerciseInfo, Sets } from '../session/exercises';
import { setNumbers } from '../session/sets';
import { isHiitToday } from './hiit';
import { impact_pictures, isMap, musclesOf, planePicture } from './information/exercise_impact';

/** The effort of a cardio exercise by its modality, as the band picture shows it. */
const efforts_by_modality: Partial<Record<Modality, number>> = {
  light_aerobic: 5,
  moderate_aerobic: 6,
  challenging_aerobic: 7,
  below_maximum_effort_anaerobic: 8,
  maximum_effort_anaerobic: 9,
};
/** The effort of the main workout on a day of high intensity intervals. */
const hiit_effort = 8;

const modalities_with_curve: readonly Modality[] = [
  'max_strength',
  'strength',
  'controlled_range',
  'strength_endurance',
];
const last_curve = 20;

/** The small pictures of an exercise in the day's list: muscles, plane and joints, and in the main workout its effort. */
export function rowPictures(exercise: ExerciseInfo): Markup {
  const suffix = `training_menu${exercise.ex_ord}`;
  const { muscleMap, jointMap } = QVApp.bodymaps.maps;
  const picture = (kind: string, address: string | false) =>
    address && markup`<img class="${kind}" id="${kind}${suffix}" src="${address}" alt="">`;
  return markup`${[
    musclesOf(exercise).length > 0 && muscleMap(suffix, { exercise }),
    picture('movement_planes', planePicture(exercise)),
    markup`<div class="joints_container">${isMap(exercise.array_of_joints) && jointMap(suffix, exercise)}</div>`,
    exercise.ex_phase_class === 'main_workout' && [
      picture('strength_curve', curvePicture(exercise)),
      picture('cardio_band', bandPicture(exercise)),
    ],
  ]}`;
}

function curvePicture({ prescribed_mod, protocol }: ExerciseInfo): string | false {
  const curve = strengthCurve(protocol);
  const has_curve = curve !== undefined && modalities_with_curve.includes(prescribed_mod) && !isHiitToday();
  return has_curve && `${impact_pictures}/strength_curve/strength_curve_${curve}.png`;
}

/** The number of the curve for sets of so many repetitions on average; undefined without any. */
export function strengthCurve(sets: Sets): number | undefined {
  const reps = setNumbers(sets).map(number => Number.parseFloat(String(sets[number]!.reps)));
  const sum = reps.reduce((all, each) => all + each, 0);
  return sum > 0 ? Math.min(last_curve, Math.round(sum / reps.length)) : undefined;
}

function bandPicture({ prescribed_mod }: ExerciseInfo): string | false {
  const effort = isHiitToday() ? hiit_effort : efforts_by_modality[prescribed_mod];
  return effort !== undefined && `${impact_pictures}/cardio_band/cardio_${effort}.png`;
}

/**
 * Fills the rooms that rows have kept for their pictures. Those of a row are seen once all of them are there, those of
 * another day all at once.
 */
export function fillRows(): void {
  for (const exercise of dayExercises()) {
    const row = `[ex_index="${exercise.ex_index}"]`;
    const room = find('training_menu')?.query(`${row} > .exercise_visualizations:empty`);
    if (room) void showTogether(room, rowPictures(exercise));
  }
  const list = find('training_menu');
  if (list?.hasClass('pictures_awaited'))
    void whenDecoded(list.element).then(() => list.removeClass('pictures_awaited'));
}

const whenDecoded = (holder: Element): Promise<unknown> =>
  Promise.allSettled([...holder.querySelectorAll('img')].map(picture => picture.decode()));

async function showTogether(room: Element, pictures: Markup): Promise<void> {
  room.classList.add('arriving');
  room.innerHTML = pictures.text;
  await whenDecoded(room);
  room.classList.remove('arriving');
}
