import type { Component } from '../../platform/screen';

const chosen = 'image_button_selected';

/** Shows whether an option is chosen, to the eye and to a screen reader. */
export function setChosen(option: Element, is_chosen: boolean): void {
  option.classList.toggle(chosen, is_chosen);
  option.ariaPressed = String(is_chosen);
}

/** Marks an option as the chosen one of those beside it. */
export function markChosen({ element }: Component): void {
  for (const other of element.parentElement?.querySelectorAll(`.${chosen}`) ?? []) setChosen(other, false);
  setChosen(element, true);
}
