import { describe, expect, it } from 'vitest';
import {
  cutLine,
  distanceAlongLine,
  getBearing,
  getCoordinateLocationKey,
  getDistanceForCoordinates,
  getDistanceToCoordinates,
  getPositionOfKey,
  getRhumbDestination,
  isAngleBetweenRange,
  type Position,
  positionAlong,
} from '.';

const KM_PER_DEGREE = 111.195;

describe('great-circle distance', () => {
  it.each([
    ['along the equator', [0, 0], [1, 0], KM_PER_DEGREE],
    ['along a meridian', [10, 59], [10, 60], KM_PER_DEGREE],
    ['across the date line', [179.5, 0], [-179.5, 0], KM_PER_DEGREE],
    ['to the other side of the earth', [0, 0], [180, 0], 180 * KM_PER_DEGREE],
    ['over the pole, not along the parallel', [0, 80], [180, 80], 20 * KM_PER_DEGREE],
  ])('%s', (_, from, to, kilometres) => {
    expect(getDistanceToCoordinates(from, to)).toBeCloseTo(kilometres, 0);
  });

  it('still tells an anchored boat from one that drags by a metre', () => {
    const oneMetreNorth = 0.001 / KM_PER_DEGREE;
    expect(getDistanceToCoordinates([10, 59], [10, 59 + oneMetreNorth]) * 1000).toBeCloseTo(1, 3);
    expect(getDistanceToCoordinates([10, 59], [10, 59])).toBe(0);
  });

  it('sums the legs of a line, in the unit asked for', () => {
    const line = [
      [0, 0],
      [1, 0],
      [1, 1],
    ];
    const kilometres = getDistanceForCoordinates(line);
    expect(kilometres).toBeCloseTo(2 * KM_PER_DEGREE, 1);
    expect(getDistanceForCoordinates(line, 'meters')).toBeCloseTo(kilometres * 1000);
    expect(getDistanceForCoordinates(line, 'feet')).toBeCloseTo(kilometres * 3280.8399);
    expect(getDistanceForCoordinates([[5, 5]])).toBe(0);
  });
});

it.each([
  ['east along the parallel', [0, 60], 90, [2, 60]],
  ['north across nothing', [10, 0], 0, [10, 1]],
  ['west over the date line', [-179.5, 0], 270, [179.5, 0]],
])('comes on a constant bearing %s', (_, from, bearing, [longitude = 0, latitude = 0]) => {
  const [east, north] = getRhumbDestination(from, KM_PER_DEGREE, bearing);
  expect(east).toBeCloseTo(longitude, 3);
  expect(north).toBeCloseTo(latitude, 3);
});

it.each([
  [350, 300, 60, true],
  [60, 300, 60, true],
  [61, 300, 60, false],
  [299, 300, 60, false],
  [0, 30, 150, false],
])('tells whether %i lies between %i and %i', (angle, from, to, isBetween) => {
  expect(isAngleBetweenRange(angle, from, to)).toBe(isBetween);
});

it('gives positions of one cell one key, and far ones others', () => {
  const keyOf = getCoordinateLocationKey;
  expect([keyOf([10.7391, 59.9133]), keyOf([10.71, 59.94])]).toEqual(['107599', '107599']);
  const others = [
    [107.5, 9.9],
    [10.7, -59.9],
    [-10.7, 59.9],
    [1, 75.9],
  ].map((position) => keyOf(position));
  expect(new Set([...others, '107599']).size).toBe(5);
  const places: Position[] = [
    [10.7, 59.9],
    [-10.7, -59.9],
    [0, 0.1],
    [180, 90],
  ];
  expect(places.map((place) => getPositionOfKey(keyOf(place)))).toEqual(places);
  expect(getPositionOfKey('Oslo')).toBeUndefined();
});

describe('bearing', () => {
  it.each([
    ['north', [10, 59], [10, 60], 0],
    ['east', [0, 0], [1, 0], 90],
    ['south', [10, 60], [10, 59], 180],
    ['west, as a course and not as -90', [0, 0], [-1, 0], 270],
    ['east across the date line', [179, 0], [-179, 0], 90],
    ['along the great circle, not the rhumb line', [0, 60], [90, 60], 49.1],
  ])('%s', (_, from, to, degrees) => {
    expect(getBearing(from, to)).toBeCloseTo(degrees, 1);
  });

  it('takes point features too', () => {
    expect(getBearing({ geometry: { coordinates: [0, 0] } }, [1, 0])).toBeCloseTo(90);
  });
});

describe('along a line', () => {
  // With a position that comes twice, as where two pieces were joined.
  const line = [
    [10, 59],
    [10, 59.1],
    [10, 59.1],
    [10, 59.3],
  ];
  it.each([
    [0, 59],
    [KM_PER_DEGREE / 5, 59.2],
    [1000, 59.3],
  ])('comes after %d km to %d', (distance, latitude) => {
    expect(positionAlong(line, distance)).toEqual([expect.closeTo(10), expect.closeTo(latitude)]);
  });

  it('cuts it into pieces that share their ends', () => {
    const pieces = cutLine(line, KM_PER_DEGREE / 8).map((piece) => piece.map(([, latitude = 0]) => latitude));
    const cuts = [59, 59.125, 59.25, 59.3];
    expect(pieces.map((piece) => piece[0])).toEqual(cuts.slice(0, -1).map((cut) => expect.closeTo(cut, 4)));
    expect(pieces.map((piece) => piece.at(-1))).toEqual(cuts.slice(1).map((cut) => expect.closeTo(cut, 4)));
    expect(cutLine(line, 0)).toEqual([line]);
  });

  it('cuts where the chart draws it, also over the date line', () => {
    const [, [cut = []] = []] = cutLine(
      [
        [179, 60],
        [-179, 62],
      ],
      getDistanceToCoordinates([179, 60], [-179, 62]) / 2,
    );
    expect(cut).toEqual([expect.closeTo(179.985, 2), expect.closeTo(61)]);
  });

  it('measures between two positions beside it, whichever comes first', () => {
    for (const [one, other] of [
      [59.05, 59.2],
      [59.2, 59.05],
    ]) {
      expect(distanceAlongLine(line, [10.01, one ?? 0], [9.99, other ?? 0])).toBeCloseTo(
        0.15 * KM_PER_DEGREE,
        2,
      );
    }
  });
});
