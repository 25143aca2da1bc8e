import { code } from './sources';

const advice =
  'describe it by later(), open it by QVApp.ui.openLate(), or call it by the whenThere of a LateCode where it opens nothing';

/** Code that is imported and then does something to the screen, wherever the user is by then. */
export function lateCodeFaults(): string[] {
  return [...code]
    .filter(([, text]) => /\bvoid import\([^)]*\)\s*\.then\(/.test(text))
    .map(([path]) => `${path} runs late code whatever has happened meanwhile: ${advice}`);
}
