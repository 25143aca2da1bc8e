import { isSignedOut } from '../common/device';
import { is_questionnaire_open } from '../common/screen/questionnaire';
import type { AnswerGroup, AnswerType } from './answer_kinds';

/** One answer of the user, as the server gets it. */
export interface PreferenceChange {
  type: string;
  text: string;
  /** A second value: the minutes of a weekday, the field of a nutrient's target. */
  detail: string;
  /** The kind of those answers whose type doesn't say it. */
  category: string;
  /** How the answer is given: "two_choice", or the kind of a fitness test. */
  category_2nd_tier: string;
  /** Whether the user wants a piece of equipment, or a muscle of a weekday. */
  is_on?: boolean;
  source: PreferenceSource;
  source_page: SourcePage;
  bypass_plan_change: boolean;
  /** In ms: what follows on the screen is paced from here. */
  time: number;
  /** The day where the user was. */
  given_on: string;
}

/** Typed by the user, read from the health platform, or tapped. */
type PreferenceSource = 'manual_input' | 'healthkit' | '';

/** The questionnaire before sign-up, the one after it, or any other screen. */
type SourcePage = 'register' | 'auth_wizard' | '';

/** What a caller may give: absent and false stand for nothing. */
type GivenValue = string | number | boolean | null | undefined;

/** What a screen says of an answer. The rest follows from its kind. */
export type GivenAnswer = (
  | { type: AnswerType; kind?: undefined }
  /** Such as "knees" among the joints: `kind` says what the type is one of. */
  | { type: string; kind: AnswerGroup }
) & {
  text?: GivenValue;
  detail?: GivenValue;
  /** Of a fitness test. */
  category_2nd_tier?: 'input' | 'select' | 'two_choice';
  is_on?: boolean;
  source?: PreferenceSource;
  /** The app proposes it: no other plan comes up by itself. */
  is_computed?: boolean;
};

const decimal = /^\s*([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?)?\s*$/i;

/** The value as text. A number gets a point in place of a decimal comma. */
export function valueText(value: GivenValue): string {
  if (value === undefined || value === null || value === false) return '';
  const text = String(value);
  const with_point = text.replaceAll(',', '.');
  return decimal.test(with_point) ? with_point : text;
}

/** Which of the questionnaires is open. */
export function sourcePage(): SourcePage {
  if (isSignedOut()) return 'register';
  return is_questionnaire_open ? 'auth_wizard' : '';
}
