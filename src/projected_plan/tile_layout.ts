/** How many tiles stand beside each other, how high their pictures are and how large their captions, in px. */
export interface TileLayout {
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

const picture = { least: 16, most: 56 };
const least_caption = 10.8;
/** Rows are broken for pictures that are so much larger. */
const worth_a_row = 1.15;
/** How wide a letter of a caption is, and how high its line, measured by its size. */
const letter = 0.39;
const line = 1.2;
/** Between tiles, and below a caption */
const gap = 4;
const below = 2;

/**
 * Places the exercises of all days so that all are in sight, with pictures as large as that allows. A day that is too
 * long for one row has rows of equal length.
 */
export function tileLayout(days: readonly number[], letters: number, room: TileRoom): TileLayout {
  const longest = Math.max(1, ...days);
  const placed = Array.from({ length: longest }, (_, more_rows) => {
    const columns = Math.ceil(longest / (more_rows + 1));
    const width = room.width / columns;
    const caption = Math.min(room.caption, (width - gap) / (letters * letter));
    const rows = days.reduce((sum, exercises) => sum + Math.ceil(exercises / columns), 0);
    const height = room.height / Math.max(1, rows) - caption * line - below;
    return { columns, caption, picture: Math.floor(Math.min(picture.most, width - gap, height)) };
  });
  const readable = placed.filter(({ caption, columns }) => caption >= least_caption || columns === 1);
  const best = readable.reduce((one, other) => (other.picture > one.picture * worth_a_row ? other : one));
  return { ...best, picture: Math.max(picture.least, best.picture) };
}
