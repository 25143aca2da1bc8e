import { after, type Task } from '../tasks';
import { begin } from './layer';
import { showNotice } from './notices';

let last_number = 0;
let pending: Task | undefined;
let audio: AudioContext | undefined;

/** The notice that a timer has run out while the app was out of sight, and its beep. */
export const timer = {
  /** Gives the notice's number. It replaces the one that is pending. */
  schedule(seconds: number): number {
    if (!begin('timer.schedule', seconds)) return 0;
    pending?.cancel();
    pending = after(seconds * 1000, () => {
      if (document.hidden) showNotice({ id: 'timer', title: document.title, text: '\u23F1 0:00' });
    });
    return ++last_number;
  },

  /** Drops the notice. The number of an earlier one does nothing. */
  cancel(number: number): void {
    if (!begin('timer.cancel', number) || number !== last_number) return;
    pending?.cancel();
  },

  /** One short tone. */
  beep(): void {
    if (!begin('timer.beep') || !globalThis.AudioContext) return;
    audio ??= new AudioContext();
    const tone = new OscillatorNode(audio, { frequency: 880 });
    const volume = new GainNode(audio, { gain: 0.4 });
    tone.connect(volume).connect(audio.destination);
    // Ends softly, or it would click.
    volume.gain.setTargetAtTime(0, audio.currentTime + 0.2, 0.02);
    tone.start();
    tone.stop(audio.currentTime + 0.35);
  },
};
