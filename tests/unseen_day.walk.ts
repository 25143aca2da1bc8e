/*
 * Plays a new user's first day through the app, from the first question to the log-out, finding
 * things by role and name. Two tables hold the steps, and `take` works through them in order
 * against a `HeardPage`. Between the tables the workout on the simulator is replaced by a short
 * one, which needs the account that the first table makes and gives the second its exact sets. The
 * whole runs twice, once for each way of using the page.
 */
import { addDays, formatYmd, parseYmd } from '../src/platform/dates';
import { HeardPage } from './heard_page';
import { type App, walk } from './walk';

/** What is pressed, and what is heard of it; or what is typed into a field. Headings and sentences are only come to. */
type Step = readonly [role: string, name: string, heard?: string, typed?: 'typed'];

/**
 * Taken once, so that the day the workout is stored under and the day names that the steps expect
 * agree.
 */
const today = formatYmd(new Date());
/**
 * Gives a day as the app is expected to say it, such as "Tuesday, March 5", without a year.
 */
const inWords = (day: string) =>
  new Intl.DateTimeFormat('en', { weekday: 'long', month: 'long', day: 'numeric' }).format(parseYmd(day));

const sign_up: readonly Step[] = [
  ['button', 'Get started', 'Where do you exercise?'],
  ['button', 'Gym', 'Your Projected Regimen'],
  ['button', 'Next', "What's your gender?"],
  ['button', 'Female', 'chosen'],
  ['button', 'Next', 'What is your primary goal?'],
  ['option', 'Increase strength', 'chosen'],
  ['button', 'Next', 'Tell us a bit about yourself'],
  ['textbox', 'ft', '5', 'typed'],
  ['textbox', 'in', '6', 'typed'],
  ['textbox', 'Age', '30', 'typed'],
  ['textbox', 'Weight', '130', 'typed'],
  ['button', 'Next', 'How hard would you like to train?'],
  ['button', 'Intense', 'chosen'],
  ['button', 'Next', 'How much have you exercised in the past?'],
  ['button', '2 of 5', 'chosen'],
  ['button', 'Next', 'How do you want to manage your schedule?'],
  ['button', 'Plan it all for me', 'chosen'],
  ['button', 'Next', 'Sign up for your plan'],
  ['textbox', 'Full Name', 'Ann Miller', 'typed'],
  ['textbox', 'Email', 'ann@example.org', 'typed'],
  ['textbox', 'Password', 'long enough', 'typed'],
  ['button', 'Finish', 'Hi Ann,'],
];

/**
 * The workout rows depend on `shortenWorkout`: two squat sets of 10 at a stored weight of 45,
 * heard as 2×45 lb, then one row set of 8 at 65. A change there needs the same change here. The
 * step to the next day is taken back before the workout is opened, as only today holds these sets.
 */
const first_day: readonly Step[] = [
  ['button', 'Next', 'First, a few fitness tests.'],
  ['button', 'Next', 'We keep calibrating as you train.'],
  ['button', 'Next', 'reminder for when you have a workout?'],
  ['button', 'Maybe later', 'Do you have a couple of minutes'],
  ['button', 'Skip', 'Remind me later'],
  ['button', 'No'],
  ['button', '+1 Day', inWords(addDays(today, 1))],
  ['button', '−1 Day', inWords(today)],
  ['button', '2 sets, 10 reps × 2×45 lb', 'Squat'],
  ['button', 'Set 1 of 2', 'Rest for 30 seconds'],
  ['button', 'Maxed Out', 'Reducing Weight'],
  ['button', 'Skip', 'Set 2 of 2'],
  ['button', 'Set 2 of 2', 'Rest for 30 seconds'],
  ['button', 'Skip', 'Row, Set 1 of 1, 8 reps × 65 lb'],
  ['button', 'Set 1 of 1', 'Rest for 30 seconds'],
  ['button', 'Skip', 'Workout Completed!'],

  ['button', 'Eat', 'Authorize Google Fit'],
  ['button', 'No'],
  ['button', 'Add a Food', 'Find a Food'],
  ['searchbox', 'Search', 'banana', 'typed'],
  ['button', 'Bananas, raw', 'Bananas, raw'],
  ['button', '5', '5'],
  ['button', 'Add', 'Added: Bananas, raw'],

  ['button', 'Tailoring', 'Tailoring'],
  ['button', 'Goals', 'Goals'],
  ['option', 'Get fitter', 'Goal - Be Healthy'],
  ['button', 'back', 'Goals'],
  ['button', 'App Preferences', 'App Preferences'],
  ['checkbox', 'Enable Rest Timer', 'off'],

  ['button', 'Insights', 'insights'],
  ['button', 'Workout History', 'chosen'],
  ['heading', 'My Workout History'],
  ['StaticText', 'Highest: '],

  ['button', 'Tailoring', 'App Preferences'],
  ['button', 'back', 'App Preferences'],
  ['button', 'My Account', 'My Account'],
  ['button', 'Log Out', 'Are you sure'],
  ['button', 'Yes'],
  ['heading', 'Hi there!'],
];

/**
 * Each step is awaited before the next, since it starts from the screen that the last one left.
 * The first that fails ends the walk.
 */
async function take(user: HeardPage, steps: readonly Step[]): Promise<void> {
  for (const [role, name, heard, typed] of steps) {
    if (role === 'heading' || role === 'StaticText') await user.find(role, name);
    else if (typed) await user.type(role, name, heard!);
    else await user.press(role, name);
    // After typing, this is the typed text itself, so the field has to say it back. Rows without a
    // third entry go on at once.
    if (heard) await user.hear(heard);
  }
}

/** Gives the account that was made last two sets of one exercise for today, and one of another. */
async function shortenWorkout({ simulator }: App): Promise<void> {
  const set = { recorded: '0', reps: '10', weight: '45' };
  // The row copies all but order, id and name from this, so both exercises rest for the 30 seconds
  // that the steps listen for.
  const squat = { ex_ord: 1, ex_id: 2, ex_name: 'Squat', protocol_type: 'set_rep', rest: 30 } as const;
  const row = { ...squat, ex_ord: 2, ex_id: 3, ex_name: 'Row' };
  const exercises = [
    { ...squat, protocol: { 1: set, 2: set } },
    { ...row, protocol: { 1: { ...set, reps: '8', weight: '65' } } },
  ];
  // The new account is the last in the list, so the sign-up must be through by now.
  const { user_id } = (await simulator.state()).accounts.at(-1)!;
  await simulator.patch({ accounts: [{ user_id, days: { [today]: { exercises } } }] });
}

// Each way is a walk of its own, and the simulator is reset before each, so the same email can
// sign up both times.
for (const way of ['ear', 'keys'] as const) {
  walk(`from the first question to the log-out by ${way} alone`, { timeout: 120_000 }, async ({ app }) => {
    const user = await HeardPage.of(await app.open(), way);
    await take(user, sign_up);
    await shortenWorkout(app);
    await take(user, first_day);
  });
}
