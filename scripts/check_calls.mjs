/**
 * Holds the calls through QVApp to their directions: a subsystem calls those below it. Calls upwards tie two folders
 * together, so that neither can be understood alone.
 */
import { readdirSync, readFileSync } from 'node:fs';

/** From those that call to those that are called. */
const order = [
  'shell',
  'dashboard',
  'onboarding',
  'settings',
  'fitness_tests',
  'projected_plan',
  'notifications',
  'exercises',
  'timers',
  'completion',
  'health',
  'workout',
  'nutrition',
  'sound',
  'account',
  'ui',
  'checks',
  'bodymaps',
  'preferences',
  'plan',
  'net',
];

/**
 * Who calls upwards all the same. This list only becomes shorter: hand the other one a function, let it follow a value,
 * or move what is called to where it is needed.
 */
const upward = {
  onboarding: ['shell'],
  settings: ['shell', 'onboarding'],
  fitness_tests: ['settings'],
  notifications: ['shell', 'dashboard', 'onboarding'],
  timers: ['notifications', 'exercises'],
  completion: ['notifications', 'exercises'],
  health: ['shell', 'dashboard', 'exercises'],
  workout: ['projected_plan', 'exercises', 'timers', 'completion', 'health'],
  nutrition: ['onboarding', 'notifications', 'workout'],
  account: ['shell', 'onboarding', 'settings', 'notifications', 'exercises', 'workout'],
  ui: [
    'dashboard',
    'settings',
    'fitness_tests',
    'notifications',
    'exercises',
    'timers',
    'completion',
    'health',
    'workout',
    'nutrition',
  ],
  checks: [
    'fitness_tests',
    'projected_plan',
    'notifications',
    'exercises',
    'timers',
    'completion',
    'workout',
    'ui',
  ],
  bodymaps: ['settings'],
  preferences: [
    'shell',
    'onboarding',
    'settings',
    'fitness_tests',
    'notifications',
    'workout',
    'nutrition',
    'account',
    'ui',
    'checks',
    'bodymaps',
  ],
  plan: ['projected_plan', 'exercises', 'workout', 'preferences'],
  net: ['shell', 'notifications', 'exercises', 'health', 'nutrition', 'account', 'plan'],
};

const faces = new Map(
  [...readFileSync('src/app.ts', 'utf8').matchAll(/readonly (\w+): typeof import\('\.\/([\w/]+)'\)/g)].map(
    ([, name, folder]) => [name, folder],
  ),
);

/** The subsystems that a file calls. */
function called(text) {
  const taken = [...text.matchAll(/\{([^{}]*)\} = QVApp;/g)].flatMap(([, names]) => names.match(/\w+/g));
  return new Set([...taken, ...[...text.matchAll(/\bQVApp\.(\w+)/g)].map(([, name]) => name)]);
}

const sources = readdirSync('src', { recursive: true }).filter(name =>
  /^(?!.*\.(test|screen)\.ts$).*\.ts$/.test(name),
);
const found = [...faces.keys()]
  .filter(name => !order.includes(name))
  .map(name => `scripts/check_calls.mjs doesn't say where ${name} stands`);
const seen = new Set();
for (const [caller, folder] of faces) {
  for (const path of sources.filter(name => name.startsWith(`${folder}/`))) {
    const text = readFileSync(`src/${path}`, 'utf8').replace(/\/\*[\s\S]*?\*\/|\/\/.*/g, '');
    for (const name of called(text)) {
      if (name === caller) found.push(`src/${path} calls its own folder through QVApp: import it`);
      else if (order.indexOf(name) < order.indexOf(caller)) {
        seen.add(`${caller} ${name}`);
        if (!upward[caller]?.includes(name)) {
          found.push(
            `src/${path} must not call ${name}, which stands above ${caller}: see scripts/check_calls.mjs`,
          );
        }
      }
    }
  }
}
for (const [caller, names] of Object.entries(upward)) {
  for (const name of names.filter(each => !seen.has(`${caller} ${each}`))) {
    found.push(`scripts/check_calls.mjs: ${caller} no longer calls ${name}, so that may go`);
  }
}
for (const fault of found) console.error(fault);
if (found.length) process.exit(1);
