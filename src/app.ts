import type * as account from './account';
import type * as bodymaps from './bodymaps';
import type * as dashboard from './dashboard';
import type * as fitness_tests from './fitness_tests';
import type * as health from './health';
import type * as net from './net';
import type * as notifications from './notifications';
import type * as nutrition from './nutrition';
import type * as onboarding from './onboarding';
import type * as preferences from './preferences';
import type * as settings from './settings';
import type * as shell from './shell';
import type * as exercises from './training/exercises';
import type * as plan from './training/plan';
import type * as timers from './training/timers';
import type * as workout from './training/workout';
import type * as ui from './ui';

/** Every subsystem by the face that it shows to the others. */
export interface Application {
  readonly shell: typeof shell;
  readonly net: typeof net;
  readonly ui: typeof ui;
  readonly account: typeof account;
  readonly plan: typeof plan;
  readonly workout: typeof workout;
  readonly timers: typeof timers;
  readonly exercises: typeof exercises;
  readonly onboarding: typeof onboarding;
  readonly preferences: typeof preferences;
  readonly settings: typeof settings;
  readonly nutrition: typeof nutrition;
  readonly bodymaps: typeof bodymaps;
  readonly fitness_tests: typeof fitness_tests;
  readonly dashboard: typeof dashboard;
  readonly notifications: typeof notifications;
  readonly health: typeof health;
}

/** The application: `QVApp.net.storeSQMData(…)` says where a function lives. State is read live. */
export const QVApp = {} as Application;

type Faces = { [Name in keyof Application]?: Partial<Application[Name]> };

/** Puts subsystems into the application: whole ones at launch, or in a test just what it needs of a neighbour. */
export function bind(faces: Faces): void {
  Object.assign(QVApp, faces);
}
