import { browserTable } from '../browserDatabase/browserDatabase';
import type { Files } from './files';

/** A browser gives a page no folder of its own, so the texts lie in its database, under their paths. */
const table = browserTable<string>('entries');
const DOCUMENTS = 'documents';

/** A file by its own path, a folder by what is in it. */
const pathsAt = async (path: string) => [
  ...((await table.get(path)) === null ? [] : [path]),
  ...(await table.keys(`${path}/`)),
];

export const files: Files = {
  documents: DOCUMENTS,
  cache: 'cache',
  mainBundle: '',
  exists: async (path) => (await pathsAt(path)).length > 0,
  async readText(path) {
    const text = await table.get(path);
    if (text === null) {
      throw new Error(`There is no file ${path}`);
    }
    return text;
  },
  writeText: table.put,
  // A path needs no folders here.
  makeFolder: async () => {},
  async move(path, destination) {
    for (const from of await pathsAt(path)) {
      const text = await table.get(from);
      if (text !== null) {
        await table.put(destination + from.slice(path.length), text);
        await table.remove(from);
      }
    }
  },
  async remove(path) {
    await Promise.all((await pathsAt(path)).map(table.remove));
  },
  // A page is installed with nothing: its engine brings the resources itself.
  assets: {
    list: async () => [],
    readText: async (path) => {
      throw new Error(`There is no asset ${path}`);
    },
    copy: async (path) => {
      throw new Error(`There is no asset ${path}`);
    },
  },
};
