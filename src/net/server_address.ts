/** The full address of a path on the coaching server: the app's own origin, unless the build names another. */
export function serverAddress(path: string): string {
  return (import.meta.env.VITE_COACHING_SERVER ?? '') + path;
}
