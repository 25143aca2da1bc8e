import { type DataRecord, findStore } from '../platform/data';
import { contentText, trusted } from '../platform/markup';
import { withTimesSign } from '../platform/numbers';
import { find, List } from '../platform/screen';
import { after, type Task } from '../platform/tasks';
import type { ExerciseInfo } from '../training/session/exercises';
import { bringUpDay } from './day_in_front';
import { glide } from './gliding';
import { fadeMarks } from './marks';
import { planChanges } from './plan_changes';
import { exerciseRows, type GroupOfPlan, showChange, shownGroups } from './shown_plan';
import { placeTiles } from './tiles';

type Planned = DataRecord<ExerciseInfo>;

interface WalkedList {
  group: 'day_of_week' | 'ex_phase_class';
  /** What stands beneath an exercise's picture, or beside it. */
  nameOf: (exercise: Planned) => string;
}

const lists = {
  wizard_training_plan: {
    group: 'day_of_week',
    nameOf: exercise => withTimesSign(exercise.get('protocol_summary')),
  },
  training_menu: {
    group: 'ex_phase_class',
    nameOf: exercise => exercise.get('ex_name'),
  },
} satisfies Record<string, WalkedList>;

/** The preview of the projected plan, or the exercise list of the viewed day. */
type PlanList = keyof typeof lists;

/** In ms: what it takes when all that is in sight changes, and what the marks take to fade. */
const whole_walk = 1250;
const fading = 1000;

/** What the walk under way in a list does next. */
const next_steps = new Map<PlanList, Task>();

/**
 * Turns a list into what its store holds, one exercise after the other from the top, and marks what has changed. A new
 * walk takes over from an earlier one, with the rows as they stand. `arrived` runs as soon as all is changed.
 */
export function walkToPlan(id: PlanList, arrived: () => void = () => {}): void {
  next_steps.get(id)?.cancel();
  const list = find(id, List);
  if (!list) return;
  fadeMarks(list);
  const records = plannedExercises(list);
  const plan = groupsOfPlan(records, id, list);
  if (id === 'wizard_training_plan') {
    placeTiles(list, plan);
    bringUpDay(list, plan);
  }
  const shown = shownGroups(list);
  const top = list.bounds().top;
  const changes = planChanges(shown, plan).filter(
    ({ group }) => shown[group]!.section.getBoundingClientRect().bottom > top,
  );
  const step_time = timeOfStep(list, shown.flatMap(({ rows }) => rows).length, records.length);

  const wait = (ms: number, next: () => void) => next_steps.set(id, after(ms, next));
  const goOn = (place: number) => {
    const change = changes[place];
    wait(changes.length > 0 ? step_time : 0, () => {
      if (!change) return comeToRest();
      const show = () => showChange(list, change, shown[change.group]!, plan[change.group]);
      if (change.kind === 'added' || change.kind === 'gone') glide(list, show);
      else show();
      goOn(place + 1);
    });
  };
  const comeToRest = () => {
    fadeMarks(list);
    arrived();
    wait(changes.length > 0 ? fading : 0, () => {
      // A newer plan has come meanwhile, and nobody may have sent for it yet.
      if (plannedExercises(list)[0] !== records[0]) walkToPlan(id, arrived);
      else glide(list, () => redraw(list));
    });
  };
  goOn(0);
}

/** Leaves a list as it stands: it is about to show something else. */
export function endWalk(id: PlanList): void {
  next_steps.get(id)?.cancel();
}

/** Draws a list anew with the pictures that it shows: others would be blank until they are decoded. */
function redraw(list: List): void {
  const pictures = () => [...list.element.querySelectorAll('img')];
  const shown = pictures();
  list.refresh();
  for (const picture of pictures()) {
    const place = shown.findIndex(({ src }) => src && src === picture.src);
    const [same] = place >= 0 ? shown.splice(place, 1) : [picture];
    same!.decoding = 'sync';
    if (same === picture) continue;
    // It may have stood in another place.
    same!.id = picture.id;
    same!.className = picture.className;
    picture.replaceWith(same!);
  }
}

function plannedExercises({ settings }: List): readonly Planned[] {
  const records = findStore<ExerciseInfo>(settings.store as string)?.records() ?? [];
  // Below 1 and from 1000 on are rows that are no exercises.
  return records.filter(record => record.get('ex_index') > 0 && record.get('ex_index') < 1000);
}

function groupsOfPlan(records: readonly Planned[], id: PlanList, { settings }: List): GroupOfPlan[] {
  const { group, nameOf }: WalkedList = lists[id];
  const names = [...new Set(records.map(record => record.get(group)))];
  return names.map(name => {
    const inside = records.filter(record => record.get(group) === name);
    return {
      id: name,
      header: trusted(contentText(settings.groupText!(inside[0]!))),
      exercises: inside.map(record => ({
        ex_id: String(record.get('ex_id')),
        name: nameOf(record),
        draw: () => settings.template!(record, 0),
      })),
    };
  });
}

function timeOfStep(list: List, in_sight: number, planned: number): number {
  const shown = exerciseRows(list.element).length;
  const steps = shown > planned ? shown : in_sight < shown ? in_sight : planned;
  return steps > 0 ? whole_walk / steps : 0;
}
