import { vi } from 'vitest';

/** Starts the server link on a `NodePhone`, with stand-ins for its neighbours. `user.day` is the viewed day. */
export async function startNet(user: { day: string }) {
  const [net, { bind }, data, storage, { now }] = await Promise.all([
    import('.'),
    import('../app'),
    import('../platform/data'),
    import('../platform/storage'),
    import('../platform/tasks'),
  ]);
  const called = {
    plan: { downloadTrainingData: vi.fn(), fillTrainingCard: vi.fn(), fillTrainingCardOffline: vi.fn() },
    nutrition: { downloadNutritionData: vi.fn(), fillNutritionData: vi.fn() },
    notifications: {
      downloadNotificationsList: vi.fn(),
      downloadNotificationSingle: vi.fn(),
      checkNotificationSingle: vi.fn(),
      setNotificationsAsViewed: vi.fn(),
    },
    account: { saveAccountSetting: vi.fn() },
    dashboard: { loadDashboard: vi.fn() },
    health: { setExerciseListStoreData: vi.fn() },
  };
  const shell = {
    user_id: '100001',
    mobile_version: '6',
    nativeIsOnline: () => true,
    loadingStopped: vi.fn(),
    hardCodeLocalStorage: vi.fn(),
    hardAppReload: vi.fn(),
    get todays_date() {
      return user.day;
    },
  } as const;
  bind({ net, shell, ...called });
  net.loadStoredDataStores();
  return { ...net, ...data, ...storage, now, bind, shell, ...called };
}

export type NetApp = Awaited<ReturnType<typeof startNet>>;
