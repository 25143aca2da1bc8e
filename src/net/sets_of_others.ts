import { current_lang, language, user_id } from '../common/device';
import { day_script, dayForm } from '../common/first_requests';
import type { Reply } from '../platform/http';
import { type Moment, moment } from '../platform/moment';
import { now } from '../platform/tasks';
import type { Sets } from '../training/session/exercises';
import { doneSets, setNumbers } from '../training/session/sets';
import { type SetChanges, unsentSets } from './exercise_writes';
import { after_writes } from './followers';
import { withLocalChanges } from './local_changes';
import { decodeRows, post } from './request';

interface Look {
  day: string;
  at: Moment;
  reply: Promise<Reply>;
}

/** Sets of several exercises that go at once need one look at their day. */
let look: Look | undefined;

function lookAt(day: string): Look {
  if (look?.day === day) return look;
  const asker = { user_id, current_lang, language };
  const new_look = {
    day,
    at: moment(),
    reply: post(day_script, dayForm(asker, day, { type: 'compare_sets' })),
  };
  look = new_look;
  void new_look.reply.then(() => {
    if (look === new_look) look = undefined;
  });
  return new_look;
}

/** Sets that go again within so many ms need no second look. */
const fresh = 300_000;

/**
 * What is to be sent in place of an exercise's sets, so that those that were done on another device stay done. Where all
 * are done here, nothing is taken back and nobody is asked.
 */
export function findSetsOfOthers(sets: SetChanges): Promise<Partial<SetChanges> | undefined> | undefined {
  const is_all_done = doneSets(sets.exPerfs).length === setNumbers(sets.exPerfs).length;
  const is_known = Math.abs(now() - sets.compared_at) < fresh;
  return is_known || (is_all_done && !sets.were_done?.length) ? undefined : askForSets(sets);
}

async function askForSets(sets: SetChanges): Promise<Partial<SetChanges> | undefined> {
  const { ex_ord, ex_id, date_holder } = sets;
  const { at, reply } = lookAt(date_holder);
  const { ok, text } = await reply;
  const exercises = ok ? decodeRows<Record<string, unknown>>(text) : undefined;
  if (!exercises) return undefined;
  const exercise = withLocalChanges(exercises, date_holder, at).find(
    each => Number(each.ex_ord) === ex_ord && Number(each.ex_id) === ex_id,
  );
  const protocol = exercise?.protocol as Sets | undefined;
  // Meanwhile the user may have gone on here.
  const own = unsentSets(ex_ord, date_holder)?.exPerfs;
  if (!protocol || !own || doneSets(protocol).length <= doneSets(own).length) return { compared_at: now() };
  after_writes.setsFound?.(date_holder);
  return { exPerfs: protocol, compared_at: now() };
}
