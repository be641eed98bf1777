export type Point = readonly [x: number, y: number];

/** A closed line: where it starts, and the points of each piece (its control points, then its end). */
export type Contour = { start: Point; pieces: Point[][] };

const STEPS = [0.25, 0.5, 0.75, 1];

function pointOn(curve: Point[], t: number): Point {
  const [first = [0, 0], ...rest] = curve;
  if (rest.length === 0) return first;
  const between = rest.map((to, index): Point => {
    const from = curve[index] ?? to;
    return [from[0] + t * (to[0] - from[0]), from[1] + t * (to[1] - from[1])];
  });
  return pointOn(between, t);
}

function toPolygon({ start, pieces }: Contour): Point[] {
  return pieces.flatMap((piece, index) => {
    const from = pieces[index - 1]?.at(-1) ?? start;
    return STEPS.map((t) => pointOn([from, ...piece], t));
  });
}

function edges(polygon: Point[]): [Point, Point][] {
  return polygon.map((point, index) => [polygon.at(index - 1) ?? point, point]);
}

function isInside([x, y]: Point, polygon: Point[]): boolean {
  const crossings = edges(polygon).filter(
    ([[ax, ay], [bx, by]]) => ay > y !== by > y && x < ax + ((y - ay) / (by - ay)) * (bx - ax),
  );
  return crossings.length % 2 === 1;
}

function isClockwise(polygon: Point[]): boolean {
  return edges(polygon).reduce((sum, [[ax, ay], [bx, by]]) => sum + (bx - ax) * (by + ay), 0) > 0;
}

function reverse({ start, pieces }: Contour): Contour {
  const points = [[start], ...pieces].flat();
  const lengths = pieces.map((piece) => piece.length).reverse();
  const [newStart = start, ...rest] = points.reverse();
  let at = 0;
  return {
    start: newStart,
    pieces: lengths.map((length) => {
      at += length;
      return rest.slice(at - length, at);
    }),
  };
}

/** Fonts fill by winding: outer lines run clockwise and holes the other way round, however deep they nest. */
export function orientContours(contours: Contour[]): Contour[] {
  const polygons = contours.map(toPolygon);
  return contours.map((contour, index) => {
    const polygon = polygons[index] ?? [];
    const probe = polygon[1] ?? contour.start;
    const depth = polygons.filter((other) => other !== polygon && isInside(probe, other)).length;
    return isClockwise(polygon) === (depth % 2 === 0) ? contour : reverse(contour);
  });
}

export function writeContours(contours: Contour[]): string {
  const letters = ['', 'L', 'Q', 'C'];
  const write = (points: Point[]) =>
    points.map((point) => point.map((n) => n.toFixed(1)).join(' ')).join(' ');
  return contours
    .map(({ start, pieces }) => {
      const lines = pieces.map((piece) => `${letters[piece.length]}${write(piece)}`);
      return `M${write([start])}${lines.join('')}Z`;
    })
    .join('');
}
