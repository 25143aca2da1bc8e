/*
 * Answers the app's requests about a day's workout: sends the list, has the day planned anew, and
 * stores what the user adds, removes, excludes or records. Each handler in the table takes a call
 * and works on the account or planner it carries, with the entries under `account.days` as the
 * state they share. Changes to single exercises go through the list from `fixedExercises`, while
 * changed conditions such as place or time go to `replan`. Sets come in through `setsFrom`, which
 * turns the phone's units into the account's, and `dayReply` converts them the other way.
 */
import { isDeepStrictEqual } from 'node:util';
import type { DayAnswer, Exercise, ExtraWorkout, OneRepetitionRange, Sets } from '../protocol';
import {
  addOwn,
  dropOpenSets,
  followBegun,
  leaveOut,
  noteTold,
  replaceExcluded,
  replan,
  restOfPlan,
  takeBack,
  takeOut,
  takeUpMissed,
} from './arranged_day';
import { type Call, type CallOf, type Endpoints, Refusal } from './call';
import { caloriesBurned } from './calories';
import { Choice } from './coach/choice';
import { hasRecordedSet, isDone } from './coach/history';
import { planExtra } from './coach/plan';
import {
  dayOf,
  dayRecords,
  exercisesOf,
  findMeant,
  fixedExercises,
  insertExercise,
  makeExercise,
  nextOrder,
  placeExercise,
  roundsOf,
  toExercises,
  weekFrom,
  weekRecords,
} from './day';
import { placeOf } from './equipment';
import { formatRows, inUnits, protocolType } from './formats';
import { handOn, mergeSets } from './set_merging';
import { isMetric } from './world';

/** The day's workout, what the user does to it, and what comes of it. */
export const workout_endpoints = {
  stringtest_workouts_mobile_test_resttest: dayReply,
  workouts_mobile_exercise_more: call => {
    call.is_reply_made_anew = true;
    // A repeated request must not add exercises a second time, but it still gets the day's current
    // list.
    if (!call.is_repeat) addExtraExercises(call);
    return dayReply(call);
  },
  stringtest_workouts_week_mobile_wizard_auth: call => {
    const first_day = call.day('mobile_wiz_date');
    noteTold(call.planner, weekFrom(first_day));
    return weekRecords(call.planner, first_day, call.language);
  },
  workouts_modify_based_on_current_location: call => {
    replan(call.account, call.day(), { location: call.text('gymOrHome') === 'home' ? 'home' : 'gym' });
    return '';
  },
  workouts_missed_reoptimize: call => {
    const day = dayOf(call.account, call.day());
    // Gathered before `replan`, which takes them as an argument. Open means without a single
    // recorded set, so a half-done exercise doesn't count as missed. Those left open earlier stay
    // in front.
    const open = exercisesOf(call.account, call.day()).filter(each => !hasRecordedSet(each));
    const left_open = [...(day.left_open ?? []), ...open];
    replan(call.account, call.day(), { left_open, minutes: undefined });
    // Another phone may have begun it: what was done there is that day's workout. All else that the user has added waits.
    const { exercises = [], put_off = [] } = day;
    day.put_off = [...put_off, ...exercises.filter(each => !hasRecordedSet(each))];
    day.exercises = day.exercises?.filter(hasRecordedSet);
    day.exercises?.forEach(dropOpenSets);
    return '';
  },
  workouts_build_new: call => {
    const wanted = call.text('time_available');
    // "45" gives 45 minutes, while "0" or text that is no number gives 30. An empty text sets no
    // limit at all: the next line then passes undefined.
    const minutes = Number(wanted) > 0 ? Number(wanted) : 30;
    replan(call.account, call.day(), { left_open: undefined, minutes: wanted ? minutes : undefined });
    return '';
  },
  stringtest_mobile_protocol_formats: call => {
    // User "1" stands for someone without an account, so the units come from the request instead
    // of from stored preferences.
    const before_sign_up = call.text('user_id') === '1';
    const metric = before_sign_up ? call.text('measurement_system') === 'metric' : isMetric(call.planner);
    return formatRows(metric, call.language);
  },
  workouts_exercise_parameters_change_mobile_test2: saveSets,
  workouts_exercise_search_add_mobile: call => {
    const list = fixedExercises(call.account, call.day());
    const exercise = makeExercise({
      ex_id: call.number('exId'),
      ex_ord: call.number('exOrder'),
      ex_name: call.text('exName'),
      ex_type: call.text('exType') as Exercise['ex_type'],
      ex_phase_class: 'added_exercises',
      protocol_type: protocolType(call.text('protocol')),
      protocol: setsFrom(call, call.json('protocolStoreData'), call.text('protocol')),
      modified_by_user: Number(call.text('modified_by_user')) || 4,
    });
    placeExercise(list, exercise);
    // Adding an exercise by hand lifts its entry among the given-up ones, so that later plans may
    // have it again.
    delete call.account.given_up?.[exercise.ex_id];
    return '';
  },
  workouts_delete_exercise: call => {
    // An empty or zero `left_out` selects `takeOut`, any other number `leaveOut`. Both take the
    // same arguments.
    const remove = Number(call.text('left_out')) ? leaveOut : takeOut;
    remove(call.account, call.day(), call.number('exOrder'), Number(call.text('ex_id')));
    return '';
  },
  profile_exercise_exclusion_new: call => {
    const { account, today } = call;
    const ex_id = call.number('ex_id');
    // A repeated request ends here, which keeps the number from being listed twice and the days
    // from being changed again.
    if (account.exclusions.includes(ex_id)) return '';
    // All else of today stands as the phone shows it.
    fixedExercises(account, today);
    account.exclusions.push(ex_id);
    for (const date of Object.keys(account.days)) {
      // Dates are zero-padded year-month-day texts, so comparing them as text follows the
      // calendar. Days before today keep the excluded exercise as part of their history.
      if (date >= today) replaceExcluded(account, date, ex_id);
    }
    return '';
  },
  training_plan_generate_1RM_weight_range: oneRepetitionRange,
  workouts_record_mobile: call => {
    dayOf(call.account, call.day()).completed = true;
    return '';
  },
  general_calculate_calories_burned: call => String(caloriesBurned(call.account, call.day())),
} satisfies Partial<Endpoints>;

