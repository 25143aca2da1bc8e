// What each exercise looks like: one file a family of movements.
//
// A family exports its figures by name. A figure is found by the exercise's name, else by its movement, so that an
// exercise without a picture of its own gets that of its family. Most exercises are variants: `like(figure, changes)`.
//
//   'Goblet Squat': {
//     start: pose,         // pale on the card; leave it out for what is held still
//     end: pose,           // the hardest or clearest moment, alone on the list picture
//     gear: [kettlebell()],
//     view: [-42, 9],      // the viewer's place: 0 from the front, negative = the figure looks to the right; height
//     listView: [-30, 9],  // for the list picture, where it must differ
//     listed: 'start',     // the pose on the list picture, where the end looks like another exercise
//     above: 0.62,         // leaves what is lower out of the list picture: for exercises of the arms
//     below: 0.9,          // leaves what is higher out of it: for exercises of the feet
//     arrow: 'hand',       // hand, right hand, head, hips, foot, left foot; else what moves most;
//                          or the arrow's own points, see roundAbout and straight in ../arrow.ts
//     listArrow: true,     // the list picture has the arrow too: for circles and what else is lost without
//     around: true,        // the arrow goes round a limb, which hides what lies behind
//     path: t => pose,     // for the film, where the movement goes another way than there and back; t from 0 to 1
//     worked: -1,          // only the muscles of the right side are red; 1 for the left
//     floor: false,        // no shadow, for hanging figures
//     build: 'woman',      // only where it matters
//   }
//
// A pose is in metres and degrees; the figure faces +z, y is up, its left is +x:
//
//   hip: [0, 0.93, 0]      the middle of the hips; 0.93 stands, 0.105 lies on the floor
//   lean                   the pelvis forward; -90 lies on the back, 90 face down. Also yaw and roll.
//   bend, twist, side      the chest against the pelvis
//   nod, look, tilt        the head against the chest: down, to its left, ear to the left shoulder
//   feet, hands            one for both, mirrored, or [left, right]
//   foot: { ball, yaw, pitch, roll, knee, free, pointed }
//                          the ball of the foot is at `ball` (y 0.03 on the floor), `pitch` lifts the heel, `yaw` turns
//                          the toes out, `roll` the sole in, `knee` is where the knee points; `free` feet may miss
//                          their place
//     or { thigh, bend, out, spin, point }
//                          the joints of a leg that doesn't stand: the thigh forward against the pelvis, the knee's
//                          bend, the leg out to its side, turned out about itself, the toes pointed
//   hand: { at | chest | hang, elbow, bar, palm, open, fingers, shrug, forward }
//                          the middle of the fist, or the wrist of an open hand: `at` in the world, `chest` as the chest
//                          lies, `hang` [out, down, forward] of the shoulder, `knee`, `ankle` or `toes` from there, of the
//                          other leg if `across`; the elbow points to `elbow`; a fist holds a
//                          `bar` along that direction, the wrist bent towards the `palm` by `flex`;
//                          `open` is where the palm of an open hand faces, `fingers` where they point; a hand that
//                          `turns` has these directions as the chest lies
//
// What stands still has the same numbers in start and end, so that nothing slides. Give a hand in the same way in both.
//
// To see figures, by name, movement or id, as cards and as list pictures:
//   node scripts/run.mjs exercise_pictures --sheet=.cache/look 'Goblet Squat' bridge 148
// It prints how far a hand or foot misses its place: more than a centimetre is a mistake in the pose. Then look at the
// sheets: would somebody who never heard of the exercise do it right? Is its red muscle in sight?

import type { Figures } from '../figure';
import { arm_cardio } from './arm_cardio';
import { arm_mobility } from './arm_mobility';
import { arm_stretches } from './arm_stretches';
import { back } from './back';
import { bench_presses } from './bench_presses';
import { bridges } from './bridges';
import { calf_raises } from './calf_raises';
import { crunches } from './crunches';
import { curls } from './curls';
import { cycles } from './cycles';
import { deadlifts } from './deadlifts';
import { dips } from './dips';
import { hinges } from './hinges';
import { jumps } from './jumps';
import { kettlebells } from './kettlebells';
import { leg_machines } from './leg_machines';
import { leg_mobility } from './leg_mobility';
import { leg_raises } from './leg_raises';
import { leg_stretches } from './leg_stretches';
import { lunges } from './lunges';
import { planches } from './planches';
import { planks } from './planks';
import { pull_ups } from './pull_ups';
import { pulldowns } from './pulldowns';
import { push_ups } from './push_ups';
import { raises } from './raises';
import { rotations } from './rotations';
import { rows } from './rows';
import { runs } from './runs';
import { shoulder_presses } from './shoulder_presses';
import { squats } from './squats';
import { onHips, stand } from './stances';
import { triceps } from './triceps';
import { trunk_mobility } from './trunk_mobility';
import { trunk_stretches } from './trunk_stretches';
import { twists } from './twists';

export const figures: Figures = {
  'x-noimage': { end: { hip: [0, 0.93, 0], feet: stand(0.14), hands: onHips }, view: [-24, 7] },
  ...squats,
  ...hinges,
  ...deadlifts,
  ...kettlebells,
  ...lunges,
  ...jumps,
  ...push_ups,
  ...bench_presses,
  ...shoulder_presses,
  ...rows,
  ...pull_ups,
  ...pulldowns,
  ...dips,
  ...curls,
  ...triceps,
  ...planches,
  ...arm_mobility,
  ...arm_stretches,
  ...arm_cardio,
  ...runs,
  ...cycles,
  ...raises,
  ...rotations,
  ...planks,
  ...crunches,
  ...leg_raises,
  ...twists,
  ...leg_mobility,
  ...trunk_mobility,
  ...leg_stretches,
  ...trunk_stretches,
  ...back,
  ...leg_machines,
  ...calf_raises,
  ...bridges,
};
