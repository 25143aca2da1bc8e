/*
 * Answers the requests by which a user registers, signs in, changes settings or deletes the
 * account, on the data of the simulated world. Before registration the answers belong to a
 * visitor; registering moves them into a new account, and signing in links the visitor to an
 * account by its user_id. What the user is to read goes back as a Sentence, while a request that
 * can't be carried out throws a Refusal with a status. A change of units also converts the weights
 * that are stored already.
 */
import type { AccountData, SettingName } from '../protocol';
import { type CallOf, type Endpoints, Refusal, Sentence, takeOver } from './call';
import { findExercise } from './exercises';
import { tests_of_weight } from './fitness_tests';
import { convertSet } from './formats';
import {
  type Account,
  hashPassword,
  isMetric,
  newAccount,
  nextUserId,
  type Person,
  passwordMatches,
  preference,
  setPreference,
  timeWhereTheyAre,
  type Visitor,
  type World,
} from './world';

const email_taken = "<span class='email_unavailable'>This e-mail address already has an account.</span>";

/** Signing up and in, the core user data, settings and deletion. */
export const account_endpoints = {
  // With a named source one field is checked, otherwise the whole form. There the first error
  // wins: an empty name and a short password together give just the message about the name.
  stringtest_registration_validation: call => {
    const contents = call.text('validation_contents');
    const source = call.text('validation_source');
    if (source === 'form_user_name') return verdict(nameError(contents));
    if (source === 'form_email') return verdict(emailError(call.world, contents));
    return verdict(
      nameError(call.text('username_contents')) ||
        emailError(call.world, call.text('email_contents')) ||
        passwordError(call.text('password_contents')),
    );
  },
  registration_simplified_test2: register,
  stringtest_login: login,
  check_if_account_exists: call => (findByEmail(call.world, call.text('email')) ? 'yes' : 'no'),
  email_exists: call =>
    findByEmail(call.world, call.text('validation_contents')) ? 'email_unavailable' : 'validated',
  forgot_password: () => '',
  check_core_user_data: call => {
    // Ties the cookie's visitor to the user of this request, as signing in does.
    if (call.hasCookie) call.visitor.user_id = call.userId;
    return [coreUserData(call.account)];
  },
  save_core_user_data_once: () => '',
  notification_deviceid_save: () => '',
  workouts_pull_frequently_added_user_specific: call => frequentlyAdded(call.account),
  account_settings_update: saveSetting,
  account_settings_update_nonauth: saveSetting,
  log_out: call => {
    // Signing out cuts the link to the account. The visitor and the account both stay.
    if (call.hasCookie) delete call.visitor.user_id;
    return '';
  },
  delete_account: call => {
    const { world, userId } = call;
    if (!userId) throw new Refusal(403, 'Nobody is signed in.');
    world.accounts = world.accounts.filter(account => account.user_id !== userId);
    // The id is noted once, however often the deletion is sent: the second time the filter above
    // finds nothing and the list stays as it is.
    if (!world.deleted_accounts.includes(userId)) world.deleted_accounts.push(userId);
    return '';
  },
  feedback_mailer: () => '',
} satisfies Partial<Endpoints>;

/**
 * The checks below return an empty string where nothing is wrong, which is what lets them be
 * chained with ||.
 */
function verdict(error: string): 'validated' | Sentence {
  return error ? new Sentence(error) : 'validated';
}

function nameError(name: string): string {
  return name.trim() ? '' : 'Please enter your name.';
}

function emailError(world: World, email: string): string {
  // Asks for something around the @ and a dot after it, so 'kim@example' fails. The form is
  // checked before the search for an account.
  if (!/^\S+@\S+\.\S+$/.test(email.trim())) return 'Please enter a valid e-mail address.';
  return findByEmail(world, email) ? email_taken : '';
}

function passwordError(password: string): string {
  // Spaces count, as nothing is trimmed: five characters are refused, six pass.
  return password.length < 6 ? 'Please choose a password of 6 characters or more.' : '';
}

