/** Whether questions are being asked pane by pane, of a new or of a signed-in user. */
export let is_questionnaire_open = false;

/** The questionnaire comes, or is about to go. */
export function noteQuestionnaire(is_open: boolean): void {
  is_questionnaire_open = is_open;
}
