import type { AnswerName, Goal } from '../protocol';
import { doseFor } from './choice';
import data from './data/insights.json';
import { findFitnessTest, isFailed } from './fitness_tests';
import { hasExerciseFor, liftsWeights } from './plan';
import type { GivenAnswer, Planner } from './world';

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
  age: '32',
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
    const kind = hasExerciseFor(person, date, type) ? 'muscle' : 'muscle_without_exercise';
    return { id: String(id), text: kind, words: { muscle: name, work } };
  }
  if (type === 'goal') return goalTemplate(person, date, text as Goal);
  const id = answers[`${type}_${text.toLowerCase()}`] ?? changes[type];
  return id ? { id } : undefined;
}

/** From zero on, as texts have them. */
export const number_words = 'zero one two three four five six seven eight nine ten eleven twelve'.split(' ');
const inWords = (number: number) => number_words[number] ?? String(number);

/** Says how much of the big lifts the goal asks for, if there are weights to lift. */
function goalTemplate(person: Planner, date: string, goal: Goal): Template {
  const id = goals[goal] ?? '62';
  if (Object.hasOwn(data.texts, `${id}_without_weights`) && !liftsWeights(person, date))
    return { id, text: `${id}_without_weights` };
  const { reps, rest } = doseFor(person, goal);
  const minutes = rest === 60 ? 'a minute' : `${inWords(rest / 60)} minutes`;
  return { id, words: { reps: inWords(reps), rest: rest % 60 ? `${rest} seconds` : minutes } };
}

function testTemplate(type: string, answer: string): Template | undefined {
  const test = findFitnessTest(Number(type));
  if (!test) return undefined;
  const failed = isFailed(test, answer);
  const text = test.answers ? (failed ? 'failed' : 'passed') : test.partner ? 'maximum' : 'level';
  return { id: String(test.insights[failed ? 1 : 0]), text, words: { test: test.name } };
}
