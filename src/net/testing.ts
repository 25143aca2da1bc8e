/*
 * Starts the net code for a test with spies in place of the modules round it, and returns its
 * functions, the storage, the clock and those spies as one flat object.
 */
import { vi } from 'vitest';

/** Starts the server link on a `NodePhone`, with stand-ins for its neighbours. */
export async function startNet(day: string) {
  // Imported at the call, so that loading this helper runs none of these modules.
  const [net, { bind }, { setKnown }, { setViewedDay }, data, storage, { now }, { moment }] =
    await Promise.all([
      import('.'),
      import('../app'),
      import('../common/device'),
      import('../common/days'),
      import('../platform/data'),
      import('../platform/storage'),
      import('../platform/tasks'),
      import('../platform/moment'),
    ]);
  // `keepUser` is no spy: it really writes the id to the storage.
  const called = {
    plan: { downloadTrainingData: vi.fn() },
    workout: { fillTrainingCard: vi.fn(), fillTrainingCardOffline: vi.fn() },
    nutrition: { downloadNutritionData: vi.fn(), fillNutritionData: vi.fn(), showLoggedMeal: vi.fn() },
    notifications: {
      downloadNotificationsList: vi.fn(),
      downloadNotificationSingle: vi.fn(),
      checkNotificationSingle: vi.fn(),
      setNotificationsAsViewed: vi.fn(),
      showNotificationBanner: vi.fn(),
    },
    account: { keepUser: (id: string) => storage.writeStored('session', id) },
    dashboard: { prepareCharts: vi.fn() },
    exercises: { downloadExerciseExclusions: vi.fn() },
    health: { health_data_save_bulk_pending: false },
  };
  const shell = { hardCodeLocalStorage: vi.fn(), hardAppReload: vi.fn() };
  setKnown({ user_id: '100001' });
  setViewedDay(day);
  // User, day and neighbours are set before the stores load, so that whatever the loading calls on
  // finds them.
  bind({ net, shell, ...called });
  net.loadStoredDataStores();
  // Where names coincide the later spread wins.
  return { ...net, ...data, ...storage, now, moment, bind, setViewedDay, shell, ...called };
}

export type NetApp = Awaited<ReturnType<typeof startNet>>;
