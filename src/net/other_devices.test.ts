/*
 * Checks how the sets, typed values and numbers that this app sends are merged with what another
 * device or tab has made of the same exercise. A simulated phone carries the app's writes to a
 * simulated server, and tickElsewhere plays the other device by posting a raw form that passes by
 * sendSets. The tests then move the phone's time on, which gives waiting writes their chance, and
 * read the server's account. Tests without a connection swap phone.fateOf, so what was sent before
 * has to wait until fateOf lets requests through again.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { type Fate, NodePhone } from '../../tests/node_phone';
import { type NetApp, startNet } from '../../tests/start_net';

const day = '2026-03-09';
const exercise = { ex_ord: 3, ex_id: 187, date_holder: day, protocol_type: 'set_rep', modified_by_user: 2 };
const silent: Fate = { lost: 'request', cut: true };

let phone: NodePhone<NetApp>;
let app: NetApp;

// Each test gets a new phone with its own world, so no sets or waiting writes carry over. A time
// without a zone is read as local time, so it is 10:00 on that day wherever the tests run.
beforeEach(async () => {
  phone = new NodePhone(new Date(`${day}T10:00`).getTime());
  app = await phone.open(() => startNet(day));
});

/**
 * One character is one set, numbered from 1: '10' gives set 1 with recorded '1' and set 2 with
 * recorded '0', both with 12 reps.
 */
const sets = (done: string) =>
  Object.fromEntries([...done].map((recorded, place) => [place + 1, { recorded, reps: '12' }]));

/** The sets as the server gets them from another device. */
async function tickElsewhere(done: string): Promise<void> {
  const { protocol_type: protocolType, ...fields } = exercise;
  const exPerfs = JSON.stringify(sets(done));
  const script = 'workouts_exercise_parameters_change_mobile_test2';
  // The empty lists make this a device that has taken nothing back and typed nothing: it brings
  // only the sets as it has them.
  void app.post(script, {
    ...app.commonFields(),
    ...fields,
    protocolType,
    exPerfs,
    were_done: '[]',
    typed: '[]',
    shown: '[]',
    is_renumbered: 0,
  });
  await phone.pass(100);
}

/**
 * Number-like keys come out in rising order, so the text reads as the one given to sets(): sets 1
 * and 2 done and 3 open is '110'.
 */
function atServer(): string {
  const found = phone.world.accounts[0]!.days[day]!.exercises!.find(({ ex_ord }) => ex_ord === 3)!;
  return Object.values(found.protocol)
    .map(({ recorded }) => recorded)
    .join('');
}

// were_done names the sets that were done here before the change. With [1, 2], '110' cut down to
// '10' means that one of two known ticks was removed, so set 2 isn't ticked again. With [1], the
// tick of set 3 was unknown here: it stays at number 3, and the server ends with three sets
// although only two were sent.
test.each([
  ['were never seen here stay done', '110', '100', [], '110'],
  ['were seen here stay away with the set that was removed', '110', '10', [1, 2], '10'],
  ['follow a removed set stay done', '101', '00', [1], '001'],
])('sets done elsewhere that %s', async (_, elsewhere, here, were_done, expected) => {
  await tickElsewhere(elsewhere);
  app.sendSets({ ...exercise, protocol: sets(here), were_done });
  await phone.pass(200);
  expect(atServer()).toBe(expected);
});

test('a value that was typed into a set stays, also when another device has done it meanwhile', async () => {
  await tickElsewhere('110');
  // Set 1 differs from the server in two values, but typed names only the weight. So the weight of
  // 20 wins, while the 15 reps give way to the 12 of the device that did the set.
  const here = { ...sets('000'), 1: { recorded: '0', reps: '15', weight: '20' } };
  app.sendSets({ ...exercise, protocol: here, typed: [{ set: 1, name: 'weight', value: '20' }] });
  await phone.pass(200);
  const { protocol } = phone.world.accounts[0]!.days[day]!.exercises!.find(({ ex_ord }) => ex_ord === 3)!;
  expect(protocol).toEqual({ ...sets('110'), 1: { recorded: '1', reps: '12', weight: '20' } });
});

