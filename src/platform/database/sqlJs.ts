import initSqlJs from 'sql.js';
import type { DatabaseEngine } from './createDatabases';
import type { DatabaseRow, DatabaseValue } from './database';

/** Where whole databases are kept. */
interface DatabaseStore {
  get(name: string): Promise<Uint8Array | null>;
  put(name: string, file: Uint8Array): Promise<void>;
  remove(name: string): Promise<void>;
}

/** Nothing here stores bytes. */
const toRow = (columns: string[], values: unknown[]): DatabaseRow =>
  Object.fromEntries(
    columns.map((column, index): [string, DatabaseValue] => {
      const value = values[index];
      return [column, typeof value === 'string' || typeof value === 'number' ? value : null];
    }),
  );

/** Works on a copy in memory, and stores that whole after each change. */
export const createSqlJsEngine = (wasm: ArrayBuffer, store: DatabaseStore): DatabaseEngine => {
  const loaded = initSqlJs({ wasmBinary: wasm });
  const load = async (name: string) => new (await loaded).Database(await store.get(name));
  return {
    async connect(name) {
      let database = await load(name);
      return {
        run: async (statement, values) => {
          database.run(statement, [...values]);
        },
        async read(query, values) {
          const [found] = database.exec(query, [...values]);
          return found ? found.values.map((row) => toRow(found.columns, row)) : [];
        },
        runAll: async (statements) => {
          database.exec(statements);
        },
        async save() {
          try {
            await store.put(name, database.export());
          } catch (error) {
            // Otherwise it would seem to be there until the next start.
            database.close();
            database = await load(name);
            throw error;
          }
        },
        close: async () => database.close(),
      };
    },
    remove: (name) => store.remove(name),
  };
};