/** The version element, then the exercises. */
export function dayReply(call: Call<'date_holder'>): DayAnswer {
  noteTold(call.account, [call.day()]);
  const was_metric = isMetric(call.account);
  const records = dayRecords(call.account, call.day(), call.language).map(exercise => ({
    ...exercise,
    protocol: inUnits(exercise.protocol_type, exercise.protocol, was_metric, call.isMetric),
  }));
  const location = placeOf(call.account, call.account.days[call.day()]?.location);
  return [{ library_version: call.world.library_version, location }, ...records];
}

/**
 * Adds exercises at the end of the main part. The same request again replaces those not started; once all are done, it
 * asks for further ones.
 */
function addExtraExercises(call: CallOf<'workouts_mobile_exercise_more'>): void {
  // Say the request had added numbers 7, 8 and 9, and 7 alone has a recorded set. Then 8 and 9 are
  // open and drop out of `kept`, 7 is `started`, and the request's entry ends as 7 plus the new
  // numbers. Had all three been done, `earlier` would be empty, nothing would be dropped, and the
  // entry would name just the further ones.
  const { account } = call;
  const date = call.day();
  const list = fixedExercises(account, date);
  const day = dayOf(account, date);
  const request = call.text('exercise_more_fired_exord');
  const before = list.filter(exercise => day.extra?.[request]?.includes(exercise.ex_ord));
  // `every` is also true for an empty list, so a first request takes the same path as one whose
  // exercises are all done.
  const earlier = before.every(isDone) ? [] : before.map(exercise => exercise.ex_ord);
  const isOpen = (exercise: Exercise) => earlier.includes(exercise.ex_ord) && !hasRecordedSet(exercise);
  const kept = list.filter(exercise => !isOpen(exercise));
  const started = kept.filter(exercise => earlier.includes(exercise.ex_ord));

  const minutes = Number(call.text('time_to_add')) || 10;
  const others = kept.filter(exercise => !started.includes(exercise));
  // Started exercises of this request are not among the taken ones; they go to `restOfPlan` below,
  // to be set against the new plan.
  const taken = [...others, ...(day.taken_out ?? [])].map(exercise => exercise.ex_id);
  const choice = new Choice(account, date, taken);
  const planned = planExtra(choice, call.text('workoutClassToAdd') as ExtraWorkout, minutes);
  const left = restOfPlan(account, planned, started, list.filter(isOpen));
  // The next number is worked out from the whole `list`, not from `kept`, so the numbers of
  // exercises being replaced count too.
  const added = toExercises(left, nextOrder(list));
  for (const exercise of added) insertExercise(kept, exercise);
  day.exercises = kept;
  day.extra = { ...day.extra, [request]: [...started, ...added].map(exercise => exercise.ex_ord) };
}

/**
 * Stores the sets of one exercise and tells the phone what differs from what it shows. The reply
 * is the merged sets if they or the exercise's number differ from those sent, 'other_rounds' if
 * something else in the day has changed, and an empty text if the phone is up to date.
 */
