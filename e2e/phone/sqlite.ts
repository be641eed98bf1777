/*
 * Answers the calls of the Expo SQLite package with a real SQLite engine that runs in Node. A
 * database prepares a statement into a NativeStatement, which runs it once, hands out the first
 * row and keeps the others for a later call. Files lie below the given root, so a second phone
 * with the same root finds what the first one stored.
 */
import { mkdirSync } from 'node:fs';
import path from 'node:path';
import { Database, type SQLiteValue, type Statement } from 'node-sqlite3-wasm';
import { type Answers, SharedObject } from './nativeSide';

/** Characters. Android runs out of memory where the package hands over more at once. */
const MOST_AT_ONCE = 36_000_000;

const handedOver = (rows: SQLiteValue[][]) => {
  // Numbers and nulls count by their text: the rows [1, 'abc'] and [null, 'x'] make 1 + 3 + 4 + 1
  // = 9.
  const characters = rows.flat().reduce<number>((sum, value) => sum + String(value).length, 0);
  if (characters > MOST_AT_ONCE) {
    throw new Error('java.lang.OutOfMemoryError');
  }
  return rows;
};

/** The phone's databases, beside its files. */
export const createSqlite = (root: string): Answers => {
  class NativeDatabase extends SharedObject {
    readonly database: Database;
    constructor(place: string) {
      super();
      // Joining puts even an absolute place below the root: /files/SQLite/a.db becomes
      // root/files/SQLite/a.db.
      this.database = new Database(path.join(root, place));
    }
    async initAsync() {}
    async execAsync(source: string) {
      this.database.exec(source);
    }
    async prepareAsync(statement: NativeStatement, source: string) {
      statement.prepared = this.database.prepare(source);
    }
    async closeAsync() {
      this.database.close();
    }
  }

  class NativeStatement extends SharedObject {
    prepared?: Statement;
    private names: string[] = [];
    private rest: SQLiteValue[][] = [];
    /** Goes to the first row. */
    async runAsync(_database: NativeDatabase, given: Record<string, SQLiteValue>) {
      // Values are bound by their order in the object; their names are not looked at. All rows are
      // fetched here, before the caller asks for them.
      const rows = this.prepared?.all(Object.values(given)) ?? [];
      // Names come from the first row, so a result without rows has none.
      this.names = Object.keys(rows[0] ?? {});
      const [first = [], ...rest] = rows.map((row) => Object.values(row));
      this.rest = rest;
      return { lastInsertRowId: 0, changes: 0, firstRowValues: first };
    }
    async getAllAsync() {
      // Leaves out the first row, which runAsync has already returned, and so doesn't count it
      // towards the limit either.
      return handedOver(this.rest);
    }
    async getColumnNamesAsync() {
      return this.names;
    }
    async finalizeAsync() {
      this.prepared?.finalize();
    }
  }

  return {
    ExpoSQLite: {
      defaultDatabaseDirectory: '/files/SQLite',
      // Makes the directory that holds the file, not the file. With recursive set, one that exists
      // is no error.
      ensureDatabasePathExistsAsync: (place: string) =>
        mkdirSync(path.join(root, path.dirname(place)), { recursive: true }),
      NativeDatabase,
      NativeStatement,
    },
  };
};
