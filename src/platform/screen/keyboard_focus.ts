/** What the phone's keyboard belongs to. Keypad fields, ticks, sliders and pickers take the focus without it. */
export const opens_keyboard =
  'textarea, input:not([inputmode="none"], [type="checkbox"], [type="radio"], [type="range"], [type="time"])';

/** The element that the user has reached by keyboard. Text fields don't count: a finger leaves the same mark there. */
export function reachedByKeyboard(): HTMLElement | undefined {
  const { activeElement } = document;
  const is_reached = activeElement?.matches(':focus-visible:not(input, textarea)');
  return is_reached ? (activeElement as HTMLElement) : undefined;
}

let goes_by_keys = false;

/** Whether the user goes from control to control by keys. */
export const goesByKeys = (): boolean => goes_by_keys;

export function noteWay(event: KeyboardEvent | PointerEvent): void {
  if (event instanceof PointerEvent) goes_by_keys = false;
  else if (event.key === 'Tab') goes_by_keys = true;
}
