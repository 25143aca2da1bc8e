import * as stored from '../../common/stored';

/** Notes which version of the library the sets' formats on the phone are of; without one they come anew. */
export function noteLibraryVersion(version?: string): void {
  if (version === undefined) stored.library_version.forget();
  else stored.library_version.set(version);
}
