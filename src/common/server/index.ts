import type { Script } from '../../../protocol';

/** The client's version as the server gets it. */
export const mobile_version = '6';

/** The full address of a path on the coaching server: the app's own origin, unless the build names another. */
export function serverAddress(path: string): string {
  return (import.meta.env.VITE_COACHING_SERVER ?? '') + path;
}

/** The full address of one of the server's scripts. */
export function scriptAddress(script: Script): string {
  return serverAddress(`/Scripts/${script}.php`);
}

/** The fields of nearly every request for a signed-in user. */
export function userFields(user_id: string | null) {
  return { mobileSite: 'true', mobileVersion: mobile_version, user_id } as const;
}
