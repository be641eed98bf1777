import { createHash } from 'node:crypto';
import type { Files, FolderEntry } from '../files/files';

const unknown = (path: string) => new Error(`There is no file ${path}`);

const DOCUMENTS = '/documents';
const keyOf = (path: string) => (/^\/|^[a-z]+:/.test(path) ? path : `${DOCUMENTS}/${path}`);

/**
 * Files by their paths; what was installed with the application begins with "asset:", and what another one hands over
 * with "content:". Times are those at which the test wrote a file, or says that it did.
 */
export const createTestFiles = (disk: Map<string, string>, times = new Map<string, number>()): Files => {
  const keysAt = (path: string) =>
    [...disk.keys()].filter((key) => key === keyOf(path) || key.startsWith(`${keyOf(path)}/`));
  const read = (path: string) => {
    const text = disk.get(keyOf(path));
    if (text === undefined) throw unknown(path);
    return text;
  };
  const write = (path: string, text: string) => {
    disk.set(keyOf(path), text);
    times.set(keyOf(path), Date.now());
  };
  const readBytes = (path: string) => new TextEncoder().encode(read(path));
  return {
    documents: DOCUMENTS,
    cache: '/cache',
    temporary: '/cache/temporary',
    external: '/external',
    mainBundle: '/bundle',
    exists: async (path) => keysAt(path).length > 0,
    readText: async (path) => read(path),
    writeText: async (path, text) => write(path, text),
    readBytes: async (path, { start, length } = { start: 0, length: Number.POSITIVE_INFINITY }) =>
      readBytes(path).slice(start, start + length),
    appendBytes: async (path, bytes) =>
      write(path, (disk.get(keyOf(path)) ?? '') + new TextDecoder().decode(bytes)),
    sha1sum: async (path) => createHash('sha1').update(readBytes(path)).digest('hex'),
    list: async (folder) => {
      const beginning = `${keyOf(folder)}/`;
      const entries = keysAt(folder).map((key): [string, FolderEntry] => {
        const [name = '', ...rest] = key.slice(beginning.length).split('/');
        const isFolder = rest.length > 0;
        const size = isFolder ? 0 : readBytes(key).length;
        return [name, { name, isFolder, size, modified: isFolder ? 0 : (times.get(key) ?? 0) }];
      });
      return [...new Map(entries).values()];
    },
    details: async (path) => {
      const keys = keysAt(path);
      if (keys.length === 0) throw unknown(path);
      const isFolder = !keys.includes(keyOf(path));
      const modified = times.get(keyOf(path)) ?? 0;
      return {
        name: path.slice(path.lastIndexOf('/') + 1),
        isFolder,
        size: isFolder ? 0 : readBytes(path).length,
        modified,
        created: modified,
      };
    },
    address: async (path) => `file://${keyOf(path)}`,
    copy: async (path, destination) => write(destination, read(path)),
    freeSpace: async () => 1_000_000_000,
    makeFolder: async () => {},
    move: async (path, destination) => {
      for (const from of keysAt(path)) {
        write(keyOf(destination) + from.slice(keyOf(path).length), read(from));
        disk.delete(from);
      }
    },
    remove: async (path) => {
      for (const found of keysAt(path)) disk.delete(found);
    },
    assets: {
      list: async (folder) => {
        const beginning = `asset:${folder}/`;
        const inside = [...disk.keys()]
          .filter((key) => key.startsWith(beginning))
          .map((key) => key.slice(beginning.length).split('/'));
        const folders = new Map(inside.map(([name = '', ...rest]) => [name, rest.length > 0]));
        return [...folders].map(([name, isFolder]) => ({ name, isFolder }));
      },
      readText: async (path) => read(`asset:${path}`),
      copy: async (path, destination) => write(destination, read(`asset:${path}`)),
    },
  };
};
