import { mkdirSync, rmdirSync, statSync } from 'node:fs';
import path from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { Database as Sqlite } from 'node-sqlite3-wasm';

const SCHEMA = `
  CREATE TABLE IF NOT EXISTS settings (name TEXT PRIMARY KEY, value TEXT NOT NULL);
  CREATE TABLE IF NOT EXISTS users (
    id TEXT PRIMARY KEY,
    email TEXT NOT NULL UNIQUE COLLATE NOCASE,
    password TEXT,
    account_id TEXT NOT NULL UNIQUE,
    facebook_id TEXT UNIQUE,
    record TEXT NOT NULL
  );
  CREATE TABLE IF NOT EXISTS people (
    id TEXT PRIMARY KEY,
    email TEXT NOT NULL UNIQUE COLLATE NOCASE,
    record TEXT NOT NULL
  );
  CREATE TABLE IF NOT EXISTS secrets (
    hash TEXT PRIMARY KEY,
    purpose TEXT NOT NULL,
    owner TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    expires_at INTEGER NOT NULL
  );
  CREATE TABLE IF NOT EXISTS items (
    number INTEGER PRIMARY KEY,
    id TEXT NOT NULL UNIQUE,
    kind TEXT NOT NULL,
    owner TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    client_key TEXT,
    deleted INTEGER NOT NULL,
    record TEXT NOT NULL
  );
  CREATE INDEX IF NOT EXISTS items_of_owner ON items (owner, kind, client_key);
  CREATE TABLE IF NOT EXISTS files (
    id TEXT PRIMARY KEY,
    item TEXT NOT NULL REFERENCES items (id) ON DELETE CASCADE,
    type TEXT NOT NULL,
    content BLOB NOT NULL
  );
  CREATE TABLE IF NOT EXISTS opinions (
    subject TEXT NOT NULL,
    author TEXT NOT NULL REFERENCES users ON DELETE CASCADE,
    record TEXT NOT NULL,
    PRIMARY KEY (subject, author)
  );
  CREATE TABLE IF NOT EXISTS owners (
    product TEXT PRIMARY KEY,
    owner TEXT NOT NULL REFERENCES users ON DELETE CASCADE
  );
  CREATE TABLE IF NOT EXISTS pairings (device TEXT PRIMARY KEY, account TEXT NOT NULL);
`;

type Value = string | number | Uint8Array | null;

const LONGEST_WRITE = 2_000;

/**
 * SQLite's lock is a folder here, and a process that was killed while it wrote leaves it behind: every
 * later start would find the data busy. A lock that outlives any write belongs to nobody.
 */
const clearStaleLock = async (file: string) => {
  const lock = `${file}.lock`;
  const madeAt = () => statSync(lock, { throwIfNoEntry: false })?.mtimeMs;
  const made = madeAt();
  if (made !== undefined) {
    await wait(Math.max(0, made + LONGEST_WRITE - Date.now()));
    if (madeAt() === made) {
      rmdirSync(lock);
    }
  }
};

export class Database {
  private constructor(private readonly sqlite: Sqlite) {
    sqlite.exec(SCHEMA);
  }

  /** Without a file everything is forgotten at the end. */
  static async open(file?: string) {
    if (file) {
      mkdirSync(path.dirname(file), { recursive: true });
      await clearStaleLock(file);
    }
    return new Database(new Sqlite(file));
  }

  run(sql: string, ...values: Value[]) {
    return this.sqlite.run(sql, values).changes;
  }

  /** The one column that the query asks for, as texts. */
  texts(sql: string, ...values: Value[]): string[] {
    return this.sqlite.all(sql, values).map((row) => String(Object.values(row)[0]));
  }

  text(sql: string, ...values: Value[]): string | undefined {
    return this.texts(sql, ...values)[0];
  }

  bytes(sql: string, ...values: Value[]): Uint8Array | undefined {
    const [value] = Object.values(this.sqlite.get(sql, values) ?? {});
    return value instanceof Uint8Array ? value : undefined;
  }

  /** All or nothing, and a thousand writes at the price of one. */
  transaction<T>(work: () => T): T {
    this.sqlite.exec('BEGIN');
    try {
      const result = work();
      this.sqlite.exec('COMMIT');
      return result;
    } catch (error) {
      this.sqlite.exec('ROLLBACK');
      throw error;
    }
  }

  /** A value that is made once and kept with the data. */
  setting(name: string, make: () => string): string {
    const stored = this.text('SELECT value FROM settings WHERE name = ?', name);
    return stored ?? this.changeSetting(name, make());
  }

  changeSetting(name: string, value: string): string {
    this.run('INSERT OR REPLACE INTO settings VALUES (?, ?)', name, value);
    return value;
  }

  close() {
    this.sqlite.close();
  }
}
