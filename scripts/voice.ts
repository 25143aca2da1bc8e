// Speaks the clips of the voice that leads through the workout: `node scripts/run.mjs voice`.
//
// Needs Debian's flite, sox and ffmpeg; the app and its tests need none of them, as the clips are kept with the code.
// Each lasts exactly as long as `voice_clips.ts` says, so that the words end together with the timer.
import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

/** What each clip says. All but the praise are followed by the countdown. */
const words = {
  complete_skipped_exercises: 'Back to what you skipped in',
  countdown: 'Three. Two. One.',
  great_work: 'Great work!',
  interval_easy_end: 'Go hard in',
  interval_hard_end: 'Go easy in',
  performance_change_side_end: 'Second side starts in',
  performance_first_side_end: 'Change sides in',
  performance_timer_end: 'Rest in',
  rest_end_of_exercise: 'Next exercise in',
  rest_end_of_set: 'Next set in',
  workout_completed_countdown: 'Workout done in',
};

const file = (path: string) => fileURLToPath(new URL(`../${path}`, import.meta.url));
const table = readFileSync(file('src/training/sound/voice_clips.ts'), 'utf8');
const folder = mkdtempSync(join(tmpdir(), 'voice-'));

/** A frame of the coding, in ms. The coder adds one of silence. */
const frame = 32;
/** So long the voice is silent before the next word may begin. */
const gap = 40;

const run = (program: string, ...details: (string | number)[]) =>
  execFileSync(program, details.map(String), { stdio: ['ignore', 'pipe', 'inherit'] });
const seconds = (wav: string) => Number(run('soxi', '-D', wav));

/** Speaks a text and cuts the silence around it. */
function speak(text: string, wav: string, stretch = 1) {
  const raw = join(folder, 'raw.wav');
  run('flite', '-voice', 'slt', '--setf', `duration_stretch=${stretch}`, '-t', text, '-o', raw);
  const trim = ['silence', 1, 0.01, '0.4%', 'reverse'];
  run('sox', raw, '-r', 32000, wav, ...trim, ...trim);
}

/** Speaks a text in just that time: faster or slower, never longer. */
function speakIn(ms: number, text: string, wav: string) {
  const room = (ms - gap) / 1000;
  speak(text, wav);
  for (let round = 0, stretch = 1; round < 3 && Math.abs(seconds(wav) / room - 1) > 0.02; round++) {
    stretch = Math.min(1.15, (stretch * room) / seconds(wav));
    speak(text, wav, stretch);
  }
  if (seconds(wav) > room + gap / 2000) throw new Error(`"${text}" is too long for ${ms} ms`);
  console.log(text, ms, Math.round(seconds(wav) * 1000));
}

for (const [name, text] of Object.entries(words)) {
  const ms = Number(new RegExp(`${name}: (\\d+)`).exec(table)![1]);
  const parts = text.match(/[^.]+\.?/g)!.map(part => part.trim());
  const length = (ms - frame) / 1000;
  const spoken = parts.map((part, place) => {
    const wav = join(folder, `${place}.wav`);
    const padded = join(folder, `${place}_padded.wav`);
    speakIn((ms - frame) / parts.length, part, wav);
    run('sox', '-V1', wav, padded, 'pad', 0, 1, 'trim', 0, length / parts.length);
    return padded;
  });
  const whole = join(folder, 'whole.wav');
  // Clear beside music: no rumble, a little more of what makes consonants, an even level, soft ends.
  const sound = ['highpass', 110, 'equalizer', 3200, '1.2q', 3, 'treble', 3, 5000];
  const level = [
    'gain',
    -4,
    'compand',
    '0.005,0.1',
    '6:-50,-50,-24,-12,0,-6',
    'gain',
    '-n',
    -1.5,
    'fade',
    'q',
    0.004,
    length,
    0.02,
  ];
  run('sox', ...spoken, whole, ...sound, ...level);
  run(
    'ffmpeg',
    '-v',
    'error',
    '-y',
    '-i',
    whole,
    '-c:a',
    'aac',
    '-b:a',
    '64k',
    file(`public/resources/audio/${name}.aac`),
  );
}
rmSync(folder, { recursive: true });
