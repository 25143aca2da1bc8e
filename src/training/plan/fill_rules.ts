/** What a refill of the training screen does with the page in front. */
export interface FillRules {
  /** A completed workout brings the menu to the front. */
  completed_to_menu: boolean;
  /** Afterwards the page from before is in front again. */
  page_returns: boolean;
}

const usual: FillRules = { completed_to_menu: true, page_returns: true };

/** By the reason for the refill, as it comes from the download; most have none. */
const rules: Record<string, FillRules> = {
  '': usual,
  change_day: usual,
  exercise_more: usual,
  feedback_workout: usual,
  remove_exercise: usual,
  add_exercise: usual,
  soft: { completed_to_menu: false, page_returns: true },
  pref_toggle: { completed_to_menu: false, page_returns: false },
  location_toggle: { completed_to_menu: true, page_returns: false },
};

/** The rules for a reason. */
export function fillRules(type = ''): FillRules {
  return rules[type] ?? usual;
}
