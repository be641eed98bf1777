import type { UserSettings } from '@/core/settings/userSettings';
import { type DatabaseRow, quoted } from '@/platform/database/database';
import { NO_VALUE, type TripStructure, withDatabase } from '../trip/tripDatabase';
import { getLorvexDistributionWithSpecificSettings } from './trackUnits';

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

/** When the first and the last sample of a stored trip were measured, in milliseconds. */
export const getStartAndEnd = (tripId: string): Promise<{ start: number; end: number } | undefined> =>
  withDatabase(async (database) => {
    const table = quoted(tripId);
    const [first] = await database.read(`SELECT time FROM ${table} WHERE rowid = 1`);
    const [last] = await database.read(`SELECT time FROM ${table} ORDER BY rowid DESC LIMIT 1`);
    return first && last && { start: timeOf(first), end: timeOf(last) };
  });

export type TripRow = DatabaseRow & { time: number };

interface Wish {
  userSettings: UserSettings;
  lorvexUnits: TripStructure;
  tripId: string;
  start: number;
  end: number;
  limit: number;
}

const slowValuesOf = (row: DatabaseRow = {}) =>
  Object.fromEntries(lorvexFields1HzList.map((column) => [column, row[column] ?? NO_VALUE]));

/** One row for each of so many equal parts of a window, in the user's units. */
export const getLorvexItems = ({ userSettings, lorvexUnits, tripId, start, end, limit }: Wish) =>
  withDatabase(async (database): Promise<TripRow[]> => {
    const query = `SELECT rowid AS id, * FROM ${quoted(tripId)} WHERE time >= ? ORDER BY time LIMIT 1`;
    const rows: TripRow[] = [];
    let slow = slowValuesOf();
    for (let part = 0; part < limit; part += 1) {
      const time = part === limit - 1 ? end : start + (part * (end - start)) / limit;
      const [found] = await database.read(query, [new Date(time).toISOString()]);
      if (!found) continue;
      const own = slowValuesOf(found);
      if (Object.values(own).some((value) => value !== NO_VALUE)) slow = own;
      const whole = { ...found, ...slow, time: timeOf(found) };
      rows.push(getLorvexDistributionWithSpecificSettings(whole, userSettings, lorvexUnits));
    }
    return rows;
  });
