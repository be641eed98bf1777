import { mkdirSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { Database } from 'node-sqlite3-wasm';

const folderOn = (disk: string) => path.join(disk, 'files/persistStoreFS');

/** Leaves on a phone what an earlier version would have there: a file for each slice of the state. */
export const leaveEarlierFiles = (disk: string) => {
  const databases = path.join(disk, 'files/SQLite');
  const database = new Database(path.join(databases, 'entries-1'));
  const texts = new Map(
    database.all('SELECT name, text FROM entries').map(({ name, text }) => [String(name), String(text)]),
  );
  database.close();
  rmSync(databases, { recursive: true });
  const whole = (text: string): string =>
    text.replace(/{"#":"([^",]+)"}/g, (_mark, name: string) => whole(texts.get(name) ?? 'null'));
  mkdirSync(folderOn(disk), { recursive: true });
  for (const [name, text] of texts) {
    if (!name.startsWith('#')) {
      writeFileSync(path.join(folderOn(disk), name), whole(text).replace(',"isWhole":true', ''));
    }
  }
};

export const earlierFiles = (disk: string) => readdirSync(folderOn(disk));
