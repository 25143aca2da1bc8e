/*
 * Judges the cardio of a simulated half year: how hard pieces begin and grow, how long walks and
 * runs last, and what new, old, heavy, overtaxed or returning people are spared. In a rule,
 * concerns picks the lives, and fault searches their weeks and gives back a text as evidence, or
 * undefined if nothing is wrong. Weeks are taken by position, counted from 0, so they must stand
 * in order of time, and pause tells where the long break lies. Rules look at what was planned,
 * except for two that ask the account what was done.
 */
import { addDays } from '../../dates';
import { canDo } from './abilities';
import { type Life, pause } from './lives';
import { bodies, isEnduranceAthlete, levels, massIndex, type Who } from './people';
import type { Entry, Period, Workout } from './plans';
import { doseOf, minutesOf, type Rule, sum } from './rule';

const hard_efforts = ['challenging_aerobic', 'below_maximum_effort_anaerobic'];
/**
 * Goes by the prescribed effort and not by the protocol, so easy runs with walks in between aren't
 * hard here.
 */
const isHard = ({ record }: Entry) => hard_efforts.includes(record.prescribed_mod);
/**
 * Asks for nothing but cardio, so that single workouts can be handed over as well as weeks.
 */
const hardOf = (weeks: Pick<Period, 'cardio'>[]) => weeks.flatMap(({ cardio }) => cardio.filter(isHard));
const isRun = ({ facts }: Entry) => facts.movement === 'run';
/**
 * Without an entry or a time the result is NaN, which equals nothing and makes comparisons false.
 */
const timeOf = (entry?: Entry) => Number(entry?.record.protocol['1']?.time);
const workoutsOf = ({ weeks }: Life): Workout[] => weeks.flatMap(({ workouts }) => workouts);
const for_health = ['lean', 'healthy', 'cognitive_health', 'sex_olympian'];
const strains_back = ['crunch', 'reverse_crunch', 'leg_raise'];
/** Minutes a week. */
const cardioOf = (weeks: Period[]) => minutesOf(weeks.flatMap(({ cardio }) => cardio)) / weeks.length;
const dosesOf = (entries: Entry[]) => entries.map(doseOf).join(', ');

/** Who is new, old or heavy, or spares a joint of the legs. */
function needsCare(who: Who): boolean {
  // The text may name more than one joint, so it is searched rather than compared.
  const spares_legs = /hips|knees|ankles/.test(who.spared);
  return who.level === 'beginner' || bodies[who.body].age > 60 || massIndex(who) > 30 || spares_legs;
}

/** Kilometres in an hour; nothing for what has no distance, or is too short to tell. */
function speedOf({ record, minutes }: Entry): number {
  const { distance, time } = record.protocol['1']!;
  // The 0 stays below every limit on speed, so what can't be measured is never too fast. Five
  // kilometres in 30 minutes give 10.
  return minutes >= 15 && distance ? (60 * Number(distance)) / Number(time) : 0;
}

