// Shapes as fields of numbers, to find what lies near an outline, and outlines of what was found.

export type Point = [x: number, y: number];
export type Line = Point[];

/** For each pixel of the picture how far it is from the nearest one that the test takes, in pixels. */
export function distances(width: number, height: number, isTaken: (place: number) => boolean): Float64Array {
  const field = new Float64Array(width * height);
  for (let y = 0; y < height; y++)
    for (let x = 0; x < width; x++) field[y * width + x] = isTaken(y * width + x) ? 0 : 1e12;
  for (let x = 0; x < width; x++) spread(field, x, width, height);
  for (let y = 0; y < height; y++) spread(field, y * width, 1, width);
  return field.map(Math.sqrt);
}

/** One line of a squared distance transform: the lower edge of the parabolas that stand on its values. */
function spread(field: Float64Array, start: number, step: number, count: number): void {
  const line = Float64Array.from(Array(count).keys(), i => field[start + i * step]!);
  const stands = [0];
  const begins = [-Infinity];
  const meet = (a: number, b: number) => (line[b]! + b * b - line[a]! - a * a) / (2 * (b - a));
  for (let i = 1; i < count; i++) {
    while (stands.length > 1 && meet(stands.at(-1)!, i) <= begins.at(-1)!) {
      stands.pop();
      begins.pop();
    }
    begins.push(meet(stands.at(-1)!, i));
    stands.push(i);
  }
  for (let i = 0, nearest = 0; i < count; i++) {
    while (begins[nearest + 1]! < i) nearest++;
    field[start + i * step] = line[stands[nearest]!]! + (i - stands[nearest]!) ** 2;
  }
}

/** The closed lines along which the field crosses 0, with what is above it on their right. */
export function contours(field: Float64Array, width: number, height: number): Line[] {
  const next = new Map<string, Point>();
  // Never 0, so that no two sides are crossed at one place.
  const at = (x: number, y: number) =>
    x < 0 || y < 0 || x >= width || y >= height ? -1 : field[y * width + x] || -1e-6;
  const crossing = ([x, y]: Point, [u, v]: Point): Point => {
    const share = at(x, y) / (at(x, y) - at(u, v));
    return [x + (u - x) * share, y + (v - y) * share];
  };
  for (let y = -1; y < height; y++) {
    for (let x = -1; x < width; x++) {
      const corners: Line = [
        [x, y],
        [x + 1, y],
        [x + 1, y + 1],
        [x, y + 1],
      ];
      const sides = corners.map((corner, i): [Point, Point] => [corner, corners[(i + 1) % 4]!]);
      const leaves = sides.filter(([from, to]) => at(...from) > 0 && at(...to) <= 0);
      const enters = sides.filter(([from, to]) => at(...from) <= 0 && at(...to) > 0);
      leaves.forEach(([from, to], i) => {
        const [start, end] = enters[i]!;
        next.set(String(crossing(from, to)), crossing(end, start));
      });
    }
  }
  const lines: Line[] = [];
  while (next.size > 0) {
    const line: Line = [];
    let key = next.keys().next().value!;
    for (let point = next.get(key); point; point = next.get(key)) {
      next.delete(key);
      line.push(point);
      key = String(point);
    }
    lines.push(line);
  }
  return lines;
}

/** What a closed line holds; less than 0 for a hole. */
export function area(line: Line): number {
  return line.reduce((sum, [x, y], i) => {
    const [before_x, before_y] = line.at(i - 1)!;
    return sum + (before_x * y - x * before_y) / 2;
  }, 0);
}

/** A closed line with no more points than it needs to stay as near as `tolerance`. */
export function simplify(line: Line, tolerance: number): Line {
  const half = Math.floor(line.length / 2);
  return [...thin(line.slice(0, half + 1), tolerance), ...thin([...line.slice(half), line[0]!], tolerance)];
}

/** Without its last point, which the next piece begins with. */
function thin(line: Line, tolerance: number): Line {
  const offsets = line.map(point => distanceToSide(point, line[0]!, line.at(-1)!));
  const farthest = offsets.indexOf(Math.max(...offsets));
  if (offsets[farthest]! <= tolerance) return [line[0]!];
  return [...thin(line.slice(0, farthest + 1), tolerance), ...thin(line.slice(farthest), tolerance)];
}

function distanceToSide([x, y]: Point, [from_x, from_y]: Point, [to_x, to_y]: Point): number {
  const [u, v] = [to_x - from_x, to_y - from_y];
  const share = ((x - from_x) * u + (y - from_y) * v) / (u * u + v * v || 1);
  const nearest = Math.min(1, Math.max(0, share));
  return Math.hypot(from_x + u * nearest - x, from_y + v * nearest - y);
}

/** A path with straight sides. */
export function polygon(line: Line): string {
  return `M${line.map(point => point.map(rounded).join(' ')).join('L')}z`;
}

/** A path that runs softly from the middle of each side to the next. */
export function softly(line: Line): string {
  const middle = ([x, y]: Point, [u, v]: Point): Point => [(x + u) / 2, (y + v) / 2];
  const bends = line.map((point, i: number) => [...point, ...middle(point, line[(i + 1) % line.length]!)]);
  return `M${middle(line.at(-1)!, line[0]!).map(rounded).join(' ')}${bends.map(bend => `Q${bend.map(rounded).join(' ')}`).join('')}z`;
}

function rounded(number: number): number {
  return Math.round(number * 10) / 10;
}
