/*
 * Builds the pane of training preferences for the settings and two single-question panes for the
 * questionnaire, all from the same row builders. A row reads its present answer from
 * QVApp.preferences while the description is being built and hands a new choice to giveAnswer
 * under the same answer type. Nothing is kept here, so a pane built earlier holds the answers of
 * that moment.
 */
import type { Answers } from '../../../protocol';
import { QVApp } from '../../app';
import { questionHeading } from '../../common/screen/questions';
import { spectrumRow } from '../../common/screen/spectrum_row';
import { switches } from '../../common/screen/switches';
import { wholeWords } from '../../common/screen/whole_words';
import { richText } from '../../platform/markup';
import type { Description, Items } from '../../platform/screen';
import { type TextEnd, type TextKey, text } from '../../res';
import { rowButton } from '../row_button';
import { openExclusions } from './exclusions_page';

/**
 * Serves both as the usual values of a scale and as the numbers in icon names: level 3 gives
 * "qv-icon-intensity3" and the answer 3.
 */
const five = [1, 2, 3, 4, 5];

/** How the user likes to train. */
export function exercisePreferencesPane(): Description {
  return pane('preferences', [
    difficultyRow(),
    experienceRow(true),
    varietyRow(),
    questionHeading(richText('settings_header_exercise_types')),
    skippedTypes(),
    questionHeading(richText('settings_header_exercise_exclusions')),
    {
      ...rowButton('ion-android-remove-circle', 'basic_words_view_list', openExclusions),
      id: 'measurement_system_button',
    },
  ]);
}

/** The questionnaire asks one thing after the other. */
export const difficultyPane = (): Description => pane('preferencessplit_1', [difficultyRow()]);
export const experiencePane = (): Description => pane('preferencessplit_2', [experienceRow(false)]);

const pane = (id: string, items: Items): Description => ({ id, cls: 'answers', scroll: 'vertical', items });

/**
 * Icons and values belong together by position, so both lists need the same length; without values
 * there must be five icons.
 */
interface Scale {
  type: Exclude<keyof Answers, 'feeling'>;
  icons: string[];
  values?: (string | number)[];
  ends: readonly [TextKey, TextKey];
  question: TextKey;
  /** The question stands above it elsewhere. */
  is_asked?: boolean;
}

/**
 * The question is handed over as plain text in either case, but becomes a visible header only
 * where is_asked is not set.
 */
function scale({ type, icons, values = five, ends, question, is_asked }: Scale): Description {
  return spectrumRow({
    type,
    question: text(question),
    icons,
    values,
    texts: ends.map(key => richText(key)),
    choose: value => QVApp.preferences.giveAnswer({ type, text: value }),
    chosen: QVApp.preferences.answerText(type),
    header: is_asked ? undefined : wholeWords(richText(question)),
  });
}

function difficultyRow(): Description {
  return scale({
    type: 'difficulty_level',
    icons: five.map(level => `qv-icon-intensity${level}`),
    ends: ['basic_words_easy', 'basic_words_difficult_intense'],
    question: 'wizard_header_difficulty',
    is_asked: true,
  });
}

/**
 * The settings list several scales, so there this row carries its own header; in the questionnaire
 * it goes without.
 */
function experienceRow(in_settings: boolean): Description {
  return scale({
    type: 'experience_level',
    icons: five.map(level => `qv-icon-experience${level}`),
    ends: ['basic_words_a_little', 'basic_words_a_lot'],
    question: 'wizard_header_experience',
    is_asked: !in_settings,
  });
}

/**
 * Unlike the other scales, values don't follow the icon numbers: the fourth place shows
 * "qv-icon-variety3" but answers 4.
 */
function varietyRow(): Description {
  return scale({
    type: 'variation_level',
    icons: ['empty', 'qv-icon-variety1', 'qv-icon-variety2', 'qv-icon-variety3', 'empty'],
    values: ['', 1, 2, 4, ''],
    ends: ['basic_words_less', 'basic_words_more'],
    question: 'wizard_header_variety',
  });
}

function skippedTypes(): Description {
  // The name makes the id and the label key, while the type is what gets stored: "cardio" gives
  // "cardio_toggle" and "settings_skip_cardio" but answers "exclude_endurance". A preference
  // without a number in it counts as off.
  const row = (name: TextEnd<'settings_skip_'>, icon: string, type: Exclude<keyof Answers, 'feeling'>) => ({
    id: `${name}_toggle`,
    icon,
    label: richText(`settings_skip_${name}`),
    is_on: Number(QVApp.preferences.preferenceText(type)) === 1,
    // The answer is 1 for skipped and 0 for not, which is what is_on compares with when the pane
    // is built again.
    change: (is_skipped: boolean) => QVApp.preferences.giveAnswer({ type, text: Number(is_skipped) }),
  });
  return switches('skipped_types', [
    row('mobility', 'qv-icon-yoga', 'exclude_mobility'),
    row('flexibility', 'fontello-icon-flexibility', 'exclude_flexibility'),
    row('cardio', 'qv-icon-running', 'exclude_endurance'),
  ]);
}