export const life_cardio_rules: Rule<Life>[] = [
  {
    name: 'half a year: five easy minutes of cardio or more come before hard pieces',
    is_strict: true,
    fault: life => {
      const cold = workoutsOf(life).find(({ cardio }) => {
        const first = cardio.findIndex(isHard);
        // Without a hard piece the index is -1, and the workout passes. If one stands first, the
        // slice before it is empty and its minutes are too few. Half a minute less than five is
        // let through.
        return first >= 0 && minutesOf(cardio.slice(0, first)) < 4.5;
      });
      return cold && `${cold.date}: ${dosesOf(cold.cardio)}`;
    },
  },
  {
    name: 'half a year: hard pieces begin with four, and come one by one',
    is_strict: true,
    fault: ({ weeks }) => {
      const sprints = hardOf(weeks).filter(({ name }) => name === 'Sprint Intervals');
      // The first sprints have nothing before them and may have four sets. Later ones may have one
      // set more than the last time, so 7 after 6; after 2 there may still be 4.
      const odd = sprints.find((each, at) => each.sets > Math.max(4, (sprints[at - 1]?.sets ?? 0) + 1));
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: nobody past fifty sprints, nor in the first two months who has poor tests',
    is_strict: true,
    concerns: ({ who }) => bodies[who.body].age > 50 || who.tests === 'low',
    // Age rules out sprints for the whole half year, poor tests only for the weeks with index 0 to
    // 7.
    fault: ({ who, weeks }) =>
      hardOf(bodies[who.body].age > 50 ? weeks : weeks.slice(0, 8)).find(
        ({ name }) => name === 'Sprint Intervals',
      )?.name,
  },
  {
    name: 'half a year: nobody new sprints or jumps in the first month',
    is_strict: true,
    concerns: ({ who }) => levels[who.level] < 3,
    fault: ({ weeks }) => {
      const isFast = ({ name, pattern }: Entry) => name === 'Sprint Intervals' || pattern === 'power';
      // main is searched because it holds lifts and cardio alike, and jumps are found by their
      // pattern, but sprints by their name.
      return weeks.slice(0, 4).flatMap(({ main }) => main.filter(isFast))[0]?.name;
    },
  },
  {
    name: 'half a year: sprints and other hard pieces come before lifts',
    is_strict: true,
    fault: life => {
      const late = workoutsOf(life).find(({ main, lifts, cardio }) => {
        const hard = cardio.find(isHard);
        // indexOf compares objects by identity, so main must hold the very same entries as lifts
        // and cardio, not copies. The first lift is enough to compare with, as whatever is hard
        // has to come before it.
        return hard && lifts[0] && main.indexOf(hard) > main.indexOf(lifts[0]);
      });
      return late && `${late.date}: ${dosesOf(late.main)}`;
    },
  },
  {
    name: 'half a year: after ten weeks off cardio begins with less than before',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'interrupted',
    fault: ({ weeks }) => {
      const minutesOfRuns = (some: Period[]) =>
        some.flatMap(({ cardio }) => cardio.filter(isRun).map(({ minutes }) => minutes));
      // The 0 keeps Math.max from giving -Infinity if there were no runs before the break.
      const before = Math.max(0, ...minutesOfRuns(weeks.slice(0, pause.from)));
      // Only the first run after the break is judged; without one it counts as 0 and passes. After
      // 30 minutes before, up to 24 are allowed.
      const [back = 0] = minutesOfRuns(weeks.slice(pause.to));
      // Three runs with their walks are the least.
      return before > 0 && back > Math.max(11.5, 0.8 * before)
        ? `${before}, then ${back} minutes`
        : undefined;
    },
  },
  {
    name: 'half a year: who trains for a race lifts on three days a week at most',
    is_strict: true,
    concerns: ({ who }) => isEnduranceAthlete(who),
    fault: ({ weeks }) => {
      // Counts the days with lifts, whatever else they have.
      const often = weeks.find(({ workouts }) => workouts.filter(({ lifts }) => lifts.length > 0).length > 3);
      return often?.workouts.map(({ date }) => date).join();
    },
  },
  {
    name: 'half a year: after ten weeks off a fortnight has nothing hard',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'interrupted',
    // Without hard pieces the joined text is empty, and || makes undefined of it.
    fault: ({ weeks }) => dosesOf(hardOf(weeks.slice(pause.to, pause.to + 2))) || undefined,
  },
  {
    name: 'half a year: who finds every set too much gets no more cardio, no faster and no hard one',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'overtaxed',
    fault: ({ weeks }) => {
      // Who has something to strain once a week has said so three times by then.
      const hard = hardOf(weeks.slice(3));
      if (hard.length > 0) return dosesOf(hard.slice(0, 1));
      const minutes = weeks.map(({ cardio }) => Math.round(minutesOf(cardio)));
      // Not every week has cardio on each day.
      const [first_weeks, most] = [minutes.slice(0, 4), minutes.slice(4)].map(some => Math.max(...some));
      // Ten more of walking are for a day that has nothing else to strain.
      if (most! > 1.15 * first_weeks! + 10) return `${first_weeks}, then ${most} minutes a week`;
      // The top speed of the first fortnight is compared with that of the last four weeks.
      const [first, last] = [weeks.slice(0, 2), weeks.slice(-4)].map(some =>
        Math.max(...some.flatMap(({ cardio }) => cardio.map(speedOf))),
      );
      // Without a measured speed at first there is nothing to compare with, so first has to be
      // above 0.
      return first! > 0 && last! > first! ? `${first!.toFixed(1)}, then ${last!.toFixed(1)} km/h` : undefined;
    },
  },
  {
    name: 'half a year: who finds every set too much soon neither jumps nor runs, and has short cardio',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'overtaxed',
    fault: life => {
      // The longest cardio of a single workout, not of a week; 0 if there is none.
      const longest = (weeks: Period[]) =>
        Math.max(0, ...weeks.flatMap(({ workouts }) => workouts.map(({ cardio }) => minutesOf(cardio))));
      // Jumps and runs are still allowed in the first twelve weeks, as it takes time until the
      // plan has come down.
      const odd = life.weeks
        .slice(12)
        .flatMap(({ main }) => main)
        .find(({ facts, pattern }) => pattern === 'power' || facts.movement === 'run');
      if (odd) return doseOf(odd);
      const [first, last] = [longest(life.weeks.slice(0, 2)), longest(life.weeks.slice(-4))];
      // After 40 minutes at first 20 are fine at the end; after 15 it may still be 12.
      return last > Math.max(12, 0.5 * first) ? `${first}, then ${last} minutes` : undefined;
    },
  },
  {
    name: 'half a year: nobody begins to run after something easier was too much',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'overtaxed',
    fault: life => {
      // Workouts without cardio are taken out first, so that each is compared with the last one
      // that had any.
      const with_cardio = workoutsOf(life).filter(({ cardio }) => cardio.length > 0);
      // Who runs from the first workout on may go on with it. Once there was cardio without a run,
      // a later run is a fault.
      const odd = with_cardio.find(
        (each, at) => at > 0 && each.cardio.some(isRun) && !with_cardio[at - 1]!.cardio.some(isRun),
      );
      return odd && `${odd.date}: ${dosesOf(odd.cardio)}`;
    },
  },
  {
    name: 'half a year: first walks and rides of who needs care last half an hour, and grow by a tenth a week',
    is_strict: true,
    concerns: ({ who }) => needsCare(who),
    fault: ({ who, weeks }) => {
      // After a long break the allowance starts anew, so there are two beginnings.
      const begins = who.habit === 'interrupted' ? [0, pause.to] : [0];
      const long = weeks.flatMap(({ cardio }, week) => {
        // 0 is among the beginnings, so one is found for each week: those before pause.to count
        // from 0, the others from pause.to.
        const begin = begins.findLast(begin => begin <= week)!;
        // After a long break two thirds are left.
        const first = begin > 0 ? 42 : 30;
        const easy = cardio.filter(({ facts }) => ['walk', 'cycle'].includes(facts.movement));
        // The limit grows with the weeks since the beginning, and a minute is added: 31 minutes in
        // week 0, about 49 in week 5.
        return easy.filter(({ minutes }) => minutes > first * 1.1 ** (week - begin) + 1);
      });
      return long[0] && doseOf(long[0]);
    },
  },
  {
    name: 'half a year: who trains for a race runs each week, or walks until they can',
    is_strict: true,
    // Who finds all of it too much has little cardio in a week, which may be on a bike.
    concerns: ({ who }) => isEnduranceAthlete(who) && who.habit !== 'overtaxed' && canDo(who, ['walk']),
    fault: ({ weeks }) => {
      // A week without any cardio passes; only one that has cardio but neither a run nor a walk is
      // reported.
      const without = weeks.find(
        ({ cardio }) =>
          cardio.length > 0 && !cardio.some(each => isRun(each) || each.facts.movement === 'walk'),
      );
      return without && dosesOf(without.cardio);
    },
  },
  {
    name: 'half a year: who trains for a race, a game or a test gets further in hard pieces, also with half of them',
    concerns: ({ who }) =>
      ['running', 'triathlon', 'combat_fitness_test_tier_1', 'soccer'].includes(who.goal) &&
      ['diligent', 'half'].includes(who.habit) &&
      who.cardio !== 'steady_state' &&
      (who.minutes >= 20 || isEnduranceAthlete(who)) &&
      canDo(who, ['walk']),
    fault: life => {
      const hard = hardOf(life.weeks);
      // Runs with walks in between are hard enough for who is new to them.
      const runs = life.weeks.flatMap(({ cardio }) => cardio.filter(isRun));
      // Must come before the comparison below, which lets a life without hard pieces pass.
      if (hard.length === 0) return runs.length > 0 ? undefined : 'nothing hard';
      // Who always leaves out the day that has them can't get further.
      const done = hardOf(workoutsOf(life).filter(({ date }) => life.account.days[date]));
      // Seconds of work in a piece: four sets of 30 make 120.
      const work = done.map(each => each.sets * timeOf(each));
      // Twelve pieces or fewer are too few to tell. With more, one of the last eight has to be
      // above the first.
      const stays = done.length > 12 && Math.max(...work.slice(-8)) <= work[0]!;
      return stays ? `${doseOf(done[0]!)} stays` : undefined;
    },
  },
  {
    name: 'half a year: boxing has rounds',
    fault: ({ weeks }) => {
      const boxing = weeks.flatMap(({ cardio }) => cardio.filter(({ facts }) => facts.movement === 'box'));
      const without = boxing.find(({ record }) => !record.protocol['1']!.active_rest);
      return without && doseOf(without);
    },
  },
  {
    name: 'half a year: nobody boxes or skips for more than half an hour, nor for long on days in a row',
    fault: life => {
      const onArms = ({ facts }: Entry) => ['box', 'jump_rope'].includes(facts.movement);
      const minutesOn = ({ cardio }: Workout) => minutesOf(cardio.filter(onArms));
      // What was skipped comes again on the next day.
      const done = workoutsOf(life).filter(({ date }) => life.account.days[date]);
      // Only long days stay in the list, so neighbours in it that are one date apart are long days
      // in a row.
      const days = done.filter(workout => minutesOn(workout) > 16);
      // After the last day there is no neighbour, and undefined equals no date. A single day may
      // have up to 33 minutes.
      const odd = days.find((day, at) => addDays(day.date, 1) === days[at + 1]?.date || minutesOn(day) > 33);
      return odd && `${odd.date}: ${dosesOf(odd.cardio)}`;
    },
  },
  {
    name: 'half a year: who has chosen hard pieces gets them each week, however short the day is',
    // Who is new to running walks between runs, which is hard enough.
    concerns: ({ who }) => who.habit === 'diligent' && ['HIIT', 'intervals'].includes(who.cardio),
    fault: ({ weeks }) => {
      const [without] = weeks.flatMap(({ workouts }) => {
        // The first workout of each week stands for the chosen day, and it has to exist.
        const { cardio } = workouts[0]!;
        // Any piece with rests will do, whatever its effort, so runs with walks in between pass.
        return cardio.some(({ record }) => record.protocol['1']!.active_rest) ? [] : [workouts[0]!];
      });
      return without && `${without.date}: ${dosesOf(without.main)}`;
    },
  },
  {
    name: 'half a year: one day a week has clearly more cardio than the others',
    concerns: ({ who }) =>
      [...for_health, 'running', 'triathlon'].includes(who.goal) &&
      who.habit === 'diligent' &&
      who.cardio === 'not_selected' &&
      who.days > 2 &&
      who.days < 7 &&
      who.minutes >= 45 &&
      canDo(who, ['run', 'walk', 'cycle']),
    fault: ({ weeks }) => {
      // Who is careful needs some weeks until a walk is longer than half an hour.
      const by_week = weeks
        .slice(8)
        .map(({ workouts }) =>
          workouts.map(({ cardio }) => Math.round(minutesOf(cardio))).sort((a, b) => b - a),
        );
      // The lists are sorted from long to short, so the first two are the longest days. Next to 40
      // minutes the longest needs 46.
      const alike = by_week.find(([longest, next]) => longest! < 1.15 * next!);
      return alike && `${alike.join(', ')} minutes`;
    },
  },
  {
    name: 'half a year: brisk walking and boxing go on to longer pieces',
    concerns: ({ who }) => who.habit === 'diligent' && who.minutes >= 60,
    fault: ({ weeks }) => {
      const brisk = hardOf(weeks).filter(({ facts }) => ['walk', 'box'].includes(facts.movement));
      const last = brisk.at(-1);
      // Up to twelve pieces are too few to tell. After that the last one must no longer be of one
      // minute; the number of its sets doesn't matter.
      return brisk.length > 12 && timeOf(last) === 60 ? doseOf(last!) : undefined;
    },
  },
  {
    name: 'half a year: who is new to running does so on every second day at most',
    is_strict: true,
    concerns: ({ who }) => who.level === 'beginner',
    fault: life => {
      const runs = workoutsOf(life).filter(({ cardio }) =>
        cardio.some(({ facts }) => facts.movement === 'run'),
      );
      // Only workouts with a run are in the list, so the next in it is the next run. The text is
      // the date of the first of the two days.
      return runs.find(({ date }, at) => runs[at + 1]?.date === addDays(date, 1))?.date;
    },
  },
  {
    name: 'half a year: nobody has to run to keep up with a walk',
    is_strict: true,
    fault: ({ who, weeks }) => {
      const walks = weeks.flatMap(({ cardio }) => cardio.filter(({ facts }) => facts.movement === 'walk'));
      // The limit grows with the height: 70 gives 4 * 70 * 0.0254, about 7.1 km/h. Walks too short
      // to measure have a speed of 0 and pass.
      const fast = walks.find(walk => speedOf(walk) > 4 * bodies[who.body].height * 0.0254);
      return fast && `${speedOf(fast).toFixed(1)} km/h`;
    },
  },
  {
    name: 'half a year: runs are short at first, and get longer step by step',
    is_strict: true,
    fault: ({ weeks }) => {
      const longest = weeks.map(({ cardio }) =>
        Math.max(0, ...cardio.filter(({ facts }) => facts.movement === 'run').map(run => run.minutes)),
      );
      const leap = longest.findIndex((minutes, week) => {
        // The start of the slice is kept from falling below 0, as a negative one would be counted
        // from the end. The 0 in Math.max is for the first week, which has nothing before it.
        const before = Math.max(0, ...longest.slice(Math.max(0, week - 5), week));
        // One run a week is a third longer than the others.
        return minutes > Math.max(51, 1.35 * before);
      });
      return leap < 0 ? undefined : `week ${leap + 1}: ${longest.slice(0, leap + 1).join(', ')} minutes`;
    },
  },
  {
    name: 'half a year: nothing for old or heavy people that strains the back, or the balance on one foot',
    is_strict: true,
    fault: ({ who, weeks }) => {
      const { age } = bodies[who.body];
      const lifts = weeks.flatMap(week => week.lifts);
      // For everybody else the list is empty, so the search below finds nothing by name.
      const on_one_foot = age >= 75 || massIndex(who) >= 36 ? ['One-Leg Calf Raise'] : [];
      // From seventy on, holds of more than 30 seconds count as a strain, too. What has no
      // duration gives NaN and isn't caught by that.
      const odd = lifts.find(
        ({ name, facts, record }) =>
          on_one_foot.includes(name) ||
          (age >= 70 &&
            (strains_back.includes(facts.movement) || Number(record.protocol['1']!.duration) > 30)),
      );
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: a day chosen for steady cardio has nothing else if it is short, and half of it or half an hour if not',
    is_strict: true,
    concerns: ({ who }) =>
      who.cardio === 'steady_state' &&
      who.goal !== 'flexibility' &&
      who.habit !== 'overtaxed' &&
      canDo(who, ['run', 'walk', 'cycle']),
    fault: ({ who, weeks }) => {
      // After a long break it is less, and grows again.
      const usual = who.habit === 'interrupted' ? weeks.slice(0, pause.from) : weeks;
      // The first workout of a week stands for the chosen day; slice also copes with a week that
      // has none.
      const chosen = usual.flatMap(({ workouts }) => workouts.slice(0, 1));
      const share = who.minutes <= 20 ? 0.95 : 0.45;
      // A workout of 20 minutes needs 19 of cardio, one of 40 needs 18, and from 60 minutes on 27
      // are enough.
      const poor = chosen.find(
        // Runs with walks between end where a piece does.
        ({ main, cardio }) => minutesOf(cardio) < Math.min(27, share * minutesOf(main)),
      );
      return poor && `${poor.date}: ${dosesOf(poor.main)}`;
    },
  },
  {
    name: 'half a year: cardio of short days lasts ten minutes or more, and each week has some if the goal is health',
    is_strict: true,
    concerns: ({ who }) =>
      [...for_health, 'running', 'triathlon', 'soccer', 'combat_fitness_test_tier_1'].includes(who.goal) &&
      who.minutes <= 20 &&
      who.habit !== 'overtaxed' &&
      canDo(who, ['run', 'walk', 'cycle']),
    fault: life => {
      // Half a minute less than ten is let through. Days without any cardio are left to the check
      // by week below.
      const short = workoutsOf(life).find(({ cardio }) => cardio.length > 0 && minutesOf(cardio) < 9.5);
      if (short) return `${short.date}: ${dosesOf(short.main)}`;
      // A week without workouts is no fault, as nothing was planned for it.
      const without = life.weeks.findIndex(
        ({ workouts, cardio }) => workouts.length > 0 && cardio.length === 0,
      );
      return without < 0 ? undefined : `week ${without + 1} has none`;
    },
  },
  {
    name: 'half a year: short walks get longer, too',
    concerns: ({ who }) => who.habit === 'diligent' && who.minutes <= 20 && canDo(who, ['walk']),
    fault: ({ weeks }) => {
      const all = weeks.flatMap(({ cardio }) => cardio.filter(({ name }) => name === 'Walking'));
      // Only walks that last as long as the first are compared, so that more kilometres can only
      // come from walking faster.
      const walks = all.filter(({ minutes }) => minutes >= 10 && minutes === all[0]!.minutes);
      const kilometres = walks.map(({ record }) => Number(record.protocol['1']!.distance));
      const [first, last] = [kilometres[0], kilometres.at(-1)];
      // 25 such walks or fewer are too few to tell.
      return walks.length > 25 && last! <= first! ? `${first} km, and ${last} km in the end` : undefined;
    },
  },
  {
    name: 'half a year: past fifty the first runs have walks in between',
    is_strict: true,
    concerns: ({ who }) => bodies[who.body].age > 50,
    fault: ({ weeks }) => {
      // Only the very first run is judged; later ones may do without walks.
      const first = weeks.flatMap(({ cardio }) => cardio).find(isRun);
      return first && !first.record.protocol['1']!.active_rest ? doseOf(first) : undefined;
    },
  },
  {
    name: 'half a year: runs come in odd weeks and in even ones',
    concerns: ({ who }) => who.habit !== 'overtaxed',
    fault: ({ weeks }) => {
      const runs = weeks.map(({ cardio }) => cardio.filter(isRun).length);
      // A rest of 0 takes the indexes 0, 2 and 4, which are the weeks 1, 3 and 5 when counted from
      // 1, hence odd.
      const [odd, even] = [0, 1].map(rest => sum(runs.filter((_, week) => week % 2 === rest)));
      // It is a fault only if one kind of week has more than 13 runs and the other has none at
      // all.
      return Math.max(odd!, even!) > 13 && Math.min(odd!, even!) === 0
        ? `runs by week: ${runs.join(' ')}`
        : undefined;
    },
  },
  {
    name: 'half a year: cardio never makes room for more of what can no longer get harder',
    concerns: ({ who }) =>
      who.habit === 'diligent' && who.place === 'nothing' && who.minutes >= 30 && canDo(who, ['walk']),
    fault: ({ weeks }) => {
      // The average of the weeks 7 to 10, counted from 1, is compared with that of the last four.
      // After 100 minutes a week 90 are still fine.
      const [before, after] = [weeks.slice(6, 10), weeks.slice(-4)].map(cardioOf);
      return after! < 0.9 * before!
        ? `${before!.toFixed()}, then ${after!.toFixed()} minutes a week`
        : undefined;
    },
  },
  {
    name: 'half a year: chosen hard pieces go on growing after two months',
    concerns: ({ who }) =>
      who.habit === 'diligent' &&
      ['HIIT', 'intervals'].includes(who.cardio) &&
      who.minutes >= 45 &&
      !isEnduranceAthlete(who),
    fault: ({ weeks }) => {
      // Ten sprints are enough for anybody.
      const longer = hardOf(weeks).filter(({ name }) => name !== 'Sprint Intervals');
      const work = longer.map(each => each.sets * timeOf(each));
      const most = Math.max(...work);
      // If the ninth piece already has the most work of all, nothing has grown beyond it since.
      // Ten sets of 60 seconds make 600 and are a fault then, while 700 seconds or more are
      // enough, and 20 pieces or fewer are too few to tell.
      return work.length > 20 && work[8]! === most && most < 700
        ? `${most} seconds from week 9 on`
        : undefined;
    },
  },
];
