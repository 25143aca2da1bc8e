/** What a finger aimed at, by what could be seen there until it came down. */

import { opens_keyboard } from './keyboard_focus';
import {
  change,
  isInSight,
  isLookedAt,
  isSame,
  last_move,
  last_step,
  layerAt,
  type Picture,
  pictures,
  rows,
  type Seen,
  seenAt,
  written_into,
} from './sight';
import { layers, reaction, type Surprise, surpriseOver, surpriseWith, type Touch } from './surprises';

/** What comes later than so many ms after a tap isn't awaited there and then, though it answers the tap. */
const longest_wait = 1000;
/** A finger comes down at most so many ms after what it aims at has gone. */
const longest_aim = 1000;
/** What was in a place for less, in ms, only passed by: nobody aims at that. */
const passing = 150;
/** What has come by itself was in sight for so many ms at least before anybody meant it, however quick they are. */
const least_sight = 100;

const harmless = new WeakSet<Element>();

/** Says that a control only closes a message, or asks before it does anything: who is quick needn't try twice. */
export function setHarmless(control: Element): void {
  harmless.add(control);
}

interface Aim {
  control: Element;
  touch: Touch;
  /** The place among the pictures of the one that the finger followed; below 0 there was none yet. */
  index: number;
  /** What that shows under the finger. */
  aimed_at: Seen[];
  /** That one shows the control, there or elsewhere. */
  is_known: boolean;
  /** The first later one that shows the control under the finger. */
  shown?: Picture;
}

/**
 * Whether somebody who touched the screen there and then can have meant this control: it could be seen there, or nothing
 * else could, or it has come with their own last tap.
 */
export function wasSeen(control: Element, touch: Touch): boolean {
  const surprise = surpriseWith(control);
  const aim = aimOf(control, touch, surprise);
  if (aim.aimed_at.some(seen => isSame(seen, control))) return true;
  if (isQuick(aim, surprise)) return true;
  const cover = surpriseOver(control, touch);
  if (cover && isNews(cover, surprise)) return wasUncovered(aim, cover);
  if (surprise?.was_held) return touch.time >= surprise.seen_at;
  if (surprise) return touch.time >= Math.max(surprise.seen_at, paintedWith(aim.shown) + least_sight);
  return isSteady(aim) || (!hasMoved(aim) && wasAwaited(aim));
}

function aimOf(control: Element, touch: Touch, surprise?: Surprise): Aim {
  const time_to_see = Math.min(touch.time - reaction, surprise?.since ?? Number.POSITIVE_INFINITY);
  const index = pictures.findLastIndex(({ time }) => time <= time_to_see);
  return {
    control,
    touch,
    index,
    aimed_at: index < 0 ? [] : standingAt(index, touch),
    is_known: index >= 0 && pictures[index]!.seen.some(seen => isSame(seen, control)),
    shown: pictures.slice(index + 1).find(picture => isIn(picture, control, touch)),
  };
}

/** Whether a finger may be quicker there than it is elsewhere. */
function isQuick({ control, touch, index, aimed_at, shown }: Aim, surprise?: Surprise): boolean {
  const in_sight_for = touch.time - inSightSince(shown);
  // A touch only gives it the focus, which does no harm.
  if (control.matches(opens_keyboard) && in_sight_for >= 0) return true;
  if (harmless.has(control) && in_sight_for >= least_sight) return true;
  // A finger that waited over an empty place is quick; one that aims at what has just gone from there is late.
  const is_empty = aimed_at.length === 0 && !(surprise && hasJustGone(index, touch));
  return is_empty && shown !== undefined && shown.time <= touch.time;
}

/** Whether what covers a place is still a surprise: the user has done nothing since it could be seen, and nothing else came. */
const isNews = (cover: Surprise, surprise?: Surprise): boolean =>
  last_step < cover.seen_at && !(surprise && surprise.since >= cover.since);

/** Whether a control could be seen although something over it has changed by itself. */
function wasUncovered({ touch, is_known, shown }: Aim, cover: Surprise): boolean {
  // It can be in sight before the other has gone.
  if (shown && touch.time >= shown.time + reaction) return true;
  // A slow phone may show it some frames later.
  const came_at = is_known ? inSightSince(shown) : paintedWith(shown);
  return touch.time >= Math.max(cover.seen_at, came_at + reaction);
}

/** Whether nothing else can have been meant. */
function isSteady({ control, touch, index, aimed_at, is_known }: Aim): boolean {
  if (index < 0 || (index === pictures.length - 1 && !change)) return true;
  // What stands there could be seen, though the phone had no time yet to look at it.
  if (change?.painted !== undefined && change.painted <= touch.time - reaction) return true;
  const picture = pictures[index]!;
  const layer = control.closest(layers);
  const is_known_layer = !layer || picture.seen.some(seen => seen.layer === layer);
  if (is_known_layer && !isLookedAt(control)) return true;
  // Unless something has come over it or has gone from there.
  const is_alone = aimed_at.length === 0 && is_known_layer;
  if (is_alone && (is_known || layerAt(picture, touch) === layer)) return true;
  // Rows may be what was found for the text.
  return written_into?.layer === layer && !control.closest(rows);
}

/** Whether what was aimed at is elsewhere now, and not by the finger. */
function hasMoved({ control, index, aimed_at }: Aim): boolean {
  const is_by_itself = last_move < pictures[index]!.time;
  return is_by_itself && aimed_at.some(seen => !seen.control.contains(control) && isInSight(seen));
}

/** Whether a control has come with the user's own last tap, and could be awaited there. */
function wasAwaited({ touch, aimed_at, shown }: Aim): boolean {
  const answer = (shown ?? change ?? pictures.at(-1))!;
  if (!answer.is_answer) return false;
  const is_late = answer.since > last_step + longest_wait && aimed_at.length > 0;
  // A finger that was down before this came can't mean it, nor one that aimed at something else while it came late.
  return touch.time >= (is_late ? paintedWith(shown) + reaction : answer.since);
}

const inSightSince = (shown: Picture | undefined): number => shown?.sliding_since ?? paintedWith(shown);

/** When the first of a picture was painted; what no picture shows yet may have come with the latest frame. */
function paintedWith(picture: Picture | undefined): number {
  if (picture) return picture.begun;
  return change ? (change.painted ?? Number.POSITIVE_INFINITY) : Number.NEGATIVE_INFINITY;
}

/** Whether a picture shows a control there; of what it doesn't name, whether it shows the layer. */
function isIn(picture: Picture, control: Element, touch: Touch): boolean {
  if (isLookedAt(control)) return seenAt(picture, touch).some(seen => isSame(seen, control));
  const layer = control.closest(layers);
  return layer !== null && picture.over.some(each => each.layer === layer);
}

/** What a picture shows there, but for what only passes by. */
function standingAt(index: number, touch: Touch): Seen[] {
  const [before, picture, next] = [pictures[index - 1], pictures[index]!, pictures[index + 1]];
  const seen = seenAt(picture, touch);
  // A slow phone has no time to look again while something slides.
  const is_on_its_way = next && (next.time - picture.time < passing || next.sliding_since === picture.time);
  if (!is_on_its_way) return seen;
  const stood = before ? seenAt(before, touch) : [];
  return seen.filter(({ control }) => stood.some(other => other.control === control));
}

/** Whether something stood there until a moment before a picture that shows nothing. */
function hasJustGone(index: number, touch: Touch): boolean {
  const gone = touch.time - longest_aim;
  return pictures
    .slice(0, Math.max(0, index))
    .some((picture, at) => pictures[at + 1]!.time > gone && seenAt(picture, touch).length > 0);
}
