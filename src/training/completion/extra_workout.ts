/*
 * Builds the two questions about an extra workout, its length in minutes and its kind, as
 * descriptions for the screen. One helper wraps both alike. Each answer goes straight to
 * QVApp.plan.planExtraWorkout with just the field that changed, so nothing is collected or
 * submitted here.
 */
import type { ExtraWorkout } from '../../../protocol';
import { QVApp } from '../../app';
import { spectrumRow } from '../../common/screen/spectrum_row';
import { markup, richText } from '../../platform/markup';
import { asTyped, withPoint } from '../../platform/numbers';
import type { Description, KeypadField } from '../../platform/screen';
import { type TextKey, text } from '../../res';

/** Kinds of an extra workout: value, icon, and what its label names: the kind, and the half of the body. */
const exercise_types = [
  ['cardio', 'qv-icon-running', 'exercise_type_cardio'],
  ['mobility', 'qv-icon-yoga', 'exercise_type_mobility'],
  ['resistance', 'qv-icon-dumbbell-full', 'settings_equipment_group_resistance'],
  ['resistance_lower', 'qv-icon-leg', 'settings_equipment_group_resistance', 'basic_words_lower'],
  ['resistance_upper', 'qv-icon-bicep', 'settings_equipment_group_resistance', 'basic_words_upper'],
] as const satisfies readonly (readonly [ExtraWorkout, icon: string, kind: TextKey, half?: TextKey])[];

/** Asks for time and kind of an extra workout. */
export function extraWorkoutQuestions(): Description[] {
  return [timeQuestion(), typeQuestion()];
}

/**
 * The given id is also the stem of the title's id, so the two questions need different ones.
 */
function question(id: string, key: TextKey, answer: Description): Description {
  return {
    id,
    cls: 'exercise_more_setting',
    items: [{ id: `${id}_title`, cls: 'exercise_more_setting_title', content: richText(key) }, answer],
  };
}

function timeQuestion(): Description {
  // Read once, when the question is built, and used twice: as the placeholder and as the fallback.
  // With 30 proposed, an entry that withPoint turns into 0 or NaN plans 30 minutes.
  const { minutes: proposed } = QVApp.plan.extra_workout;
  const answer: Description = {
    type: 'numpadfield',
    id: 'exercise_more_time_input_field',
    cls: 'proposal perf_input',
    label: text('measurements_min'),
    label_side: 'bottom',
    spoken_name: `${text('workout_exercise_more_time')} ${text('measurements_min')}`,
    placeholder: asTyped(proposed),
    listeners: {
      // What stands there counts, however the keypad was closed.
      change: (field: KeypadField) =>
        QVApp.plan.planExtraWorkout({ minutes: withPoint(field.getValue()) || proposed }),
    },
  };
  return question('exercise_more_time_input', 'workout_exercise_more_time', answer);
}

function typeQuestion(): Description {
  // The table is split into parallel lists, so icon, value and text at one position belong
  // together. Only rows with a half get a second line in brackets.
  const choices = spectrumRow({
    type: 'exercise_type',
    question: text('workout_exercise_more_type'),
    icons: exercise_types.map(([, icon]) => icon),
    values: exercise_types.map(([value]) => value),
    texts: exercise_types.map(
      ([, , kind, half]) => markup`${richText(kind)}<br>${half && markup`(${richText(half)})`}`,
    ),
    // The cast relies on the row handing back one of the values above, which the table's satisfies
    // clause checks against ExtraWorkout.
    choose: type => QVApp.plan.planExtraWorkout({ type: type as ExtraWorkout }),
  });
  return question('exercise_more_type_select', 'workout_exercise_more_type', choices);
}