test('a value that was typed into an open set stays when a device that doesn’t know it changes another set', async () => {
  await tickElsewhere('000');
  const here = { ...sets('000'), 2: { recorded: '0', reps: '15' } };
  app.sendSets({ ...exercise, protocol: here, typed: [{ set: 2, name: 'reps', value: '15' }] });
  await phone.pass(200);
  // This form carries 12 reps for set 2 as well, but with an empty typed list. Only its tick of
  // set 1 may count, and the 15 reps must outlast it.
  await tickElsewhere('100');
  expect(phone.world.accounts[0]!.days[day]!.exercises!.find(({ ex_ord }) => ex_ord === 3)!.protocol).toEqual(
    {
      ...here,
      1: { recorded: '1', reps: '12' },
    },
  );
});

test('a typed value moves up with its set when one before it is removed and another one added without a connection', async () => {
  const withReps = (...reps: string[]) =>
    Object.fromEntries(reps.map((each, place) => [place + 1, { recorded: '0', reps: each }]));
  await tickElsewhere('000');
  const typed = [{ set: 2, name: 'reps', value: '15' }];
  app.sendSets({ ...exercise, protocol: withReps('12', '15', '12'), typed });
  await phone.pass(200);
  phone.fateOf = () => silent;
  // Removing set 1 makes the typed 15 reps those of set 1. This write is lost, and the next call
  // doesn't repeat is_renumbered, so the move has to be remembered along with the sets that wait.
  app.sendSets({ ...exercise, protocol: withReps('15', '12'), were_done: [], is_renumbered: true });
  await phone.pass(100);
  app.sendSets({ ...exercise, protocol: withReps('15', '12', '12') });
  phone.fateOf = () => ({});
  await phone.pass(20_000);
  const { protocol } = phone.world.accounts[0]!.days[day]!.exercises!.find(({ ex_ord }) => ex_ord === 3)!;
  expect(protocol).toEqual(withReps('15', '12', '12'));
});

// With 0 ms the second tab acts before any time has passed since the first one's send; with 100 ms
// the first write has had time to get lost.
test.each([0, 100])(
  'what one tab has made of an exercise without a connection goes with what another one makes of it %i ms later',
  async later => {
    const second = await phone.openTab(() => startNet(day));
    phone.fateOf = () => silent;
    const typed = [{ set: 2, name: 'reps', value: '15' }];
    app.sendSets({ ...exercise, protocol: { ...sets('100'), 2: { recorded: '0', reps: '15' } }, typed });
    await phone.pass(later);
    // What it stores itself hides nothing of the other one.
    second.sendRemovedExercise(4, 2, day);
    second.sendSets({ ...exercise, protocol: sets('001') });
    // No time has passed since the second tab's own send and the line is still silent, so its news
    // of the first tab's tick can't have come from the server.
    expect(second.plan.refreshDay).toHaveBeenCalled();
    phone.fateOf = () => ({});
    await phone.pass(20_000);
    expect(atServer()).toBe('101');
    const { protocol } = phone.world.accounts[0]!.days[day]!.exercises!.find(({ ex_ord }) => ex_ord === 3)!;
    expect(protocol[2]!.reps).toBe('15');
  },
);

test('sets that wait for a line go with what was done elsewhere meanwhile, and this device hears of it', async () => {
  phone.fateOf = () => silent;
  // Set 1 is unticked here, and the next call ticks set 3 without naming were_done again. The
  // taking back must survive that: from '110' elsewhere, set 1 goes, set 2 stays and set 3 is
  // added, which gives '011'.
  app.sendSets({ ...exercise, protocol: sets('000'), were_done: [1] });
  app.sendSets({ ...exercise, protocol: sets('001') });
  await phone.pass(20_000);
  phone.fateOf = () => ({});
  await tickElsewhere('110');
  await phone.pass(10_000);
  expect(atServer()).toBe('011');
  expect(app.plan.refreshDay).toHaveBeenCalled();
});

