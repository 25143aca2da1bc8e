/*
 * Runs stores and records against an in-memory local storage and checks conversion, lookup, order,
 * filters, events and the persisted copy. Most tests create a store, change it and compare the
 * names in their order as one string. In the persistence tests several stores share the key
 * "local", as two tabs or two starts of an app would, and some write broken or foreign text
 * straight into the storage between two calls.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { MemoryStorage } from '../../../tests/memory_storage';
import { createStore, defineRecord, findStore, recordsAsJson, type Store, type StoreEvents } from './index';

interface Exercise {
  ord: number;
  name: string;
  phase: string;
  recorded: boolean;
  muscles: string[];
  sets: Record<string, unknown> | string[];
}

let storage: MemoryStorage;

// The record type has to be defined before a store is created, as the store's constructor looks it
// up and throws when it is missing.
beforeEach(() => {
  storage = MemoryStorage.install();
  defineRecord<Exercise>('exercise', {
    fields: {
      ord: { kind: 'int', keep: ['list_header'] },
      name: { kind: 'text', default: 'NULL' },
      phase: 'text',
      recorded: 'flag',
      muscles: 'texts',
      sets: { kind: 'value', default: [''] },
    },
  });
});

/**
 * Each call takes over the id "exercises", but an earlier store still works by reference, so two
 * of them can compete for one key.
 */
function exercises(persistence?: string): Store<Exercise> {
  return createStore<Exercise>({ id: 'exercises', record: 'exercise', persistence });
}

function names(store: Store<Exercise>): string {
  return store
    .records()
    .map(record => record.get('name'))
    .join(' ');
}

// "7.9" is cut to 7, while "many" is no number and falls back to the kind's empty value 0. A null
// counts as missing and gives the field's default.
test.each([
  ['ord', '7.9', 7],
  ['ord', 'many', 0],
  ['ord', 'list_header', 'list_header'],
  ['name', null, 'NULL'],
  ['name', ['a', 'b'], 'a,b'],
  ['name', 0, '0'],
  ['recorded', '0', false],
  ['recorded', 'false', false],
  ['recorded', 1, true],
  ['muscles', [1, 'chest'], ['1', 'chest']],
  ['sets', undefined, ['']],
] as const)('the field %s takes %j as %j', (field, given, kept) => {
  const [record] = exercises().add({ [field]: given, unknown: 1 } as object);
  expect(record!.get(field)).toEqual(kept);
  expect(record!.data()).not.toHaveProperty('unknown');
});

test('records are found by the whole value', () => {
  const store = exercises();
  store.add([{ ord: 12 }, { ord: 1, id: 'x' }, { ord: 7 }]);
  expect(store.findIndex('ord', 1)).toBe(1);
  // The text "7" is converted by the int field before the comparison, so it equals the stored 7.
  expect(store.findIndex('ord', '7')).toBe(2);
  expect(store.find('id', 'x')?.get('ord')).toBe(1);
  expect(store.find('ord', undefined)).toBeUndefined();
  expect(store.at(3)).toBeUndefined();

  // A field named "id" is what "id" means, also where the records have another identity.
  defineRecord<{ id: string }>('choice', { id_field: 'key', fields: { id: 'text' } });
  const choices = createStore<{ id: string }>({ record: 'choice' });
  // No "key" is given, so each record gets a random one as its identity. That is why two records
  // with the id "1" both stay and the count is 3.
  choices.add([{ id: '1' }, { id: '1' }, { id: '2' }]);
  expect([choices.findIndex('id', '2'), choices.count()]).toEqual([2, 3]);
});

