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
//     listed: 'start',     // the list picture shows the start, where the end looks like another exercise
//     above: 0.62,         // leaves what is lower out of the list picture: for exercises of the arms
//     arrow: 'hand',       // hand, right hand, head, hips, foot, left foot; else what moves most
//     floor: false,        // no shadow, for hanging figures
//     build: 'woman',      // only where it matters
//   }
//
// A pose is in metres and degrees; the figure faces +z, y is up, its left is +x:
//
//   hip: [0, 0.93, 0]      the middle of the hips; 0.93 stands, 0.105 lies on the floor
//   lean                   the pelvis forward; -90 lies on the back, 90 face down. Also yaw and roll.
//   bend, twist, side      the chest against the pelvis
//   nod, look              the head against the chest
//   feet, hands            one for both, mirrored, or [left, right]
//   foot: { ball, yaw, pitch, knee, free, pointed }
//                          the ball of the foot is at `ball` (y 0.03 on the floor), `pitch` lifts the heel, `yaw` turns
//                          the toes out, `knee` is where the knee points; `free` feet may miss their place
//   hand: { at | chest | hang, elbow, bar, palm, open, fingers, shrug, forward }
//                          the middle of the fist, or the wrist of an open hand: `at` in the world, `chest` as the chest
//                          lies, `hang` [out, down, forward] of the shoulder; the elbow points to `elbow`; a fist holds a
//                          `bar` along that direction; `open` is where the palm of an open hand faces
//
// What stands still has the same numbers in start and end, so that nothing slides. Give a hand in the same way in both.
//
// To see figures, by name, movement or id, as cards and as list pictures:
//   node scripts/exercise_pictures.mjs --sheet=/tmp/look 'Goblet Squat' bridge 148
// It prints how far a hand or foot misses its place: more than a centimetre is a mistake in the pose. Then look at the
// sheets: would somebody who never heard of the exercise do it right? Is its red muscle in sight?
import { arms } from './arms.mjs';
import { bridges } from './bridges.mjs';
import { core } from './core.mjs';
import { hinges } from './hinges.mjs';
import { lunges } from './lunges.mjs';
import { presses } from './presses.mjs';
import { pulls } from './pulls.mjs';
import { push_ups } from './push_ups.mjs';
import { squats } from './squats.mjs';

export const figures = {
  ...squats,
  ...hinges,
  ...lunges,
  ...push_ups,
  ...presses,
  ...pulls,
  ...arms,
  ...core,
  ...bridges,
};
