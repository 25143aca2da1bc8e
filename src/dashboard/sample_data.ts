/*
 * Builds a full set of made-up chart data from fixed tables and simple arithmetic. The days count
 * up from one fixed date, and daily values come from remainders of a day's place in the list, so
 * two calls with the same unit give the same data. Small functions make one day, night or branch
 * each, and sampleData joins their results with the charts of sampleExercises. It reads constants
 * that stand below it, so it can be called only once the whole module has run.
 */
import type { Charts } from '../../protocol';
import { addDays } from '../platform/dates';
import type { DailySeries } from './dashboard_data';
import { sampleExercises } from './sample_exercises';

const first_day = '2025-03-03';
/**
 * Both ends count: 2025-03-03 to 2025-03-17. The weights are dated back from the last of these
 * days, so the list must not become empty.
 */
const history_days = Array.from({ length: 15 }, (_, place) => addDays(first_day, place));

/** Without a value: the history makes up days that fit the user's plan, and says so. */
const empty_days: DailySeries = Object.fromEntries(history_days.map(day => [day, { value: 0 }]));

/** What stands in for the user's data while there is none. Weights are in the user's unit. */
export function sampleData(is_metric = true): Required<Charts> {
  // The form differs by chart: some fields are plain values, others JSON text. The slices of
  // nutrition_pie are joined by commas with no brackets around them, so that string as a whole is
  // not valid JSON.
  return {
    train: empty_days,
    sleep: empty_days,
    steps: empty_days,
    calories: empty_days,
    radar_data: [
      { area: 'mobility', value: 55 },
      { area: 'flexibility', value: 40 },
      { area: 'aerobic', value: 70 },
      { area: 'glycolytic', value: 50 },
      { area: 'strength_endurance', value: 75 },
      { area: 'hypertrophy', value: 90 },
      { area: 'strength', value: 100 },
      { area: 'speed', value: 45 },
    ],
    muscle_grades: {
      adductors: 0.3,
      biceps: 0.5,
      calves: 0.4,
      chest: 0.8,
      core: 0.7,
      deltoids: 0.6,
      forearms: 0.2,
      glutes: 1,
      hamstrings: 0.7,
      latissimus_dorsi: 0.8,
      quadriceps: 1,
      rotator_cuff: 0.2,
      shins: 0.1,
      trapezius: 0.4,
      triceps: 0.5,
    },
    planar_vol: { saggital: 100, frontal: 55, transverse: 35 },
    exercise_types: JSON.stringify(history_days.map(trainedKinds)),
    nutrition_pie: [
      { label: 'Carbs', value: 980 },
      { label: 'Fats', value: 630 },
      { label: 'Protein', value: 500 },
    ]
      .map(slice => JSON.stringify(slice))
      .join(','),
    nutrition_stacked: history_days.map((day, place) => ({
      Date: day,
      carbs: 840 + ((place * 148) % 360),
      fats: 495 + ((place * 207) % 315),
      protein: 400 + ((place * 116) % 200),
    })),
    weight_and_body_fat: {
      dataByTopic: [weights([70.4, 70.6, 71.1, 71, 71.6, 72.1, 72.4], is_metric ? 1 : 2.2)],
    },
    heart_rate: { raw_data: Array.from({ length: 39 }, (_, place) => heartRate(place)) },
    sleep_cycles: Array.from({ length: 14 }, (_, place) => night(place)),
    nutrition_probable_starburst: JSON.stringify({ name: 'nutrients', children: tree(nutrients) }),
    nutrient_totals_by_food: JSON.stringify(foods),
    ...sampleExercises(first_day),
  };
}

function trainedKinds(day: string, place: number): object {
  // Even places are days of strength, odd ones of endurance. Place 2 gives strength 10 + 6 % 7 =
  // 16 and aerobic 0; place 1 gives aerobic 14 + 5 % 9 = 19 and strength 0. Speed follows every
  // third place, so it falls on both sorts of day.
  const is_strength = place % 2 === 0;
  return {
    Date: day,
    flexibility: 4,
    mobility: 5,
    aerobic: is_strength ? 0 : 14 + ((place * 5) % 9),
    glycolytic: place % 4 === 1 ? 8 : 0,
    strength_endurance: is_strength ? 8 : 0,
    hypertrophy: is_strength ? 12 : 0,
    speed: place % 3 === 0 ? 5 : 0,
    strength: is_strength ? 10 + ((place * 3) % 7) : 0,
  };
}

