import { requireNativeModule } from 'expo';
import { Directory, File, FileMode, Paths } from 'expo-file-system';
import { Platform } from 'react-native';
import type { Files } from './files';

const pathOf = ({ uri }: Directory) => decodeURIComponent(uri.replace(/^file:\/\//, '')).replace(/\/$/, '');

/** Also of a path that counts from the application's own folder. An address stays as it is. */
export const uriOf = (path: string) => {
  if (/^[a-z]+:/.test(path)) {
    return path;
  }
  const whole = path.startsWith('/') ? path : `${pathOf(Paths.document)}/${path}`;
  return `file://${encodeURI(whole).replace(/[?#]/g, encodeURIComponent)}`;
};
/** Written in `modules/file-digest`. */
const digests = requireNativeModule<{
  sha1(address: string): Promise<string>;
  // Only iPhones have these.
  freeSpace(): number;
  keepOutOfBackup(address: string): void;
}>('FileDigest');

const assetOf = (path: string) => `asset:///${path}`;

const parentOf = (path: string) => new File(uriOf(path)).parentDirectory;
const makeParent = (path: string) => parentOf(path).create({ intermediates: true, idempotent: true });

/** Written in `modules/external-folder`. An iPhone shows the application's own folder to a computer. */
const externalFolder = () =>
  Platform.OS === 'android'
    ? requireNativeModule<{ path(): string }>('ExternalFolder').path()
    : pathOf(Paths.document);

/** A file that can be written over. On Android, Expo brings nothing to the external folder but over what is there. */
const makePlace = (path: string) => {
  makeParent(path);
  const place = new File(uriOf(path));
  if (path.startsWith('/storage/') && !place.exists) parentOf(path).createFile(place.name, null);
  return place;
};

/** A path doesn't tell which of the two it leads to. */
const find = (path: string) => {
  const { exists, isDirectory } = Paths.info(uriOf(path));
  return exists ? (isDirectory ? new Directory(uriOf(path)) : new File(uriOf(path))) : undefined;
};

const readPart = (path: string, { start, length }: { start: number; length: number }) => {
  const handle = new File(uriOf(path)).open(FileMode.ReadOnly);
  try {
    handle.offset = start;
    return handle.readBytes(Math.max(0, Math.min(length, (handle.size ?? 0) - start)));
  } finally {
    handle.close();
  }
};

export const files: Files = {
  get documents() {
    return pathOf(Paths.document);
  },
  get cache() {
    return pathOf(Paths.cache);
  },
  get temporary() {
    return `${pathOf(Paths.cache)}/temporary`;
  },
  get external() {
    return externalFolder();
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
  readBytes: async (path, part) => (part ? readPart(path, part) : new File(uriOf(path)).bytes()),
  async appendBytes(path, bytes) {
    makeParent(path);
    const file = new File(uriOf(path));
    if (!file.exists) file.create();
    // `write` with `append` would end the application on an iPhone without room.
    const handle = file.open(FileMode.Append);
    try {
      handle.writeBytes(bytes);
    } finally {
      handle.close();
    }
  },
  sha1sum: (path) => digests.sha1(uriOf(path)),
  list: async (folder) =>
    new Directory(uriOf(folder)).list().map((entry) => ({
      name: entry.name,
      isFolder: entry instanceof Directory,
      size: entry instanceof Directory ? 0 : entry.size,
      modified: entry instanceof Directory ? 0 : (entry.lastModified ?? 0),
    })),
  async details(path) {
    const found = find(path);
    if (!found) {
      throw new Error(`There is no file ${path}`);
    }
    const { size, modificationTime, creationTime } = found.info();
    return {
      name: found.name,
      isFolder: found instanceof Directory,
      size: size ?? 0,
      modified: modificationTime ?? 0,
      created: creationTime ?? 0,
    };
  },
  address: async (path) => uriOf(path),
  async copy(path, destination) {
    const source = new File(uriOf(path));
    const place = makePlace(destination);
    await source.copy(place, { overwrite: true });
    // Expo copies as many bytes as a file is large, and one that its application writes just now is of no size.
    if (path.startsWith('content:') && place.size === 0) {
      await files.appendBytes(destination, await source.bytes());
    }
  },
  freeSpace: async () => (Platform.OS === 'ios' && digests.freeSpace()) || Paths.availableDiskSpace,
  async makeFolder(path) {
    const address = uriOf(path);
    new Directory(address).create({ intermediates: true, idempotent: true });
    if (Platform.OS === 'ios') digests.keepOutOfBackup(address);
  },
  async move(path, destination) {
    const moved = find(path);
    if (moved instanceof Directory) {
      makeParent(destination);
      await moved.move(new Directory(uriOf(destination)));
    } else {
      await moved?.move(makePlace(destination), { overwrite: true });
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
