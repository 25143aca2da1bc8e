import type { Container } from '../platform/screen';
import type { TileRoom } from './tile_layout';

/** Where something is asked, and the share of its screen that the plan takes there. */
export const shares = {
  questionnaire: '35%',
  /** The fitness tests after the sign-up. */
  tests: '26%',
  /** Before and after a workout. */
  check: '26%',
  settings: '30%',
} as const;

/**
 * A newcomer sees the whole week change, however small. Elsewhere a workout matters, and who reads of it may be on the
 * way there.
 */
export function leastPictures(kind: Room['kind']): TileRoom['least'] {
  return kind === 'questionnaire'
    ? { picture: 20, bare_picture: 16 }
    : { picture: 32, bare_picture: Number.POSITIVE_INFINITY };
}

/** A screen on which answers are given, with room for the plan that follows from them. */
export interface Room {
  readonly kind: keyof typeof shares;
  readonly host: Container;
}

let ways_to_room: readonly (() => Room | undefined)[] = [];

/** Names who knows of room for the plan: whose screen lies over the others comes first. */
export function findRoomBy(ways: readonly (() => Room | undefined)[]): void {
  ways_to_room = ways;
}

/** Where the user is being asked at the moment. */
export function roomOfMoment(): Room | undefined {
  for (const find of ways_to_room) {
    const room = find();
    if (room) return room;
  }
  return undefined;
}

/** In a questionnaire a line above the plan says what it follows from. */
export function hasStatusLine({ kind }: Pick<Room, 'kind'>): boolean {
  return kind === 'questionnaire' || kind === 'tests';
}

/** Whether the user still sees the screen. */
export function isSeen({ host }: Room): boolean {
  return host.element.checkVisibility() && !host.element.closest('[inert]');
}
