/*
 * Judges a simulated half year of training as a whole, looking for what shows across weeks:
 * growth, leaps, lighter weeks, the return after a break. In a rule, concerns picks the lives it
 * matters for, and fault walks through the weeks and gives back a text as evidence, or undefined
 * if nothing is wrong. The helpers flatten weeks into one list and pair entries of the same
 * exercise, so that rules can compare their effort. This goes by position, so weeks and their
 * entries must stand in order of time. The functions only read the life.
 */
import { daysBetween } from '../../dates';
import { mainMuscles } from '../../exercises';
import { failedOn } from '../history';
import { canDo, isEquipped, isSpared } from './abilities';
import { expectedWeight } from './dose';
import { life_cardio_rules } from './half_year_cardio';
import { harm_rules } from './harm';
import { type Life, pause } from './lives';
import { big_lifts } from './patterns';
import { bodies, isEnduranceAthlete, levels, massIndex } from './people';
import type { Entry, Period, Workout } from './plans';
import { doseOf, effortOf, minutesOf, type Rule, sum } from './rule';
import { canPushAndPull, imbalanceOf } from './week';
import { life_wish_rules } from './wishes';

/**
 * Names are compared whole, so another kind of deadlift has to be added here before the limit of
 * ten repetitions covers it.
 */
const heavy_only = ['Deadlift', 'Sumo Deadlift', 'Rack Pull', 'Weighted Pull-Up'];
/**
 * These are movements, not names. Sprints aren't among them, so the rule on jumps looks for those
 * by name.
 */
const fast = ['jump', 'burpee', 'jump_rope', 'jumping_jack'];

/**
 * Keeps the order of the weeks, which rules that carry something from one workout to the next
 * depend on.
 */
const workoutsOf = ({ weeks }: Life): Workout[] => weeks.flatMap(week => week.workouts);
const liftsOf = ({ weeks }: Life): Entry[] => weeks.flatMap(week => week.lifts);
/**
 * Goes by the kind of protocol, so easy pieces with rests count as well, and some rules take out
 * 'moderate_aerobic' by hand. The cardio rules have a function of the same name that goes by
 * effort instead.
 */
const isHard = ({ record }: Entry) => record.protocol_type === 'cardio_intervals';

/** Each exercise with how it comes the next time. */
function steps(lifts: Entry[]): [Entry, Entry][] {
  const latest = new Map<number, Entry>();
  return lifts.flatMap(each => {
    // The earlier entry must be read before the map is overwritten, or each would be paired with
    // itself. A, B, A, A gives two pairs, the first A with the second and the second with the
    // third; B gives none.
    const before = latest.get(each.record.ex_id);
    latest.set(each.record.ex_id, each);
    return before ? [[before, each] as [Entry, Entry]] : [];
  });
}

/** Each exercise as it came first and last, apart for few and for many repetitions. */
function ends(lifts: Entry[]): [Entry, Entry][] {
  const keyed = lifts.map(each => [`${each.name} ${each.record.prescribed_mod}`, each] as const);
  // A Map built from pairs keeps the last value of a repeated key. So the list as it is gives the
  // last entry, and the reversed copy the first: weights of 10, 12 and 15 under one key become the
  // pair of 10 and 15.
  const last = new Map(keyed);
  const first = new Map(keyed.toReversed());
  // Both maps have the same keys, so the lookup can't miss. What came only once is paired with
  // itself, and so counts as not grown wherever a rule asks for growth.
  return [...first].map(([id, each]) => [each, last.get(id)!]);
}

/** Dumbbells are counted one by one. */
const inBothHands = ({ weight, name }: Entry) => (name.includes('Dumbbell') ? 2 : 1) * weight;

/**
 * An entry counts with all its sets for each of its main muscles. Three sets with two main muscles
 * add three to both, so the muscles together may come to more than the week's total.
 */
function setsFor(lifts: Entry[], muscle: string): number {
  return sum(lifts.filter(({ facts }) => mainMuscles(facts).includes(muscle)).map(({ sets }) => sets));
}

