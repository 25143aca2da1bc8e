/*
 * Moves the mark in a pane from the options that had it to the one that the change names.
 */
import { kindOf } from './answer_kinds';
import type { PreferenceChange } from './preference_change';

const chosen = 'image_button_selected';

/** Marks the chosen one among the options of a pane. */
export function markChosen(change: PreferenceChange): void {
  const [pane, option] = kindOf(change).option?.(change) ?? [];
  if (!pane || !option) return;
  // Old marks go first, so an option chosen again ends up marked; without a pane or option, all
  // stay.
  for (const other of document.getElementById(pane)?.querySelectorAll(`.${chosen}`) ?? []) mark(other, false);
  const element = document.getElementById(option);
  if (element) mark(element, true);
}

function mark(option: Element, is_chosen: boolean): void {
  option.classList.toggle(chosen, is_chosen);
  if (option instanceof HTMLButtonElement) option.setAttribute('aria-pressed', String(is_chosen));
}
