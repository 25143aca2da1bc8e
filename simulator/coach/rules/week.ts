/*
 * Judges how lifts are spread over a fortnight: which patterns occur, how push and pull compare,
 * what follows on the day after, and what comes again a week later. The helpers reduce workouts to
 * exercise ids, muscles, sets or pairs of neighbouring days, and the rules turn these into a fault
 * text or undefined. Workouts have to be in order of date, with days off left out, since
 * neighbours are found by their place in the list. Rules that take the workouts of the whole plan
 * also see the step from the first week's Sunday to the next Monday.
 */
import { addDays } from '../../dates';
import { mainMuscles } from '../../exercises';
import { hasChoice, possiblePatterns } from './abilities';
import { big_lifts, type Pattern } from './patterns';
import { isEnduranceAthlete, type Who } from './people';
import type { Entry, Workout } from './plans';
import { doseOf, namesOf, type Rule, sum } from './rule';

/** They need two days until they are fresh again. */
const big_muscles = ['quadriceps', 'hamstrings', 'glutes', 'chest', 'latissimus_dorsi', 'deltoids'];

/**
 * Movements that count as pull in the balance, whatever their pattern is.
 */
const pulled_beside_rows = ['reverse_fly', 'face_pull'];

/**
 * Warm-ups, stretches and cool-downs are left out, as they may be the same on each day without
 * making a workout a repetition.
 */
const idsOf = (day: Workout) => [...day.lifts, ...day.cardio].map(each => each.record.ex_id);

/** Whether more than two thirds of a workout stood in another one. */
export function isRepeated(day: Workout, other: Workout): boolean {
  const before = idsOf(other);
  const ids = idsOf(day);
  // The share is of this day, not of the other one, so swapping the two can change the answer.
  // Three of four exercises are a repetition (3 > 2.8), two of three are not (2 < 2.1). A day with
  // a single exercise or without lifts never is one.
  return (
    day.lifts.length > 0 && ids.length > 1 && ids.filter(id => before.includes(id)).length > 0.7 * ids.length
  );
}

export function bigMuscles(day: Workout): string[] {
  const worked = new Set(day.lifts.flatMap(({ facts }) => mainMuscles(facts)));
  return big_muscles.filter(muscle => worked.has(muscle));
}

/** Each workout with the one of the next day. */
export function daysInARow(workouts: Workout[]): [Workout, Workout][] {
  return workouts.flatMap((day, place) => {
    const next = workouts[place + 1];
    // The next workout may be days away: Monday, Tuesday and Thursday give one pair, Monday with
    // Tuesday.
    return next && addDays(day.date, 1) === next.date ? [[day, next] as [Workout, Workout]] : [];
  });
}

export function canPushAndPull(who: Who): boolean {
  const possible = possiblePatterns(who);
  return possible.has('push') && possible.has('pull');
}

/** Tells of pushes and pulls where one of them has more than twice as many sets as the other. */
export function imbalanceOf({ lifts }: { lifts: Entry[] }): string | undefined {
  const setsOf = (wanted: Pattern, beside: string[] = []) =>
    sum(
      lifts
        .filter(({ pattern, facts }) => pattern === wanted || beside.includes(facts.movement))
        .map(({ sets }) => sets),
    );
  const [push, pull] = [setsOf('push'), setsOf('pull', pulled_beside_rows)];
  // Up to ten sets in all are too few to judge. 8 against 4 still passes; 9 against 4 doesn't, as
  // 4 is less than 4.5.
  if (push + pull <= 10 || Math.min(push, pull) >= Math.max(push, pull) / 2) return undefined;
  return `${push} sets of push, ${pull} of pull`;
}