test('a day that was asked for before brings back none of the done sets that were removed one after another', async () => {
  await tickElsewhere('1100');
  // Taken before both removals, so that the reply counts as older than they are. Its '1100' must
  // come out as '00', by way of '100', although the first removal has had time to reach the
  // server.
  const asked_at = app.moment();
  const reply = [{ ...exercise, protocol: sets('1100') }];
  app.sendSets({ ...exercise, protocol: sets('100'), were_done: [1, 2] });
  await phone.pass(200);
  app.sendSets({ ...exercise, protocol: sets('00'), were_done: [1] });
  expect(app.withLocalChanges(reply, day, asked_at)).toMatchObject([{ protocol: sets('00'), tot_inst: 2 }]);
});

test('a server that can tell nothing of the day gets the sets all the same', async () => {
  // With an open set in '10' the day is worth asking for. A reply that isn't ok makes askForSets
  // give undefined, which puts nothing in place of the sets, so they go as they are.
  phone.fateOf = path => (path.includes('mobile_test_resttest') ? { status: 500 } : {});
  app.sendSets({ ...exercise, protocol: sets('10') });
  await phone.pass(20_000);
  expect(atServer()).toBe('10');
});

test('a number that one tab has just given to an exercise is taken for the others at once', async () => {
  const second = await phone.openTab(() => startNet(day));
  const added = { ...exercise, ex_ord: 13, ex_name: '', ex_type: 'power', protocol: sets('0') };
  app.sendAddedExercise({ ...added, search_term: '' });
  // Asked without letting any time pass: the second tab must know the number before the server
  // could have told it, or it could give 13 to an exercise of its own.
  expect(second.numbersAdded(day)).toEqual([13]);
});

describe('where two devices have added an exercise under the same number', () => {
  const ours = { ex_ord: 30, ex_id: 187, date_holder: day };
  const added = { ex_name: '', ex_type: 'power', protocol_type: 'set_rep', modified_by_user: 4 };

  beforeEach(async () => {
    // Both exercises come from one app but stand for two devices, as they share number 30 and
    // differ in ex_id. The pause lets the first arrive before the second claims its number.
    for (const ex_id of [187, 285]) {
      app.sendAddedExercise({ ...ours, ...added, ex_id, protocol: sets('0'), search_term: '' });
      await phone.pass(200);
    }
  });

  const addedAtServer = () =>
    phone.world.accounts[0]!.days[day]!.exercises!.filter(
      each => each.ex_phase_class === 'added_exercises',
    ).map(({ ex_id, protocol }) => `${ex_id}: ${protocol[1]!.recorded}`);

  test('the removal of one leaves the other', async () => {
    app.sendRemovedExercise(ours.ex_ord, ours.ex_id, day);
    await phone.pass(200);
    expect(addedAtServer()).toEqual(['285: 0']);
    // Once more, as from a device that hasn't heard of it.
    app.sendRemovedExercise(ours.ex_ord, ours.ex_id, day);
    await phone.pass(200);
    expect(addedAtServer()).toEqual(['285: 0']);
  });

  test('a tick goes to its own, which stands there once, and this device hears of its number', async () => {
    // A copy from before the tick, so that what the server does with the tick later can't show up
    // in the reply that is tested here.
    const exercises = structuredClone(phone.world.accounts[0]!.days[day]!.exercises!) as object[];
    app.sendSets({ ...ours, ...added, protocol: sets('1') });
    const shown = app.withLocalChanges(exercises as Record<string, unknown>[], day, app.moment());
    // The tick was sent under 30, but the server has 187 at 31. It must be laid over that row; a
    // match by number alone would leave a second 187 or tick the wrong exercise.
    expect(shown.filter(({ ex_id }) => ex_id === 187)).toMatchObject([{ ex_ord: 31, protocol: sets('1') }]);
    await phone.pass(200);
    expect(addedAtServer().sort()).toEqual(['187: 1', '285: 0']);
    expect(app.plan.refreshDay).toHaveBeenCalled();
  });
});
