/*
 * Walks a simulated user through eight days of random actions and checks that a workout, once
 * begun, keeps its exercises and its done sets. Trainee holds the expectation in its map of begun
 * workouts, which tick fills as sets are done. After each action check compares it with the phone,
 * and end compares it with the account in the simulated world. The choices come from a seeded
 * random source and the steps are listed when a comparison fails, so a failing walk can be
 * followed and repeated.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { setPreference } from '../../../simulator/world';
import { NodePhone } from '../../../tests/node_phone';
import { startDay } from '../../../tests/phone_day';
import { SeededRandom } from '../../../tests/random';
import { addDays, formatYmd } from '../../platform/dates';

type App = Awaited<ReturnType<typeof startDay>>;

beforeEach(() => {
  vi.stubGlobal('s', { workout_phase_added_exercises: 'Added Exercises' });
  vi.stubGlobal('document', { getElementById: () => null });
});

const hour = 3_600_000;
/**
 * The flag comes as a number or as text, so 1 and '1' both count as done.
 */
const isDone = (set: object) => Number((set as { recorded: string | number }).recorded) === 1;

/** A user who trains, skips, looks ahead and back, and often has no reception. */
class Trainee {
  readonly phone = new NodePhone<App>(Date.parse('2026-03-09T07:00'));
  private readonly user = { day: '2026-03-09' };
  /** The workouts that were begun, by day: the numbers of their exercises as they stood then, with the sets done since. */
  private readonly begun = new Map<string, { exercises: string[]; done: Set<string> }>();
  private is_online = true;
  readonly steps: string[] = [];

  constructor(private readonly random: SeededRandom) {
    // The function reads is_online anew at each call, so losing reception affects the requests
    // that come after it.
    this.phone.fateOf = () =>
      this.is_online ? { back: random.below(3000) } : { lost: 'request', cut: true };
  }

  get today(): string {
    return formatYmd(new Date(this.phone.time));
  }

  async open(): Promise<void> {
    // A restart leads back to today, even from another day. The object itself is handed to
    // startDay, and the methods here read the day in view from it.
    this.user.day = this.today;
    await this.phone.open(async () => {
      const app = await startDay(this.user);
      app.bind({ projected_plan: { takeInWeek() {} } });
      // The coming days are asked for when the first screen stands.
      (await import('../../platform/idle')).beginIdleWork();
      return app;
    });
    await this.phone.pass(this.random.below(9000));
  }

  private shown(): string[] {
    const { app } = this.phone;
    return app.exercises.records().map(each => `${each.get('ex_ord')} ${each.get('ex_id')}`);
  }

  async act(): Promise<void> {
    const { phone, random, user } = this;
    // 'train' is listed three times, so it is drawn in about three of seven actions.
    const what = random.of(['train', 'train', 'train', 'look', 'line', 'restart', 'coach'] as const);
    this.steps.push(`${user.day} ${what}`);
    if (what === 'train') this.tick();
    else if (what === 'look') {
      // The offset runs from -1 to 2: from yesterday to the day after tomorrow.
      const day = addDays(this.today, random.below(4) - 1);
      if (day !== user.day) phone.app.changeDay(day);
    } else if (what === 'line') this.is_online = !this.is_online;
    else if (what === 'restart') await this.open();
    // The coach plans anew what nobody has begun: something was changed on another device.
    else if (what === 'coach') {
      const text = random.of(['lean', 'lifting', 'bulk']);
      setPreference(phone.world.accounts[0]!, 'goal', { text });
    }
    await phone.pass(random.below(40_000), 200);
    this.check();
  }

