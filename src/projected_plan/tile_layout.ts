/** How many tiles stand beside each other, how high their pictures are and how large their captions, in px. */
interface TileLayout {
  columns: number;
  picture: number;
  caption: number;
  /** What a caption adds to the height of its tile */
  line: number;
  /** Between days, and within a day above and below its rows */
  spacing: number;
  /** Not all days are in sight. */
  is_scrolled?: boolean;
  /** One day is, which has the whole room. */
  is_one_day?: boolean;
  /** Not even one is, as a whole. */
  is_cut?: boolean;
}

/** What the tiles have to share, in px, with the size of the phone's text. */
export interface TileRoom {
  width: number;
  height: number;
  text: number;
  /** How wide a letter of a caption is, measured by its size */
  letter: number;
  /** The browser draws no smaller letters: its user may have chosen that. */
  least: number;
}

/** Heights of pictures: the least for the sake of a whole week in sight, the least otherwise, and more where tiles are wide. */
const least_picture = 23;
/** In two rows a day, which are wide enough to tell the figures apart */
const least_in_rows = 18;
const usual_picture = 30;
const scrolled_on_tablet = 40;
/** A room below this width is that of a phone. */
const wide = 520;
/** On a phone a day with more exercises has two rows where the height allows, so that it keeps its shape as it grows. */
const short_day = 6;
/** A phone's row holds so many at most for the sake of a whole week: more would be too small to be read. */
const longest_row = 9;
/** The height of a caption's line: whole pixels, so that days begin and end with one. */
const lineOf = (caption: number): number => Math.round(caption) + 1;
/** Between tiles, beside and below each other; captions keep a little more. */
export const gap = 4;
const caption_gap = 5;
/** Captions on a phone are as small only for the sake of a whole week, or day. */
const small_captions = [10, 9.5];
/** Spacings: the usual one, and that of days of one row each where every line counts. */
const loose = 4;
const tight = 2;
/** Of a day that the edge cuts, so much is seen that it has its name, and so much is missing that no caption is halved. */
const seen_of_cut_day = 20;
const missing_of_cut_day = 30;
/** What a day keeps free at both ends of its rows together. */
const day_ends = 8;
/** Beneath the last day */
export const foot = 8;

/** The width of the column with the names of the days, which grow with the captions. */
export const nameColumn = (caption: number): number => 3.2 * caption;

/**
 * Places a week, given by the number of exercises on each day, with captions of so many letters. Pictures are as large as
 * the whole week in sight allows; where they would be too small to tell apart, the week is scrolled.
 */
export function tileLayout(days: readonly number[], letters: number, room: TileRoom): TileLayout {
  if (room.width >= wide) return layoutWith(0.875 * room.text, days, letters, room);
  const layoutsWith = (caption: number) =>
    [caption, ...small_captions].map(size => layoutWith(size, days, letters, room));
  const scrolled = layoutsWith(0.75 * room.text);
  return (
    layoutsWith(Math.min(0.6875 * room.text, 13)).find(({ is_scrolled }) => !is_scrolled) ??
    scrolled.find(({ is_cut }) => !is_cut) ??
    scrolled[0]!
  );
}

function layoutWith(wanted: number, days: readonly number[], letters: number, room: TileRoom): TileLayout {
  const caption = Math.max(wanted, room.least);
  const is_phone = room.width < wide;
  const width = room.width - nameColumn(caption) - day_ends;
  const columnsOf = (picture: number) =>
    Math.max(1, Math.floor(width / Math.max(picture + gap, letters * room.letter * caption + caption_gap)));
  const most_columns = columnsOf(usual_picture);
  const longest = Math.max(1, ...days);

  const line = lineOf(caption);
  const inRows = (rows: number, spacing: number): TileLayout => {
    const columns = evenColumns(days, Math.ceil(longest / rows), most_columns);
    const all_rows = days.reduce((sum, day) => sum + Math.ceil(day / columns), 0) || 1;
    const edges = (3 * days.length - 1) * spacing + (all_rows - days.length) * gap;
    const free = (room.height - edges) / all_rows - line;
    const picture = Math.floor(Math.min(is_phone ? 48 : 80, width / columns - gap, free));
    return { columns, picture, caption, line, spacing };
  };

  const fewest = Math.ceil(longest / most_columns);
  const liked = is_phone && longest > short_day ? Math.max(2, fewest) : fewest;
  const roomy = [liked, fewest]
    .map(rows => inRows(rows, loose))
    .find(({ picture }) => picture >= usual_picture);
  if (roomy) return roomy;
  const most_in_row = Math.min(columnsOf(least_picture), is_phone ? longest_row : Infinity);
  const in_one_row = inRows(1, tight);
  if (longest <= most_in_row && in_one_row.picture >= least_picture) return in_one_row;
  const close = [inRows(fewest, loose), inRows(fewest, tight)];
  return (
    close.find(({ picture }) => picture >= (fewest > 1 ? least_in_rows : least_picture)) ??
    scrolled(close[0]!, longest, width, room)
  );
}

/** A week that is longer than its room */
function scrolled(layout: TileLayout, longest: number, width: number, room: TileRoom): TileLayout {
  const rows = Math.ceil(longest / layout.columns);
  const caption_line = layout.line;
  const is_phone = room.width < wide;
  const largest = Math.floor(width / layout.columns - gap);
  const wanted = is_phone ? usual_picture : scrolled_on_tablet;
  const cutDay = (picture: number) => {
    const day = rows * (picture + caption_line + gap) - gap + 3 * loose;
    const seen = room.height % day;
    const seen_of_row = (seen + foot - loose) % (picture + caption_line + gap);
    // Above the letters a line is empty.
    const halves_caption = seen_of_row > picture + 2 && seen_of_row < picture + caption_line;
    return { picture, day, seen, missing: day - seen, halves_caption };
  };
  const choices = [0, 1, 2, 3, 4, -1, -2, -3, -4, -5, 5, 6, 7, 8, 9, 10].map(more =>
    cutDay(Math.min(largest, wanted + more)),
  );
  // A day that the edge cuts tells that more follow. Failing that, the edge runs between two days.
  const with_next = choices.find(
    ({ day, seen, missing, halves_caption }) =>
      day <= room.height && seen >= seen_of_cut_day && missing >= missing_of_cut_day && !halves_caption,
  );
  const { picture, day } =
    with_next ?? choices.find(({ missing }) => missing >= 2 * loose && missing <= 3 * loose) ?? choices[0]!;
  // Where no second one has room, a day stands there alone.
  if (!with_next && room.height < 1.5 * day)
    for (const spacing of [loose, tight]) {
      const free = (room.height + foot - 2 * spacing + gap) / rows - gap - caption_line;
      const alone = Math.floor(Math.min(largest, free));
      if (alone >= (spacing === loose ? wanted : least_picture))
        return { ...layout, picture: alone, spacing, is_scrolled: true, is_one_day: true };
    }
  return { ...layout, picture, is_scrolled: true, is_cut: day > room.height };
}

/** The fewest columns with which no tile stands alone in a day's last row. */
function evenColumns(days: readonly number[], least: number, most: number): number {
  for (let columns = least; columns <= most; columns++)
    if (!days.some(day => day > columns && day % columns === 1)) return columns;
  return least;
}
