import './feeling_sheet.css';
import { QVApp } from '../../app';
import { a_frame } from '../../common/screen/constants';
import { showNextButton } from '../../common/screen/next_button';
import { questionHeading } from '../../common/screen/questions';
import { spectrumRow } from '../../common/screen/spectrum_row';
import * as stored from '../../common/stored';
import type { Insight } from '../../notifications';
import { findStore } from '../../platform/data';
import { markup, richText, trusted } from '../../platform/markup';
import {
  type Component,
  Container,
  type Description,
  find,
  letBeSeen,
  page_duration,
  the,
} from '../../platform/screen';
import { after, RestartableTask } from '../../platform/tasks';
import { text } from '../../res';
import { areTestsDue } from '../session/kept';
import { session } from '../session/session';
import { shownCheck } from '../session/steps';
import { closeWorkoutCheck, goOnToExercises } from './checks';

type View = 'preworkout' | 'postworkout';

/** From 1 for tired to 3. */
const feelings = [
  { name: 'fatigued', icon: 'qv-icon-face-sad' },
  { name: 'fine', icon: 'qv-icon-face-neutral' },
  { name: 'great', icon: 'qv-icon-face-smile' },
] as const;

const answers = {
  preworkout: { feeling: stored.preworkout_feeling, day: stored.preworkout_feeling_date },
  postworkout: { feeling: stored.postworkout_feeling, day: stored.postworkout_feeling_date },
};

const nothing_to_adapt = "Great. We won't adapt your plan since we've got you on the right track.";

/** An answer is seen before the page moves on to the muscles. */
const time_to_see = 1500;

const moveOnToMuscles = new RestartableTask(showMuscles, time_to_see);

/** Asks how the user feels before or after the workout, and before it also which muscles are sore. */
export function feelingSheet(view: View): Description {
  const is_before = view === 'preworkout';
  const answer = answers[view];
  const question = is_before ? 'dialogs_header_feeling' : 'dialogs_header_feeling_workout';
  const has_tests = is_before && areTestsDue();
  const is_answered = answer.day.isToday() || (is_before && stored.muscles_recovery_selected_date.isToday());
  return {
    id: 'feeling_sheet',
    cls: `feeling_sheet ${is_before ? 'before_workout' : ''} ${has_tests ? '' : 'wizard_next_button_container_finish'}`,
    layout: 'vertical',
    align: 'center',
    scroll: 'vertical',
    // A user who comes back to their answer goes on from there.
    listeners: { initialize: () => void (is_answered && answered(view)) },
    items: [
      ...(is_before ? [] : [triumph()]),
      questionHeading(richText(question)),
      {
        ...spectrumRow({
          type: 'feeling_options',
          question: text(question),
          icons: feelings.map(({ icon }) => icon),
          values: [1, 2, 3],
          texts: feelings.map(({ name }) =>
            trusted(text(`dialogs_feeling_option_${name}`).replace(/<br.*/, '')),
          ),
          chosen: answer.day.isToday() ? String(answer.feeling.get() ?? '') : '',
          choose: value => {
            after(a_frame, () => sendFeeling(view, Number(value)));
            if (is_before) moveOnToMuscles.start();
          },
        }),
        // After the workout it comes by itself.
        listeners: { initialize: (row: Component) => is_before || letBeSeen(row.element) },
      },
      ...(is_before ? [soreMuscles(), roomForPlan()] : []),
      {
        type: 'button.ripple',
        id: 'skip_check_in',
        cls: 'text_button skip_check_in',
        docked: 'bottom',
        text: richText('buttons_skip'),
        handler: () => goOn(view, false),
      },
    ],
  };
}

/** A workout is done: that comes before any question. */
function triumph(): Description {
  return {
    cls: 'workout_done',
    items: [
      {
        content: markup`<img src="resources/images/app_guide/triumph.webp" alt=""><h1>${richText('workout_completed_2')}</h1>`,
      },
      QVApp.completion.workoutFigures('workout_done_figures'),
    ],
  };
}

/** Records how the user feels; the plan follows. */
function sendFeeling(view: View, value: number): void {
  answers[view].day.setToday();
  answers[view].feeling.set(value);
  answered(view);
  QVApp.preferences.giveAnswer({ type: `feeling_${view}` as const, text: value });
  const { name } = feelings[value - 1]!;
  const when = view === 'preworkout' ? 'pre' : 'post';
  findStore<Insight>('notification_single')?.replaceAll([
    {
      type: 'train',
      group_title: 'Feeling Calibration',
      icon: 'ion-ios-flask',
      sub_type: 'train',
      short_text: name === 'fine' ? nothing_to_adapt : text(`dialogs_body_text_feeling_${when}_${name}`),
      template_id: '2',
    },
  ]);
  QVApp.notifications.showBanner();
}

/** From now on there is a way on. */
function answered(view: View): void {
  find('skip_check_in')?.destroy();
  // Another check has its own.
  if (shownCheck(session) === view) showNextButton(the('feeling_sheet', Container), () => goOn(view, true));
}

/** Leads to what comes next. After an answer the check is marked as done in the list. */
function goOn(view: View, is_answered: boolean): void {
  const complete = () => is_answered && QVApp.workout.completeCheck(view);
  if (view === 'preworkout') {
    goOnToExercises(true);
    // The list is drawn anew once the check has slid away.
    after(page_duration, complete);
  } else {
    complete();
    closeWorkoutCheck();
  }
}

// Sore muscles

function soreMuscles(): Description {
  return {
    cls: 'sore_muscles',
    items: [
      questionHeading(richText('workout_calibration_muscles_sore'), 'muscle_map_sore_header'),
      {
        ...QVApp.bodymaps.maps.soreMuscleMap(
          stored.muscles_recovery_selected_date.isToday() ? storedMarks() : [],
          recordSoreness,
        ),
        cls: 'muscle_map_sore',
      },
    ],
  };
}

/** The coming plan ends the page: it never lies over the body, and moves nothing. */
function roomForPlan(): Description {
  return { id: 'room_for_plan', cls: 'room_for_plan', items: [] };
}

function storedMarks(): string[] {
  return stored.muscles_recovery_selected.get()?.split(',').filter(Boolean) ?? [];
}

function recordSoreness(sore: string[]): void {
  // The body stays where the next finger comes down.
  moveOnToMuscles.cancel();
  stored.muscles_recovery_selected.set(sore.join());
  stored.muscles_recovery_selected_date.setToday();
  answered('preworkout');
  QVApp.preferences.giveAnswer({ type: 'muscle_soreness', text: JSON.stringify(sore) });
}

function showMuscles(): void {
  const sheet = find('feeling_sheet', Container);
  const header = find('muscle_map_sore_header');
  if (!sheet || !header || sheet.scrollOffset.top > 0) return;
  const end = sheet.query('.q-body')!.getBoundingClientRect().bottom;
  if (header.parent!.bounds().bottom > end) sheet.scrollToElement(header.element);
}
