/**
 * Holds the calls through QVApp to their directions: a subsystem calls those below it. Calls upwards tie two folders
 * together, so that neither can be understood alone.
 */
import { code, named } from './sources';

/** From those that call to those that are called. */
const order = [
  'checks',
  'onboarding',
  'timers',
  'completion',
  'settings',
  'notifications',
  'dashboard',
  'health',
  'plan',
  'fitness_tests',
  'workout',
  'projected_plan',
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
 * Who calls upwards all the same, and why. This list only becomes shorter: hand the other one a function, let it follow
 * a value, or move what is called to where it is needed.
 */
const upward: Record<string, Record<string, string>> = {
  completion: { checks: 'a workout that is done leads to the question after it' },
  dashboard: { notifications: 'the insights stand in its panel' },
  health: { dashboard: 'its charts are drawn from the days that have just been read' },
  fitness_tests: {
    checks: 'the tests of the day are asked among the checks',
    settings: 'a test opens as a further page there',
  },
  workout: {
    checks: 'they lie over its cards',
    timers: 'a ticked set begins with one',
    completion: 'the last tick completes the day, and taking one back begins it again',
    health: 'the watch gets each change of the day',
    plan: 'the screen asks for the day that it shows',
  },
  projected_plan: { notifications: 'their banner makes room for the coming plan' },
  nutrition: {
    onboarding: 'its bar waits until the guide is closed',
    notifications: 'the answer to a logged meal comes as a banner',
  },
  exercises: {
    health: 'what the coach would change waits while an exercise is chosen',
    plan: 'another exercise is a change of the planned day',
    workout: 'library and information are pages of its screen',
  },
};

/** Who is at work before anybody has signed in, when what a workout needs may not be there yet. */
const for_visitors = ['onboarding', 'account', 'preferences', 'bodymaps', 'ui', 'net'];
/** They come later to a new user; what they do once is called there. */
export const start_of_workouts = 'src/shell/training.ts';
export const for_workouts = ['workout', 'checks', 'completion', 'timers'];

/** Calls upwards that aren't in the list, and what the list names in vain. */
export function callFaults(): string[] {
  const faces = [...code.get('src/app.ts')!.matchAll(/readonly (\w+): typeof import\('\.\/([\w/]+)'\)/g)];
  const found = faces
    .filter(([, name]) => !order.includes(name!))
    .map(([, name]) => `scripts/checks/calls.ts doesn't say where ${name} stands`);
  for (const name of called(code.get('src/shell/launch.ts')!)) {
    if (!for_workouts.includes(name)) continue;
    found.push(
      `src/shell/launch.ts must not call ${name}, which a new user doesn't have yet: ${start_of_workouts} can`,
    );
  }
  const seen = new Set<string>();
  for (const [, caller = '', folder] of faces) {
    for (const [path, text] of code) {
      if (!path.startsWith(`src/${folder}/`)) continue;
      for (const name of called(text)) {
        if (name === caller) found.push(`${path} calls its own folder through QVApp: import it`);
        if (for_visitors.includes(caller) && for_workouts.includes(name))
          found.push(`${path} must not call ${name}, which isn't there before the sign-up`);
        if (order.indexOf(name) >= order.indexOf(caller)) continue;
        seen.add(`${caller} ${name}`);
        if (upward[caller]?.[name]) continue;
        found.push(
          `${path} must not call ${name}, which stands above ${caller}: see scripts/checks/calls.ts`,
        );
      }
    }
  }
  const idle = Object.entries(upward).flatMap(([caller, reasons]) =>
    Object.keys(reasons)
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
