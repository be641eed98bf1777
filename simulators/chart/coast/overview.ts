import { createRequire } from 'node:module';
import { feature } from 'topojson-client';
import type { GeometryCollection, Topology } from 'topojson-specification';
import { boxOf, clipPolygon, type Polygon, type Ring } from '../geometry/rings';
import { toWorld } from '../geometry/world';

const load = createRequire(import.meta.url);

/** The atlas draws land across the date line as on a globe: on a flat chart its outline jumps to the other side. */
const unrolled = (ring: Ring): Ring => {
  let turns = 0;
  let previous = ring[0]?.[0] ?? 0;
  const line = ring.map(([x, y]): Ring[number] => {
    turns += x - previous > 0.5 ? -1 : x - previous < -0.5 ? 1 : 0;
    previous = x;
    return [x + turns, y];
  });
  const [first, last] = [line[0], line.at(-1)];
  // An outline that has gone around the world surrounds the South Pole.
  return first && last && Math.abs(first[0] - last[0]) > 0.5 ? [...line, [last[0], 1], [first[0], 1]] : line;
};

/** The parts of an unrolled area that lie on the chart, brought back from beyond its edges. */
const onChart = (polygon: Polygon): Polygon[] => {
  const { minX, maxX } = boxOf(polygon[0] ?? []);
  return minX >= 0 && maxX <= 1
    ? [polygon]
    : [-1, 0, 1]
        .map((shift) =>
          clipPolygon(
            polygon.map((ring) => ring.map(([x, y]): Ring[number] => [x + shift, y])),
            { minX: 0, minY: 0, maxX: 1, maxY: 1 },
          ),
        )
        .filter((part) => part.length > 0);
};

/** The world's land as an atlas shows it: good enough for the widest views. */
export const overviewLand = (detail: '50m' | '110m'): Polygon[] => {
  const topology: Topology<{ land: GeometryCollection }> = load(`world-atlas/land-${detail}.json`);
  const { features } = feature(topology, topology.objects.land);
  return features.flatMap(({ geometry }) => {
    const polygons =
      geometry.type === 'MultiPolygon'
        ? geometry.coordinates
        : geometry.type === 'Polygon'
          ? [geometry.coordinates]
          : [];
    return polygons.flatMap((rings) =>
      onChart(
        rings.map((ring) =>
          unrolled(ring.slice(0, -1).map(([longitude = 0, latitude = 0]) => toWorld([longitude, latitude]))),
        ),
      ),
    );
  });
};
