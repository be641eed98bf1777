export type DatabaseValue = string | number | null;
export type DatabaseRow = Record<string, DatabaseValue>;

/** Values are always given beside a statement, for its question marks. A name that comes from data goes through `quoted`. */
export interface Database {
  /** For statements that change something. */
  run(statement: string, values?: readonly DatabaseValue[]): Promise<void>;
  /** The rows that a query finds, in its order. Every table has a column `rowid`, which counts from 1. */
  read(query: string, values?: readonly DatabaseValue[]): Promise<DatabaseRow[]>;
  /**
   * Adds rows in their order, by tens of thousands: all of them, or none when one is refused. They take the place of those
   * whose column isn't less than a value, or of all where that is null.
   */
  insert(
    table: string,
    columns: readonly string[],
    rows: readonly (readonly DatabaseValue[])[],
    replaced?: { column: string; from: DatabaseValue },
  ): Promise<void>;
  close(): Promise<void>;
}

/** Relational databases by name, kept on the device. */
export interface Databases {
  /** Makes it when it isn't there. */
  open(name: string): Promise<Database>;
  /** The whole database, if there is one. Whoever still has it open can do no more with it. */
  remove(name: string): Promise<void>;
}

export const quoted = (name: string) => `"${name.replaceAll('"', '""')}"`;