/** A weight every other day, the newest first. */
function weights(values: number[], factor: number) {
  // The first value belongs to the last day of the history, and each further one lies two days
  // earlier: seven values reach from 2025-03-17 back to 2025-03-05. With the factor 2.2, 70.4
  // becomes the string "154.9".
  const dates = values.map((value, place) => ({
    date: addDays(history_days.at(-1)!, -2 * place),
    value: (value * factor).toFixed(1),
  }));
  return { topicName: 'weight', topic: 1, dates };
}

function heartRate(place: number) {
  // Runs through all of 0 to 10 before it repeats, since 7 and 11 share no divisor. Place 1 gives
  // 7, and so a pct50 of 71000 and a pct95 of 128000.
  const active = (place * 7) % 11;
  const thousandths = (beats: number) => beats * 1000;
  // Both the base and the share of `active` grow from line to line, which keeps the five values in
  // ascending order on every day.
  return {
    date: `${addDays(first_day, place)} 12:00:00`,
    pct05: thousandths(50 + active / 3),
    pct25: thousandths(57 + active / 2),
    pct50: thousandths(64 + active),
    pct75: thousandths(76 + active * 1.5),
    pct95: thousandths(100 + active * 4),
  };
}

function night(place: number) {
  // Both times share these minutes, so a night lasts whole hours by the clock: 10 at place 0 (22
  // to 8), 7 at place 1 (23 to 6). Place 4 gives 68 % 60 = 8, padded to "08".
  const minutes = String((place * 17) % 60).padStart(2, '0');
  return {
    asleep: `${addDays(first_day, place)} ${place % 3 === 0 ? 22 : 23}:${minutes}:00`,
    awake: `${addDays(first_day, place + 1)} ${place % 4 === 0 ? 8 : 6}:${minutes}:00`,
  };
}

/** The size of a part, or the parts that it has itself. */
interface Parts {
  [name: string]: number | Parts;
}

function tree(parts: Parts): object[] {
  // A number ends the branch and becomes a size; a group gets children and no size of its own.
  // Fiber becomes a leaf of size 240 under carbohydrate.
  return Object.entries(parts).map(([name, inside]) =>
    typeof inside === 'number' ? { name, size: inside } : { name, children: tree(inside) },
  );
}

const nutrients = {
  minerals: { calcium: 140, iron: 60, magnesium: 100, phosphorus: 120, potassium: 170, zinc: 60 },
  'vitamins(10x)': { 'vitamin c': 230, 'vitamin e': 140, niacin: 160, choline: 220, folate: 130 },
  carbohydrate: { starch: 850, sugars: 420, fiber: 240 },
  fat: {
    'saturated fat': 300,
    'monounsaturated fat': 420,
    'polyunsaturated fats': { 'omega-3': 90, 'omega-6': 190 },
  },
  protein: { leucine: 380, lysine: 350, valine: 230, threonine: 190 },
};

/** The numbers by which the foods have their pictures, and the energy that each brings. */
const food_list = {
  Rice: [20045, 3900],
  Chicken: [5064, 3300],
  Bread: [18075, 3100],
  'Olive Oil': [4053, 2400],
  Oatmeal: [20038, 2200],
  Eggs: [1123, 1900],
  Almonds: [12061, 1700],
  Banana: [9040, 1500],
  Yogurt: [1256, 1300],
  Salmon: [15076, 1200],
  Apple: [9003, 800],
  Broccoli: [11090, 300],
} as const;

/**
 * Swaps each food's name for its number as the key: Chicken with 620 becomes 5064 with that name
 * and size. Keys that are whole numbers are listed in ascending order, so the order in which the
 * foods are written here is lost.
 */
function numbered(amounts: Partial<Record<keyof typeof food_list, number>>): object {
  return Object.fromEntries(
    Object.entries(amounts).map(([name, size]) => [
      food_list[name as keyof typeof food_list][0],
      { name, size },
    ]),
  );
}

/** What brings energy, protein, fat and carbohydrate. */
const foods = {
  208: Object.fromEntries(
    Object.entries(food_list).map(([name, [number, size]]) => [number, { name, size }]),
  ),
  203: numbered({ Chicken: 620, Eggs: 165, Yogurt: 150, Salmon: 130, Bread: 110, Almonds: 62 }),
  204: numbered({ 'Olive Oil': 270, Almonds: 147, Eggs: 128, Salmon: 72, Chicken: 70 }),
  205: numbered({ Rice: 850, Bread: 590, Banana: 385, Oatmeal: 380, Apple: 210 }),
};
