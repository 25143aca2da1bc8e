/*
 * Saves one answer about a person and replies with the week planned from it; other endpoints read
 * back what was saved. An answer passes through changePlan, which gets the dates whose lists must
 * follow, and the save itself as a callback. Saving picks the place by category and name: the
 * muscle schedule, a nutrient's record, a special handler, or an ordinary preference record. A
 * visitor without days takes the same path with no dates, and what belongs to a day is skipped.
 */
import type { AnswerGroups, AnswerName, Answers, Muscle, WeekExercise } from '../protocol';
import { all_equipment } from '../protocol/equipment';
import { changePlan } from './arranged_day';
import { type CallOf, type Endpoints, Refusal } from './call';
import { weekRecords } from './day';
import { moveTo } from './equipment';
import { optimalMinutes, trainingDays } from './schedule';
import { type Account, type Person, preference, setPreference } from './world';

/** The answers of questionnaire and settings, and what the settings pages load. */
export const settings_endpoints = {
  stringtest_profile_preferences_update_mobile: answerPreference,
  stringtest_profile_preferences_sessions_update_mobile_wizard: answerPreference,
  stringtest_profile_settings_load_mobile: call => call.account.preferences,
  profile_muscles_schedule_load_mobile: call =>
    call.account.muscles_schedule.map(pair => ({ ...pair, text: 1 })),
  profile_equipment_access_load_mobile: call =>
    all_equipment.map(({ id }) => (call.account.equipment.includes(id) ? 1 : 0)),
  training_plan_determine_optimal_volume: optimalVolume,
  training_plan_determine_optimal_volume_preauth: optimalVolume,
} satisfies Partial<Endpoints>;

interface Answer {
  type: AnswerName;
  text: string;
  detail: string;
  category: keyof AnswerGroups | '';
  date: string;
  given_on: string;
  /**
   * The state the sender wants, 'true' or 'false'; when empty, a toggle flips whatever stands.
   */
  is_on: string;
}

/** Keeps one answer and shows the week as it is planned from now on. */
function answerPreference(
  call: CallOf<'stringtest_profile_preferences_update_mobile'>,
): WeekExercise[] | null {
  const { person } = call;
  const answer: Answer = {
    type: call.text('fieldName') as AnswerName,
    text: call.text('selectionVal'),
    detail: call.text('detailVal'),
    category: call.text('category') as keyof AnswerGroups | '',
    date: call.day(),
    given_on: call.fields.given_on || call.day(),
    is_on: call.text('is_on'),
  };
  if (!answer.type) throw new Refusal(400, 'fieldName is missing');
  call.is_reply_made_anew = true;
  // A repeated request is answered but not saved again, as a second toggle would undo the first.
  if (!call.is_repeat) {
    const dates = 'days' in person ? followingDays(person as Account, answer.date) : [];
    changePlan(person as Account, dates, () => save(person, answer));
  }
  const { planner } = call;
  return trainingDays(planner).length > 0 ? weekRecords(planner, answer.date, call.language) : null;
}

/** Today, and other days whose list stands already, follow a change too, unless they are over. */
function followingDays({ days }: Account, today: string): string[] {
  // ISO dates compare as text in calendar order. A later day that holds only a feeling has no list
  // yet and is left out.
  const standing = Object.keys(days).filter(date => date > today && days[date]!.exercises);
  // Today is included even without a record, but a completed day drops out, today too.
  return [today, ...standing].filter(date => !days[date]?.completed);
}

