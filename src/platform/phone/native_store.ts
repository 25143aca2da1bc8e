/**
 * What a phone keeps outside the web view. It lives apart from local storage, since clearing that must leave it:
 * the user who lost their storage is signed in again from here.
 */

import { now } from '../tasks';

type NativeTable = 'data_points' | 'health_samples' | 'notifications';

const tables: Record<NativeTable, IDBObjectStoreParameters | undefined> = {
  data_points: undefined,
  health_samples: { autoIncrement: true },
  notifications: { keyPath: 'id' },
};

let opened: Promise<IDBDatabase> | undefined;

function open(): Promise<IDBDatabase> {
  opened ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('phone_native', 2);
    request.onupgradeneeded = () => {
      const { result } = request;
      for (const [name, options] of Object.entries(tables)) {
        if (!result.objectStoreNames.contains(name)) result.createObjectStore(name, options);
      }
    };
    request.onsuccess = () => {
      request.result.onversionchange = makeWay;
      resolve(request.result);
    };
    request.onerror = () => reject(request.error);
  }).then(noteInstall);
  // Refused once (a full disk, say), it may open the next time.
  opened.catch(() => {
    opened = undefined;
  });
  return opened;
}

/** A newer build in another tab waits until this one has closed the tables that it wants to change. */
function makeWay(this: IDBDatabase): void {
  this.close();
  opened = undefined;
}

/** The phone knows when the app was installed and when it was last updated. */
async function noteInstall(database: IDBDatabase): Promise<IDBDatabase> {
  // The name of this script changes with every build.
  const build = import.meta.url;
  const points = database.transaction('data_points', 'readwrite').objectStore('data_points');
  if ((await settled(points.get('build'))) === build) return database;
  if (!(await settled(points.get('install_date')))) points.put(now(), 'install_date');
  points.put(now(), 'latest_update_date');
  await settled(points.put(build, 'build'));
  return database;
}

function settled<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/** Does one thing in a table and gives its result once it is kept: the page may end right after. */
export async function inNativeStore<T>(
  table: NativeTable,
  work: (records: IDBObjectStore) => IDBRequest<T>,
): Promise<T> {
  const transaction = (await open()).transaction(table, 'readwrite');
  const request = work(transaction.objectStore(table));
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  });
}

/** For tests: a phone on which the app was never installed. */
export async function emptyNativeStore(): Promise<void> {
  const database = await open();
  for (const table of database.objectStoreNames) {
    await settled(database.transaction(table, 'readwrite').objectStore(table).clear());
  }
  await noteInstall(database);
}
