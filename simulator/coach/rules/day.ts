/*
 * Checks what single days of a plan hold: their order, length, warm-up and stretches, and what
 * happens when somebody trains on a day off or misses a workout. Most rules only read the workouts
 * handed to them and return a text for the first breach, or undefined. Those about days off or
 * missed ones work on the shared account instead: they finish or replan a day, read the workouts
 * that result, and delete that day's entry from `account.days`. Reading has to come before the
 * deletion, and the deletion before the next date is tried.
 */
import { replan } from '../../arranged_day';
import { addDays } from '../../dates';
import { mainMuscles } from '../../exercises';
import { weakMuscles } from '../../fitness_tests';
import { isTrainingDay } from '../../schedule';
import { canDo, hasChoice, possiblePatterns } from './abilities';
import { big_lifts } from './patterns';
import { type Entry, finish, first_monday, isEasy, workoutOn } from './plans';
import { minutesOf, namesOf, type Rule } from './rule';
import { bigMuscles, canPushAndPull, isRepeated } from './week';

const may_come_twice = ['plank', 'crunch'];
/** From one exercise to the next. */
const minutes_between = 0.5;

/**
 * Ranks for the order within a day: 0 for power, 1 for big lifts, 2 for the rest. Along a day they
 * may stay equal or rise, but not fall.
 */
const placeOf = ({ pattern }: Entry) => (pattern === 'power' ? 0 : big_lifts.includes(pattern) ? 1 : 2);

/**
 * Coarse on purpose of comparison: a warm-up for the ankle counts for a squat, as both belong to
 * the legs. The keys are singular, unlike the joints in `who.spared`.
 */
const regions: Record<string, string> = {
  hip: 'legs',
  knee: 'legs',
  ankle: 'legs',
  shoulder: 'arms',
  elbow: 'arms',
  wrist: 'arms',
  trunk: 'trunk',
};
const regionsOf = ({ facts }: Entry) => facts.joints.map(joint => regions[joint]);