function save(person: Person, answer: Answer): void {
  const { type, text, detail, category, date } = answer;
  // Keeps a toggle from undoing what the sender wants: is_on 'true' for a piece that is already
  // there changes nothing.
  if (answer.is_on && answer.is_on === String(isOn(person, answer))) return;
  // Decided by category before the name is looked at, as the same muscle under the category
  // muscles is kept as an ordinary record.
  if (category === 'muscles_schedule') return toggleScheduledMuscle(person, type as Muscle, Number(text));
  if (category === 'nutrient_target') return saveNutrientTarget(person, type, text, detail);
  // hasOwn keeps a sent name such as toString from finding an inherited function.
  const special = Object.hasOwn(special_answers, type) ? special_answers[type as keyof Answers] : undefined;
  if (special) return special(person, text, date, detail);
  // There is no return here: the person moves, and the record for gym is still stored below.
  if (type === 'gym') moveTo(person, text === '0' ? 'home' : 'gym', date);
  if (type === 'goal' && 'days' in person) {
    const account = person as Account;
    // Must run before the new goal overwrites the old. Stored entries are spread last, so the
    // first change of a date wins: healthy to bulk to lifting on one day files healthy.
    account.earlier_goals = { [answer.given_on]: preference(account, 'goal'), ...account.earlier_goals };
  }
  const known = person.preferences.some(record => record.type === type);
  // An empty detail isn't passed on, so turning a weekday off keeps its minutes. The category is
  // given only with a new record.
  setPreference(person, type, {
    text: type === 'gender' ? text.toLowerCase() : text,
    ...(detail && { detail }),
    ...(!known && category && { category }),
  });
  if (type === 'weight' && 'days' in person) {
    const account = person as Account;
    account.weights = { ...account.weights, [answer.given_on]: Number(text) };
  }
}

/** Answers that aren't kept as a record. */
const special_answers: {
  [Type in keyof Answers]?: (person: Person, text: string, date: string, detail: string) => void;
} = {
  equipment_group: (person, text) => {
    person.equipment = toggled(person.equipment, Number(text));
  },
  exercise_exclusion_add: (person, text) => {
    person.exclusions = [...new Set([...person.exclusions, Number(text)])];
  },
  exercise_exclusion_remove: (person, text) => {
    person.exclusions = person.exclusions.filter(ex_id => ex_id !== Number(text));
  },
  feeling: (person, text, date, detail) => {
    if (detail !== 'feeling_postworkout') changeDay(person, date, { feeling: Number(text) });
  },
  // The sent list replaces the day's earlier one; an empty text means no sore muscles.
  muscle_soreness: (person, text, date) =>
    changeDay(person, date, { sore_muscles: JSON.parse(text || '[]') }),
  // Listed so that the answer ends here and doesn't become a preference record.
  recovery_workout: () => {},
};

/** Whether a muscle is trained on a weekday, or a piece of equipment there. */
function isOn({ muscles_schedule, equipment }: Person, { type, text, category }: Answer): boolean {
  if (category !== 'muscles_schedule') return equipment.includes(Number(text));
  return muscles_schedule.some(pair => pair.type === type && pair.day_of_week === Number(text));
}

/**
 * A visitor has no days, so the change is dropped. Otherwise the day's other members stay, and a
 * missing day is created.
 */
function changeDay(person: Person, date: string, change: Partial<Account['days'][string]>): void {
  if (!('days' in person)) return;
  const { days } = person as Account;
  days[date] = { ...days[date], ...change };
}

function toggled(ids: number[], id: number): number[] {
  return ids.includes(id) ? ids.filter(each => each !== id) : [...ids, id];
}

function toggleScheduledMuscle(person: Person, type: Muscle, weekday: number): void {
  const others = person.muscles_schedule.filter(pair => pair.type !== type || pair.day_of_week !== weekday);
  // If nothing was filtered out, the pair wasn't there. Chest, core, chest on weekday 3 adds two
  // pairs, then finds chest and leaves core alone.
  const is_new = others.length === person.muscles_schedule.length;
  person.muscles_schedule = is_new ? [...others, { type, day_of_week: weekday }] : others;
}

/** The user's range and priority for a nutrient stand together in the record's detail. */
function saveNutrientTarget(person: Person, type: AnswerName, text: string, member: string): void {
  if (member === 'remove') {
    person.preferences = person.preferences.filter(record => record.type !== type);
    return;
  }
  const stored = person.preferences.find(record => record.type === type)?.detail;
  const target = stored ? JSON.parse(stored) : { range_low: 0, range_high: 0, priority: 2 };
  setPreference(person, type, {
    group: 'nutrient_target',
    category: 'nutrient_target',
    detail: JSON.stringify({ ...target, [member]: text }),
  });
}

function optimalVolume(call: CallOf<'training_plan_determine_optimal_volume'>): string {
  // Empty or unreadable text and zero all fall back to level 2.
  const level = (name: 'experience_level' | 'difficulty_level') => Number(call.text(name)) || 2;
  return String(optimalMinutes(level('experience_level'), level('difficulty_level')));
}
