import wasm from 'sql.js/dist/sql-wasm-browser.wasm';
import { browserTable } from '../browserDatabase/browserDatabase';
import { createSqlJsEngine } from './sqlJs';

const table = browserTable<Uint8Array>('entries');
const keyOf = (name: string) => `databases/${name}`;

export const createBrowserEngine = async () => {
  const answer = await fetch(wasm);
  if (!answer.ok) {
    throw new Error(`The database could not be loaded: ${answer.status}`);
  }
  return createSqlJsEngine(await answer.arrayBuffer(), {
    get: (name) => table.get(keyOf(name)),
    put: (name, file) => table.put(keyOf(name), file),
    remove: (name) => table.remove(keyOf(name)),
  });
};
