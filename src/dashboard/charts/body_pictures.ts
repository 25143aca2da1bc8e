import { QVApp } from '../../app';
import { markup } from '../../platform/markup';
import { after } from '../../platform/tasks';
import { hasText, text } from '../../res';
import type { DashboardData } from '../dashboard_data';
import { amountOf, type Chart } from './chart';
import type { Figure } from './figures';
import { dot, type Part, percent, shareKey, withShares } from './keys';

/** The body, coloured where it has worked. */
export const muscle_map: Chart<Record<string, number>> = {
  shape: 'long',
  extra_height: 1.8,
  read: all => {
    // Without an answer of the server the body stays grey: nothing says that there is no training.
    if (!all.muscle_grades) return {};
    const grades = Array.isArray(all.muscle_grades) ? {} : all.muscle_grades;
    const sum = Object.values(grades).reduce((total, grade) => total + Number(grade), 0);
    return sum > 0 ? grades : undefined;
  },
  draw: (holder, grades, { width, height }) => {
    const { muscleMap, gradeMuscles } = QVApp.bodymaps.maps;
    const scale = markup`<div class="in_row muscle_scale">${text('basic_words_less')}<i></i>${text('basic_words_more')}</div>`;
    holder.innerHTML = markup`${muscleMap(holder.id, { width, height })}${scale}`.text;
    gradeMuscles(grades, holder.id);
    // It appears in its colours: from grey to them, dozens of muscles would fade one by one while others are drawn.
    const drawing = holder.firstElementChild as SVGElement;
    drawing.classList.add('appearing');
    drawing.style.display = 'none';
    after(0, () => drawing.style.removeProperty('display'));
  },
  figures: grades => ({
    parts: Object.entries(grades).map(([muscle, grade]) => {
      const key = `muscle_group_name_${muscle}`;
      return {
        name: hasText(key) ? text(key) : muscle.replaceAll('_', ' '),
        amount: amountOf(grade),
        words: percent(grade),
      };
    }),
  }),
};

/** In the colours of their pictures. */
const planes = [
  ['saggital', 'Sagittal', 'var(--blue)'],
  ['frontal', 'Frontal', 'var(--orange)'],
  ['transverse', 'Transverse', 'var(--red)'],
] as const;

type Volumes = NonNullable<DashboardData['planar_vol']>;

function planeParts(volumes: Volumes): (Part & Figure)[] {
  return planes.map(([plane, name, colour]) => ({
    name,
    amount: amountOf(volumes[plane]),
    sign: dot(colour),
  }));
}

/** Whether the user moves forwards, to the sides or around. */
export const planar_map: Chart<Volumes> = {
  read: all => all.planar_vol || undefined,
  draw: (holder, volumes, { height }) => {
    const id = `${holder.id}_picture`;
    holder.innerHTML =
      markup`<div id="${id}" style="width: ${height}px"></div>${shareKey(planeParts(volumes))}`.text;
    QVApp.bodymaps.maps.drawPlanes({ ...volumes }, id, height);
  },
  figures: volumes => ({ parts: withShares(planeParts(volumes)) }),
};
