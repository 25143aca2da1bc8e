import { dayExercises, exerciseLeft, exerciseToGoOnWith, isWorkoutBegun } from '../session/day';
import './checks.css';
import { QVApp } from '../../app';
import { device_type } from '../../common/device';
import { loadWhenIdle } from '../../platform/idle';
import { loadOnce } from '../../platform/late_code';
import { Container, type Description, find, later, page_duration } from '../../platform/screen';
import { after } from '../../platform/tasks';
import type { Room } from '../../projected_plan';
import { text } from '../../res';
import { areTestsDue } from '../session/kept';
import { type CheckIn, change, is_check_shown, session } from '../session/session';
import { closeCheck, openCheck, shownCheck } from '../session/steps';

const stack_id = 'pre_workout_carousel';
const tests = 'adaptive_testing_holder';

/** Fetches the questions at once, for a user who is quicker than that. */
let loadFeelings = async () => {};

/** Brings the questions, which no first screen needs, and what makes room for the plan with the first answer. */
const feelings = loadOnce(
  () =>
    new Promise<typeof import('./feeling_sheet')>((resolve, reject) => {
      const drawing = () => QVApp.projected_plan.prepareDrawing().catch(() => {});
      loadFeelings = () =>
        Promise.all([import('./feeling_sheet'), drawing()]).then(([code]) => resolve(code), reject);
      loadWhenIdle(loadFeelings);
    }),
);

/** Fetches what is asked after a workout that begins without a question. */
export function prepareQuestions(): void {
  void feelings().catch(() => {});
}

/** Makes the place of the checks before and after a workout, hidden, unless it is there. */
export function prepareChecks(): void {
  if (find(stack_id)) return;
  QVApp.workout.addOverSets({
    type: 'sheet',
    id: stack_id,
    cls: 'check_ins over_information',
    full_screen: true,
    layout: 'card',
    z: 4,
    show_motion: false,
    hide_motion: false,
  });
  // At once: a user who starts the workout right away is to be offered them, too.
  void QVApp.fitness_tests.offerDueTests();
}

/** Shows a check over the exercise cards. */
export function showCheck(view: CheckIn, animated = false): void {
  if (dayExercises().length === 0) return;
  prepareChecks();
  const stack = find(stack_id, Container)!;
  const was_shown = is_check_shown;
  if (shownCheck(session) === view) {
    // Asked for again, the question is wanted now: it was on its way for whenever there is time.
    return void loadFeelings();
  }
  QVApp.exercises.stopVideo();
  QVApp.projected_plan.leaveAnswers('check');
  change(openCheck(view));
  if (view === tests) {
    const page = find(tests);
    if (page) stack.setActive(page, animated && was_shown);
    else QVApp.fitness_tests.openDueTests();
  } else {
    // Each time it is asked anew, with today's answers.
    find('feeling_sheet')?.destroy();
    const load = () => feelings().then(({ feelingSheet }) => feelingSheet(view));
    stack.setActive(stack.add(later(load, { id: 'feeling_sheet', waits_for: feelings }), 0), false);
  }
  stack.show(animated && { kind: 'slide', edge: 'bottom' });
}

/** Leads from the question after the workout to the finished day. */
export function closeWorkoutCheck(): void {
  const is_phone = device_type === 'Phone';
  if (is_phone) QVApp.workout.showExerciseList();
  after(is_phone ? page_duration : 0, () => {
    // Another check may have been asked for by then.
    if (shownCheck(session) === 'postworkout') hideCheck(!is_phone);
  });
}

/** Takes a check off the exercise cards. They answer at once, also while it slides away. */
export function hideCheck(animated = false): void {
  const was_shown = is_check_shown;
  change(closeCheck);
  if (!was_shown) return;
  QVApp.projected_plan.leaveAnswers('check');
  find(stack_id)?.hide(animated && { kind: 'slide', edge: 'top' });
}

/** Leads to the exercises by way of the day's tests: to the first one, whichever was looked at, or back into the workout. */
export function goOnToExercises(animated: boolean): void {
  const exercise = exerciseToGoOnWith(isWorkoutBegun() ? exerciseLeft() : undefined);
  if (exercise) QVApp.workout.bringExerciseInFront(exercise.ex_ord);
  if (areTestsDue()) showCheck(tests, animated);
  else hideCheck(animated);
}

/** The title of the check that lies over the exercise cards. The one after the workout begins with its own. */
export function checkTitle(): string {
  const view = session.check?.view;
  if (view === tests) return find(tests)?.own.test_name ?? text('settings_list_fitness_tests');
  return view === 'preworkout' ? text('workout_calibration_header_recovery') : '';
}

/** The page of the check that lies over the exercise cards, on which its answers have their way on. */
export function checkPage(): Container | undefined {
  return is_check_shown ? (find(stack_id, Container)?.activeItem as Container | undefined) : undefined;
}

/**
 * Where the check that the user is at has room for the coming plan: at the end of its page, else on a tablet beneath all
 * that stands there.
 */
export function roomForPlan(): Room | undefined {
  const page = QVApp.ui.isCheckInFront() ? checkPage() : undefined;
  const own_room = page?.findInside('room_for_plan') as Container | undefined;
  const host = own_room ?? (page && device_type === 'Tablet' ? QVApp.ui.mainView() : page);
  return host && { kind: 'check', host };
}

/** Puts the day's fitness tests among the checks. */
export function addTestCheck(page: Description): void {
  prepareChecks();
  const stack = find(stack_id, Container);
  const check = stack?.add({ ...page, id: tests });
  if (check && session.check?.view === tests) stack?.setActive(check, false);
  // Its way on leads to them now.
  find('feeling_sheet')?.removeClass('wizard_next_button_container_finish');
}

/** Takes the fitness tests from among the checks. */
export function removeTestCheck(): void {
  find(tests)?.destroy();
}
