/** What the rest of the app does when the link finds something out. */
interface LinkFollowers {
  /** The server no longer takes the phone for the user's. */
  loginEnded(): void;
  /** All that waits goes again, and other things with it. */
  replayed(): void;
}

export let link_followers: Partial<LinkFollowers> = {};

/** To be called at launch by `shell/`, which knows all subsystems. */
export function followLink(given: LinkFollowers): void {
  link_followers = given;
}
