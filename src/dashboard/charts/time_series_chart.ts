import type { ProtocolType } from '../../../protocol';
import { QVApp } from '../../app';
import { type Markup, markup } from '../../platform/markup';
import type { Option } from '../../platform/screen/description';
import { dropDown } from '../../platform/screen/fields/pickers';
import { letChooseBar, nameMarkedBar } from '../bar_choice';
import type { Size } from '../chart_sizes';
import { amountOf, type Chart, type Choice, decodedEntries, showPicture } from './chart';
import { choices, choose, nameChoice, otherChart, titleOver } from './chart_box';
import { addShapes, drawInNextFrame } from './drawing_steps';
import type { Figure } from './figures';
import { markChosen } from './keys';
import { dayWithYear, frameOf, shortDay } from './scale';
import { hasLoad, type RecordedSet, setBars, setsWithBar, sharpBars } from './set_bars';

interface History {
  names: Record<string, string>;
  sets: Record<string, RecordedSet[]>;
}

const longest_name = 25;

/** The sets of one exercise since the beginning. Its title is the choice of the exercise. */
export const time_series_chart: Chart<History> = {
  shape: 'strip',
  has_own_title: true,
  can_be_tapped: true,
  read: ({ name_values_all_ex_array: names, time_series_pure_json }) => {
    const sets = decodedEntries<RecordedSet[]>(time_series_pure_json);
    return names && sets && { names, sets };
  },
  draw: (holder, { names, sets }, size, choice) => {
    const id = chosenExercise(names, choice);
    const shown = seenSets(sets[id] ?? [], size);
    showPicture(holder, size, markup`<rect class="touched" width="100%" height="100%"/>`);
    const drawing = holder.firstElementChild!;
    const drawBars = () => {
      if (!drawing.isConnected) return;
      drawing.insertAdjacentHTML('beforeend', shapesOf(shown, size).text);
      answerTouches(holder, titleOver(holder).querySelector('output')!, shown);
      // The exercise stands out among all others in the chart above.
      const exercises = otherChart(holder, 'exercise_bubble');
      drawInNextFrame(() => drawing.isConnected && exercises && markChosen(exercises, id));
    };
    // The choice of the exercise has a frame to itself.
    drawInNextFrame(() => {
      if (!drawing.isConnected) return;
      const title = titleOver(holder);
      showTitle(title, holder, names, id);
      title.querySelector('select')!.value = id;
      if (shown.length > 0) title.querySelector('.parenthetical')!.textContent = noteOf(shown[0]!.prot_type);
      drawInNextFrame(drawBars);
    });
  },
  figures: ({ names, sets }, choice) => ({ days: daysOf(sets[chosenExercise(names, choice)]) }),
};

function chosenExercise(names: History['names'], choice?: Choice): string {
  return choice && choice.id in names ? choice.id : (Object.keys(names)[0] ?? '');
}

/** Each day with all its sets. */
function daysOf(sets: RecordedSet[] = []): Figure[] {
  const dates = [...new Set(sets.map(({ date }) => date))];
  return dates.map(date => {
    const of_day = sets.filter(set => set.date === date);
    return {
      name: shortDay(date),
      amount: Math.max(...of_day.map(set => amountOf(set.primaryValue))),
      words: of_day.map(wordsOfSet).join(', '),
    };
  });
}

function seenSets(sets: RecordedSet[], size: Size): RecordedSet[] {
  const { scaled, scale } = onOneScale(sets);
  return setsWithBar(sets, scaled, frameOf(size, scale ?? {}).width);
}

/** The bars before their scale, with the first and the last day below. */
function shapesOf(sets: RecordedSet[], size: Size): Markup {
  const [first] = sets;
  if (!first) return markup``;
  const { scaled, scale } = onOneScale(sets);
  const frame = frameOf(size, { ...scale, days: [first.date, sets.at(-1)!.date] });
  const bars = sharpBars(setBars(scaled, frame.width, frame.height), sets);
  const shapes = bars.map(
    bar =>
      markup`<rect class="time_series_bar" x="${bar.x}" y="${bar.y}" width="${bar.width}" height="${bar.height}"/>`,
  );
  return markup`${frame.shapes}<g transform="translate(0, ${frame.top})">${shapes}</g>`;
}

/**
 * An exercise may have been done for minutes on one day and for seconds on another: its times come in one unit.
 * Sets that still differ in their units, as times and repetitions do, have no scale.
 */
export function onOneScale(sets: RecordedSet[]): {
  scaled: RecordedSet[];
  scale?: { most: number; unit: string };
} {
  const own_units = sets.map(scaleUnit);
  const has_minutes = own_units.includes('min');
  const scaled = sets.map((set, place) =>
    has_minutes && own_units[place] === 'sec'
      ? { ...set, primaryValue: amountOf(set.primaryValue) / 60 }
      : set,
  );
  const [unit = '', ...others] = new Set(own_units.map(own => (has_minutes && own === 'sec' ? 'min' : own)));
  if (others.length > 0) return { scaled };
  return { scaled, scale: { most: Math.max(...scaled.map(set => amountOf(set.primaryValue))), unit } };
}

/** Short, as it stands at each line. Of endurance only a time is known to be one. */
function scaleUnit({ prot_type, primaryValue, time }: RecordedSet): string {
  if (hasLoad(prot_type)) return unitOf('set_rep');
  if (prot_type === 'isometric_hold') return 'sec';
  if (String(time) !== String(primaryValue)) return unitOf(prot_type);
  return prot_type === 'cardio_intervals' || prot_type === 'sprinting_time_distance' ? 'sec' : 'min';
}

