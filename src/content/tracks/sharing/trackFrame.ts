import { type Coordinates, longitudeNear, toRadians } from '@/measures/geodesy';
import { stretched } from '@/measures/geodesy/destination';

/** Points that the whole world is wide at zoom 0. */
const WORLD = 512;
/** Free around the track, in points. */
const MARGIN = 5;
/** A boat at its berth fills no picture. */
const NEAREST = 16;

const FULL = 2 * Math.PI;

/**
 * How the chart lies in a picture that shows a track from edge to edge; something may cover its foot. Nothing for a
 * track without a way.
 */
export const frameOf = (line: readonly Coordinates[], width: number, height: number, covered = 0) => {
  const [first = Number.NaN] = line[0] ?? [];
  const onChart = ([longitude = Number.NaN, latitude = Number.NaN]: Coordinates) => ({
    x: toRadians(longitudeNear(longitude, first)) / FULL,
    y: -stretched(toRadians(latitude)) / FULL,
  });
  const edges = { left: Infinity, right: -Infinity, top: Infinity, bottom: -Infinity };
  for (const { x, y } of line.map(onChart)) {
    edges.left = Math.min(edges.left, x);
    edges.right = Math.max(edges.right, x);
    edges.top = Math.min(edges.top, y);
    edges.bottom = Math.max(edges.bottom, y);
  }
  if (!Number.isFinite(edges.left + edges.top)) {
    return undefined;
  }
  const scaleOf = (room: number, length: number) => (room - 2 * MARGIN) / (length * WORLD);
  const fitting = Math.min(
    scaleOf(width, edges.right - edges.left),
    scaleOf(height - covered, edges.bottom - edges.top),
  );
  const zoom = Math.min(NEAREST, Math.log2(fitting));
  const scale = WORLD * 2 ** zoom;
  const middle = {
    x: (edges.left + edges.right) / 2,
    y: (edges.top + edges.bottom) / 2 + covered / 2 / scale,
  };
  const center: [longitude: number, latitude: number] = [
    360 * middle.x,
    (360 / Math.PI) * Math.atan(Math.exp(-middle.y * FULL)) - 90,
  ];
  return {
    center,
    zoom,
    /** Where in the picture a position lies. */
    pointOf: (position: Coordinates) => {
      const { x, y } = onChart(position);
      return { x: width / 2 + (x - middle.x) * scale, y: height / 2 + (y - middle.y) * scale };
    },
  };
};
