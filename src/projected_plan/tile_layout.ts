/** How many tiles stand beside each other, how high their pictures are and how large their captions, in px. */
interface Tiles {
  columns: number;
  picture: number;
  caption: number;
}

interface TileLayout extends Tiles {
  /** So many days share the room; the others are scrolled to. */
  days_in_sight: number;
}

/** What the tiles have to share, in px, with the size of the phone's text. */
export interface TileRoom {
  width: number;
  height: number;
  text: number;
  /** Captions make way rather than that a day is out of sight. */
  shows_whole_week: boolean;
}

/** Heights of pictures: the least with a caption, the least without one, and the largest. */
const least_picture = 28;
const least_bare_picture = 16;
const largest_picture = 72;
/** A narrow picture loses the ground at its sides: it is at most so much higher than wide. */
const upright = 1.3;
const least_caption = 10;
/** Rows are broken for figures that are so much larger. */
const worth_a_row = 1.2;
/** How wide a letter of a caption is, whose spaces take next to nothing, and how high its line, measured by its size. */
const letter = 0.55;
const line = 1.3;
/** Between pictures, and between captions */
const gap = 4;
const caption_gap = 6;
/** What a day keeps free above and below its tiles together, the line to the next one included. */
const day_edges = 13;

/** The width of the column with the names of the days. */
export const nameColumn = (text: number): number => 2.2 * text;

/**
 * Places the exercises of as many days as have room, each day as a whole, with pictures as large as that allows. A day
 * that is too long for one row has rows of equal length.
 */
export function tileLayout(days: readonly number[], letters: number, room: TileRoom): TileLayout {
  const week = largestTiles(days, letters, room);
  if (week.picture >= least_picture) return week;
  const bare = largestTiles(days, 0, room);
  if (room.shows_whole_week && bare.picture >= least_bare_picture) return bare;
  const longest = Math.max(1, ...days);
  const fewer = days.map((_, left_out) =>
    largestTiles(Array(days.length - left_out).fill(longest), letters, room),
  );
  return fewer.find(({ picture }) => picture >= least_picture) ?? largestTiles([longest], 0, room);
}

/** With captions of so many letters, or none. */
function largestTiles(
  days: readonly number[],
  letters: number,
  { width, height, text }: TileRoom,
): TileLayout {
  const longest = Math.max(1, ...days);
  const days_in_sight = Math.max(1, days.length);
  const day_height = height / days_in_sight - day_edges;
  const placed = Array.from({ length: longest }, (_, more_rows) => {
    const rows = more_rows + 1;
    const columns = Math.ceil(longest / rows);
    const tile = (width - nameColumn(text)) / columns;
    const caption =
      letters && Math.min((rows > 1 ? 0.7 : 0.75) * text, (tile - caption_gap) / (letters * letter));
    const free = (day_height - more_rows * gap) / rows - caption * line;
    const picture = Math.floor(Math.min(largest_picture, (tile - gap) * upright, free));
    return { columns, caption, picture, days_in_sight, figure: Math.min(picture, tile - gap) };
  });
  const readable = placed.filter(({ caption }) => !letters || caption >= least_caption);
  const [first = placed.at(-1)!, ...others] = readable;
  return others.reduce((one, other) => (other.figure > one.figure * worth_a_row ? other : one), first);
}
