import { QVApp } from '../../app';
import { app_horizontal_version } from '../../common/device';
import { flags } from '../../common/device/flags';
import { type Markup, richText } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import type { TextKey } from '../../res';
import type { MenuPicture } from '../../res/picture.generated';
import { introPane } from './intro_pane';

/** A page of a questionnaire, with all that the questionnaire has to know of it. */
export interface Question {
  /** Asks it. By the pane's id the phone knows where the user has left, and the server hears how far they came. */
  pane: Description;
  /** Stands above the pane. */
  words?: Markup;
  /** What it is about, named in the corner. Without one the page asks nothing that the plan follows from. */
  topic?: { word: TextKey; icon: MenuPicture };
  /** Whether it is asked, as far as that depends on the edition or on an earlier answer. */
  isAsked?(): boolean;
  /** Whether the user may go on from it at once: it was answered, or there is only something to agree to. */
  isAnswered?(): boolean;
}

const isForTraining = (): boolean => app_horizontal_version !== 'nutrition';
const isForNutrition = (): boolean => !isForTraining();

const preferences = { word: 'wizard_category_preferences', icon: 'preferences' } as const;
const schedule = { word: 'wizard_category_schedule', icon: 'schedule' } as const;

/** What a new user is asked, in order, from the greeting to the sign-up. To ask something else, add it here. */
export function newUserQuestions(): Question[] {
  const { account, nutrition, settings } = QVApp;
  const { answerText, bodyPane, genderPane, goalPane, preferenceText } = QVApp.preferences;
  return [
    { pane: introPane() },
    {
      pane: settings.equipmentPane('register'),
      words: richText('wizard_header_equipment'),
      topic: { word: 'wizard_category_equipment', icon: 'equipment' },
      isAsked: isForTraining,
      isAnswered: () => answerText('gym') !== undefined,
    },
    {
      pane: genderPane('register'),
      words: richText('wizard_header_gender'),
      topic: { word: 'basic_words_gender', icon: 'my_body' },
      isAnswered: () => answerText('gender') !== undefined,
    },
    {
      pane: goalPane('register'),
      words: richText(flags.goals_presentation_v2 ? 'wizard_header_goal_v2' : 'wizard_header_goal'),
      topic: { word: 'wizard_category_goal', icon: 'goal' },
      isAnswered: () => answerText('goal') !== undefined,
    },
    {
      pane: bodyPane('auth_wizard', preferenceText('measurement_system')),
      words: richText('wizard_header_my_body'),
      topic: { word: 'settings_list_my_body', icon: 'my_body' },
      // A new user begins without measures: those that are there were told. Some users only look at them, and go on.
      isAnswered: () =>
        (['height', 'age', 'weight'] as const).some(
          type => preferenceText(type) || answerText(type) !== undefined,
        ),
    },
    {
      pane: settings.difficultyPane(),
      words: richText('wizard_header_difficulty'),
      topic: preferences,
      isAsked: isForTraining,
      isAnswered: () => answerText('difficulty_level') !== undefined,
    },
    {
      pane: settings.experiencePane(),
      words: richText('wizard_header_experience'),
      topic: preferences,
      isAsked: isForTraining,
      isAnswered: () => answerText('experience_level') !== undefined,
    },
    {
      pane: settings.schedulePane('register'),
      words: richText('wizard_header_schedule_manage_schedule'),
      topic: schedule,
      isAsked: isForTraining,
      isAnswered: () => answerText('quorva_managed_schedule') !== undefined,
    },
    {
      pane: settings.scheduleQuestionsPane(),
      words: richText('wizard_header_schedule_time_per_week'),
      topic: schedule,
      // Of users who manage their schedule themselves.
      isAsked: () => isForTraining() && preferenceText('quorva_managed_schedule') === '0',
      isAnswered: () => true,
    },
    {
      pane: nutrition.foodPreferencesPage(),
      words: richText('nutrition_settings_foodrestriction_header'),
      topic: { word: 'wizard_category_preferences', icon: 'recommended_meals' },
      isAsked: isForNutrition,
      isAnswered: () => true,
    },
    { pane: account.signUpPane(), words: richText('wizard_sign_up_prompt_header') },
  ];
}
