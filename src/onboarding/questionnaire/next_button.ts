import './questionnaire.css';
import { QVApp } from '../../app';
import { app_horizontal_version } from '../../common/device';
import { markup, richText } from '../../platform/markup';
import { type Button, Carousel, Container, type Description, find } from '../../platform/screen';
import { after } from '../../platform/tasks';

/** So long a second tap counts for nothing, in ms. */
const pause = 500;

/** Offers the way on, where an answer was given: in a questionnaire, or in a check around the workout. */
export function showWizardNextButton(): void {
  const pane = find('wizard_carousel', Carousel)?.activeItem?.id;
  if (pane?.startsWith('preferences')) QVApp.settings.getOptimalTimeSettings();
  const shown = find('wizard_next_button_container');
  if (shown) shown.show();
  else hostOfButton()?.add(nextButton());
  // On a small screen the way on takes the place of the last options.
  find('wizard_carousel', Carousel)
    ?.activeItem?.query('.q-selected, .image_button_selected, :focus')
    ?.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
}

function hostOfButton(): Container | undefined {
  return (
    find('register_tab', Container) ?? find('wizard_carousel_sheet', Container) ?? QVApp.timers.checkInPage()
  );
}

function nextButton(): Description {
  const in_questionnaire = Boolean(find('wizard_carousel'));
  return {
    id: 'wizard_next_button_container',
    ...(in_questionnaire ? { laid_over: true } : { docked: 'bottom' }),
    show_motion: { kind: 'pop', duration: 125 },
    hide_motion: { kind: 'fade', duration: 125 },
    items: [
      {
        type: 'button.ripple',
        id: 'wizard_next_button',
        cls: 'single_button large_button primary_button',
        text: markup`<span class="wizard_next_button_next">${richText('buttons_next')}</span><span class="wizard_next_button_finish">${richText('buttons_finish')}</span>`,
        handler: tapNext,
      },
    ],
  };
}

function tapNext(button: Button): void {
  button.setDisabled(true);
  after(pause, () => button.setDisabled(false));
  const questionnaire = find('wizard_carousel', Carousel);
  if (questionnaire) return goOn(questionnaire);
  const check = QVApp.timers.checkInFront();
  if (check === 'preworkout') leaveFeelings();
  else if (check === 'postworkout') leaveWorkout();
  else finishTest();
}

function goOn(questionnaire: Carousel): void {
  const tests = find('wizard_carousel_sheet');
  if (!tests && app_horizontal_version !== 'nutrition') find('wizard_next_button_container')?.hide();
  if (tests && questionnaire.activeIndex === questionnaire.lastIndex) tests.hide();
  else questionnaire.next();
  QVApp.net.storeSQMData('wizard', 'tap_next_button');
}

/** From the feelings before the workout to the day's tests, else to the first exercise. */
function leaveFeelings(): void {
  if (QVApp.workout.isOffered('adaptive_testing_holder')) {
    QVApp.timers.setPreWorkoutView('adaptive_testing_holder', true);
    QVApp.workout.setPreWorkoutAsCompleted('preworkout');
    return;
  }
  QVApp.timers.setPreWorkoutView('exercise', true);
  // The list is drawn anew once the check has slid away.
  after(250, () => QVApp.workout.setPreWorkoutAsCompleted('preworkout'));
}

function leaveWorkout(): void {
  QVApp.workout.setPreWorkoutAsCompleted('postworkout');
  QVApp.timers.endWorkoutCheck();
}

function finishTest(): void {
  const [test] = QVApp.timers.checkInPage()?.pages ?? [];
  if (test) QVApp.fitness_tests.presentNextAdaptiveTest(test.own.test_id);
}
