/**
 * Positions of the chart are parts of the square that web mercator makes of the world:
 * x eastwards and y southwards, from 0 to 1. A tile z/x/y is 2^-z wide.
 */
export type WorldPoint = [x: number, y: number];
export type LngLat = [longitude: number, latitude: number];

const EQUATOR = 40_075_017;

export const toWorld = ([longitude, latitude]: Readonly<LngLat>): WorldPoint => {
  const sine = Math.sin((latitude * Math.PI) / 180);
  const y = 0.5 - (0.25 * Math.log((1 + sine) / (1 - sine))) / Math.PI;
  return [longitude / 360 + 0.5, Math.min(1, Math.max(0, y))];
};

export const toLngLat = ([x, y]: Readonly<WorldPoint>): LngLat => [
  (x - 0.5) * 360,
  (360 / Math.PI) * Math.atan(Math.exp((1 - 2 * y) * Math.PI)) - 90,
];

/** The world's width in metres, measured along the parallel at y. */
export const metresAcross = (y: number) => EQUATOR / Math.cosh((1 - 2 * y) * Math.PI);

export interface Box {
  minX: number;
  minY: number;
  maxX: number;
  maxY: number;
}

export const tileBox = (z: number, x: number, y: number, margin = 0): Box => {
  const width = 2 ** -z;
  return {
    minX: x * width - margin,
    minY: y * width - margin,
    maxX: (x + 1) * width + margin,
    maxY: (y + 1) * width + margin,
  };
};
