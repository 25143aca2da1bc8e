/**
 * Holds the calls through QVApp to their directions: a subsystem calls those below it. Calls upwards tie two folders
 * together, so that neither can be understood alone.
 */
import { code, named } from './sources';

/** From those that call to those that are called. */
const order = [
  'onboarding',
  'settings',
  'completion',
  'checks',
  'fitness_tests',
  'workout',
  'timers',
  'dashboard',
  'health',
  'plan',
  'projected_plan',
  'notifications',
  'sound',
  'nutrition',
  'account',
  'exercises',
  'bodymaps',
  'preferences',
  'ui',
  'net',
];

/**
 * Who calls upwards all the same. This list only becomes shorter: hand the other one a function, let it follow a value,
 * or move what is called to where it is needed.
 */
const upward: Record<string, string[]> = {
  checks: ['completion'],
  fitness_tests: ['settings', 'checks'],
  workout: ['completion', 'checks'],
  timers: ['workout'],
  health: ['workout', 'dashboard'],
  plan: ['workout'],
  notifications: ['workout', 'dashboard'],
  nutrition: ['onboarding', 'workout', 'notifications'],
  exercises: ['workout', 'health', 'plan'],
  bodymaps: ['settings'],
};

/** Calls upwards that aren't in the list, and what the list names in vain. */
export function callFaults(): string[] {
  const faces = [...code.get('src/app.ts')!.matchAll(/readonly (\w+): typeof import\('\.\/([\w/]+)'\)/g)];
  const found = faces
    .filter(([, name]) => !order.includes(name!))
    .map(([, name]) => `scripts/checks/calls.ts doesn't say where ${name} stands`);
  const seen = new Set<string>();
  for (const [, caller = '', folder] of faces) {
    for (const [path, text] of code) {
      if (!path.startsWith(`src/${folder}/`)) continue;
      for (const name of called(text)) {
        if (name === caller) found.push(`${path} calls its own folder through QVApp: import it`);
        if (order.indexOf(name) >= order.indexOf(caller)) continue;
        seen.add(`${caller} ${name}`);
        if (upward[caller]?.includes(name)) continue;
        found.push(
          `${path} must not call ${name}, which stands above ${caller}: see scripts/checks/calls.ts`,
        );
      }
    }
  }
  const idle = Object.entries(upward).flatMap(([caller, names]) =>
    names
      .filter(name => !seen.has(`${caller} ${name}`))
      .map(name => `scripts/checks/calls.ts: ${caller} no longer calls ${name}, so that may go`),
  );
  return [...found, ...idle];
}

/** The subsystems that a file calls. */
function called(text: string): Set<string> {
  const spoken = text.replace(/\/\*[\s\S]*?\*\/|\/\/.*/g, '');
  const taken = named(spoken, /\{([^{}]*)\} = QVApp;/g).flatMap(names => names.match(/\w+/g) ?? []);
  return new Set([...taken, ...named(spoken, /\bQVApp\.(\w+)/g)]);
}
