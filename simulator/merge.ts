/*
 * Merges a partial world into the simulator's world in place, field by field and at any depth.
 * Lists named in keys are matched entry by entry, and an unknown entry is created with its
 * defaults before the part is laid over it. Once everything is merged, the exercises of the
 * accounts' days are filled up, so a part may give just the fields it cares about.
 */
import { Refusal } from './call';
import { makeExercise } from './day';
import { newVisitor, readyAccount, type World } from './world';

/** Part of a value at any depth. */
export type Partly<T> = T extends readonly (infer Item)[]
  ? Partly<Item>[]
  : T extends object
    ? { [Key in keyof T]?: Partly<T[Key]> | null }
    : T;

type Fields = Record<string, unknown>;

/** Lists whose entries are told apart by a key; every other list is replaced as a whole. */
const keys: Record<string, string> = { accounts: 'user_id', visitors: 'cookie', preferences: 'type' };

/** Merges a part into the world: null takes a value out, unknown accounts start as the ready one. */
export function mergeWorld(world: World, part: Partly<World>, now: Date): void {
  const create: Record<string, (key: never) => object> = {
    accounts: (user_id: number) => readyAccount(user_id, now),
    visitors: (cookie: string) => newVisitor(cookie),
    preferences: () => ({}),
  };
  merge(world as unknown as Fields, part as Fields, create);
  for (const day of world.accounts.flatMap(account => Object.values(account.days))) {
    // makeExercise supplies defaults and the exercise's own fields win over them. Without a
    // protocol there is one set, recorded as '0'.
    day.exercises = day.exercises?.map(exercise => {
      const sets = exercise.protocol ?? { 1: { recorded: '0' } };
      return { ...makeExercise({ ...exercise, protocol: sets }), ...exercise, protocol: sets };
    });
    // The assignment above leaves the key with the value undefined on a day without exercises.
    if (!day.exercises) delete day.exercises;
  }
}

function merge(target: Fields, part: Fields, create: Record<string, (key: never) => object>): void {
  for (const [name, value] of Object.entries(part)) {
    const old = target[name];
    const key = keys[name];
    if (value === null) delete target[name];
    else if (key && Array.isArray(value) && Array.isArray(old)) {
      for (const item of value as Fields[]) {
        if (item[key] === undefined) throw new Refusal(400, `Each of the ${name} needs its ${key}`);
        let known = (old as Fields[]).find(each => each[key] === item[key]);
        if (!known) {
          known = create[name]!(item[key] as never) as Fields;
          old.push(known);
        }
        // Also fills an entry that was created just now. Entries that the part doesn't mention
        // stay as they are.
        merge(known, item, create);
      }
    } else if (isObject(value) && isObject(old)) merge(old, value, create);
    else target[name] = value;
  }
}

function isObject(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}