function findByEmail(world: World, email: string): Account | undefined {
  const wanted = email.trim().toLowerCase();
  return world.accounts.find(account => account.email.toLowerCase() === wanted);
}

function register(call: CallOf<'registration_simplified_test2'>): { user_id: number } {
  const { world } = call;
  const email = call.text('Email').trim();
  const password = call.text('Password');
  const existing = findByEmail(world, email);
  // Sent again after a lost reply, it is the same registration.
  if (existing && passwordMatches(password, existing.password_hash)) return { user_id: existing.user_id };
  if (existing) throw new Refusal(409, 'This e-mail address already has an account.');

  const visitor = registeringVisitor(call);
  const account = newAccount(nextUserId(world), call.now);
  // This has to precede the rest: the weight is read from the answers taken over, and the units of
  // the form must replace those of the visitor.
  takeOver(account, visitor);
  // The user's day may differ from the server's. It also becomes the date of the first weight
  // below.
  account.sign_up_date = timeWhereTheyAre(call.now, visitor);
  account.email = email;
  account.password_hash = hashPassword(password);
  account.login_source = call.text('login_source');
  account.user_name = call.text('user_name');
  // 'en-us' gives 'us', and a locale without a region gives an empty country.
  account.country = call.text('locale').split('-')[1]?.toLowerCase() ?? '';
  account.pre_auth_identifier = call.text('pre_auth_identifier') || visitor.pre_auth_identifier;
  account.ab_test_type = visitor.ab_test_type;
  // An answer that is missing or no number becomes 0 or NaN. Neither is above 0, so no weight is
  // entered.
  const weight = Number(preference(account, 'weight'));
  if (weight > 0) account.weights = { [account.sign_up_date.slice(0, 10)]: weight };
  // The units are kept twice, as a setting that the core user data return and as a preference, and
  // both must agree. Nothing is converted here: a weight of 165 stays 165.
  const units = call.text('system_of_measurement');
  if (units) {
    account.account_settings.system_of_measurement = units;
    setPreference(account, 'measurement_system', { text: units });
  }
  // The account joins the list once it is complete, so an error further up leaves no half-filled
  // one there.
  world.accounts.push(account);
  // The visitor of this request is signed in, even if the answers came from another one.
  call.visitor.user_id = account.user_id;
  return { user_id: account.user_id };
}

/** The cookie's visitor, or the one that answered under the same identifier before the cookie was lost. */
function registeringVisitor(call: CallOf<'registration_simplified_test2'>): Visitor {
  const own = call.visitor;
  if (hasAnswered(own)) return own;
  const identifier = call.text('pre_auth_identifier');
  // An empty identifier must match nobody, or the answers of any visitor without one would be
  // taken. If none is found, the own visitor serves, though it has no answers.
  return call.world.visitors.find(each => identifier && each.pre_auth_identifier === identifier) ?? own;
}

/**
 * One answer of any kind is enough. An identifier alone doesn't count, so such a visitor gives way
 * to one with answers.
 */
function hasAnswered(visitor: Visitor): boolean {
  const { preferences, equipment, muscles_schedule, exclusions, account_settings } = visitor;
  return [preferences, equipment, muscles_schedule, exclusions, Object.keys(account_settings)].some(
    answers => answers.length > 0,
  );
}

function login(call: CallOf<'stringtest_login'>): string | Sentence {
  const account = findByEmail(call.world, call.text('login_email'));
  if (!account) return new Sentence('There is no account with this e-mail address.');
  // An account without a login_source skips this check and goes by the password alone. A refusal
  // here or below returns before the visitor is touched.
  if (account.login_source && account.login_source !== call.text('login_source')) {
    return new Sentence('Please sign in with Google, as you did the first time.');
  }
  // For real users the id of a Google account, which anybody may know, isn't enough.
  if (!passwordMatches(call.text('login_password'), account.password_hash)) {
    return new Sentence('This password is not right.');
  }
  call.visitor.user_id = account.user_id;
  // A phone that is noted already stays.
  call.visitor.phone ??= '';
  return String(account.user_id);
}

