import { adjustCoordinates, type Coordinates, toRadians } from '@/measures/geodesy';

/** Metres by which the chart's line may miss a position. */
const TOLERANCE = 2;
/** Metres. */
const EARTH_RADIUS = 6_371_009;

/**
 * A line without the positions that lie on the way between others. They are as far away as from the straight lines that the
 * chart draws between what is left, in its projection.
 */
export const chartLineOf = (line: readonly Coordinates[]): readonly Coordinates[] => {
  const count = line.length;
  const x = new Float64Array(count);
  const y = new Float64Array(count);
  /** Metres that one of the projection has there. */
  const scale = new Float64Array(count);
  for (const [index, [longitude = 0, latitude = 0]] of adjustCoordinates(line).entries()) {
    const north = toRadians(latitude);
    x[index] = toRadians(longitude) * EARTH_RADIUS;
    y[index] = Math.asinh(Math.tan(north)) * EARTH_RADIUS;
    scale[index] = Math.cos(north);
  }
  const isKept = new Uint8Array(count);
  isKept[0] = 1;
  isKept[count - 1] = 1;
  const stretches: [first: number, last: number][] = [[0, count - 1]];
  for (let stretch = stretches.pop(); stretch; stretch = stretches.pop()) {
    const [first, last] = stretch;
    const eastward = x[last]! - x[first]!;
    const northward = y[last]! - y[first]!;
    const square = eastward ** 2 + northward ** 2;
    let farthest = TOLERANCE ** 2;
    let found = 0;
    for (let index = first + 1; index < last; index++) {
      const east = x[index]! - x[first]!;
      const north = y[index]! - y[first]!;
      const part = square > 0 ? Math.min(1, Math.max(0, (east * eastward + north * northward) / square)) : 0;
      const distance = ((east - part * eastward) ** 2 + (north - part * northward) ** 2) * scale[index]! ** 2;
      if (distance > farthest) {
        farthest = distance;
        found = index;
      }
    }
    if (found > 0) {
      isKept[found] = 1;
      stretches.push([first, found], [found, last]);
    }
  }
  return line.filter((_, index) => isKept[index]);
};
