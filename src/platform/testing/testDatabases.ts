import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { createDatabases } from '../database/createDatabases';
import { loadedLater } from '../database/loadedLater';
import { createSqlJsEngine } from '../database/sqlJs';

const findFile = createRequire(import.meta.url).resolve;

/** The browser's own engine, with the test's disk under it. */
export const createTestDatabases = (disk: Map<string, Uint8Array>) =>
  createDatabases(
    loadedLater(async () => {
      const wasm = await readFile(findFile('sql.js/dist/sql-wasm-browser.wasm'));
      return createSqlJsEngine(new Uint8Array(wasm).buffer, {
        get: async (name) => disk.get(name) ?? null,
        put: async (name, file) => {
          disk.set(name, file);
        },
        remove: async (name) => {
          disk.delete(name);
        },
      });
    }),
  );
