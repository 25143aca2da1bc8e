/** How many tiles stand beside each other, how high their pictures are and how large their captions, in px. */
interface TileLayout {
  columns: number;
  picture: number;
  caption: number;
}

/** What the tiles have to share, in px, and the size that captions have where there is room. */
export interface TileRoom {
  width: number;
  height: number;
  caption: number;
}

/** Of pictures: the least with a caption and without one, what is seen with ease, and the largest. */
const least_picture = 20;
const least_bare_picture = 16;
const good_picture = 32;
const largest_picture = 56;
const least_caption = 10.5;
/** Rows are broken for pictures that are so much larger. */
const worth_a_row = 1.15;
/** How wide a letter of a caption is, and how high its line, measured by its size. */
const letter = 0.39;
const line = 1.2;
/** Between tiles, and below them */
const gap = 4;
const below = 3;

/**
 * Places the exercises of all days so that all are in sight, with pictures as large as that allows. A day that is too
 * long for one row has rows of equal length. Where there are very many, captions make way for the pictures, and only
 * then the last days are left to be scrolled to.
 */
export function tileLayout(days: readonly number[], letters: number, room: TileRoom): TileLayout {
  const placed = largestTiles(days, letters, room);
  if (placed.picture >= least_picture) return placed;
  const bare = largestTiles(days, 0, { ...room, caption: 0 });
  if (bare.picture >= least_bare_picture) return bare;
  const columns = Math.max(1, Math.floor(room.width / (good_picture + gap)));
  return {
    columns,
    picture: good_picture,
    caption: Math.min(room.caption, captionIn(room.width / columns, letters)),
  };
}

function largestTiles(days: readonly number[], letters: number, room: TileRoom): TileLayout {
  const longest = Math.max(1, ...days);
  const placed = Array.from({ length: longest }, (_, more_rows) => {
    const columns = Math.ceil(longest / (more_rows + 1));
    const width = room.width / columns;
    const caption = Math.min(room.caption, captionIn(width, letters));
    const rows = days.reduce((sum, exercises) => sum + Math.ceil(exercises / columns), 0);
    const height = room.height / Math.max(1, rows) - caption * line - below;
    return { columns, caption, picture: Math.floor(Math.min(largest_picture, width - gap, height)) };
  });
  const readable = placed.filter(({ caption }) => caption >= Math.min(least_caption, room.caption));
  const [first = placed.at(-1)!, ...others] = readable;
  return others.reduce((one, other) => (other.picture > one.picture * worth_a_row ? other : one), first);
}

/** The largest size of a caption with so many letters that a tile of this width holds. */
function captionIn(width: number, letters: number): number {
  return (width - gap) / (letters * letter);
}
