/*
 * Checks the exercise list as data: its numbers and names must be unique, its references known,
 * and its joints must cover those that the coach's rules name. Both checks of rows collect the odd
 * ones and compare them with an empty list, so a failure shows which rows are wrong.
 */
import { expect, test } from 'vitest';
import { all_equipment } from '../protocol/equipment';
import { jointsAsked } from './coach/rules/body_facts';
import movements from './data/movements.json';
import { unasked_equipment } from './equipment';
import { exercises, mainMuscles } from './exercises';

const equipment = [...all_equipment.map(({ id }) => id), ...Object.values(unasked_equipment)] as number[];

test('each row has an id and a name of its own, a known movement, known equipment and muscles that a map shows', () => {
  expect(new Set(exercises.map(row => row.ex_id)).size).toBe(exercises.length);
  expect(new Set(exercises.map(row => row.ex_name)).size).toBe(exercises.length);
  const odd = exercises.filter(
    row =>
      !(row.movement in movements) ||
      mainMuscles(row).length === 0 ||
      !row.equipment.every(id => equipment.includes(id)),
  );
  expect(odd).toEqual([]);
});

test('joints are as the rules over plans know them, so that no spared one is loaded', () => {
  const odd = exercises.flatMap(({ ex_name, joints }) => {
    // Only plurals are compared, and without their last letter: "knees" must stand in the row as
    // "knee". Joints that the row has beyond these are no error.
    const asked = jointsAsked(ex_name)?.filter(joint => joint.endsWith('s')) ?? [];
    const wrong = asked.filter(joint => !joints.includes(joint.slice(0, -1)));
    return wrong.length > 0 ? [`${ex_name}: ${wrong.join(', ')}`] : [];
  });
  expect(odd).toEqual([]);
});
