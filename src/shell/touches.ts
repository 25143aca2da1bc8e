/** True from the start of a touch anywhere to its end. */
export let user_touching_screen = false;

export function watchTouches(): void {
  window.addEventListener('touchstart', () => {
    user_touching_screen = true;
  });
  window.addEventListener('touchend', () => {
    user_touching_screen = false;
  });
}
