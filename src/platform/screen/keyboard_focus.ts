/** What the phone's keyboard belongs to. Keypad fields, ticks, sliders and pickers take the focus without it. */
export const opens_keyboard =
  'textarea, input:not([inputmode="none"], [type="checkbox"], [type="radio"], [type="range"], [type="time"])';

/** The element that somebody has reached by keyboard. Text fields don't count: a finger leaves the same mark there. */
export function reachedByKeyboard(): HTMLElement | undefined {
  const { activeElement } = document;
  const is_reached = activeElement?.matches(':focus-visible:not(input, textarea)');
  return is_reached ? (activeElement as HTMLElement) : undefined;
}
