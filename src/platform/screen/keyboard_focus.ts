/** The element that somebody has reached by keyboard. Text fields don't count: a finger leaves the same mark there. */
export function reachedByKeyboard(): HTMLElement | undefined {
  const { activeElement } = document;
  const is_reached = activeElement?.matches(':focus-visible:not(input, textarea)');
  return is_reached ? (activeElement as HTMLElement) : undefined;
}
