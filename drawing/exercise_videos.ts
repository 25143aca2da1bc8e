// Draws the films of the exercises that move, and of those that hold a position by strength, in which the figure breathes:
// `node scripts/run.mjs exercise_videos [name, movement or id]…`, all if none is named. They lie with the simulated media
// server. Needs ffmpeg. --browsers=4 is how many draw side by side.
import { spawnSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { filmOf } from './figure/picture';
import { openStudio } from './figure/studio';
import { buildOf, called, exercises, figureOf, type Subject } from './figure/subjects';

const folder = fileURLToPath(new URL('../simulator/media/exercises/', import.meta.url));
/** Frames from start to end. */
const STEPS = 20;
const RATE = 18;
const BREATHING_RATE = 11;

const words = process.argv.slice(2);
const browsers = Number(words.find(word => word.startsWith('--browsers='))?.split('=')[1] ?? 4);
const moves = (exercise: Subject) => Boolean(figureOf(exercise).start ?? figureOf(exercise).path);
const isHeld = ({ kind, protocol_type }: Subject) =>
  kind === 'strength' && protocol_type === 'isometric_hold';
const filmed = called(words.filter(word => !word.startsWith('--'))).filter(
  subject => exercises.includes(subject) && (moves(subject) || isHeld(subject)),
);

const goesRound = (exercise: Subject) => figureOf(exercise).path !== undefined;
/** How far the movement is at a frame; slower where it turns back, as people move. */
const wayAt = (exercise: Subject, i: number) =>
  goesRound(exercise) ? i / STEPS : (1 - Math.cos((Math.PI * i) / STEPS)) / 2;
const frames = filmed.flatMap(exercise => {
  let film: ReturnType<typeof filmOf> | undefined;
  const jobAt = (i: number) => {
    film ??= filmOf(figureOf(exercise), exercise, buildOf(exercise));
    return film(wayAt(exercise, i));
  };
  return Array.from({ length: STEPS + 1 }, (_, i) => ({ exercise, i, jobAt }));
});
const drawn = new Map<Subject, Buffer[]>();

function write(exercise: Subject, pictures: Buffer[]): void {
  const { ex_id, ex_name } = exercise;
  const there = pictures.slice(0, -1);
  const loop = goesRound(exercise) ? there : [...there, ...pictures.slice(1).reverse()];
  const { status, stderr } = spawnSync(
    'ffmpeg',
    `-y -f image2pipe -c:v mjpeg -framerate ${moves(exercise) ? RATE : BREATHING_RATE} -i - -an -c:v libx264 -crf 29 -preset veryslow -pix_fmt yuv420p -movflags +faststart`
      .split(' ')
      .concat(`${folder}${ex_id}.mp4`),
    { input: Buffer.concat(loop) },
  );
  if (status !== 0) throw Error(`${ex_name}: ${stderr}`);
}

mkdirSync(folder, { recursive: true });
const studio = await openStudio(browsers);
await studio.drawAll(
  frames,
  ({ i, jobAt }) => jobAt(i),
  ({ exercise, i }, picture) => {
    const pictures = drawn.get(exercise) ?? [];
    pictures[i] = picture!;
    drawn.set(exercise, pictures);
    if (Object.keys(pictures).length < STEPS + 1) return;
    drawn.delete(exercise);
    write(exercise, pictures);
  },
);
await studio.close();
