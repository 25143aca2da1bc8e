import * as account from '../account';
import { bind, QVApp } from '../app';
import * as bodymaps from '../bodymaps';
import * as days from '../common/days';
import { setKnown } from '../common/device';
import * as dashboard from '../dashboard';
import * as fitness_tests from '../fitness_tests';
import * as test_answers from '../fitness_tests/answers';
import * as health from '../health';
import * as net from '../net';
import * as notifications from '../notifications';
import * as nutrition from '../nutrition';
import * as nutrition_answers from '../nutrition/answers';
import * as onboarding from '../onboarding';
import * as preferences from '../preferences';
import * as projected_plan from '../projected_plan';
import * as settings from '../settings';
import * as settings_answers from '../settings/answers';
import * as changes from '../training/changes';
import * as exercises from '../training/exercises';
import * as plan from '../training/plan';
import * as workout_day from '../training/session/day';
import * as workout_session from '../training/session/session';
import * as sound from '../training/sound';
import * as ui from '../ui';
import { after_changes, around_link } from './after_writes';
import { around_account } from './sign_in';
import { tabs } from './tabs';
import { startTraining, training } from './training';

/** Lets the subsystems call each other. */
export function bindSubsystems(): void {
  bind({
    account,
    bodymaps,
    changes,
    dashboard,
    exercises,
    fitness_tests,
    health,
    net,
    notifications,
    nutrition,
    onboarding,
    plan,
    preferences,
    projected_plan,
    settings,
    sound,
    ui,
    ...training.there,
  });
  ui.defineTabs(tabs);
  account.defineSurroundings(around_account);
  net.followLink(around_link);
  changes.followChanges(after_changes);
  // So that walks can do what no screen offers yet.
  if (import.meta.env.MODE === 'test')
    Object.assign(globalThis, { QVApp, days, setKnown, workout_day, workout_session });
}

/** Makes known all kinds of writes that the first screens may make. */
export function makeWritesKnown(): void {
  QVApp.changes.defineTrainingWrites();
  QVApp.nutrition.defineLogWrites();
  QVApp.account.defineAccountWrites();
  QVApp.preferences.definePreferenceWrites();
  QVApp.nutrition.defineNutritionWrites();
}

/** Tells the subsystems of the user's answers from now on, the coming plan first. */
export function followAnswers(): void {
  projected_plan.followAnswers([onboarding.roomForPlan, settings.roomForPlan, roomOfCheck]);
  // Where the answers lead to much of a subsystem, a file of its own stands above its face.
  const others = [settings_answers, plan, account, bodymaps, test_answers, nutrition_answers, notifications];
  for (const subsystem of others) subsystem.followAnswers();
  if (training.there) startTraining(training.there);
}

const roomOfCheck = () => training.there?.checks.roomForPlan();
