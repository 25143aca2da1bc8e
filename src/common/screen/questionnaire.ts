/** Whether questions are being asked pane by pane, of someone new or of someone signed in. */
export let is_questionnaire_open = false;

/** The questionnaire comes, or is about to go. */
export function noteQuestionnaire(is_open: boolean): void {
  is_questionnaire_open = is_open;
}
