/** Every subsystem by the face that it shows to the others. */
export interface Application {
  readonly net: typeof import('./net');
  readonly ui: typeof import('./ui');
  readonly account: typeof import('./account');
  readonly plan: typeof import('./training/plan');
  readonly changes: typeof import('./training/changes');
  // These four come when the user has signed in, or is about to.
  readonly workout: typeof import('./training/workout');
  readonly checks: typeof import('./training/checks');
  readonly timers: typeof import('./training/timers');
  readonly completion: typeof import('./training/completion');
  readonly sound: typeof import('./training/sound');
  readonly exercises: typeof import('./training/exercises');
  readonly onboarding: typeof import('./onboarding');
  readonly preferences: typeof import('./preferences');
  readonly projected_plan: typeof import('./projected_plan');
  readonly settings: typeof import('./settings');
  readonly nutrition: typeof import('./nutrition');
  readonly bodymaps: typeof import('./bodymaps');
  readonly fitness_tests: typeof import('./fitness_tests');
  readonly dashboard: typeof import('./dashboard');
  readonly notifications: typeof import('./notifications');
  readonly health: typeof import('./health');
}

/** The application: `QVApp.net.reportUsage(…)` says where a function lives. State is read live. */
export const QVApp = {} as Application;

type Faces = { [Name in keyof Application]?: Partial<Application[Name]> };

/** Puts subsystems into the application: whole ones at launch, or in a test just what it needs of a neighbour. */
export function bind(faces: Faces): void {
  Object.assign(QVApp, faces);
}
