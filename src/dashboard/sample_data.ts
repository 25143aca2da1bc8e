import { addDays } from '../platform/dates';
import type { DailySeries, DashboardData } from './dashboard_data';
import { sampleExercises } from './sample_exercises';

const first_day = '2025-03-03';
const history_days = Array.from({ length: 15 }, (_, place) => addDays(first_day, place));

/** Without a value: the history makes up days that fit the user's plan, and says so. */
const empty_days: DailySeries = Object.fromEntries(history_days.map(day => [day, { value: 0 }]));

/** What stands in for the user's data while there is none. Weights are in the user's unit. */
export function sampleData(is_metric = true): DashboardData {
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
      { label: 'Carbs', value: 245 },
      { label: 'Fats', value: 70 },
      { label: 'Protein', value: 125 },
    ]
      .map(slice => JSON.stringify(slice))
      .join(','),
    nutrition_stacked: history_days.map((day, place) => ({
      Date: day,
      carbs: 210 + ((place * 37) % 90),
      fats: 55 + ((place * 23) % 35),
      protein: 100 + ((place * 29) % 50),
    })),
    weight_and_body_fat: {
      dataByTopic: [weights([70.4, 70.6, 71.1, 71, 71.6, 72.1, 72.4], is_metric ? 1 : 2.2)],
    },
    heart_rate: { raw_data: Array.from({ length: 39 }, (_, place) => heartRate(place)) },
    sleep_cycles: Array.from({ length: 14 }, (_, place) => night(place)),
    nutrition_probable_starburst: JSON.stringify(nutrients),
    nutrient_totals_by_food: JSON.stringify(foods),
    ...sampleExercises(first_day),
  };
}

function trainedKinds(day: string, place: number): object {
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
  const dates = values.map((value, place) => ({
    date: addDays(history_days.at(-1)!, -2 * place),
    value: (value * factor).toFixed(1),
  }));
  return { topicName: 'weight', topic: 1, dates };
}

function heartRate(place: number) {
  const active = (place * 7) % 11;
  const thousandths = (beats: number) => beats * 1000;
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
  const minutes = String((place * 17) % 60).padStart(2, '0');
  return {
    asleep: `${addDays(first_day, place)} ${place % 3 === 0 ? 22 : 23}:${minutes}:00`,
    awake: `${addDays(first_day, place + 1)} ${place % 4 === 0 ? 8 : 6}:${minutes}:00`,
  };
}

const nutrients = {
  name: 'nutrients',
  children: [
    {
      name: 'minerals',
      children: [
        { name: 'calcium', size: 220 },
        { name: 'iron', size: 90 },
        { name: 'magnesium', size: 160 },
        { name: 'phosphorus', size: 190 },
        { name: 'potassium', size: 260 },
        { name: 'zinc', size: 80 },
      ],
    },
    {
      name: 'vitamins(10x)',
      children: [
        { name: 'vitamin c', size: 260 },
        { name: 'vitamin e', size: 160 },
        { name: 'niacin', size: 180 },
        { name: 'choline', size: 250 },
        { name: 'folate', size: 150 },
      ],
    },
    {
      name: 'carbohydrate',
      children: [
        { name: 'starch', size: 560 },
        { name: 'sugars', size: 280 },
        { name: 'fiber', size: 160 },
      ],
    },
    {
      name: 'fat',
      children: [
        { name: 'saturated fat', size: 300 },
        { name: 'monounsaturated fat', size: 420 },
        {
          name: 'polyunsaturated fats',
          children: [
            { name: 'omega-3', size: 90 },
            { name: 'omega-6', size: 190 },
          ],
        },
      ],
    },
    {
      name: 'protein',
      children: [
        { name: 'leucine', size: 330 },
        { name: 'lysine', size: 310 },
        { name: 'valine', size: 200 },
        { name: 'threonine', size: 160 },
      ],
    },
  ],
};

/** Energy, protein, fat and carbohydrate. */
const foods = {
  208: [
    { name: 'Rice', size: 3900 },
    { name: 'Chicken', size: 3300 },
    { name: 'Bread', size: 3100 },
    { name: 'Olive Oil', size: 2400 },
    { name: 'Oatmeal', size: 2200 },
    { name: 'Eggs', size: 1900 },
    { name: 'Almonds', size: 1700 },
    { name: 'Banana', size: 1500 },
    { name: 'Yogurt', size: 1300 },
    { name: 'Salmon', size: 1200 },
    { name: 'Apple', size: 800 },
    { name: 'Broccoli', size: 300 },
  ],
  203: [
    { name: 'Chicken', size: 620 },
    { name: 'Eggs', size: 165 },
    { name: 'Yogurt', size: 150 },
    { name: 'Salmon', size: 130 },
    { name: 'Bread', size: 110 },
    { name: 'Almonds', size: 62 },
  ],
  204: [
    { name: 'Olive Oil', size: 270 },
    { name: 'Almonds', size: 147 },
    { name: 'Eggs', size: 128 },
    { name: 'Salmon', size: 72 },
    { name: 'Chicken', size: 70 },
  ],
  205: [
    { name: 'Rice', size: 850 },
    { name: 'Bread', size: 590 },
    { name: 'Banana', size: 385 },
    { name: 'Oatmeal', size: 380 },
    { name: 'Apple', size: 210 },
  ],
};