function saveSets(
  call: CallOf<'workouts_exercise_parameters_change_mobile_test2'>,
): Sets | 'other_rounds' | '' {
  const { account } = call;
  const date = call.day();
  const ex_ord = call.number('ex_ord');
  const ex_id = call.number('ex_id');
  // Read before the account is touched: unusable sets are refused here with nothing changed.
  const sent = setsFrom(call, call.json('exPerfs'), call.text('protocolType'));
  const modified_by_user = Number(call.text('modified_by_user')) || 0;
  takeBack(account, date, ex_ord, ex_id);
  if (hasRecordedSet({ protocol: sent })) takeUpMissed(account, date, ex_ord, ex_id);
  const is_other_plan = followBegun(account, date, JSON.parse(call.text('shown') || '[]'));
  // Looked up after the three steps above, since they may change the day's list.
  const exercise = findMeant(fixedExercises(account, date), ex_ord, ex_id);
  if (exercise) {
    const touched = {
      were_done: JSON.parse(call.text('were_done') || '[]'),
      typed: JSON.parse(call.text('typed') || '[]'),
      is_renumbered: call.text('is_renumbered') === '1',
    };
    // Held on to because the assignment below replaces the protocol, and `handOn` needs the old
    // sets beside the new ones to bring the other rounds into line.
    const before = exercise.protocol;
    const protocol = mergeSets(dayOf(account, date), exercise, sent, touched);
    Object.assign(exercise, { protocol, tot_inst: Object.keys(protocol).length, modified_by_user });
    const rounds = roundsOf(exercise, fixedExercises(account, date));
    const have_others_changed = handOn(exercise, before, rounds);
    // Sets take precedence over 'other_rounds': if both apply, the phone gets the sets.
    if (!isDeepStrictEqual(protocol, sent) || exercise.ex_ord !== ex_ord) return protocol;
    return have_others_changed || is_other_plan ? 'other_rounds' : '';
  }
  // The day was planned anew in the meantime: what the user did stays all the same.
  const own = makeExercise({
    ex_id,
    ex_ord,
    ex_phase_class: modified_by_user === 4 ? 'added_exercises' : 'main_workout',
    protocol_type: protocolType(call.text('protocolType')),
    protocol: sent,
    modified_by_user,
  });
  return addOwn(account, date, own) && !is_other_plan ? '' : 'other_rounds';
}

/** The sets of a request in the account's units, with every value as text. */
function setsFrom(call: Call, sent: unknown, protocol_type: string): Sets {
  if (!sent || typeof sent !== 'object') throw new Refusal(400, 'There are no sets');
  // Every value becomes text, and null or a missing value becomes empty: a set with weight 100 and
  // reps null is kept as "100" and "". A set that is itself null becomes one without values.
  const sets = Object.fromEntries(
    Object.entries(sent).map(([number, set]) => [
      number,
      Object.fromEntries(Object.entries(set ?? {}).map(([key, value]) => [key, String(value ?? '')])),
    ]),
  );
  return inUnits(protocolType(protocol_type) ?? 'set_rep', sets, call.isMetric, isMetric(call.account));
}

/**
 * Estimates the one-repetition maximum from the heaviest estimate among the sets. 180 for 10
 * repetitions gives 180 * 36 / 27 = 240, and so a range from 204 to 276. Repetitions count up to
 * 36, which keeps the divisor at 1 or more.
 */
function oneRepetitionRange(
  call: CallOf<'training_plan_generate_1RM_weight_range'>,
): OneRepetitionRange | [] | null {
  const list = dayRecords(call.account, call.day('workout_date'), 'en');
  const exercise = list.find(each => each.ex_ord === Number(call.text('ex_order')));
  // This also covers an exercise that isn't in the day's list.
  if (exercise?.protocol_type !== 'set_rep') return null;
  // The first sets may be lighter on purpose.
  const maxima = Object.values(exercise.protocol).map(
    ({ weight, reps }) => (Number(weight) * 36) / (37 - Math.min(36, Number(reps))),
  );
  // Sets without a weight give 0 or NaN and are filtered out. If none is left, `Math.max` returns
  // -Infinity, which the next line turns into an empty list.
  const range = Math.max(...maxima.filter(Boolean));
  if (range < 0) return [];
  const rounded = (share: number) => Math.round(range * share * 10) / 10;
  return {
    whisker_min: rounded(0.85),
    floor: rounded(0.95),
    median: rounded(1),
    ceiling: rounded(1.05),
    whisker_max: rounded(1.15),
    brzycki: rounded(1),
  };
}
