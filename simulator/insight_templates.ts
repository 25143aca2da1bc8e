import type { AnswerName, Goal, Muscle, PreferenceType } from '../protocol';
import { goalOf } from './body';
import { isSparing } from './coach/care';
import { doseFor, effortOf } from './coach/choice';
import { planWeek } from './coach/plan';
import { big, places } from './coach/programmes';
import { isFor } from './coach/wanted';
import data from './data/insights.json';
import { addDays, weekdayIndex } from './dates';
import { findFitnessTest, isFailed } from './fitness_tests';
import { weekdays } from './preferences';
import { longRunDay, minutesOf } from './schedule';
import { type GivenAnswer, type Planner, preference } from './world';

/** Which look an insight has, and which text where several share one. */
interface Template {
  id: string;
  text?: string;
  words?: Record<string, string>;
}

const goals: Partial<Record<string, string>> = {
  lean: '1',
  bulk: '2',
  baseball: '4',
  lifting: '5',
  meso: '6',
  sex_olympian: '7',
  basketball: '8',
  running: '9',
  football: '11',
  healthy: '14',
  cognitive_health: '68',
  cross_train: '181',
  combat_fitness_test_tier_1: '182',
  flexibility: '192',
  martial_arts: '193',
} satisfies Partial<Record<Goal, string>>;

/** By type and value. */
const answers: Record<string, string> = {
  gender_female: '30',
  gender_male: '31',
  quorva_managed_schedule_1: '35',
  quorva_managed_schedule_0: '36',
  gym_1: '38',
  gym_0: '39',
  knees_1: '59',
  shoulders_1: '60',
  dairy_1: '161',
  egg_1: '162',
  fish_1: '163',
  shellfish_1: '164',
  grains_1: '165',
  legumes_1: '166',
  meat_1: '167',
  nuts_1: '168',
  peanuts_1: '169',
  adaptive_progression_1: '179',
} satisfies { [Type in `${AnswerName}_${string}`]?: string };

/** By type alone, whatever the value. */
const changes: Record<string, string> = {
  height: '33',
  weight: '34',
  total_time_available: '37',
  self_mng_time: '37',
  equipment_group: '40',
  difficulty_level: '41',
  experience_level: '42',
  exercise_exclusion_add: '43',
  circuiting: '67',
  exclude_mobility: '67',
  exclude_flexibility: '67',
  exclude_endurance: '67',
  variation_level: '180',
} satisfies Partial<Record<AnswerName, string>>;

/** The minutes of the longest workouts before a marathon. */
const before_marathon = 150;

/** What is said of an age, up to that one. */
const by_age: [up_to: number, text: string][] = [
  [17, 'age_up_to_17'],
  [39, 'age_up_to_39'],
  [64, 'age_up_to_64'],
  [Infinity, 'age_from_65'],
];

const muscles = data.muscles as unknown as Record<string, [number, string, string]>;

/** What a change is explained by; nothing for most of the small ones. */
export function templateFor(
  person: Planner,
  date: string,
  { type, text, category }: GivenAnswer,
): Template | undefined {
  if (category === 'fitness_tests') return testTemplate(type, text);
  const muscle = Object.hasOwn(muscles, type) && text !== '0' ? muscles[type] : undefined;
  if (muscle) {
    const [id, name, work] = muscle;
    // A muscle of a weekday is planned for already.
    const is_planned = category === 'muscles_schedule';
    const setsWith = (choice: string) => setsFor(withAnswer(person, type as Muscle, choice), date, type);
    const [before, after] = is_planned ? [0, setsFor(person, date, type)] : [setsWith('0'), setsWith('1')];
    const kind = after === 0 ? 'muscle_without_exercise' : after > before ? 'muscle' : 'muscle_as_before';
    return { id: String(id), text: kind, words: { muscle: name, work } };
  }
  if (isToLoseNothing(person, type, text)) return { id: goals.healthy!, text: 'underweight' };
  if (type === 'goal') return goalTemplate(person, date, text as Goal);
  if (type === 'age') return { id: '32', text: by_age.find(([up_to]) => Number(text) <= up_to)![1] };
  const id = answers[`${type}_${text.toLowerCase()}`] ?? changes[type];
  return id ? { id, words: { on_long_runs: onLongRuns(person, date) } } : undefined;
}