test('groups and sorters hold after every addition and change, and equal records keep their order', () => {
  const store = createStore<Exercise>({
    record: 'exercise',
    group: { by: 'phase', order: ['warm', 'main'] },
    sorters: [{ by: 'ord' }],
  });
  store.add({ name: 'd', phase: 'main', ord: 10 });
  store.add({ name: 'a', phase: 'warm', ord: 3 });
  store.add([
    { name: 'c', phase: 'main', ord: 9 },
    { name: 'e', phase: 'main', ord: 10 },
    { name: 'f', phase: 'cool', ord: 1 },
  ]);
  // The groups come first: a is warm, c, d and e are main, and f is last, although its ord of 1 is
  // the lowest, because "cool" isn't in the given order. d and e both have 10 and stay as they
  // were added.
  expect(names(store)).toBe('a c d e f');
  store.at(0)!.set('ord', 4);
  // With ord 9, c now stands behind a with 4 in the warm group, so the names read the same
  // although c has changed its group.
  store.find('name', 'c')!.set('phase', 'warm');
  expect(names(store)).toBe('a c d e f');
  store.sort([{ by: 'name', order: ['e', 'd'] }]);
  expect(names(store)).toBe('a c e d f');
  store.find('name', 'e')!.set('name', 'É');
  store.sort([{ by: 'name', alphabetical: true }]);
  expect(names(store)).toBe('a c d É f');
});

test('a filter narrows what is seen, not what is saved', () => {
  const store = exercises('local');
  store.add(['a', 'b', 'c', 'd'].map((name, ord) => ({ name, ord })));
  store.filter(all => all.filter(record => record.get('ord') > 0 && !record.get('recorded')));
  store.find('name', 'c')!.set('recorded', true);
  // This one has no ord and gets 0, so the filter hides it at once; it is saved nevertheless.
  store.add({ name: 'e' });
  expect(names(store)).toBe('b d');
  expect(store.count()).toBe(2);
  store.save();
  store.load();
  store.filter();
  expect(names(store)).toBe('a b c d e');
});

test('each call tells its listeners once, and a broken one stops nothing', () => {
  const report = vi.fn();
  // The stub only counts what is handed to it and never runs it, so the listener's error shows up
  // as one call.
  vi.stubGlobal('queueMicrotask', report);
  const store = exercises();
  // Registered ahead of the recording listener, so "add" is heard below only if the error doesn't
  // end the round.
  store.on('add', () => {
    throw new Error('broken listener');
  });
  const heard: string[] = [];
  for (const event of ['add', 'remove', 'change', 'refresh'] satisfies (keyof StoreEvents<Exercise>)[]) {
    store.on(event, () => heard.push(event));
  }
  const [first, second] = store.add([{ ord: 1 }, { ord: 2 }]);
  first!.set({ ord: 3, name: 'x' });
  first!.set('sets', first!.get('sets'));
  store.remove([first!, second!]);
  // The record left its store with the removal, so this sets the value without an event.
  first!.set('ord', 5);
  store.replaceAll([{ ord: 1 }, { ord: 2 }]);
  expect(heard).toEqual(['add', 'change', 'change', 'remove', 'refresh']);
  expect(report).toHaveBeenCalledOnce();
  vi.unstubAllGlobals();
  expect(first!.get('ord')).toBe(5);
});

test('older persisted records stay when a store saves that never loaded them', () => {
  const earlier = exercises('local');
  earlier.add([{ name: 'one' }, { name: 'two' }]);
  earlier.save();

  // This store knows nothing of the two persisted records; its save first reads the stored list
  // and then appends its own id.
  const store = exercises('local');
  expect(findStore('exercises')).toBe(store);
  store.add({ name: 'three' });
  store.save();
  store.load();
  expect(names(store)).toBe('one two three');
  expect(JSON.parse(recordsAsJson('exercises') as string)[2]).toMatchObject({
    id: store.at(2)!.id,
    name: 'three',
  });

  store.removeAt(0);
  store.at(0)!.set('name', 'second');
  store.save();
  earlier.load();
  expect(names(earlier)).toBe('second three');
});

test('a persisted copy that cannot be read is put aside, and the records in memory are saved whole', () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const store = exercises('local');
  store.add({ name: 'one' });
  store.save();
  storage.setItem('local', '[{"name":"tw');
  // Only this record is unsaved, but the unreadable list makes the save write all records, or
  // "one" would be lost.
  store.add({ name: 'two' });
  store.save();
  store.load();
  expect(names(store)).toBe('one two');
  expect(storage.getItem('local_broken')).toBe('[{"name":"tw');
});

