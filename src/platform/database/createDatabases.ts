import { createTurns } from '../inTurn';
import { type Database, type DatabaseRow, type Databases, type DatabaseValue, quoted } from './database';

export interface Connection {
  run(statement: string, values: readonly DatabaseValue[]): Promise<void>;
  read(query: string, values: readonly DatabaseValue[]): Promise<DatabaseRow[]>;
  /** Several statements without values, of which nothing comes between. */
  runAll(statements: string): Promise<void>;
  /** Brings to the disk what was run since the last time, where that doesn't happen by itself. */
  save(): Promise<void>;
  close(): Promise<void>;
}

export interface DatabaseEngine {
  connect(name: string): Promise<Connection>;
  remove(name: string): Promise<void>;
}

/** Rows that are handed over at once. */
const PORTION = 5000;
const FROM = '(SELECT value FROM temp.given WHERE number = 0)';

/**
 * Hands everything over first, where no other connection sees it, and then changes the table in one go: when the scripts
 * restart between two calls, a phone leaves their transaction open, and the database is locked until the application ends.
 */
const insertAll = async (
  connection: Connection,
  ...[table, columns, rows, replaced]: Parameters<Database['insert']>
) => {
  const give = (number: number, value: DatabaseValue) =>
    connection.run('INSERT INTO temp.given VALUES (?, ?)', [number, value]);
  await connection.run('DROP TABLE IF EXISTS temp.given', []);
  await connection.run('CREATE TEMP TABLE given (number INTEGER PRIMARY KEY, value)', []);
  await give(0, replaced?.from ?? null);
  for (let start = 0; start < rows.length; start += PORTION) {
    await give(start + 1, JSON.stringify(rows.slice(start, start + PORTION)));
  }
  const name = quoted(table);
  const values = columns.map((_column, index) => `json_extract(row.value, '$[${index}]')`);
  const removal =
    replaced && `DELETE FROM ${name} WHERE ${FROM} IS NULL OR ${quoted(replaced.column)} >= ${FROM};`;
  try {
    await connection.runAll(`BEGIN IMMEDIATE;
      ${removal ?? ''}
      INSERT OR ROLLBACK INTO ${name} (${columns.map(quoted).join()}) SELECT ${values.join()}
        FROM temp.given, json_each(given.value) AS row WHERE number > 0 ORDER BY number, row.key;
      COMMIT;`);
  } catch (error) {
    // Where that hasn't happened already.
    await connection.run('ROLLBACK', []).catch(() => {});
    throw error;
  } finally {
    await connection.run('DROP TABLE temp.given', []);
  }
};

/** All who have a database open share one connection, and use it one after another. */
export const createDatabases = (engine: DatabaseEngine): Databases => {
  const inTurn = createTurns();
  const shared = new Map<string, { connection: Connection; users: number }>();

  return {
    open: (name) =>
      inTurn(async () => {
        const own = shared.get(name) ?? { connection: await engine.connect(name), users: 0 };
        own.users++;
        shared.set(name, own);
        let isOpen = true;
        const use = <Result>(work: (connection: Connection) => Promise<Result>) =>
          inTurn(() => {
            if (!isOpen || shared.get(name) !== own) {
              throw new Error(`The database ${name} is no longer open`);
            }
            return work(own.connection);
          });
        return {
          run: (statement, values = []) =>
            use(async (connection) => {
              await connection.run(statement, values);
              await connection.save();
            }),
          read: (query, values = []) => use((connection) => connection.read(query, values)),
          insert: (...given) =>
            use(async (connection) => {
              await insertAll(connection, ...given);
              await connection.save();
            }),
          close: () =>
            inTurn(async () => {
              if (isOpen && shared.get(name) === own && --own.users === 0) {
                shared.delete(name);
                await own.connection.close();
              }
              isOpen = false;
            }),
        };
      }),
    remove: (name) =>
      inTurn(async () => {
        const open = shared.get(name);
        shared.delete(name);
        await open?.connection.close();
        await engine.remove(name);
      }),
  };
};