/** What a user who trains for a race should know if no day of the week has the time that a marathon takes. */
function onLongRuns(person: Planner, date: string): string {
  const day = longRunDay(person);
  if (!day) return '';
  const next = addDays(date, weekdays.indexOf(day) - weekdayIndex(date));
  const minutes = Math.round(minutesOf(person, next, {}));
  if (minutes >= before_marathon) return '';
  return ` No workout gets longer than your longest day, which has ${minutes} minutes. That is too little for a marathon or another long race: if you train for one, give a day up to two and a half hours.`;
}

/** Whether the user would be underweight with this answer, and wants to lose fat. */
function isToLoseNothing(person: Planner, type: string, text: string): boolean {
  if (type !== 'goal' && type !== 'weight' && type !== 'height') return false;
  const answered = withAnswer(person, type, text);
  return preference(answered, 'goal') === 'lean' && goalOf(answered) !== 'lean';
}

/** The sets of a fortnight for a muscle. */
function setsFor(person: Planner, date: string, muscle: string): number {
  const planned = [date, addDays(date, 7)].flatMap(from => planWeek(person, from));
  return planned.reduce((total, { facts, sets }) => total + (isFor(facts, muscle) ? sets.length : 0), 0);
}

/** What swings or jumps is no big lift, where it takes the place of one, too. */
const big_lifts = big
  .flatMap(place => places[place].flat())
  .filter(row => !places.power.flat().includes(row));

/** From zero on, as texts have them. */
export const number_words = 'zero one two three four five six seven eight nine ten eleven twelve'.split(' ');
const inWords = (number: number) => number_words[number] ?? String(number);

/** Says how much of the big lifts the goal asks for; some goals have another text for plans without them, jumps or runs. */
function goalTemplate(person: Planner, date: string, chosen: Goal): Template {
  const answered = withAnswer(person, 'goal', chosen);
  const goal = goalOf(answered);
  const id = goals[goal] ?? '62';
  const week = planWeek(answered, date);
  const lifts = week.filter(({ facts }) => facts.kind === 'strength');
  const there = {
    weights: lifts.some(
      ({ facts }) =>
        facts.protocol_type === 'set_rep' && big_lifts.includes(facts) && !isSparing(person, facts),
    ),
    jumps: lifts.some(({ prescribed_mod }) => prescribed_mod === 'dynamic'),
    // Nobody boxes for most of the time.
    runs: week.some(({ facts }) => facts.kind === 'cardio' && facts.movement !== 'box'),
  };
  const missing = Object.entries(there).filter(([, is_there]) => !is_there);
  const text = missing.map(([name]) => `${id}_without_${name}`).find(each => Object.hasOwn(data.texts, each));
  const { reps, rest } = doseFor(person, goal, effortOf(person));
  const minutes = rest === 60 ? 'a minute' : `${inWords(rest / 60)} minutes`;
  return {
    id,
    text: text ?? id,
    words: {
      reps: inWords(reps),
      rest: rest % 60 ? `${rest} seconds` : minutes,
      on_long_runs: onLongRuns(answered, date),
    },
  };
}

/** The person as they are once an answer is kept, which may still be on its way. */
function withAnswer(person: Planner, type: PreferenceType, text: string): Planner {
  const record = person.preferences.find(each => each.type === type);
  const others = person.preferences.filter(each => each !== record);
  return { ...person, preferences: [...others, { ...record, type, text }] };
}

function testTemplate(type: string, answer: string): Template | undefined {
  const test = findFitnessTest(Number(type));
  if (!test) return undefined;
  const failed = isFailed(test, answer);
  const text = test.answers ? (failed ? 'failed' : 'passed') : test.partner ? 'maximum' : 'level';
  return { id: String(test.insights[failed ? 1 : 0]), text, words: { test: test.name } };
}
