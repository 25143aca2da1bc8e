/*
 * Builds accounts from a comma-separated line of answers, plans days or weeks for them and checks
 * which exercises and muscles come out. Preferences, exclusions, sore muscles or scheduled muscles
 * are changed on the account before the planning that should heed them. Some tests only read
 * plans, so that nothing counts as done; others go through liftedInWeek or finish, where a day is
 * planned from what the days before it have left behind. Muscles are compared through liftedBy,
 * which gives an empty list for anything but strength, so an empty day means a day without lifts.
 */
import { expect, test } from 'vitest';
import { addDays } from '../dates';
import { exerciseCalled } from '../exercises';
import { joints, weekdays } from '../preferences';
import { easyDay, trainingDays } from '../schedule';
import { readyAccount, setPreference } from '../world';
import { Choice } from './choice';
import { planDay, planWeek } from './plan';
import { accountOf, personCalled } from './rules/people';
import { finish, first_monday, workoutOn } from './rules/plans';
import { liftedBy } from './wanted';

test.each(['trapezius', 'deltoids'] as const)(
  'a user who chooses the %s does not do the same twice a day',
  muscle => {
    const monday = '2026-01-05';
    const account = readyAccount(100003, new Date(monday));
    setPreference(account, muscle, { text: '1', category: 'muscles' });
    for (const day of ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun'] as const)
      setPreference(account, day, { detail: '30' });
    const lifts = planWeek({ ...account, today: monday }, monday).map(({ facts }) => facts.ex_name);
    // Shifting by one pairs each lift with the one before it: of A, B, C come "A, B" and "B, C".
    // The week is one flat list, so the last lift of a day is also paired with the first of the
    // next.
    const pairs = lifts.slice(1).map((name, at) => `${lifts[at]}, ${name}`);
    // Without this the check of the pairs would also pass for a plan that ignores the chosen
    // muscle.
    expect(lifts.join()).toMatch(/Shrug|Lateral Raise/);
    expect(pairs.filter(pair => /Shrug, .*Shrug|Face Pull, .*Reverse Fly/.test(pair))).toEqual([]);
  },
);

// After the place and the spared joint, the other three names of a row are gathered into expected.
// They may come in any order and among other lifts.
test.each([
  ['gym', 'wrists', 'Leg Press', 'Machine Chest Press', 'Wide-Grip Lat Pulldown'],
  ['gym', 'elbows', 'Barbell Squat', 'Straight-Arm Pulldown', 'Dumbbell Lateral Raise'],
  ['gym', 'hips', 'Partial Squat', 'Leg Extension', 'Barbell Bench Press'],
  ['dumbbells', 'wrists', 'Dumbbell Squat', 'One-Arm Dumbbell Row', 'Dumbbell Bicep Curl'],
  ['dumbbells', 'elbows', 'Dumbbell Squat', 'Bent-Over Dumbbell Reverse Fly', 'Dumbbell Lateral Raise'],
  ['nothing', 'hips', 'Partial Squat', 'One-Leg Calf Raise', 'Push-Up'],
])('%s: who spares the %s still trains legs and upper body', (place, spared, ...expected) => {
  const monday = '2026-01-05';
  const account = accountOf(personCalled(`bulk,${place},some,m25,3,60,${spared}`), monday);
  const lifts = planWeek({ ...account, today: monday }, monday).map(({ facts }) => facts.ex_name);
  expect(lifts).toEqual(expect.arrayContaining(expected));
});

/** The muscles that each training day of the first week lifts for, all of it done before the next is planned. */
function liftedInWeek(answers: string, spared: string, excluded: string[] = []): string[][] {
  const account = accountOf(personCalled(answers), first_monday);
  // The joints are found as parts of the text, so "hips+knees" spares two of them and "none"
  // spares nothing.
  for (const joint of joints) if (spared.includes(joint)) setPreference(account, joint, { text: '1' });
  account.exclusions.push(...excluded.map(name => exerciseCalled(name).ex_id));
  return trainingDays(account).map(day => {
    // The day has to be today before its workout is made, and finished before the next one, since
    // soreness, turns and volume depend on what was done.
    account.today = addDays(first_monday, weekdays.indexOf(day));
    const workout = workoutOn(account, account.today);
    finish(account, workout);
    return workout.main.flatMap(({ facts }) => liftedBy(facts));
  });
}

// Each row is a list of arguments, hence the extra brackets: the first run excludes nothing, the
// second one exercise.
test.each([[[]], [['Wall Push-Up']]])(
  'up to three spared joints leave something to train strength with on each day, without any equipment, nor %s',
  excluded => {
    // Triples with repeats also cover single joints and pairs. Without repeats and in sorted
    // order, "knees, hips, knees" and "hips, knees, hips" both become "hips+knees", so that the
    // set keeps one of them.
    const some = joints.flatMap(one => joints.flatMap(two => joints.map(three => [one, two, three])));
    const all = new Set(some.map(each => [...new Set(each)].sort().join('+')));
    // What is collected are the combinations themselves, so a failure names the joints that leave
    // a day without lifts.
    const idle = [3, 5].flatMap(days =>
      [...all].filter(spared =>
        liftedInWeek(`bulk,nothing,some,m25,${days},45`, spared, excluded).some(day => day.length === 0),
      ),
    );
    expect(idle).toEqual([]);
  },
);

test.each([
  ['gym', 'hips+knees'],
  ['gym', 'hips+knees+elbows'],
])('%s: who spares %s trains more than calves and core on each day', (place, spared) => {
  const days = liftedInWeek(`bulk,${place},some,m25,5,60`, spared);
  // Calves, shins and core are what remains easily, so a day must have some muscle besides them to
  // count.
  const others = days.map(day => day.filter(muscle => !['calves', 'shins', 'core'].includes(muscle)));
  expect(others.filter(day => day.length === 0)).toEqual([]);
});

test('whoever can train little but the core does so on each day', () => {
  const days = liftedInWeek('bulk,gym,some,m25,6,45', 'shoulders+elbows+hips+knees+ankles');
  // Comparing whole lists shows in a failure which day of the week is empty.
  expect(days.map(day => day.length > 0)).toEqual(days.map(() => true));
});

// The first column fills two answers at once, the place and the experience.
test.each([
  ['nothing,some', 'knees', ['Glute Bridge']],
  ['gym,some', 'hips', ['Partial Squat']],
  ['nothing,most', 'none', ['Partial Squat', 'Bodyweight Squat', 'Glute Bridge']],
])('%s: who spares %s and never wants %s has other exercises for the legs', (has, spared, excluded) => {
  const days = liftedInWeek(`bulk,${has},m25,5,60`, spared, excluded);
  const legs = days.map(day => day.some(muscle => ['quadriceps', 'hamstrings', 'glutes'].includes(muscle)));
  // With five days in a week two kinds of session alternate, so the legs have the first, third and
  // fifth day. An exclusion must neither empty one of these nor push leg work into the days
  // between.
  expect(legs).toEqual([true, false, true, false, true]);
});

// The kind is looked for within names: without "Crunch" there is still "Reverse Crunch", and
// without both no name has the word any more.
test.each([
  [['Crunch'], 'Crunch', true],
  [['Crunch', 'Reverse Crunch'], 'Crunch', false],
  [['Push-Up', 'Wall Push-Up'], 'Push-Up', true],
])('who never wants %j has another %s: %s', (excluded, kind, expected) => {
  const account = accountOf(personCalled('bulk,nothing,some,w30,3,60'), first_monday);
  account.exclusions.push(...excluded.map(name => exerciseCalled(name).ex_id));
  const lifts = new Choice(account, first_monday).free('strength');
  expect(lifts.some(({ ex_name }) => ex_name.includes(kind))).toBe(expected);
});

test('at home, too, who spares the hips has something to pull: with dumbbells it takes a bench', () => {
  const account = accountOf(personCalled('bulk,dumbbells,beginner,w58,3,60,hips'), first_monday);
  account.equipment.push(17);
  // Only the first day is planned, so the pull has to be in that session and not just somewhere in
  // the week.
  const lifts = planDay(account, first_monday).flatMap(({ facts }) => liftedBy(facts));
  expect(lifts).toContain('latissimus_dorsi');
});

// volumeOfDay divides a muscle's share of the week by the days it works on. With 80 sets a week,
// 0.23 of them are 18.4: on three of six days that is 6 sets each time, on all six only 3. So
// training the biceps more often must not add up to more sets.
test('muscles that work on each day share out the sets of the week', () => {
  const setsOf = (spared: string) => {
    const account = accountOf(personCalled('bulk,gym,some,m25,6,60'), first_monday);
    for (const joint of joints) if (spared.includes(joint)) setPreference(account, joint, { text: '1' });
    const curls = planWeek(account, first_monday).filter(({ facts }) => liftedBy(facts).includes('biceps'));
    return curls.reduce((total, { sets }) => total + sets.length, 0);
  };
  expect(setsOf('shoulders+hips+knees+ankles')).toBeLessThanOrEqual(setsOf('hips+knees'));
});

test('who has sore legs may still go for a walk', () => {
  const account = accountOf(personCalled('lean,nothing,some,w58,3,60'), first_monday);
  account.days[first_monday] = { sore_muscles: ['quadriceps', 'calves'] };
  const cardio = new Choice(account, first_monday).free('cardio').map(({ movement }) => movement);
  // Both checks are needed: the first alone would pass if soreness were ignored, the second alone
  // if no cardio were left.
  expect(cardio).toContain('walk');
  expect(cardio).not.toContain('run');
});

test('where sore muscles leave nothing of a session, no muscle of the day before takes its place', () => {
  const account = accountOf(personCalled('bulk,dumbbells,some,m25,5,60'), first_monday);
  const sore_muscles = ['core', 'lower_back', 'glutes', 'quadriceps', 'hamstrings', 'calves'];
  const [, tuesday, wednesday] = [0, 1, 2].map(days => {
    account.today = addDays(first_monday, days);
    // The soreness must be on the day before its workout is planned, or it would come too late to
    // matter.
    if (days === 2) account.days[account.today] = { sore_muscles };
    const workout = workoutOn(account, account.today);
    finish(account, workout);
    return workout.main.flatMap(({ facts }) => liftedBy(facts));
  });
  // An empty Wednesday would share nothing with Tuesday either, so this must be ruled out first.
  expect(wednesday).not.toEqual([]);
  expect(wednesday!.filter(muscle => tuesday!.includes(muscle))).toEqual([]);
});

test('where spared joints leave no cardio, lifts on days in a row are for other muscles', () => {
  const monday = '2026-01-05';
  const account = accountOf(personCalled('healthy,nothing,some,m25,5,30,elbows'), monday);
  setPreference(account, 'ankles', { text: '1' });
  // Nothing is finished in between, so the plans themselves must keep neighbouring days apart.
  const days = [0, 1, 2, 3, 4].map(day => planDay(account, addDays(monday, day)));
  // Only the first main muscle of a lift counts here; one that merely helps may come again on the
  // next day.
  const muscles = days.map(day => day.flatMap(({ facts }) => liftedBy(facts).slice(0, 1)));
  expect(muscles.every(each => each.length > 0)).toBe(true);
  // After the shift, the index at points to the day before. Monday and Wednesday may be alike,
  // since only neighbours are compared.
  const again = muscles.slice(1).flatMap((each, at) => each.filter(muscle => muscles[at]!.includes(muscle)));
  expect(again).toEqual([]);
});

// Thursday is the easy day as long as the chosen cardio falls elsewhere; when it is chosen itself,
// Wednesday takes over.
test.each([
  ['mon', 'thu'],
  ['thu', 'wed'],
] as const)('who trains on all days, with cardio chosen for %s, has the easy day on %s', (chosen, easy) => {
  const monday = '2026-01-05';
  const account = accountOf(personCalled('bulk,gym,some,m25,7,60'), monday);
  setPreference(account, `cardio_day_${chosen}`, { text: 'steady_state' });
  const date = addDays(monday, weekdays.indexOf(chosen));
  expect(planDay(account, date).map(({ facts }) => facts.kind)).toContain('cardio');
  expect(easyDay(account)).toBe(easy);
});

test.each([
  ['is easy', 'bulk,gym,some,m25,7,60', 'thu'],
  ['has only cardio', 'healthy,gym,some,m25,3,30', 'wed'],
] as const)(
  'a muscle is trained on the weekday that it is chosen for, also on one that else %s',
  (_, who, day) => {
    const account = accountOf(personCalled(who), first_monday);
    const at = weekdays.indexOf(day);
    // A function, since the same day is planned twice: before the muscle is scheduled and after
    // it.
    const trained = () => planDay(account, addDays(first_monday, at)).flatMap(({ facts }) => liftedBy(facts));
    // The day must be without lifts at first, or finding the chest later would prove nothing.
    expect(trained()).toEqual([]);
    // The schedule counts weekdays from 1 and the list from 0, so Thursday, at 3, becomes 4.
    account.muscles_schedule.push({ type: 'chest', day_of_week: at + 1 });
    expect(trained()).toContain('chest');
  },
);

test('who loses weight in half an hour a day has cardio, also with muscles chosen for all days', () => {
  const account = accountOf(personCalled('lean,gym,some,w30,3,30'), first_monday);
  // These are the same days as the offsets 0, 2 and 4 below. Scheduled muscles come first in the
  // places of a day, so they could fill the half hour.
  for (const day_of_week of [1, 3, 5]) account.muscles_schedule.push({ type: 'chest', day_of_week });
  const week = [0, 2, 4].flatMap(day => planDay(account, addDays(first_monday, day)));
  expect(week.map(({ facts }) => facts.kind)).toContain('cardio');
});
