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
//                          or the arrow's own points, see roundAbout and straight in ../arrow.mjs
//     listArrow: true,     // the list picture has the arrow too: for circles and what else is lost without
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
//   node scripts/exercise_pictures.mjs --sheet=.cache/look 'Goblet Squat' bridge 148
// It prints how far a hand or foot misses its place: more than a centimetre is a mistake in the pose. Then look at the
// sheets: would somebody who never heard of the exercise do it right? Is its red muscle in sight?

import { arm_cardio } from './arm_cardio.mjs';
import { arm_mobility } from './arm_mobility.mjs';
import { arm_stretches } from './arm_stretches.mjs';
import { back } from './back.mjs';
import { bench_presses } from './bench_presses.mjs';
import { bridges } from './bridges.mjs';
import { calf_raises } from './calf_raises.mjs';
import { crunches } from './crunches.mjs';
import { curls } from './curls.mjs';
import { cycles } from './cycles.mjs';
import { deadlifts } from './deadlifts.mjs';
import { dips } from './dips.mjs';
import { hinges } from './hinges.mjs';
import { jumps } from './jumps.mjs';
import { kettlebells } from './kettlebells.mjs';
import { leg_machines } from './leg_machines.mjs';
import { leg_mobility } from './leg_mobility.mjs';
import { leg_raises } from './leg_raises.mjs';
import { leg_stretches } from './leg_stretches.mjs';
import { lunges } from './lunges.mjs';
import { planches } from './planches.mjs';
import { planks } from './planks.mjs';
import { pull_ups } from './pull_ups.mjs';
import { pulldowns } from './pulldowns.mjs';
import { push_ups } from './push_ups.mjs';
import { raises } from './raises.mjs';
import { rotations } from './rotations.mjs';
import { rows } from './rows.mjs';
import { runs } from './runs.mjs';
import { shoulder_presses } from './shoulder_presses.mjs';
import { squats } from './squats.mjs';
import { onHips, stand } from './stances.mjs';
import { triceps } from './triceps.mjs';
import { trunk_mobility } from './trunk_mobility.mjs';
import { trunk_stretches } from './trunk_stretches.mjs';
import { twists } from './twists.mjs';

export const figures = {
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
