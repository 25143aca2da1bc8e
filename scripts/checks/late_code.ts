/** What holds for code that isn't there from the start. */
import { code } from './sources';

/** Subsystems that a new user gets after the first question. */
export const of_workouts = ['workout', 'checks', 'completion', 'timers'];
/** The file that calls what they do once. */
export const start_of_workouts = 'src/shell/training.ts';
const runs_before_sign_up = /^src\/(shell\/launch\.ts$|(account|bodymaps|net|onboarding|preferences|ui)\/)/;

const names = of_workouts.join('|');
const call = new RegExp(`\\bQVApp\\.(?:${names})\\b|\\{[^{}]*\\b(?:${names})\\b[^{}]*\\} = QVApp;`);

/** Calls that would fail for a new user. */
export function earlyCallFaults(): string[] {
  return [...code]
    .filter(([path, text]) => runs_before_sign_up.test(path) && call.test(text))
    .map(
      ([path, text]) =>
        `${path} has ${call.exec(text)![0]}: a new user has no code of workouts yet. ${start_of_workouts} runs when it is there`,
    );
}

const advice =
  'describe it by later(), open it by QVApp.ui.openLate(), or call it by the whenThere of a LateCode where it opens nothing';

/** Code that is imported and then does something to the screen, wherever the user is by then. */
export function lateCodeFaults(): string[] {
  return [...code]
    .filter(([, text]) => /\bvoid import\([^)]*\)\s*\.then\(/.test(text))
    .map(([path]) => `${path} runs late code whatever has happened meanwhile: ${advice}`);
}
