import type { UserSettings } from '@/core/settings/userSettings';
import type { GraphPoint } from '@/design/graph/series';
import { type DatabaseRow, quoted } from '@/platform/database/database';
import { columnOf, NO_VALUE, type TripStructure, withDatabase } from '../trip/tripDatabase';
import { tripConversion } from './trackUnits';

/** Measured once a second. The others come ten times as often, in rows that have nothing of these. */
export const lorvexFields1HzList = [
  'Apparent_Wind_Angle',
  'Apparent_Wind_Speed',
  'True_Wind_Direction',
  'True_Wind_Speed',
  'Velocity_Made_Good',
  'True_Wind_Angle',
  'TWA_Correction',
  'TWS_Correction',
  'Depth',
  'Signed_Leeway_Angle',
  'Course',
  'Heading',
  'Magnetic_Variation',
  'Heel',
  'Trim',
  'Rudder_Angle',
  'Air_Temperature',
  'Tide_Set',
  'Tide_Rate',
  'Barometric_Pressure',
  'Sea_Temperature',
];

const timeOf = ({ time }: DatabaseRow) => Date.parse(String(time));

export interface TripEdges {
  /** When the first and the last row were measured, in milliseconds since 1970. */
  start: number;
  end: number;
  rows: number;
}

export const getStartAndEnd = (tripId: string): Promise<TripEdges | undefined> =>
  withDatabase(async (database) => {
    const table = quoted(tripId);
    const [first] = await database.read(`SELECT time FROM ${table} WHERE rowid = 1`);
    const [last] = await database.read(`SELECT time, rowid AS id FROM ${table} ORDER BY rowid DESC LIMIT 1`);
    return first && last && { start: timeOf(first), end: timeOf(last), rows: Number(last.id) };
  });

interface Wish {
  tripId: string;
  structure: TripStructure;
  edges: TripEdges;
  settings: UserSettings;
}

/** One of the things that a trip measured, about once a second and in the user's unit. */
export const tripPoints = async (
  column: string,
  { tripId, structure, edges, settings }: Wish,
): Promise<GraphPoint[]> => {
  const field = Object.keys(structure).find((name) => columnOf(name) === column);
  if (field === undefined) {
    return [];
  }
  const columns = Object.keys(structure).map(columnOf);
  const slow = lorvexFields1HzList.filter((name) => columns.includes(name));
  const seconds = Math.max(1, (edges.end - edges.start) / 1000);
  const step = Math.max(1, Math.round(edges.rows / seconds));
  const [isWanted, values] = slow.includes(column)
    ? [slow.map((name) => `${quoted(name)} <> ?`).join(' OR '), slow.map(() => NO_VALUE)]
    : ['(rowid - 1) % ? = 0 OR rowid = ?', [step, edges.rows]];
  const query = `SELECT time, ${quoted(column)} AS value FROM ${quoted(tripId)} WHERE ${isWanted} ORDER BY rowid`;
  const rows = await withDatabase((database) => database.read(query, values));
  const convert = tripConversion(column, structure[field], settings);
  return rows.map((row) => ({ time: timeOf(row), value: convert(Number(row.value)) }));
};