/** Makes the title once for a list of exercises: a choice that is open stays open. */
function showTitle(title: HTMLElement, holder: HTMLElement, names: History['names'], id: string): void {
  const known = JSON.stringify(names);
  if (title.dataset.names === known) return;
  title.dataset.names = known;
  const options = Object.entries(names).map(([value, name]) => ({
    value,
    text: name.length > longest_name ? `${name.slice(0, longest_name)}...` : name,
  }));
  const shown = Math.max(
    options.findIndex(({ value }) => value === id),
    0,
  );
  title.innerHTML =
    markup`${dropDown({ id: 'drawChartExerciseSelectBox', options: options.slice(shown, shown + 1), label: 'Exercise' })}
    <span id="dashboard_time_series_chart_title_parenth" class="parenthetical"></span>
    <output id="dashboard_time_series_chart_tooltip_text" class="sub_text" aria-live="off"></output>`.text;
  const select = title.querySelector('select')!;
  addOtherNames(select, options, shown, () => choices.get(holder)?.id ?? id);
  select.addEventListener('change', () => {
    const { value } = select;
    const choice = { id: value, name: names[value]! };
    const exercises = otherChart(holder, 'exercise_bubble');
    if (exercises) nameChoice(exercises, choice);
    choose(holder, choice);
    QVApp.net.reportUsage('dashboard', 'selected_exercise_select', value, true);
  });
}

/** The names around the one that is shown come in portions, since the browser takes long to lay them out. */
function addOtherNames(
  select: HTMLSelectElement,
  options: Option[],
  shown: number,
  chosen: () => string,
): void {
  const shapeOf = ({ value, text }: Option) => markup`<option value="${value}">${text}</option>`;
  // The last step goes first: another exercise may have been chosen before its name was there.
  drawInNextFrame(() => {
    select.value = chosen();
  });
  addShapes(select, options.slice(shown + 1), shapeOf, { at_once: 25 });
  addShapes(select.options[0]!, options.slice(0, shown), shapeOf, { where: 'beforebegin', at_once: 25 });
}

function noteOf(prot_type: ProtocolType): string {
  if (prot_type === 'set_rep') return 'width represents reps, height represents weight';
  if (prot_type === 'set_rep_bands') return 'width represents reps, height represents tension';
  return '';
}

/** What the touched bar stands for is told above the chart, where no finger covers it; until then, the last one. */
function answerTouches(holder: HTMLElement, words: HTMLElement, sets: RecordedSet[]): void {
  const drawing = holder.firstElementChild!;
  const bars = holder.querySelectorAll('.time_series_bar');
  let named = sets.length - 1;
  const name = (mark: string) => {
    bars[named]!.classList.add(mark);
    const set = sets[named]!;
    const way = markup`<small>${wayOf(set)}</small>`;
    words.innerHTML = markup`${dayWithYear(set.date)}: <b>${effortOf(set)}${way}</b>`.text;
    const exercise = titleOver(holder).querySelector('select')!.selectedOptions[0]!.text;
    nameMarkedBar(drawing, exercise, named, sets.map(wordsOf));
  };
  if (named < 0) return words.replaceChildren();
  name('is_latest');
  letChooseBar(
    drawing,
    () => bars,
    nearest => {
      if (bars[nearest]?.matches('.is_chosen') ?? true) return;
      bars[named]!.classList.remove('is_latest', 'is_chosen');
      named = nearest;
      name('is_chosen');
      QVApp.net.reportUsage('dashboard', 'selected_exercise_timeline_bar', undefined, true);
    },
  );
}

/** "Oct 29 2018: 3 reps x 45 lb" */
export function wordsOf(set: RecordedSet): string {
  return `${dayWithYear(set.date)}: ${wordsOfSet(set)}`;
}

const wordsOfSet = (set: RecordedSet): string => `${effortOf(set)}${wayOf(set)}`;

function effortOf(set: RecordedSet): string {
  const reps = hasLoad(set.prot_type) ? `${set.secondaryValue} reps x ` : '';
  return `${reps}${amountOfSet(set)}`;
}

/** ", 10.5 km, 6:11 min/km" where the user went that far. */
function wayOf(set: RecordedSet): string {
  const distance = amountOf(set.distance);
  if (!(distance > 0) || scaleUnit(set) !== 'min') return '';
  const unit = QVApp.plan.measurementFormat(set.prot_type, 'distance')?.print_suffix ?? '';
  const seconds = Math.round((60 * amountOf(set.time)) / distance);
  const pace = `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
  return `, ${distance} ${unit}, ${pace} min/${unit}`;
}

function amountOfSet(set: RecordedSet): string {
  return `${set.primaryValue} ${unitOf(set.prot_type) || scaleUnit(set)}`.trim();
}

function unitOf(prot_type: ProtocolType): string {
  if (prot_type === 'set_rep') return QVApp.preferences.weightUnit();
  if (prot_type === 'set_rep_bands') return `${QVApp.preferences.weightUnit()} tension`;
  if (prot_type === 'isometric_hold') return 'seconds';
  return prot_type === 'set_rep_bw' || prot_type === 'set_rep_isometrics' ? 'reps' : '';
}
