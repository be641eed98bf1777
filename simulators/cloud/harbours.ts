import { CELL_ZOOM } from '../chart/coast/coastFile';
import { type Box, toLngLat, type WorldPoint } from '../chart/geometry/world';
import type { SeaChart } from '../chart/seaChart';
import type { JsonRecord } from '../http/record';
import { boxAround, tilesUnder } from './publicPlaces/area';

export interface Harbour extends JsonRecord {
  _id: string;
  name: string;
  category: string;
  geometry: { type: 'Point'; coordinates: [number, number] };
}

/** The harbours of the chart. Their ids tell in which cell of it they lie. */
const harboursIn = async (chart: SeaChart, column: number, row: number): Promise<Harbour[]> => {
  const { objects } = await chart.objects.in(CELL_ZOOM, column, row);
  return objects
    .filter(({ kind }) => kind === 'SMCFAC' || kind === 'HRBFAC')
    .map(({ id, name, x, y }) => ({
      _id: `harbour-${column}-${row}-${id}`,
      name: name ?? 'Harbor',
      category: 'Marina',
      geometry: { type: 'Point', coordinates: toLngLat([x, y]) },
    }));
};

export const harboursUnder = async (chart: SeaChart, box: Box): Promise<Harbour[]> => {
  const cells = tilesUnder(box, CELL_ZOOM).map(([column, row]) => harboursIn(chart, column, row));
  return (await Promise.all(cells)).flat();
};

/** In a day's reach of a point. */
export const harboursAround = (chart: SeaChart, point: WorldPoint): Promise<Harbour[]> =>
  harboursUnder(chart, boxAround(point, 80_000));

export const harbourOf = async (chart: SeaChart, id: string): Promise<Harbour | undefined> => {
  const [, column, row] = /^harbour-(\d{1,3})-(\d{1,3})-/.exec(id) ?? [];
  // The outermost cells are ice, and other coasts than those of home have to be fetched first.
  const isOnChart = [column, row].every((place) => Number(place) > 0 && Number(place) < 2 ** CELL_ZOOM);
  return isOnChart
    ? (await harboursIn(chart, Number(column), Number(row))).find(({ _id }) => _id === id)
    : undefined;
};
