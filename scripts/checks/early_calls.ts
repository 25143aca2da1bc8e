/** A new user gets the code of workouts after the first question: until then it can't be called. */
import { code } from './sources';

const runs_before_sign_up = /^src\/(shell\/launch\.ts$|(account|bodymaps|net|onboarding|preferences|ui)\/)/;
/** What they do once, at the start, is called in `start_of_workouts`. */
export const of_workouts = ['workout', 'checks', 'completion', 'timers'];
export const start_of_workouts = 'src/shell/training.ts';

const called = new RegExp(`\\bQVApp\\.(${of_workouts.join('|')})\\b`);
const taken = new RegExp(`\\{[^{}]*\\b(${of_workouts.join('|')})\\b[^{}]*\\} = QVApp;`);

export function earlyCallFaults(): string[] {
  return [...code]
    .filter(([path]) => runs_before_sign_up.test(path))
    .map(([path, text]) => [path, called.exec(text) ?? taken.exec(text)] as const)
    .filter(([, call]) => call)
    .map(([path, call]) => `${path} must not call ${call![1]}, which a new user doesn't have yet`);
}
