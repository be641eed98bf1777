import { type Feature, fromGeojsonVt } from '@maplibre/vt-pbf';
import { depthAreas } from '../depth/depthAreas';
import { BEYOND, type SeaChart } from '../seaChart';

export const EXTENT = 4096;

const area = (geometry: [number, number][][], tags: Record<string, string | number>): Feature => ({
  type: 3,
  geometry,
  tags,
});

/** One tile of the chart, with its depth areas and lines at the given depths. */
export const drawVectorTile = async (
  chart: SeaChart,
  z: number,
  x: number,
  y: number,
  depths: readonly number[],
): Promise<Uint8Array> => {
  const coast = await chart.coastAt(z, x, y);
  const areas = depthAreas(await chart.depthsAt(z, x, y), depths, BEYOND, EXTENT);
  const land = coast
    .landIn(z, x, y)
    .flatMap((feature) => (feature.type === 3 ? [area(feature.geometry, { obj_type: 'LNDARE' })] : []));
  const layers: Record<string, Feature[]> = {
    BASE_AREAS: [
      ...areas.flatMap(({ from, polygons }, index) =>
        polygons.map((rings) =>
          area(rings, { obj_type: 'DEPARE', drval1: from, drval2: depths[index + 1] ?? 11_000 }),
        ),
      ),
      ...land,
    ],
    DEPCNT: areas
      .filter(({ from }) => from > 0)
      .map(({ from, polygons }) => ({ type: 2, geometry: polygons.flat(), tags: { valdco: from } })),
  };
  return fromGeojsonVt(
    Object.fromEntries(Object.entries(layers).map(([name, features]) => [name, { features }])),
    { version: 2, extent: EXTENT },
  );
};
