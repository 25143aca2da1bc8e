import { bind, QVApp } from '../src/app';
import { loadMaps } from '../src/bodymaps';

import { bindSubsystems, followAnswers } from '../src/shell/bindings';
import { training } from '../src/shell/training';
import { defineOwnClasses } from '../src/ui';
import type { StandIns } from './stand_ins';

// In the app they come with the first screen that uses them.
await loadMaps();
await training.load();
bindSubsystems();
followAnswers();
defineOwnClasses();

/** Binds all subsystems as they are, but for what a test stands in for. */
export function bindWith(stand_ins: StandIns = {}): void {
  bindSubsystems();
  standIn(stand_ins);
}

/** Takes the place of single functions and states; all else of their subsystems stays. */
export function standIn(stand_ins: StandIns): void {
  for (const [name, members] of Object.entries(stand_ins)) {
    // What isn't stood in for is read live.
    const face = Object.create(QVApp[name as keyof typeof QVApp], Object.getOwnPropertyDescriptors(members));
    bind({ [name]: face });
  }
}