function coreUserData(account: Account): AccountData {
  return {
    user_name: account.user_name,
    sign_up_date: account.sign_up_date,
    fitbit: account.fitbit,
    jawbone: '',
    gender: preference(account, 'gender'),
    android_user_notreviewed: 'YES',
    ab_test_type: account.ab_test_type,
    pre_auth_identifier: account.pre_auth_identifier,
    adaptive_progression: preference(account, 'adaptive_progression'),
    country: account.country,
    account_settings: account.account_settings,
    difficulty_level: preference(account, 'difficulty_level'),
  };
}

/** Places by exercise: what the user added most often comes first. */
function frequentlyAdded(account: Account): Record<string, string> {
  const counts = new Map<number, number>();
  for (const day of Object.values(account.days)) {
    for (const exercise of day.exercises ?? []) {
      if (exercise.ex_phase_class !== 'added_exercises') continue;
      counts.set(exercise.ex_id, (counts.get(exercise.ex_id) ?? 0) + 1);
    }
  }
  // The sort is stable, so exercises added equally often keep the order in which the days brought
  // them up.
  const own = [...counts].sort((a, b) => b[1] - a[1]);
  // The place is the value because an object lists whole-number keys in ascending order. If 187
  // was added three times and 113 once, 113 is listed first but has '2', and 187 has '1'.
  return Object.fromEntries(own.map(([ex_id], index) => [ex_id, String(index + 1)]));
}

function saveSetting(call: CallOf<'account_settings_update'>): '' {
  const setting = call.text('setting') as SettingName;
  const option = call.text('option');
  const { person } = call;
  // Refused before anything is stored. An empty option, however, is stored like another.
  if (!setting) throw new Refusal(400, 'setting is missing');
  person.account_settings[setting] = option;
  if (setting === 'system_of_measurement') changeUnits(person, option);
  return '';
}

function changeUnits(person: Person, system: string): void {
  // The old units have to be read before the preference is overwritten, as the comparison below
  // needs both.
  const was_metric = isMetric(person);
  setPreference(person, 'measurement_system', { text: system });
  // Sending the same units again must not convert the weights a second time. A visitor has no
  // days, so the new preference is all there is to change.
  if (was_metric === isMetric(person) || !('days' in person)) return;
  for (const day of Object.values((person as Account).days)) {
    // Records that aren't shown now are converted too, since one that was put off or taken out may
    // come back, and a workout told earlier may be taken up. The Set below goes by identity, so a
    // record that stands in two lists is converted once.
    const { exercises = [], left_open = [], taken_out = [], put_off = [], told = [], overdone = {} } = day;
    // What waits may also be left open.
    const all = new Set([...exercises, ...left_open, ...taken_out, ...put_off, ...told.flat()]);
    for (const { protocol_type, protocol } of all) {
      // The last argument is the new system: true when the user goes over to metric. A weight of
      // 100 then becomes 45.359.
      for (const set of Object.values(protocol)) convertSet(protocol_type, set, !was_metric);
    }
    // These sets are stored by exercise id without their type, so the type is looked up. The id
    // must be one that findExercise knows.
    for (const [ex_id, set] of Object.entries(overdone))
      convertSet(findExercise(Number(ex_id))!.protocol_type, set, !was_metric);
  }
  for (const { id } of tests_of_weight) {
    // The result is a preference, but convertSet changes a set in place. It is therefore wrapped
    // as one, converted and written back; an empty result is left alone.
    const result = { weight: preference(person, `${id}`) };
    if (!result.weight) continue;
    convertSet('set_rep', result, !was_metric);
    setPreference(person, `${id}`, { text: result.weight });
  }
}
