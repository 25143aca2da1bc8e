import { type Container, isLaidOut } from '../platform/screen';

/** A screen on which answers are given, with room for the plan that follows from them. */
export interface Room {
  /** Tests are those after the sign-up, a check comes before or after a workout. */
  readonly kind: 'questionnaire' | 'tests' | 'check' | 'settings';
  readonly host: Container;
}

let ways_to_room: readonly (() => Room | undefined)[] = [];

/** Names the functions that know of room for the plan: that of the topmost screen comes first. */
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

/** In a questionnaire the plan's head says what it follows from. */
export function hasStatusLine({ kind }: Pick<Room, 'kind'>): boolean {
  return kind === 'questionnaire' || kind === 'tests';
}

/** Whether the user still sees the screen. */
export function isSeen({ host }: Room): boolean {
  return isLaidOut(host.element) && !host.element.closest('[inert]');
}
