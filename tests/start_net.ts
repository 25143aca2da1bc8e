import { vi } from 'vitest';
import type { StandIns } from './stand_ins';

/** Starts the server link on a `NodePhone`, with stand-ins for its neighbours. */
export async function startNet(day: string) {
  const [net, { bind }, { setKnown }, { setViewedDay }, data, storage, { now }, { moment }] =
    await Promise.all([
      import('../src/net'),
      import('../src/app'),
      import('../src/common/device'),
      import('../src/common/days'),
      import('../src/platform/data'),
      import('../src/platform/storage'),
      import('../src/platform/tasks'),
      import('../src/platform/moment'),
    ]);
  // Nearly all of these are bare spies that do nothing. The account is the exception: its keepUser
  // really writes the id to the storage under 'session'.
  const called = {
    plan: { downloadDay: vi.fn(), refreshDay: vi.fn() },
    workout: { fillTraining: vi.fn() },
    nutrition: { downloadDay: vi.fn(), downloadAfterMeal: vi.fn(), downloadAhead: vi.fn() },
    notifications: {
      downloadInsights: vi.fn(),
      downloadInsightsAtStart: vi.fn(),
      downloadInsight: vi.fn(),
      downloadWaitingInsight: vi.fn(),
      sendInsightsSeen: vi.fn(),
      showBanner: vi.fn(),
    },
    account: { keepUser: (id: string) => storage.writeStored('session', id) },
    dashboard: { prepareCharts: vi.fn() },
    exercises: { downloadExclusions: vi.fn() },
    health: { are_days_held_back: false },
  } satisfies StandIns;
  const ui = { restartApp: vi.fn() } satisfies StandIns['ui'];
  // User and day are set before the link starts, so it never runs without them.
  setKnown({ user_id: '100001' });
  setViewedDay(day);
  const changes = await import('../src/training/changes');
  bind({ net, changes, ui, ...called });
  const { after_changes, around_link } = await import('../src/shell/after_writes');
  net.followLink(around_link);
  changes.followChanges(after_changes);
  changes.defineTrainingWrites();
  (await import('../src/nutrition/nutrition_writes')).defineLogWrites();
  net.startLink();
  const food_log = {
    ...(await import('../src/nutrition/log/food_uploads')),
    ...(await import('../src/nutrition/log/local_foods')),
  };
  // Where two of these share a name, the one spread later wins, so the order matters.
  return {
    ...net,
    ...changes,
    ...food_log,
    ...data,
    ...storage,
    now,
    moment,
    bind,
    setViewedDay,
    ui,
    ...called,
  };
}

export type NetApp = Awaited<ReturnType<typeof startNet>>;
