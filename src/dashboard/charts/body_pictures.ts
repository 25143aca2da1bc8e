import { QVApp } from '../../app';
import { after } from '../../platform/tasks';
import type { DashboardData } from '../dashboard_data';
import type { Chart } from './chart';

/** The body, coloured where it has worked. */
export const muscle_map: Chart<Record<string, number>> = {
  read: all => {
    // Without an answer of the server the body stays grey: nothing says that there is no training.
    if (!all.muscle_grades) return {};
    const grades = Array.isArray(all.muscle_grades) ? {} : all.muscle_grades;
    const sum = Object.values(grades).reduce((total, grade) => total + Number(grade), 0);
    return sum > 0 ? grades : undefined;
  },
  draw: (place, grades, { width, height }) => {
    const { muscleMap, gradeMuscles } = QVApp.bodymaps;
    place.innerHTML = muscleMap(place.id, { width, height }).text;
    gradeMuscles(grades, place.id);
    // It appears in its colours: from grey to them, dozens of muscles would fade one by one while others are drawn.
    const drawing = place.firstElementChild as SVGElement;
    drawing.classList.add('appearing');
    drawing.style.display = 'none';
    after(0, () => drawing.style.removeProperty('display'));
  },
};

/** Whether someone moves forwards, to the sides or around. */
export const planar_map: Chart<NonNullable<DashboardData['planar_vol']>> = {
  read: all => all.planar_vol || undefined,
  draw: (place, volumes, { height }) => QVApp.bodymaps.drawPlanes({ ...volumes }, place.id, height),
};
