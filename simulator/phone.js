/**
 * The phone that this browser stands for, from outside the app: what its health platform knows, its watch and its
 * reminders. It works whether the app is open or not.
 */
globalThis.simulated_phone = (() => {
  const formatDay = date => date.toLocaleDateString('sv');

  /** Opens what the phone keeps outside the app; before the app's first start with the tables that this brings. */
  function open() {
    const request = indexedDB.open('phone_native');
    request.onupgradeneeded = () => {
      request.result.createObjectStore('data_points');
      request.result.createObjectStore('health_samples', { autoIncrement: true });
      request.result.createObjectStore('notifications', { keyPath: 'id' });
    };
    return settled(request);
  }

  function settled(request) {
    return new Promise((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  }

  async function inTable(name, work) {
    const database = await open();
    try {
      return await settled(work(database.transaction(name, 'readwrite').objectStore(name)));
    } finally {
      database.close();
    }
  }

  /** Days by name, of which one may be called "today". */
  function withDays(known, { today, ...days } = {}) {
    return { ...known, ...days, ...(today === undefined ? {} : { [formatDay(new Date())]: today }) };
  }

  /** Feeds the health platform: steps and minutes asleep by day, kilograms, metres, and what it says when asked. */
  async function health({ steps, sleep, weight, height, ...answers }) {
    const known = (await inTable('data_points', points => points.get('health_platform'))) ?? {};
    const platform = {
      ...known,
      ...answers,
      steps: withDays(known.steps, steps),
      sleep: withDays(known.sleep, sleep),
    };
    await inTable('data_points', points => points.put(platform, 'health_platform'));
    const now = new Date();
    for (const [type, value] of Object.entries({ weight, height })) {
      if (value !== undefined) {
        await inTable('health_samples', samples => samples.add({ type, value, start: now, end: now }));
      }
    }
  }

  const watch_key = 'simulated_watch';

  const steps = {
    connect: () => ({ workout: '[]', command: '' }),
    run: () => ({}),
    tick: watch => tickNextSet(watch),
    hand_over: () => ({ command: 'sync_workout', day: formatDay(new Date()) }),
  };

  function tickNextSet({ workout }) {
    const exercises = JSON.parse(workout);
    const isOpen = set => Number(set.recorded) !== 1;
    const exercise = exercises.findIndex(({ protocol }) => Object.values(protocol).some(isOpen));
    if (exercise < 0) return {};
    Object.values(exercises[exercise].protocol).find(isOpen).recorded = '1';
    const changed = { workout: JSON.stringify(exercises), exercise, day: formatDay(new Date()) };
    return { ...changed, command: 'set_completed' };
  }

  /** Has the watch "connect", "run" the workout, "tick" the next set, "hand_over" its sets, or "disconnect". */
  function watch(step) {
    if (step === 'disconnect') return localStorage.removeItem(watch_key);
    const known = localStorage.getItem(watch_key);
    if (known === null && step !== 'connect') throw new Error('No watch is connected');
    const before = JSON.parse(known ?? '{}');
    // The number makes each step a change that the app hears of.
    const after = { ...before, ...steps[step](before), step, number: (before.number ?? 0) + 1 };
    localStorage.setItem(watch_key, JSON.stringify(after));
  }

  /** The reminders that wait, the next one first: `id`, `title`, `text`, `icon`, `time` in ms since 1970. */
  async function reminders() {
    const waiting = await inTable('notifications', table => table.getAll());
    return waiting.sort((one, other) => one.time - other.time);
  }

  /** Does what a tap on that notice does: the open app hears of it, a closed one opens. */
  async function tap(id) {
    const notice = (await reminders()).find(each => each.id === String(id)) ?? { id: String(id) };
    await inTable('notifications', table => table.delete(notice.id));
    if (await isHeard({ tapped: notice })) return;
    await inTable('notifications', table => table.put({ ...notice, time: 0, is_tapped: true }));
    window.open('/');
  }

  /** Tells the open app something; false when there is none. */
  function isHeard(message) {
    return new Promise(resolve => {
      const channel = new BroadcastChannel('phone');
      channel.onmessage = ({ data }) => resolve(Boolean(data.heard));
      channel.postMessage(message);
      setTimeout(resolve, 500, false);
    });
  }

  return { health, watch, reminders, tap };
})();
