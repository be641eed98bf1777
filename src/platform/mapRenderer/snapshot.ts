import type { SnapshotRequest } from './mapRenderer';

/** Milliseconds. Android's renderer keeps a failure to itself, and a network may never answer. */
const PATIENCE = 30_000;
/** For a rectangle without any extent, such as that of a single point: about a harbor. */
const NEAREST = 15;

type SnapshotCamera =
  | { center: [number, number]; zoom: number }
  | { bounds: [west: number, south: number, east: number, north: number] };

export const cameraOf = ({ area }: SnapshotRequest): SnapshotCamera => {
  if ('center' in area) return area;
  const [[west, south], [east, north]] = area.corners;
  return west === east && south === north
    ? { center: [west, south], zoom: NEAREST }
    : { bounds: [west, south, east, north] };
};

/** Lets a drawing fail that doesn't end. */
export const drawnInTime = async (draw: (signal: AbortSignal) => Promise<string>): Promise<string> => {
  const end = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(
      () => reject(new Error('The picture of the chart could not be drawn in time')),
      PATIENCE,
    );
  });
  try {
    return await Promise.race([draw(end.signal), late]);
  } finally {
    clearTimeout(timer);
    end.abort();
  }
};
