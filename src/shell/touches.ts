/** True from the start of a touch anywhere to its end. */
export let user_touching_screen = false;

export function watchTouches(): void {
  window.addEventListener('touchstart', () => {
    user_touching_screen = true;
  });
  // The system may take a touch over, for a gesture of its own.
  for (const end of ['touchend', 'touchcancel']) {
    window.addEventListener(end, () => {
      user_touching_screen = false;
    });
  }
}