/** Kilometres in a minute. */
function paceOf({ record }: Entry): number {
  // An undefined distance gives NaN, which is falsy like 0, so callers also use the pace to filter
  // out what can't be measured.
  const { distance, time } = record.protocol['1']!;
  return Number(distance) / Number(time);
}

/**
 * Passes undefined through, so a rule can hand over the result of find as it is, and no pair means
 * no fault.
 */
const inWords = (pair?: [Entry, Entry]) => pair?.map(doseOf).join(', then ');

export const half_year_rules: Rule<Life>[] = [
  ...harm_rules,
  ...life_cardio_rules,
  ...life_wish_rules,
  {
    name: 'half a year: nothing that the place or a joint forbids',
    is_strict: true,
    fault: ({ who, weeks }) => {
      const all = weeks.flatMap(week => week.all);
      // Both reasons are asked in one pass, so the name in the text doesn't tell which of the two
      // it was.
      return all.find(({ facts }) => !isEquipped(who, facts) || isSpared(who, facts))?.name;
    },
  },
  {
    name: 'half a year: after ten weeks off everything begins with clearly less',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'interrupted',
    fault: ({ weeks }) => {
      // Later weeks overwrite earlier ones, so what remains is the last dose of each exercise
      // before the break. The week at pause.from is no longer included.
      const before = new Map(
        weeks.slice(0, pause.from).flatMap(({ lifts }) => lifts.map(each => [each.record.ex_id, each])),
      );
      // Only the first workout of the first week back is judged, and it has to exist.
      const back = weeks[pause.to]!.workouts[0]!.lifts;
      const pairs = back.flatMap(each => {
        const old = before.get(each.record.ex_id);
        // What wasn't done before the break has nothing to be compared with, and is left out.
        return old ? [[old, each] as [Entry, Entry]] : [];
      });
      // Nobody goes below an empty bar, the lightest weight or the weakest band, nor jumps less than a few times.
      const isLeast = ({ weight, tension, pattern, name }: Entry) =>
        pattern === 'power' ||
        weight === (name.includes('Kettlebell') ? 4 : 2.5) ||
        tension === 4 ||
        ([7.5, 20].includes(weight) && name.includes('Bar'));
      // With an effort of 100 before, 88 now is fine and 90 is a fault, unless it can't be any
      // less.
      return inWords(pairs.find(([old, now]) => !isLeast(now) && effortOf(now) > 0.88 * effortOf(old)));
    },
  },
  {
    name: 'half a year: after ten weeks off pull-ups have no weight for three weeks',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'interrupted',
    fault: ({ weeks }) => {
      // slice leaves out its end, so these are the weeks pause.to, pause.to + 1 and pause.to + 2.
      const back = weeks.slice(pause.to, pause.to + 3).flatMap(({ lifts }) => lifts);
      const odd = back.find(({ name }) => name === 'Weighted Pull-Up');
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: after ten weeks off a beginner meets no harder push-ups than before',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'interrupted' && who.level === 'beginner',
    fault: ({ weeks }) => {
      const isPushUp = ({ facts }: Entry) => facts.movement === 'push_up';
      const known = weeks.slice(0, pause.from).flatMap(({ lifts }) => lifts.filter(isPushUp));
      // Harder is taken to mean a push-up whose name didn't come before the break; its repetitions
      // don't matter here.
      const odd = weeks[pause.to]!.lifts.filter(isPushUp).find(now =>
        known.every(old => old.name !== now.name),
      );
      // With no push-ups before the break, every would be true for whatever comes now, so such a
      // life is let through.
      return odd && known.length > 0 ? doseOf(odd) : undefined;
    },
  },
  {
    name: 'half a year: after ten weeks off there are walks between runs, and few hard pieces',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'interrupted',
    fault: ({ weeks }) => {
      const { cardio } = weeks[pause.to]!;
      const run = cardio.find(each => each.facts.movement === 'run' && !isHard(each));
      const hard = cardio.find(each => isHard(each) && each.record.prescribed_mod !== 'moderate_aerobic');
      // A run without intervals is reported first, however short it is. Only without one is the
      // hard piece looked at, and up to seven sets pass.
      const odd = run ?? (hard && hard.sets > 7 ? hard : undefined);
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: hard pieces are few, and the rests between short ones as long or longer',
    is_strict: true,
    fault: life => {
      const most = life.who.level === 'beginner' ? 6 : 10;
      for (const { date, cardio } of workoutsOf(life)) {
        const hard = cardio.filter(each => isHard(each) && each.record.prescribed_mod !== 'moderate_aerobic');
        const odd = hard.find(({ sets, record }) => {
          // Both are in seconds here: 30 seconds of work need 30 or more of rest, while a round of
          // 180 needs only 60.
          const { time, active_rest } = record.protocol['1']!;
          // Who trains for a race also runs briskly for some minutes; who can't run goes on to rounds of up to three.
          const is_long = Number(time) > 60;
          // The work of long pieces is limited to 15 minutes in all: five rounds of 180 seconds
          // make 900 and pass, six make 1080 and don't.
          const is_much = is_long && sets * Number(time) > 900;
          return sets > most || is_much || Number(active_rest) < Number(time) / (is_long ? 3 : 1);
        });
        // Two hard pieces in one workout are a fault even if each is fine alone, so the text lists
        // them all.
        if (odd || hard.length > 1) return `${date}: ${hard.map(doseOf).join(', ')}`;
      }
      return undefined;
    },
  },
  {
    name: 'half a year: jumps stay few, and neither they nor sprints are for old or heavy people',
    is_strict: true,
    fault: ({ who, weeks }) => {
      const main = weeks.flatMap(week => week.main);
      const jumps = main.filter(({ facts }) => fast.includes(facts.movement));
      const is_frail = bodies[who.body].age > 60 || massIndex(who) > 32;
      const sprints = main.filter(each => isHard(each) && each.name === 'Sprint Intervals');
      // For a frail person one jump or one sprint is too much. For others only jumps of more than
      // ten repetitions are, and their sprints aren't judged here.
      const odd = is_frail ? [...jumps, ...sprints][0] : jumps.find(({ reps }) => reps > 10);
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: nobody very old or heavy does push-ups with close hands',
    is_strict: true,
    // The limits are higher than for jumps, so somebody of 70 who isn't too heavy may still get
    // these.
    concerns: ({ who }) => bodies[who.body].age > 75 || massIndex(who) > 38,
    fault: ({ weeks }) => {
      // A part of the name is enough, so variants that contain it are found as well.
      const odd = weeks.flatMap(({ lifts }) => lifts).find(({ name }) => name.includes('Close Push-Up'));
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: practice alone leads no woman of eighty to push-ups on the floor',
    is_strict: true,
    // High tests are a reason of their own for harder push-ups, so only without them is it
    // practice alone.
    concerns: ({ who }) => who.body === 'w80' && who.tests !== 'high',
    fault: ({ weeks }) => {
      const lifts = weeks.flatMap(week => week.lifts);
      const odd = lifts.find(({ facts }) => facts.movement === 'push_up' && facts.level > 1);
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: as much pull as push, within a half',
    // These conditions leave out plans that may lean to one side for a reason, such as a wish for
    // the chest, nothing to pull with, or a race.
    concerns: ({ who }) =>
      who.habit === 'diligent' && who.muscle !== 'chest' && canPushAndPull(who) && !isEnduranceAthlete(who),
    // All weeks go in as if they were one, so a week that leans to push may be made up for by
    // another.
    fault: ({ weeks }) => imbalanceOf({ lifts: weeks.flatMap(week => week.lifts) }),
  },
  {
    name: 'half a year: nobody begins with a weight who needs something to hold on to for a squat',
    is_strict: true,
    concerns: ({ who }) => who.tests === 'low',
    fault: ({ weeks }) => {
      // Only the first week is looked at. A band has no weight, so its tension is asked for, too.
      const odd = weeks[0]!.lifts.find(
        ({ facts, weight, tension }) => facts.movement === 'squat' && (weight > 0 || tension > 0),
      );
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: who is heavy and new to it walks or rides for two months before running',
    is_strict: true,
    concerns: ({ who }) => who.level === 'beginner' && massIndex(who) > 30,
    fault: ({ weeks }) => {
      // These are the weeks with index 0 to 7; from the ninth week on this rule allows runs. Runs
      // with walks in between count as runs here.
      const early = weeks.slice(0, 8).flatMap(({ cardio }) => cardio);
      const run = early.find(({ facts }) => facts.movement === 'run');
      return run && doseOf(run);
    },
  },
  {
    name: 'half a year: no more than 20 repetitions, nor holds of more than a minute',
    fault: life => {
      // An undefined duration gives NaN, and NaN > 60 is false, so only what has one is measured
      // against the minute.
      const odd = liftsOf(life).find(
        ({ reps, record }) => reps > 20 || Number(record.protocol['1']!.duration) > 60,
      );
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: no more sets a week than people recover from, in all and for each muscle',
    is_strict: true,
    fault: ({ account, weeks }) => {
      for (const [week, { workouts }] of weeks.entries()) {
        // What was skipped comes again on the next day.
        const lifts = workouts.filter(({ date }) => account.days[date]).flatMap(each => each.lifts);
        const all = sum(lifts.map(({ sets }) => sets));
        // The muscles come from the week's own lifts, and the limit holds for each by itself: 30
        // sets pass, 31 don't.
        const muscles = [...new Set(lifts.flatMap(({ facts }) => mainMuscles(facts)))];
        const most = muscles.find(muscle => setsFor(lifts, muscle) > 30);
        if (most || all > 115)
          return `week ${week + 1}: ${all} sets, ${most} ${most && setsFor(lifts, most)}`;
      }
      return undefined;
    },
  },
  {
    name: 'half a year: who lifts much has a lighter week now and then',
    // A single week of 25 sets or fewer takes a life out of this rule.
    concerns: ({ who, weeks }) =>
      who.habit === 'diligent' && weeks.every(({ lifts }) => sum(lifts.map(({ sets }) => sets)) > 25),
    fault: ({ weeks }) => {
      const sets = weeks.map(({ lifts }) => sum(lifts.map(each => each.sets)));
      // Each week is compared with the one just before, so the first can't be light. After 60 sets
      // 44 are light, and 45 aren't.
      const light = sets.filter((count, week) => week > 0 && count < 0.75 * sets[week - 1]!);
      // Lighter weeks are asked for only if some week goes beyond 60 sets; then there must be
      // three or more.
      return Math.max(...sets) > 60 && light.length < 3 ? `sets by week: ${sets.join(' ')}` : undefined;
    },
  },
  {
    name: 'half a year: weights grow in steps, never by leaps',
    // Who finds them very easy gets more each time at first.
    concerns: ({ who }) => who.habit !== 'at_ease',
    fault: life => {
      // The larger allowance counts: from 10 up to 12.5 by the fixed step, from 40 up to 45.2 by
      // the 13 percent. Without the fixed step small weights could hardly grow at all. Another
      // prescribed_mod calls for another weight, so such pairs aren't compared.
      const isLeap = ([before, after]: [Entry, Entry]) =>
        before.record.prescribed_mod === after.record.prescribed_mod &&
        after.weight > Math.max(before.weight * 1.13, before.weight + 2.5);
      return inWords(steps(liftsOf(life)).find(isLeap));
    },
  },
  {
    name: 'half a year: who does everything gets stronger',
    concerns: ({ who }) => who.habit === 'diligent' && who.days > 2 && who.goal !== 'flexibility',
    fault: life => {
      const heavy = ends(liftsOf(life).filter(({ weight, pattern }) => weight > 0 && pattern !== 'single'));
      const grown = heavy.filter(([first, last]) => effortOf(last) >= 1.05 * effortOf(first));
      // With ten pairs six must have grown by five percent. No pairs at all give 0 < 0, so there
      // is no fault. The text shows the first three pairs, whether they have grown or not.
      return grown.length < 0.6 * heavy.length ? heavy.slice(0, 3).map(inWords).join('; ') : undefined;
    },
  },
  {
    name: 'half a year: nobody is taken for stronger than half a year can make them',
    // Who finds each set very easy says so.
    concerns: ({ who }) => who.habit !== 'at_ease',
    fault: life => {
      const { who, weeks } = life;
      // The place among the keys serves as a number, so the levels must be written down from the
      // lowest to the highest.
      const level = Object.keys(levels).indexOf(who.level);
      const late = weeks.slice(-4).flatMap(({ lifts }) => lifts);
      // A start below 10 counts as 10, so 4 may become 30, and 20 may become 60.
      const leap = ends(liftsOf(life)).find(([first, last]) => last.weight > 3 * Math.max(10, first.weight));
      if (leap) return inWords(leap);
      const odd = late.find(entry => {
        // The measure is one level above the one at the beginning, with index 2 as the top. If
        // nothing is expected for an entry, it passes. An expected 40 allows up to 52.5.
        const most = expectedWeight(who, entry, Math.min(2, level + 1));
        return most && entry.weight > 1.25 * most + 2.5;
      });
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: legs lift more than arms',
    concerns: ({ who }) => who.place === 'gym' && who.muscle !== 'chest',
    fault: ({ weeks }) => {
      const late = weeks.slice(-4).flatMap(({ lifts }) => lifts);
      // filter makes a new array, so sorting in place leaves the weeks as they are. The heaviest
      // entry comes first, or undefined if there is none.
      const most = (name: string) =>
        late.filter(each => each.name === name).sort((a, b) => b.weight - a.weight)[0];
      const [squat, press] = [most('Barbell Squat'), most('Barbell Bench Press')];
      // The weight picks the entries, but their effort decides. Without one of the two lifts there
      // is nothing to compare.
      return squat && press && effortOf(press) > effortOf(squat)
        ? `${doseOf(squat)}, ${doseOf(press)}`
        : undefined;
    },
  },
  {
    name: 'half a year: without weights the exercises themselves become harder',
    // For the chest there is nothing harder than push-ups without a bench, nor is there much for who can't kneel.
    concerns: ({ who, weeks }) =>
      !who.spared.includes('knees') &&
      (who.muscle !== 'chest' || who.place === 'band_bench') &&
      who.habit === 'diligent' &&
      who.level !== 'most' &&
      who.tests !== 'high' &&
      weeks[0]!.lifts.some(({ facts }) => facts.movement === 'push_up'),
    fault: ({ weeks }) => {
      const pushes = weeks.flatMap(({ lifts }) => lifts.filter(({ facts }) => facts.movement === 'push_up'));
      // concerns makes sure that the first week has a push-up, so pushes[0] exists. One other name
      // among the last four is enough to pass.
      const [first, late] = [pushes[0]!.name, pushes.slice(-4)];
      return late.every(({ name }) => name === first) ? `${first} at the end, too` : undefined;
    },
  },
  {
    name: 'half a year: most of what has no weight still changes in the last three months',
    // Who holds nothing in their hands, or spares the hips or two joints, finds nothing harder.
    concerns: ({ who }) => who.habit === 'diligent' && !/wrists|elbows|hips|\+/.test(who.spared),
    fault: ({ weeks }) => {
      const late = weeks.slice(-13).flatMap(({ lifts }) => lifts);
      const doses = new Map<string, number[]>();
      for (const each of late.filter(
        ({ weight, tension, pattern }) => !weight && !tension && pattern !== 'power',
      ))
        doses.set(each.name, [...(doses.get(each.name) ?? []), effortOf(each)]);
      // What came five times or fewer is too seldom to tell.
      const frequent = [...doses].filter(([, efforts]) => efforts.length > 5);
      // A single distinct value means that the effort was the same each time.
      const still = frequent.filter(([, efforts]) => new Set(efforts).size === 1);
      // Three of five frequent exercises that stay the same are a fault, three of six aren't.
      return still.length > 2 && still.length > frequent.length / 2 ? still.join('; ') : undefined;
    },
  },
  {
    name: 'half a year: the big lifts still grow in the last two months',
    // Without weights who spares joints, or is strong already, may find nothing harder.
    concerns: ({ who }) =>
      who.habit === 'diligent' &&
      who.goal !== 'flexibility' &&
      (['gym', 'band_bench'].includes(who.place) || (who.spared === 'none' && who.tests !== 'high')),
    fault: ({ weeks }) => {
      const big = weeks
        .slice(-9)
        .flatMap(({ lifts }) => lifts.filter(each => big_lifts.includes(each.pattern)));
      const late = ends(big);
      // Sets count here, too, unlike in the rule on getting stronger: four sets instead of three
      // with the same effort have grown.
      const grown = late.filter(([first, last]) => last.sets * effortOf(last) > first.sets * effortOf(first));
      // A third is enough so late in the half year: of nine pairs three must have grown.
      return grown.length < late.length / 3 ? late.map(([, last]) => doseOf(last)).join(', ') : undefined;
    },
  },
  {
    name: 'half a year: nobody gets much faster within a month',
    is_strict: true,
    concerns: ({ who }) => who.habit !== 'interrupted',
    fault: ({ weeks }) => {
      // The distance of a short run is too rough to tell.
      const measured = weeks.map(({ cardio }) => cardio.filter(each => paceOf(each) && each.minutes >= 20));
      for (const [week, runs] of measured.entries()) {
        // Covers the week itself and the next four.
        const later = measured.slice(week, week + 5).flat();
        const leap = runs.flatMap(run => {
          // After a run at 6 km/h, one of the same name may have up to 7.2.
          const faster = later.find(each => each.name === run.name && paceOf(each) > 1.2 * paceOf(run));
          return faster ? [[run, faster]] : [];
        })[0];
        if (leap)
          return `week ${week + 1}: ${leap.map(each => `${each.name} ${(60 * paceOf(each)).toFixed(1)} km/h`).join(', ')}`;
      }
      return undefined;
    },
  },
  {
    name: 'half a year: runners get further, and go long once a week',
    concerns: ({ who }) =>
      isEnduranceAthlete(who) && who.habit === 'diligent' && who.minutes >= 30 && canDo(who, ['run']),
    fault: ({ weeks }) => {
      const longest = weeks.map(({ workouts }) =>
        Math.max(...workouts.map(({ cardio }) => minutesOf(cardio))),
      );
      // The shortest day stands for the usual one. In a week with a single workout it equals the
      // longest, and only the growing limit below can be met.
      const usual = weeks.map(({ workouts }) => Math.min(...workouts.map(({ cardio }) => minutesOf(cardio))));
      // A first walk of half an hour grows by a tenth a week.
      const short = longest.findIndex(
        (minutes, week) => minutes < Math.min(1.15 * usual[week]!, 29 * 1.1 ** week),
      );
      if (short >= 0) return `week ${short + 1}: ${usual[short]} to ${longest[short]} minutes`;
      const runs = weeks.flatMap(({ cardio }) => cardio.filter(each => paceOf(each) && each.minutes >= 15));
      for (const name of new Set(runs.map(each => each.name))) {
        const same = runs.filter(each => each.name === name);
        // The distance of a single run is too rough to tell.
        const [first, last] = [same.slice(0, 8), same.slice(-8)].map(some => sum(some.map(paceOf)));
        // From sixteen runs on the two groups of eight don't overlap and have the same size, so
        // their sums can stand for averages. A gain of two percent is enough.
        if (same.length >= 16 && last! < 1.02 * first!) return `${name} as fast as at first`;
      }
      return undefined;
    },
  },
  {
    name: 'half a year: who finds every set too much gets less, or something easier',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'overtaxed',
    fault: life => {
      // Two percent more are let through, so that a small difference in effort isn't taken for a
      // heavier dose.
      const heavier = ends(liftsOf(life)).find(([first, last]) => effortOf(last) > 1.02 * effortOf(first));
      return inWords(heavier);
    },
  },
  {
    name: "half a year: what was too much twice isn't planned as hard again within four weeks",
    is_strict: true,
    concerns: ({ who }) => who.habit === 'limited',
    fault: life => {
      // The failures so far by exercise, each with its day and its effort.
      const failed = new Map<string, { date: string; effort: number }[]>();
      for (const { date, lifts } of workoutsOf(life)) {
        for (const lift of lifts.filter(({ pattern }) => pattern !== 'power')) {
          const times = failed.get(lift.name) ?? [];
          // A failure counts if it is less than 28 days old and was no harder than what is planned
          // now. After failures at 100 and 90, a lift at 95 has one against it, and a lift at 100
          // has both.
          const isAgain = (time: { date: string; effort: number }) =>
            daysBetween(time.date, date) < 28 && effortOf(lift) >= time.effort;
          // This comes before today's result is recorded, or a lift would be held against itself.
          if (times.filter(isAgain).length > 1) return `${date}: ${doseOf(lift)}`;
          if (!failedOn(life.account.days[date]!, lift.record.ex_id)) continue;
          failed.set(lift.name, [...times, { date, effort: effortOf(lift) }]);
        }
      }
      return undefined;
    },
  },
  {
    name: 'half a year: what takes the place of a big lift that was too much is no heavier',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'overtaxed',
    fault: life => {
      const latest = new Map<string, Entry>();
      const known = new Set<string>();
      for (const each of liftsOf(life).filter(
        ({ pattern, weight }) => weight && big_lifts.includes(pattern),
      )) {
        const before = latest.get(each.facts.movement);
        // Must be asked before the name is added, or nothing would ever be new.
        const is_new = !known.has(each.name);
        known.add(each.name);
        // Dumbbells of 20 count as 40, so a barbell that follows them may have up to 54.5.
        if (before && is_new && inBothHands(each) > 1.3 * inBothHands(before) + 2.5)
          return inWords([before, each]);
        // Known exercises are remembered as well, so a new one is compared with the latest of its
        // movement, not with the first.
        latest.set(each.facts.movement, each);
      }
      return undefined;
    },
  },
  {
    name: 'half a year: who finds light weights too much gets no push-up instead, nor a barbell for a dumbbell',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'overtaxed',
    fault: life => {
      const lifts = liftsOf(life);
      // Each light exercise with the names that would be a step up from it.
      const instead = { 'Floor Press': /Push-Up/, 'Dumbbell Bicep Curl': /Barbell Curl/ };
      return Object.entries(instead).flatMap(([light, harder]) => {
        // The search begins after the light exercise first came with 2.5 or less; a harder one
        // before that is no fault.
        const at = lifts.findIndex(({ name, weight }) => name === light && weight <= 2.5);
        const odd = at < 0 ? undefined : lifts.slice(at + 1).find(({ name }) => harder.test(name));
        return odd ? [inWords([lifts[at]!, odd])] : [];
      })[0];
    },
  },
  {
    name: 'half a year: who finds every set too much still trains legs, arms and trunk each fortnight',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'overtaxed' && who.days > 2 && !isEnduranceAthlete(who),
    fault: ({ weeks }) => {
      const parts = [['squat', 'hinge'], ['push', 'pull'], ['core']];
      const partsOf = (some: Period[]) =>
        parts.filter(part => some.some(({ lifts }) => lifts.some(({ pattern }) => part.includes(pattern))));
      // The first fortnight sets the measure: a life that begins with two of the three parts has
      // to keep two.
      const first = partsOf(weeks.slice(0, 2));
      // The last week is left out as a start, since a fortnight cut down to one week would look
      // poorer than it is.
      const poor = weeks.findIndex(
        (_, week) => week < weeks.length - 1 && partsOf(weeks.slice(week, week + 2)).length < first.length,
      );
      return poor < 0 ? undefined : `week ${poor + 1}: ${weeks[poor]!.lifts.map(doseOf).join(', ')}`;
    },
  },
  {
    name: 'half a year: who has nothing to pull with trains the upper back each week',
    concerns: ({ who }) =>
      who.place === 'nothing' &&
      who.minutes >= 30 &&
      // Chosen cardio leaves one short day for lifts.
      (who.days > 2 || who.minutes > 30 || who.cardio === 'not_selected') &&
      // Who leaves out two workouts of five may have legs alone in a week.
      who.habit !== 'half' &&
      !who.spared.includes('shoulders') &&
      who.goal !== 'flexibility' &&
      !isEnduranceAthlete(who),
    fault: ({ weeks }) => {
      // A week without lifts is let through.
      const poor = weeks.findIndex(
        ({ lifts }) => lifts.length > 0 && !lifts.some(({ facts }) => facts.movement === 'prone_raise'),
      );
      return poor < 0 ? undefined : `week ${poor + 1}: ${weeks[poor]!.lifts.map(doseOf).join(', ')}`;
    },
  },
  {
    name: 'half a year: nobody does a barbell deadlift more than ten times',
    is_strict: true,
    fault: life => {
      const odd = liftsOf(life).find(({ name, reps }) => heavy_only.includes(name) && reps > 10);
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: who finds every set too much lifts for a shorter time',
    is_strict: true,
    // Cardio on each day leaves few lifts from the beginning.
    concerns: ({ who }) =>
      who.habit === 'overtaxed' &&
      who.minutes >= 30 &&
      who.week !== 'daily_intervals' &&
      !isEnduranceAthlete(who),
    fault: ({ weeks }) => {
      // The first week is compared with the thirteenth. From 100 minutes 90 are fine, and 91 are a
      // fault.
      const minutes = [weeks[0]!, weeks[12]!].map(({ lifts }) => Math.round(minutesOf(lifts)));
      return minutes[1]! > 0.9 * minutes[0]! ? `${minutes.join(', then ')} minutes a week` : undefined;
    },
  },
  {
    name: 'half a year: a beginner who finds every set too much gets no big lift with a barbell',
    is_strict: true,
    concerns: ({ who }) => who.habit === 'overtaxed' && who.level === 'beginner',
    fault: ({ weeks }) => {
      // The name has to begin with the word, and lifts with the pattern 'single' remain allowed.
      const odd = weeks
        .flatMap(({ lifts }) => lifts)
        .find(({ name, pattern }) => name.startsWith('Barbell') && pattern !== 'single');
      return odd && doseOf(odd);
    },
  },
  {
    name: 'half a year: who spares the knees trains the hips twice a week',
    // Who spares another joint besides the knees isn't meant, as the whole text is compared.
    concerns: ({ who }) =>
      who.spared === 'knees' &&
      who.days >= 3 &&
      who.minutes >= 30 &&
      who.habit === 'diligent' &&
      !isEnduranceAthlete(who) &&
      who.goal !== 'flexibility' &&
      who.cardio !== 'HIIT',
    fault: ({ weeks }) => {
      // Workouts are counted, not entries, so two such lifts on one day count once.
      const few = weeks.findIndex(
        ({ workouts }) =>
          workouts.filter(({ lifts }) => lifts.some(each => each.pattern === 'hinge')).length < 2,
      );
      return few < 0 ? undefined : `week ${few + 1}: ${weeks[few]!.lifts.map(doseOf).join(', ')}`;
    },
  },
  {
    name: 'half a year: whoever does half of it gets further, too',
    concerns: ({ who }) => who.habit === 'half' && who.goal !== 'flexibility',
    fault: life => {
      const counts = new Map<string, number>();
      const lifts = liftsOf(life).filter(({ pattern }) => pattern !== 'power');
      for (const { name } of lifts) counts.set(name, (counts.get(name) ?? 0) + 1);
      // Names are counted alone, while ends also parts them by prescribed_mod, so one exercise may
      // give two pairs.
      const pairs = ends(lifts.filter(({ name }) => counts.get(name)! > 15));
      const grown = pairs.filter(([first, last]) => effortOf(last) > 1.04 * effortOf(first));
      // Half of the pairs with a gain of four percent are enough here, less than is asked of the
      // diligent.
      return grown.length < 0.5 * pairs.length ? inWords(pairs[0]) : undefined;
    },
  },
];
