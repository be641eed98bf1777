import { Directory, File, Paths } from 'expo-file-system';
import type { Files } from './files';

export const uriOf = (path: string) => `file://${encodeURI(path)}`;
const pathOf = ({ uri }: Directory) => decodeURI(uri.replace(/^file:\/\//, '')).replace(/\/$/, '');
const assetOf = (path: string) => `asset:///${path}`;

const parentOf = (path: string) => new Directory(uriOf(path.slice(0, path.lastIndexOf('/'))));
const makeParent = (path: string) => parentOf(path).create({ intermediates: true, idempotent: true });

/** A path doesn't tell which of the two it leads to. */
const find = (path: string) => {
  const { exists, isDirectory } = Paths.info(uriOf(path));
  return exists ? (isDirectory ? new Directory(uriOf(path)) : new File(uriOf(path))) : undefined;
};

export const files: Files = {
  get documents() {
    return pathOf(Paths.document);
  },
  get cache() {
    return pathOf(Paths.cache);
  },
  get mainBundle() {
    return pathOf(Paths.bundle);
  },
  exists: async (path) => find(path) !== undefined,
  readText: (path) => new File(uriOf(path)).text(),
  async writeText(path, text) {
    makeParent(path);
    const file = new File(uriOf(path));
    file.create({ overwrite: true });
    file.write(text);
  },
  makeFolder: async (path) => new Directory(uriOf(path)).create({ intermediates: true, idempotent: true }),
  async move(path, destination) {
    makeParent(destination);
    const moved = find(path);
    if (moved instanceof Directory) {
      await moved.move(new Directory(uriOf(destination)));
    } else {
      await moved?.move(new File(uriOf(destination)));
    }
  },
  remove: async (path) => find(path)?.delete(),
  assets: {
    async list(folder) {
      const directory = new Directory(assetOf(folder));
      return directory.exists
        ? directory.list().map((entry) => ({ name: entry.name, isFolder: entry instanceof Directory }))
        : [];
    },
    readText: (path) => new File(assetOf(path)).text(),
    copy: async (path, destination) => new File(assetOf(path)).copy(new File(uriOf(destination))),
  },
};