  /** Does the next open sets of an exercise of the day in view. */
  private tick(): void {
    const { app } = this.phone;
    const { day } = this.user;
    // An exercise without sets counts as done, as every holds for an empty list. So the search for
    // an undone set below finds one.
    const open = app.exercises.records().filter(each => !Object.values(each.get('protocol')).every(isDone));
    const exercise = open[0];
    // Past days are only looked at, while a coming day may be begun early.
    if (!exercise || day < this.today) return;
    // The exercises are noted just before the first set and kept from then on, so a later change
    // by the coach can't alter what is expected.
    const workout = this.begun.get(day) ?? { exercises: this.shown(), done: new Set<string>() };
    this.begun.set(day, workout);
    const { ex_ord, ex_id, protocol_type, protocol } = exercise.data();
    const number = Object.keys(protocol).find(each => !isDone(protocol[each]!))!;
    // Only the one set is replaced, in a copy. The store and the message below get the same sets,
    // so that phone and account can be held against one expectation.
    const sets = { ...protocol, [number]: { ...protocol[number], recorded: 1 } };
    exercise.set({ protocol: sets, modified_by_user: 2 });
    app.exercises.save();
    app.sendSets({ ex_ord, ex_id, date_holder: day, protocol_type, protocol: sets, modified_by_user: 2 });
    workout.done.add(`${ex_ord} ${ex_id} ${number}`);
    this.steps.push(`  ${ex_ord} ${ex_id} ${number}`);
  }

  /** A workout that was begun is that of its day, with just the sets that were done. */
  private check(): void {
    const { app } = this.phone;
    const workout = this.begun.get(this.user.day);
    // A list without exercises is passed over here; such a day is still compared with the account
    // at the end.
    if (!workout || app.exercises.count() === 0) return;
    const done = app.exercises.records().flatMap(each => doneIn(each.data()));
    // Sets are noted in the order of doing but read in the order of the list, so both sides are
    // sorted.
    expect([this.shown(), done.sort()], this.steps.join('\n')).toEqual([
      workout.exercises,
      [...workout.done].sort(),
    ]);
  }

  /** Everything has arrived. */
  async end(): Promise<void> {
    this.is_online = true;
    await this.open();
    await this.phone.pass(400_000, 1000);
    const { days } = this.phone.world.accounts[0]!;
    for (const [day, { exercises, done }] of this.begun) {
      // A begun day that the account lacks counts as empty, and so fails the comparison.
      const held = days[day]?.exercises ?? [];
      expect(
        [day, held.map(each => `${each.ex_ord} ${each.ex_id}`), held.flatMap(doneIn).sort()],
        this.steps.join('\n'),
      ).toEqual([day, exercises, [...done].sort()]);
    }
  }
}

/**
 * The text has the same form as the entries that tick notes, which the comparisons rely on.
 */
const doneIn = ({ ex_ord, ex_id, protocol }: { ex_ord: number; ex_id: number; protocol: object }) =>
  Object.entries(protocol).flatMap(([number, set]) => (isDone(set) ? [`${ex_ord} ${ex_id} ${number}`] : []));

test('whatever the user skips and looks at, with and without reception: each day has one workout, the one that was begun', async () => {
  // By default the seeds 1 to 6 are walked. WALK_SEED=12 with WALKS=1 repeats just the walk of
  // seed 12.
  const first = Number(process.env.WALK_SEED ?? 1);
  for (let seed = first; seed < first + Number(process.env.WALKS ?? 6); seed++) {
    const random = new SeededRandom(seed);
    const trainee = new Trainee(random);
    for (let day = 0; day < 8; day++) {
      await trainee.open();
      // About three days in ten get a single action, which leaves many of them without training.
      const actions = random.chance(0.3) ? 1 : 8;
      for (let action = 0; action < actions; action++) await trainee.act();
      const { phone } = trainee;
      // The next day starts between 6 and 19 o'clock. If 3 is drawn, that is 9:00, and the phone
      // is set to a second before it.
      const next = Date.parse(`${addDays(trainee.today, 1)}T00:00`) + (6 + random.below(14)) * hour;
      phone.time = next - 1000;
    }
    await trainee.end();
  }
}, 3_600_000);
