import { CELL_ZOOM } from '../chart/coast/coastFile';
import { toLngLat, type WorldPoint } from '../chart/geometry/world';
import type { SeaChart } from '../chart/seaChart';
import type { JsonRecord } from '../http/record';

const CELLS = 2 ** CELL_ZOOM;

export interface Harbour extends JsonRecord {
  _id: string;
  geometry: { type: 'Point'; coordinates: [number, number] };
}

/** The harbours of the chart. Their ids tell in which cell of it they lie. */
const harboursIn = async (chart: SeaChart, column: number, row: number): Promise<Harbour[]> => {
  const { objects } = await chart.objects.in(CELL_ZOOM, column, row);
  return objects
    .filter(({ kind }) => kind === 'SMCFAC' || kind === 'HRBFAC')
    .map(({ id, name, x, y }) => ({
      _id: `harbour-${column}-${row}-${id}`,
      name,
      category: 'Marina',
      category_id: 'Marina',
      published: true,
      created_at: '2020-05-01T08:00:00.000Z',
      geometry: { type: 'Point', coordinates: toLngLat([x, y]) },
    }));
};

/** In the cell of a point and in those next to it. */
export const harboursAround = async (chart: SeaChart, [x, y]: WorldPoint): Promise<Harbour[]> => {
  const cells = [-1, 0, 1].flatMap((right) =>
    [-1, 0, 1].map((down) => harboursIn(chart, Math.floor(x * CELLS) + right, Math.floor(y * CELLS) + down)),
  );
  return (await Promise.all(cells)).flat();
};

export const harbourOf = async (chart: SeaChart, id: string): Promise<Harbour | undefined> => {
  const [, column, row] = /^harbour-(\d+)-(\d+)-/.exec(id) ?? [];
  return column && row
    ? (await harboursIn(chart, Number(column), Number(row))).find(({ _id }) => _id === id)
    : undefined;
};
