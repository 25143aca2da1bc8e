/*
 * Computes a piece of music from nothing but the name of a track and returns it as the bytes of a
 * WAV file. The name's genre sets the style, and a number drawn from its letters varies tempo,
 * chords and key. `playLoop` computes four bars sample by sample, `makeTrack` turns them into
 * 16-bit numbers and repeats them, and `wavHeader` goes in front. No randomness is used, so
 * nothing has to be stored.
 */
import { music } from './music';

const rate = 16000;

/** Beats a minute, how loud the drums are, and how soft the sound of the chords is, by genre. */
const styles: Record<string, [tempo: number, drums: number, softness: number]> = {
  country: [104, 0.6, 3],
  electronic: [126, 1, 2],
  epic: [96, 0.9, 2],
  funky: [108, 1, 3],
  hiphop: [88, 1, 4],
  relaxing: [72, 0.15, 6],
  rock: [132, 1, 1],
  uplifting: [120, 0.8, 3],
  war: [100, 1, 1],
};

/** Chords as steps above the key's first tone, one a bar. */
const progressions = [
  ['0 4 7', '7 11 14', '9 12 16', '5 9 12'],
  ['9 12 16', '5 9 12', '0 4 7', '7 11 14'],
  ['0 4 7', '9 12 16', '5 9 12', '7 11 14'],
  ['5 9 12', '7 11 14', '9 12 16', '0 4 7'],
].map(bars => bars.map(bar => bar.split(' ').map(Number)));

/** A track of about two minutes as a WAV file, the same for each name; nothing for an unknown name. */
export function makeTrack(name: string): Buffer | undefined {
  const genre = Object.keys(music).find(each => music[each]!.includes(name));
  if (!genre) return undefined;
  // The name "a" gives (7 × 31 + 97) % 9973 = 314: three beats a minute faster, the third
  // progression, and a key two semitones above 110 Hz.
  const seed = [...name].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973, 7);
  const [tempo, drums, softness] = styles[genre]!;
  // Samples in a beat, as a whole number so that bars and beats begin on a sample. At 120 beats a
  // minute it is 8000, and the loop lasts 8 seconds.
  const beat = Math.round((rate * 60) / (tempo + (seed % 7) - 3));
  const chords = progressions[seed % progressions.length]!;
  const loop = playLoop(beat, chords, 110 * 2 ** ((seed % 12) / 12), drums, softness);
  const bars = Buffer.alloc(loop.length * 2);
  for (const [place, level] of loop.entries()) bars.writeInt16LE(Math.round(level * 32000), place * 2);
  const repeats = Math.round((120 * rate) / loop.length);
  const sound = Buffer.concat(Array.from({ length: repeats }, () => bars));
  return Buffer.concat([wavHeader(sound.length), sound]);
}

function playLoop(beat: number, chords: number[][], key: number, drums: number, softness: number): number[] {
  return Array.from({ length: beat * 4 * chords.length }, (_, place) => {
    const chord = chords[Math.floor(place / (beat * 4))]!;
    const in_bar = place % (beat * 4);
    const since_beat = (place % beat) / rate;
    const since_half = (place % Math.round(beat / 2)) / rate;
    const time = place / rate;
    const tone = (steps: number, octave: number) => time * key * octave * 2 ** (steps / 12) * 2 * Math.PI;

    // Chords swell and fade over 400 samples, or 25 ms, as an abrupt change would click.
    const fade = Math.min(1, in_bar / 400, (beat * 4 - in_bar) / 400);
    const pad = chord.reduce(
      (sum, steps) => sum + Math.sin(tone(steps, 2)) + Math.sin(tone(steps, 4)) / softness / 2,
      0,
    );
    const step = chord[Math.floor(in_bar / (beat / 2)) % 3]!;
    const melody = Math.sin(tone(step, 4)) * Math.exp(-since_half * 9) * Math.min(1, since_half * 200);
    const bass = Math.sin(tone(chord[0]!, 1)) * Math.exp(-since_beat * 3) * Math.min(1, since_beat * 200);
    const kick = Math.sin(50 * Math.exp(-since_beat * 18) + 300 * since_beat) * Math.exp(-since_beat * 14);
    // Noise from the place alone, from -1 to just below 1.
    const noise = ((place * 7919 + place * place * 31) % 997) / 498.5 - 1;
    const hat = noise * Math.exp(-since_half * 70);
    const mix = pad * 0.07 * fade + melody * 0.16 + bass * 0.25 + drums * (kick * 0.45 + hat * 0.07);
    return Math.tanh(mix);
  });
}

function wavHeader(bytes: number): Buffer {
  const header = Buffer.alloc(44);
  header.write('RIFF', 0);
  // Counts what follows these first eight bytes: 36 more of the header, then the sound.
  header.writeUInt32LE(36 + bytes, 4);
  header.write('WAVEfmt ', 8);
  header.writeUInt32LE(16, 16);
  header.writeUInt16LE(1, 20);
  header.writeUInt16LE(1, 22);
  header.writeUInt32LE(rate, 24);
  header.writeUInt32LE(rate * 2, 28);
  header.writeUInt16LE(2, 32);
  header.writeUInt16LE(16, 34);
  header.write('data', 36);
  header.writeUInt32LE(bytes, 40);
  return header;
}