export const week_rules: Rule[] = [
  {
    name: 'week: squat, hinge, push, pull and core, as far as there is room',
    concerns: ({ who }) => who.goal !== 'flexibility' && (who.muscle === 'no_muscle' || who.minutes > 20),
    fault: plan => {
      const { who, weeks } = plan;
      const wanted: Pattern[] = isEnduranceAthlete(who) ? ['squat', 'hinge', 'core'] : [...big_lifts, 'core'];
      const possible = wanted.filter(pattern => possiblePatterns(who).has(pattern));
      // Short days need a fortnight for all of it.
      for (const { lifts, workouts } of who.minutes > 20 ? weeks : [plan]) {
        const missing = possible.filter(pattern => !lifts.some(each => each.pattern === pattern));
        // Nobody has all of it in one day.
        const days = workouts.filter(day => day.lifts.length > 0).length;
        // How many different patterns one day of lifts is expected to bring.
        const a_day = isEnduranceAthlete(who) || who.muscle !== 'no_muscle' ? 2 : 3;
        // One lift is left free to repeat a pattern or to serve something else. With five possible
        // patterns and four lifts on two days of three patterns each, the room is min(5, 3, 6) =
        // 3, so two patterns may be missing. Without lifts the room is -1 and nothing is asked
        // for.
        const room = Math.min(possible.length, lifts.length - 1, a_day * days);
        if (missing.length > possible.length - room) return `no ${missing.join(', ')}: ${namesOf(lifts)}`;
      }
      return undefined;
    },
  },
  {
    name: 'week: squat, hinge, push and pull in a fortnight of three days a week, however short they are',
    is_strict: true,
    // A short day that somebody has chosen for cardio has time for one lift.
    concerns: ({ who }) =>
      who.days > 2 &&
      who.goal !== 'flexibility' &&
      !isEnduranceAthlete(who) &&
      !(who.minutes === 15 && (who.cardio !== 'not_selected' || who.place === 'bar')) &&
      !(who.minutes <= 30 && who.week === 'daily_intervals'),
    // Unlike the rule above, this one makes no allowance for room: each possible pattern has to
    // occur once among the lifts of both weeks.
    fault: ({ who, lifts }) => {
      const possible = big_lifts.filter(pattern => possiblePatterns(who).has(pattern));
      const missing = possible.filter(pattern => !lifts.some(each => each.pattern === pattern));
      return missing.length > 0 ? `no ${missing.join(', ')}: ${namesOf(lifts)}` : undefined;
    },
  },
  {
    name: 'week: as much pull as push, within a half',
    // Of two short days one may be for cardio: the other one has too few lifts to tell.
    concerns: ({ who }) =>
      canPushAndPull(who) &&
      !isEnduranceAthlete(who) &&
      who.muscle !== 'chest' &&
      (who.days > 2 || who.minutes > 30),
    fault: imbalanceOf,
  },
  {
    name: 'week: big muscles rest for a day',
    concerns: ({ who }) => canPushAndPull(who) || !isEnduranceAthlete(who),
    fault: ({ workouts }) => {
      for (const [before, day] of daysInARow(workouts)) {
        const tired = bigMuscles(before);
        const again = bigMuscles(day).filter(muscle => tired.includes(muscle));
        // One shared muscle is tolerated, such as the glutes alone; glutes and hamstrings together
        // are a fault.
        if (again.length > 1) return `${again.join(', ')} on ${before.date} and the day after`;
      }
      return undefined;
    },
  },
  {
    name: 'week: no lift is for the same muscle as one of the day before',
    is_strict: true,
    concerns: ({ who }) => !isEnduranceAthlete(who),
    fault: ({ workouts }) => {
      // Only the first of the main muscles counts here, but a single match is enough, whether the
      // muscle is a big one or not.
      const muscleOf = ({ facts }: Entry) => mainMuscles(facts)[0];
      for (const [before, day] of daysInARow(workouts)) {
        const trained = before.lifts.map(muscleOf);
        const again = day.lifts.filter(each => trained.includes(muscleOf(each)));
        if (again.length > 0) return `${namesOf(again)} on ${day.date} again`;
      }
      return undefined;
    },
  },
  {
    name: 'week: who trains on six days or more has no more than 30 sets of lifts on any of them',
    is_strict: true,
    concerns: ({ who }) => who.days > 5,
    fault: ({ workouts }) => {
      // 30 sets still pass, 31 don't.
      const long = workouts.find(({ lifts }) => sum(lifts.map(({ sets }) => sets)) > 30);
      return long && `${long.date}: ${long.lifts.map(doseOf).join(', ')}`;
    },
  },
  {
    name: 'week: no deadlifts with weights on days in a row',
    is_strict: true,
    fault: ({ first, workouts }) => {
      const hasDeadlift = ({ lifts }: Workout) =>
        lifts.some(({ facts, weight }) => facts.movement === 'deadlift' && weight > 0);
      // The fortnight starts on Monday, so the Sunday of the sign-up is put in front to have that
      // pair checked as well. If that day is empty it has no deadlift, and no fault comes of it.
      return daysInARow([first, ...workouts]).find(days => days.every(hasDeadlift))?.[0].date;
    },
  },
  {
    name: 'week: a workout differs from the one before',
    // At home knees or hips that are to be spared leave little for the legs; two short days both need the big lifts.
    concerns: ({ who }) =>
      hasChoice(who) &&
      (who.place === 'gym' || !/knees|hips/.test(who.spared)) &&
      (who.days > 2 || who.minutes > 30),
    fault: ({ workouts }) => {
      // Compares with the previous workout in the list, even if days off lie between, so
      // daysInARow would miss pairs here. The first workout has none before it.
      const same = workouts.find((day, place) => place > 0 && isRepeated(day, workouts[place - 1]!));
      return same && `${same.date}: ${namesOf(same.main)}`;
    },
  },
  {
    name: 'week: the first lifts or their like come again a week later, so that they can grow',
    // Two sessions need two days of lifts.
    concerns: ({ weeks: [week] }) => week.workouts.filter(({ lifts }) => lifts.length > 0).length > 2,
    fault: ({ weeks: [week, next] }) => {
      // Days without lifts add nothing here, and a movement that opens two days counts twice.
      const first = week.workouts.flatMap(({ lifts }) => lifts.slice(0, 1));
      const later = new Set(next.lifts.map(({ facts }) => facts.movement));
      const kept = first.filter(({ facts }) => later.has(facts.movement));
      // Half is enough: of three first lifts two have to come again, of four also two. The
      // movement counts, not the exercise, so a variation will do.
      return kept.length < first.length / 2 ? `${kept.length} of ${namesOf(first)}` : undefined;
    },
  },
];