test.each([
  ['only the phone has', 'never'],
  ['a start without a connection needs', 'late'],
] as const)('what %s is there although its list is cut off', (_, gives_way) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const open = () =>
    createStore<Exercise>({ id: 'own', record: 'exercise', persistence: 'local', gives_way });
  const store = open();
  store.add({ name: 'one' });
  store.save();
  // Nine characters are the bracket, the quote and seven characters of the id, so the JSON breaks
  // off inside a text.
  storage.setItem('local', storage.getItem('local')!.slice(0, 9));
  // The next start may end before it has saved a thing.
  for (const _start of [1, 2]) {
    // The first start rebuilds the list from the record keys and writes it back while loading; the
    // second then reads a whole list.
    const next = open();
    next.load();
    expect(names(next)).toBe('one');
  }
});

test('what an app left behind that died in a save goes with the next list', () => {
  // A record whose id is in no list; it is found by the start of its key alone.
  storage.setItem('local/left', '{"name":"left"}');
  const store = exercises('local');
  store.add({ name: 'one' });
  store.saveInPlaceOfAll();
  expect(storage.getItem('local/left')).toBeNull();
});

test('of two tabs that have put the same list in place of all, the last to save leaves its own alone', () => {
  const [one, other] = [exercises('local'), exercises('local')];
  for (const store of [one, other]) {
    store.add([{ name: 'squat' }, { name: 'plank' }]);
    store.saveInPlaceOfAll({ day: 'today' });
  }
  storage.setItem('day', 'tomorrow');
  one.at(0)!.set('recorded', true);
  // The key now holds the other store's list, so this save replaces everything again, note
  // included. A plain save would leave four records.
  one.save();
  other.load();
  expect([names(other), other.at(0)!.get('recorded'), storage.getItem('day')]).toEqual([
    'squat plank',
    true,
    'today',
  ]);
});

test('a save writes what has changed alone, and one broken record leaves the others', () => {
  const store = exercises('local');
  store.add(['one', 'two', 'three'].map(name => ({ name })));
  store.save();
  const write = vi.spyOn(storage, 'setItem');
  store.at(0)!.set('name', 'first');
  store.save();
  // The ids are the same, so the list isn't written again, only the one record.
  expect(write).toHaveBeenCalledOnce();
  storage.setItem(`local/${store.at(1)!.id}`, '{"name":"tw');
  store.load();
  expect(names(store)).toBe('first three');
});

test('a copy shares neither id nor maps with its record', () => {
  const [record] = exercises().add({ name: 'one', sets: { 1: { recorded: '0' } } });
  const copy = record!.copy();
  (copy.get('sets') as Record<string, { recorded: string }>)[1]!.recorded = '1';
  expect(record!.get('sets')).toEqual({ 1: { recorded: '0' } });
  expect(copy.id).not.toBe(record!.id);
  expect(copy.store).toBeUndefined();
});

test('the persisted copy stays while others have the store, and gives way to them whole once they are to be kept', () => {
  let is_kept = true;
  const persistence = 'local';
  const store = createStore<Exercise>({ record: 'exercise', persistence, isKept: () => is_kept });
  const inCopy = () => {
    const copy = exercises(persistence);
    copy.load();
    return [names(copy), storage.getItem('day')];
  };
  store.add({ name: 'squat' });
  store.saveInPlaceOfAll({ day: 'today' });
  is_kept = false;
  store.replaceAll([{ name: 'plank' }]);
  store.saveInPlaceOfAll({ day: 'tomorrow' });
  store.add({ name: 'lunge' });
  // Still not kept, so this writes nothing, but the records stay unsaved and the note is
  // remembered.
  store.save();
  expect(inCopy()).toEqual(['squat', 'today']);
  is_kept = true;
  // Nothing has changed since, yet the stored list counts as foreign after the pause, so the save
  // replaces the whole copy.
  store.save();
  expect(inCopy()).toEqual(['plank lunge', 'tomorrow']);
});
