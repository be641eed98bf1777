import { beforeEach, expect, it } from 'vitest';
import { createTestDatabases } from '../testing/testDatabases';
import { type Databases, quoted } from './database';

let disk: Map<string, Uint8Array>;
let databases: Databases;
beforeEach(() => {
  disk = new Map();
  databases = createTestDatabases(disk);
});

const TABLE = 'trip "1"; DROP TABLE x';
const openTrip = async () => {
  const database = await databases.open('trips');
  await database.run(
    `CREATE TABLE IF NOT EXISTS ${quoted(TABLE)} (time TEXT NOT NULL PRIMARY KEY, ${quoted('Boat Speed')} REAL NOT NULL)`,
  );
  return database;
};
const samples = (count: number) =>
  Array.from({ length: count }, (_, index) => [`t${String(index).padStart(5, '0')}`, index / 10]);

it('keeps tens of thousands of rows in their order over a restart', async () => {
  const database = await openTrip();
  await database.insert(TABLE, ['time', 'Boat Speed'], samples(20_001));
  await database.close();

  databases = createTestDatabases(disk);
  const again = await openTrip();
  const query = `SELECT *, rowid AS id FROM ${quoted(TABLE)} WHERE time >= ? ORDER BY time LIMIT 1`;
  expect(await again.read(query, ['t20000'])).toEqual([{ id: 20_001, time: 't20000', 'Boat Speed': 2000 }]);
  expect(await again.read(query, ["' OR 1=1 --"])).toHaveLength(1);
  expect(await again.read(query, ['u'])).toEqual([]);
});

it('adds none of the rows when one is refused, however late it comes', async () => {
  const database = await openTrip();
  await expect(
    database.insert(TABLE, ['time', 'Boat Speed'], [...samples(20_000), ['t00007', 0]]),
  ).rejects.toThrow();
  expect(await database.read(`SELECT count(*) AS count FROM ${quoted(TABLE)}`)).toEqual([{ count: 0 }]);
});

it('replaces older rows only when the new ones are taken', async () => {
  const database = await openTrip();
  const replace = (rows: [string, number][], from: string | null = null) =>
    database.insert(TABLE, ['time', 'Boat Speed'], rows, { column: 'time', from });
  const stored = () => database.read(`SELECT rowid AS id, time FROM ${quoted(TABLE)}`);
  await replace([['a', 1]]);
  await replace([['b', 2]]);
  await expect(
    replace([
      ['c', 3],
      ['c', 3],
    ]),
  ).rejects.toThrow();
  expect(await stored()).toEqual([{ id: 1, time: 'b' }]);
  await replace([['c', 2]], 'c');
  await replace([['d', 2]], 'c');
  expect(await stored()).toEqual([
    { id: 1, time: 'b' },
    { id: 2, time: 'd' },
  ]);
});

it('lets several use one at the same time, each until it closes it', async () => {
  const [one, other] = await Promise.all([openTrip(), openTrip()]);
  const writing = one.insert(TABLE, ['time', 'Boat Speed'], samples(3));
  await one.close();
  await writing;
  expect(await other.read(`SELECT time FROM ${quoted(TABLE)}`)).toHaveLength(3);
  await expect(one.read('SELECT 1')).rejects.toThrow('no longer open');
});

it('removes a database for good, also under somebody who has it open', async () => {
  const database = await openTrip();
  await databases.remove('trips');
  await databases.remove('trips');
  await expect(database.insert(TABLE, ['time', 'Boat Speed'], samples(1))).rejects.toThrow('no longer open');
  await database.close();
  expect(await (await openTrip()).read(`SELECT * FROM ${quoted(TABLE)}`)).toEqual([]);
});
