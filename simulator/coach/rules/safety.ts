/*
 * Holds a fortnight against what a person has, can bear and has shown they can do. Each fault
 * picks the offending exercises with the help of the abilities and returns their names, or
 * undefined if there are none. Equipment and joints are checked on all exercises, the level on
 * lifts alone, so an easy warm-up never counts as too easy. Where a rule is strict, a single
 * broken plan is too many.
 */
import { canDo, isBelowTests, isBeyondTests, isEquipped, isKnown, isSpared } from './abilities';
import { bodies, hasStrongArms } from './people';
import { namesOf, type Rule } from './rule';

/** Half of a movement, or with help: for who can't do the whole yet. */
const simplified = [
  'Kneeling Push-Up',
  'Kneeling Incline Push-Up',
  'Incline Push-Up on a Bar',
  'Incline Push-Up',
  'Assisted Pull-Up',
  'Assisted Dip',
  'Assisted Squat',
  'Partial Squat',
  'Bodyweight Row',
  'Frog Pump',
];
/** Tricks that take months to learn, and what nobody does without being told why. */
const by_wish_alone = ['planche', 'handstand_press', 'neck_hold', 'muscle_up'];

export const safety_rules: Rule[] = [
  {
    name: 'equipment: all that is needed is there; a partner never is',
    is_strict: true,
    fault: ({ who, all }) => {
      const impossible = all.filter(({ facts }) => !isEquipped(who, facts));
      return impossible.length > 0 ? namesOf(impossible) : undefined;
    },
  },
  {
    name: 'spared: no exercise loads a joint that is to be spared, warm-up and stretches included',
    is_strict: true,
    fault: ({ who, all }) => {
      const painful = all.filter(({ facts }) => isSpared(who, facts));
      return painful.length > 0 ? namesOf(painful) : undefined;
    },
  },
  {
    name: 'balance: on three days a week or more from seventy on, and for a hip that is to be spared, however short they are',
    is_strict: true,
    concerns: ({ who }) =>
      (bodies[who.body].age >= 70 || who.spared === 'hips') && canDo(who, ['heel_toe_walk']),
    // The poorer of the two weeks decides. Someone with four days needs the walk on three of them
    // in each week, so 3 and 2 is a fault; someone with two days needs it on both.
    fault: ({ who, weeks }) => {
      const days = weeks.map(
        ({ workouts }) =>
          workouts.filter(({ all }) => all.some(({ facts }) => facts.movement === 'heel_toe_walk')).length,
      );
      return Math.min(...days) < Math.min(3, who.days) ? `on ${days.join(' and ')} days` : undefined;
    },
  },
  {
    name: 'level: nothing asks for more than experience or a test has shown',
    fault: ({ who, lifts }) => {
      // Either is enough for a fault: an exercise that is not known yet, or one that is beyond the
      // tests.
      const hard = lifts.filter(({ facts }) => !isKnown(who, facts) || isBeyondTests(who, facts));
      return hard.length > 0 ? namesOf(hard) : undefined;
    },
  },
  {
    name: 'level: nothing is far easier than what a test has shown',
    concerns: ({ who }) => who.tests === 'high',
    fault: ({ who, lifts }) => lifts.find(({ facts }) => isBelowTests(who, facts))?.name,
  },
  {
    name: 'level: experienced people get whole exercises',
    concerns: ({ who }) =>
      who.level === 'most' && (who.tests === 'high' || (who.tests === 'untested' && hasStrongArms(who))),
    fault: ({ who, lifts }) => {
      // Whose toes aren't to carry them kneels, and a test shows who can pull up all of their weight. Hips go half way down.
      const fine = [
        /ankles/.test(who.spared) && 'push_up',
        /hips/.test(who.spared) && 'squat',
        who.tests === 'untested' && 'pull_up',
      ];
      // An excuse that doesn't apply leaves false or undefined-like nothing in the list, which no
      // movement equals.
      return lifts.find(({ name, facts }) => simplified.includes(name) && !fine.includes(facts.movement))
        ?.name;
    },
  },
  {
    name: 'level: nobody pushes up the whole body untested who is old, heavy, or a woman past fifty',
    is_strict: true,
    concerns: ({ who }) => who.tests === 'untested' && !hasStrongArms(who),
    // The workout of the sign-up day is no part of the weeks, so it is added here. Push-ups of
    // level 1 pass; the second week is not looked at.
    fault: ({ first, weeks: [week] }) =>
      [...first.lifts, ...week.lifts].find(({ facts }) => facts.movement === 'push_up' && facts.level > 1)
        ?.name,
  },
  {
    name: 'taste: no frog stand, handstand or neck hold that nobody has asked for',
    fault: ({ lifts }) => lifts.find(({ facts }) => by_wish_alone.includes(facts.movement))?.name,
  },
];
