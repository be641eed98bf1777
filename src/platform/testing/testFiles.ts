import type { Files } from '../files/files';

const unknown = (path: string) => new Error(`There is no file ${path}`);

/** Files by their paths; what was installed with the application begins with "asset:". */
export const createTestFiles = (disk: Map<string, string>): Files => {
  const pathsAt = (path: string) =>
    [...disk.keys()].filter((key) => key === path || key.startsWith(`${path}/`));
  const read = (path: string) => {
    const text = disk.get(path);
    if (text === undefined) throw unknown(path);
    return text;
  };
  return {
    documents: '/documents',
    cache: '/cache',
    mainBundle: '/bundle',
    exists: async (path) => pathsAt(path).length > 0,
    readText: async (path) => read(path),
    writeText: async (path, text) => {
      disk.set(path, text);
    },
    makeFolder: async () => {},
    move: async (path, destination) => {
      for (const from of pathsAt(path)) {
        disk.set(destination + from.slice(path.length), read(from));
        disk.delete(from);
      }
    },
    remove: async (path) => {
      for (const found of pathsAt(path)) disk.delete(found);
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
      copy: async (path, destination) => {
        disk.set(destination, read(`asset:${path}`));
      },
    },
  };
};
