import { logInfo } from '@/core/liveLog/liveLog';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { type Database, quoted } from '@/platform/database/database';
import { isRecord } from '@/platform/isRecord';

/** What a trip's table holds, in the order of its columns: each field with its unit. */
export type TripStructure = Record<string, unknown>;

/** What a field has in a row that came without it. */
export const NO_VALUE = 0;

const NAME = 'SQLiteLorvex';
export const openDb = () => platform().databases.open(NAME);

/** Opens the database for one piece of work. */
export const withDatabase = async <Result>(work: (database: Database) => Promise<Result>) => {
  const database = await openDb();
  try {
    return await work(database);
  } finally {
    await database.close();
  }
};

export const columnOf = (field: string) => field.replaceAll(' ', '_');

const createTable = (database: Database, tripId: string, fields: string[]) => {
  const columns = fields.map((field) => `${quoted(columnOf(field))} REAL NOT NULL, `).join('');
  return database.run(
    `CREATE TABLE IF NOT EXISTS ${quoted(tripId)} (time TEXT NOT NULL, ${columns}CONSTRAINT constraint_time PRIMARY KEY (time))`,
  );
};

const readSamples = async (path: string, fields: string[]) => {
  const samples: unknown = JSON.parse(await platform().files.readText(path));
  if (!Array.isArray(samples)) {
    throw new Error('The file holds no list');
  }
  return samples.map((sample) => {
    const { timestamp, value } = isRecord(sample) ? sample : {};
    const values = isRecord(value) ? value : {};
    return [
      typeof timestamp === 'string' ? timestamp : null,
      ...fields.map((field) => {
        const measured = values[field];
        return typeof measured === 'number' ? measured : NO_VALUE;
      }),
    ];
  });
};

/**
 * Stores a part of a trip. It can be repeated: whoever ended the application meanwhile has the part once all the same.
 * The rows lie in the order of their times, the first one under the number 1.
 */
export const processLorvexData = async (
  partIndex: number,
  tripId: string,
  fileStem: string,
  structure: TripStructure,
) => {
  const log = (step: string) => logInfo(`[processLorvexData] ${step}`);
  log(`processLorvexData ${fileStem} with state ${partIndex}`);
  const fields = Object.keys(structure);
  // Opened at once: after a sign-out there must be nothing left that could open it again.
  await withDatabase(async (database) => {
    if (partIndex === 0) {
      await createTable(database, tripId, fields);
    }
    log('Lorvex Table created');
    const rows = await readSamples(`${fileStem}.json`, fields);
    log('Lorvex File read');
    if (rows.length > 0) {
      await database.insert(tripId, ['time', ...fields.map(columnOf)], rows, {
        column: 'time',
        from: partIndex === 0 ? null : (rows[0]?.[0] ?? null),
      });
    }
    log('Lorvex Items saved');
  });
  log('Database closed');
};

export const dropTable = (tripId: string) =>
  withDatabase((database) => database.run(`DROP TABLE IF EXISTS ${quoted(tripId)}`)).catch(
    dispatchCatchError,
  );

export const deleteDatabase = () => platform().databases.remove(NAME).catch(dispatchCatchError);
