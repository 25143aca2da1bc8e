import { ask, begin } from './layer';

interface Sound {
  element: HTMLAudioElement;
  /** It is to be heard, as soon as that is possible. */
  is_wanted: boolean;
}

const sounds = new Map<string, Sound>();

/** Clips and music. Each sound has an id, under which a newer one takes the place of an older. */
export const audio = {
  /** Loads a sound. `ok`: it can be played. */
  preload(id: string, address: string, ok?: () => void, fail?: (text: string) => void): void {
    ask('audio.preload', [id, address], () => load(id, address), ok, fail);
  },

  /**
   * Plays a loaded sound from its start, or with `resume` from where it was stopped. `failed` also runs when it breaks
   * off, `completed` at its end, and `interrupted` when the phone silences it, as for a call: should it go on after
   * that by itself, `started` runs again.
   */
  play(id: string, { started, failed, completed, interrupted, resume = false }: PlayOptions = {}): void {
    const work = async () => {
      const sound = sounds.get(id);
      if (!sound) throw new Error(`${id} is not loaded`);
      if (!resume) sound.element.currentTime = 0;
      const { element } = sound;
      element.onended = () => completed?.();
      await start(sound);
      element.onerror = () => failed?.(`${id} broke off`);
      element.onpause = () => {
        if (!sound.is_wanted || !element.paused || element.ended) return;
        element.onplay = () => started?.();
        interrupted?.();
      };
    };
    ask('audio.play', [id], work, started, failed);
  },

  /** Holds a sound where it is. */
  stop(id: string): void {
    if (begin('audio.stop', id)) hold(sounds.get(id));
  },

  /** From 0 to 1. */
  setVolume(id: string, volume: number): void {
    const sound = begin('audio.setVolume', id, volume) && sounds.get(id);
    if (sound) sound.element.volume = volume;
  },

  /** Ends a sound and forgets it: nothing is told of it any more. */
  unload(id: string): void {
    if (begin('audio.unload', id)) drop(id);
  },

  /** Tells the phone what the app plays from now on, so that other apps make room for it. */
  focus(kind: 'voice' | 'music' | 'none'): void {
    begin('audio.focus', kind);
  },
};

interface PlayOptions {
  started?: () => void;
  failed?: (text: string) => void;
  completed?: () => void;
  interrupted?: () => void;
  resume?: boolean;
}

function load(id: string, address: string): Promise<void> {
  drop(id);
  const element = new Audio(address);
  sounds.set(id, { element, is_wanted: false });
  return new Promise((resolve, reject) => {
    // A browser that saves data loads no more than this before it plays.
    element.onloadedmetadata = () => resolve();
    element.onerror = () => reject(new Error(`${address} can't be loaded`));
  });
}

async function start(sound: Sound): Promise<void> {
  sound.is_wanted = true;
  try {
    await sound.element.play();
  } catch (error) {
    if ((error as Error).name === 'AbortError') return new Promise(() => {});
    // Before its first tap a page is silent.
    if ((error as Error).name !== 'NotAllowedError') throw error;
    await new Promise(resolve => document.addEventListener('click', resolve, { capture: true, once: true }));
    if (!sound.is_wanted) return new Promise(() => {});
    await sound.element.play();
  }
}

function hold(sound: Sound | undefined): void {
  if (!sound) return;
  sound.is_wanted = false;
  sound.element.pause();
}

function drop(id: string): void {
  const sound = sounds.get(id);
  if (!sound) return;
  sounds.delete(id);
  hold(sound);
  const { element } = sound;
  element.onloadedmetadata = element.onended = element.onerror = element.onpause = element.onplay = null;
  element.removeAttribute('src');
  element.load();
}