export const day_rules: Rule[] = [
  {
    name: 'day: there is a workout right after the sign-up',
    is_strict: true,
    fault: ({ first }) => (first.main.length === 0 ? 'an empty day' : undefined),
  },
  {
    name: "day: who trains on a day off doesn't do the next workout in advance",
    // Somebody who trains all seven days has no day off to try.
    concerns: ({ who }) => who.days < 7 && hasChoice(who),
    fault: ({ who, account, first }) => {
      // The first workout has to be finished before Monday's is read, since the question is what
      // follows once it is done.
      finish(account, first);
      const second = workoutOn(account, first_monday);
      delete account.days[first.date];
      if (isRepeated(second, first)) return `${first.date}: ${namesOf(first.main)}`;
      // Tuesday to Saturday. Only days off right before a training day are tried, because the
      // extra workout is compared with the one of the next day.
      for (const date of [1, 2, 3, 4, 5].map(days => addDays(first_monday, days))) {
        if (isTrainingDay(account, date) || !isTrainingDay(account, addDays(date, 1))) continue;
        replan(account, date, { minutes: who.minutes });
        // Both are read while the extra workout still stands in the account, so that the next day
        // can take it into account.
        const [extra, next] = [workoutOn(account, date), workoutOn(account, addDays(date, 1))];
        delete account.days[date];
        if (extra.main.length === 0) return `${date} is empty`;
        if (isRepeated(next, extra)) return `${date}: ${namesOf(extra.main)}`;
      }
      return undefined;
    },
  },
  {
    name: 'day: a workout on a day off spares the big muscles of the days beside it',
    concerns: ({ who }) => who.days < 7 && canPushAndPull(who),
    fault: ({ who, account }) => {
      for (const date of [1, 2, 3, 4, 5].map(days => addDays(first_monday, days))) {
        if (isTrainingDay(account, date)) continue;
        replan(account, date, { minutes: who.minutes });
        const extra = bigMuscles(workoutOn(account, date));
        const beside = [-1, 1].flatMap(days => bigMuscles(workoutOn(account, addDays(date, days))));
        delete account.days[date];
        // One muscle shared with the day before or after is let pass; two are a fault.
        const again = extra.filter(muscle => beside.includes(muscle));
        if (again.length > 1) return `${date}: ${again.join(', ')}`;
      }
      return undefined;
    },
  },
  {
    name: 'day: a missed workout that moves has its warm-up and its stretches',
    is_strict: true,
    // Short days have no time for stretches.
    concerns: ({ who }) => who.days < 7 && who.minutes >= 30,
    fault: ({ account, workouts: [missed] }) => {
      // All entries of the first workout are handed over as left open, as if nothing of it had
      // been done.
      replan(account, missed!.date, { left_open: missed!.all.map(({ record }) => record) });
      const week = [1, 2, 3, 4, 5, 6].map(days => workoutOn(account, addDays(missed!.date, days)));
      delete account.days[missed!.date];
      // Training days have workouts of their own, so the moved one is the first that isn't empty
      // on a day off among the six days after.
      const moved = week.find(({ date, all }) => all.length > 0 && !isTrainingDay(account, date));
      if (!moved) return 'it is gone';
      return moved.warm_up.length > 0 && moved.cool_down.length > 0 ? undefined : namesOf(moved.all);
    },
  },
  {
    name: 'day: fast work comes first, then big lifts, then all else',
    fault: ({ workouts }) => {
      for (const { date, lifts } of workouts) {
        // Finds the first lift that ranks before its predecessor. Big lift, curl, big lift give 1,
        // 2, 1, so `late` is 2 and the text names all three.
        const late = lifts.findIndex((each, at) => at > 0 && placeOf(each) < placeOf(lifts[at - 1]!));
        if (late >= 0) return `${date}: ${namesOf(lifts.slice(0, late + 1))}`;
      }
      return undefined;
    },
  },
  {
    name: 'day: it begins with a big lift, or the run or ride',
    concerns: ({ who }) =>
      who.goal !== 'flexibility' && big_lifts.every(each => possiblePatterns(who).has(each)),
    fault: ({ workouts }) => {
      const hard = workouts.filter(day => !isEasy(day));
      // Anything but a single-joint or core exercise may open the day; a day with an empty main
      // part is passed over.
      const small = hard.find(({ main: [first] }) => first && ['single', 'core'].includes(first.pattern));
      return small && `${small.date}: ${small.main[0]!.name}`;
    },
  },
  {
    name: 'day: no family of exercises comes twice',
    fault: ({ who, workouts }) => {
      for (const { lifts } of workouts) {
        // Who wants to bring a muscle forward may have two exercises for it.
        const others = lifts.filter(({ facts }) => !mainMuscles(facts).includes(who.muscle));
        const families = others.map(({ facts }) => facts.movement);
        // `indexOf` gives the first place of a family, so a different place means a repetition: in
        // row, squat, row the last one is at 2 but found at 0.
        const again = families.find(
          (family, at) => families.indexOf(family) !== at && !may_come_twice.includes(family),
        );
        if (again) return namesOf(lifts.filter(({ facts }) => facts.movement === again));
      }
      return undefined;
    },
  },
  {
    name: 'day: it is as long as was asked for (80 to 115 %)',
    // At home some joints leave few lifts, or nothing but boxing, which nobody does each day.
    concerns: ({ who }) =>
      canDo(who, ['run', 'walk', 'cycle']) &&
      hasChoice(who) &&
      (who.place === 'gym' || !/hips|wrists|elbows/.test(who.spared)),
    // For 30 minutes the range is 24 to 34.5. For 90 it is 48 to 103.5, as the lower limit stops
    // growing at an hour.
    fault: ({ who, workouts }) => {
      // After an hour there may be nothing left to train that day.
      const least = 0.8 * Math.min(60, who.minutes);
      // With seven training days the easy ones are not measured.
      for (const { date, all, lifts } of workouts.filter(day => who.days < 7 || !isEasy(day))) {
        // Changing over counts as well: six lifts add three minutes.
        const minutes = minutesOf(all) + minutes_between * lifts.length;
        if (minutes < least || minutes > 1.15 * who.minutes)
          return `${date}: ${Math.round(minutes)} of ${who.minutes} minutes`;
      }
      return undefined;
    },
  },
  {
    name: 'day: the warm-up is for what the first exercises need',
    // Without hips and ankles no move warms the legs.
    concerns: ({ who }) => who.spared !== 'hips+ankles',
    fault: ({ who, workouts }) => {
      for (const { warm_up, main } of workouts.filter(day => !isEasy(day))) {
        const warm = warm_up.flatMap(regionsOf);
        const first = main.slice(0, who.minutes > 20 ? 2 : 1);
        // One region in common with any warm-up move is enough, so an exercise for arms and trunk
        // isn't cold after arm circles.
        const cold = first.find(each => !regionsOf(each).some(region => warm.includes(region)));
        if (cold) return `${namesOf(warm_up)} before ${cold.name}`;
      }
      return undefined;
    },
  },
  {
    name: 'day: half of the stretches or more are for muscles that have worked, or that a test has found wanting',
    fault: ({ account, workouts }) => {
      for (const { main, cool_down } of workouts) {
        // What has worked may have been stretched in the main part.
        if (main.some(({ pattern }) => pattern === 'stretch')) continue;
        // Every muscle listed for an exercise counts as worked, while a stretch is judged below by
        // its main muscles alone.
        const worked = main.flatMap(({ facts }) => Object.keys(facts.muscles));
        const wanted = new Set([...worked, ...weakMuscles(account, 'stretched')]);
        const idle = cool_down.filter(({ facts }) => !mainMuscles(facts).some(muscle => wanted.has(muscle)));
        // Two idle stretches of four pass, three don't; a day without stretches has no fault here.
        if (idle.length > cool_down.length / 2) return `${namesOf(idle)} after ${namesOf(main)}`;
      }
      return undefined;
    },
  },
];
