/** How many tiles stand beside each other, how high their pictures are and how large their captions, in px. */
interface Tiles {
  columns: number;
  picture: number;
  caption: number;
}

interface TileLayout extends Tiles {
  /** The name of a day is a line above its tiles; else it stands beside them. */
  has_names_above: boolean;
  /** The week is longer than its room. */
  is_scrolled: boolean;
}

/** What the tiles have to share, in px, with the size of the phone's text. */
export interface TileRoom {
  width: number;
  height: number;
  text: number;
  /** The close mark stands in a status line above it, and takes none of the room. */
  is_headed?: boolean;
  /** The smallest pictures for which the whole week is in sight, with captions and without them. */
  least: { picture: number; bare_picture: number };
}

/** Of pictures: the least where the week is scrolled, and the largest. */
const good_picture = 26;
const largest_picture = 72;
const least_caption = 10.5;
/** Rows are broken for pictures that are so much larger. */
const worth_a_row = 1.15;
/** How wide a letter of a caption is, and how high its line, measured by its size. */
const letter = 0.39;
const line = 1.2;
/** Between tiles, and below them */
const gap = 4;
const below = 3;
/** What the card of a day takes with the gap to the next one, and at its sides. */
const card = 7;
const card_sides = 8;

/** What the names of days take: a line above the tiles, where the close mark has its place too, or a column. */
export const nameLine = (text: number): number => 1.5 * text;
export const nameColumn = (text: number): number => 2.3 * text;

/**
 * Places the exercises of all days so that all are in sight, with pictures as large as that allows. A day that is too
 * long for one row has rows of equal length. Where there are very many, captions make way for the pictures, and only
 * then the week is scrolled: each day is in sight as a whole.
 */
export function tileLayout(days: readonly number[], letters: number, whole: TileRoom): TileLayout {
  const room = { ...whole, width: whole.width - card_sides };
  const placed = wholeWeek(days, letters, room, room.text * 0.75);
  if (placed.picture >= room.least.picture) return placed;
  const bare = wholeWeek(days, 0, room, 0);
  return bare.picture >= room.least.bare_picture ? bare : wholeDay(Math.max(1, ...days), letters, room);
}

function wholeWeek(
  days: readonly number[],
  letters: number,
  { width, height, text, is_headed }: TileRoom,
  caption: number,
): TileLayout {
  const in_cards = height - days.length * card;
  const above = in_cards - Math.max(1, days.length) * nameLine(text);
  const with_lines = largestTiles(days, letters, width, above, caption);
  const beside = width - nameColumn(text);
  const with_column = largestTiles(
    days,
    letters,
    beside,
    in_cards - (is_headed ? 0 : nameLine(text)),
    caption,
  );
  const has_names_above = with_lines.picture > with_column.picture;
  return { ...(has_names_above ? with_lines : with_column), has_names_above, is_scrolled: false };
}

function wholeDay(exercises: number, letters: number, { width, height, text }: TileRoom): TileLayout {
  const size = text * 0.75;
  const scrolled = { has_names_above: true, is_scrolled: true };
  const placed = largestTiles([exercises], letters, width, height - card - nameLine(text), size);
  if (placed.picture >= good_picture) return { ...placed, ...scrolled };
  const most = Math.max(
    1,
    Math.floor(width / Math.max(good_picture + gap, letters * letter * least_caption + gap)),
  );
  const columns = Math.ceil(exercises / Math.ceil(exercises / most));
  const caption = Math.min(size, captionIn(width / columns, letters));
  return { columns, picture: good_picture, caption, ...scrolled };
}

function largestTiles(
  days: readonly number[],
  letters: number,
  width: number,
  height: number,
  largest_caption: number,
): Tiles {
  const longest = Math.max(1, ...days);
  const placed = Array.from({ length: longest }, (_, more_rows) => {
    const columns = Math.ceil(longest / (more_rows + 1));
    const tile = width / columns;
    const caption = Math.min(largest_caption, captionIn(tile, letters));
    const rows = days.reduce((sum, exercises) => sum + Math.ceil(exercises / columns), 0);
    const free = height / Math.max(1, rows) - caption * line - below;
    return { columns, caption, picture: Math.floor(Math.min(largest_picture, tile - gap, free)) };
  });
  const readable = placed.filter(({ caption }) => caption >= Math.min(least_caption, largest_caption));
  const [first = placed.at(-1)!, ...others] = readable;
  return others.reduce((one, other) => (other.picture > one.picture * worth_a_row ? other : one), first);
}

/** The largest size of a caption with so many letters that a tile of this width holds. */
function captionIn(width: number, letters: number): number {
  return (width - gap) / (letters * letter);
}
