import { createTurns } from '../inTurn';
import { type Database, type DatabaseRow, type Databases, type DatabaseValue, quoted } from './database';

export interface Connection {
  run(statement: string, values: readonly DatabaseValue[]): Promise<void>;
  read(query: string, values: readonly DatabaseValue[]): Promise<DatabaseRow[]>;
  /** Brings to the disk what was run since the last time, where that doesn't happen by itself. */
  save(): Promise<void>;
  close(): Promise<void>;
}

export interface DatabaseEngine {
  connect(name: string): Promise<Connection>;
  remove(name: string): Promise<void>;
}

/** SQLite takes some 32,000 in a statement. */
const MOST_VALUES = 10_000;

const insertAll = async (
  connection: Connection,
  ...[table, columns, rows, before]: Parameters<Database['insert']>
) => {
  if (before) await connection.run(before.statement, before.values ?? []);
  const beginning = `INSERT INTO ${quoted(table)} (${columns.map(quoted).join(', ')}) VALUES `;
  const row = `(${columns.map(() => '?').join(', ')})`;
  const size = Math.max(1, Math.floor(MOST_VALUES / columns.length));
  for (let start = 0; start < rows.length; start += size) {
    const part = rows.slice(start, start + size);
    await connection.run(beginning + part.map(() => row).join(', '), part.flat());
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
              await connection.run('BEGIN', []);
              try {
                await insertAll(connection, ...given);
                await connection.run('COMMIT', []);
              } catch (error) {
                await connection.run('ROLLBACK', []);
                throw error;
              }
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
