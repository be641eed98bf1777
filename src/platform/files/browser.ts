import { bytesToHex } from '@noble/hashes/utils.js';
import { browserTable } from '../browserDatabase/browserDatabase';
import type { Files, FolderEntry } from './files';

/** A browser gives a page no folder of its own, so the files lie in its database, under their paths. */
const table = browserTable<string | File>('entries');
const DOCUMENTS = 'documents';
const CACHE = 'cache';

const keyOf = (path: string) =>
  [DOCUMENTS, CACHE].some((root) => path === root || path.startsWith(`${root}/`))
    ? path
    : `${DOCUMENTS}/${path}`;
const nameOf = (path: string) => path.slice(path.lastIndexOf('/') + 1);

/** A file by its own path, a folder by what is in it. */
const keysAt = async (path: string) => {
  const key = keyOf(path);
  const [content, within] = await Promise.all([table.get(key), table.keys(`${key}/`)]);
  return content === null ? within : [key, ...within];
};

const readFile = async (path: string): Promise<File> => {
  const content = await table.get(keyOf(path));
  if (content === null) {
    throw new Error(`There is no file ${path}`);
  }
  return typeof content === 'string' ? new File([content], nameOf(path), { lastModified: 0 }) : content;
};

/** Those given out. Each keeps its file in memory until it is taken back. */
const addresses = new Map<string, string>();
const forget = (key: string) => {
  URL.revokeObjectURL(addresses.get(key) ?? '');
  addresses.delete(key);
};
const put = async (key: string, file: File) => {
  await table.put(key, file);
  forget(key);
};
const removeKey = async (key: string) => {
  await table.remove(key);
  forget(key);
};

/** What the user has brought to the page, until it is copied. */
const handedOver = new Map<string, File>();
/** Gives a file the address under which it can be copied, as Android does. */
export const handOver = (file: File) => {
  const address = `content://page/${file.lastModified}/${encodeURIComponent(file.name)}`;
  handedOver.set(address, file);
  return address;
};

/** Also what another part of the page hands over, such as a picked photo. */
const contentAt = async (path: string): Promise<Blob> =>
  handedOver.get(path) ?? (/^[a-z]+:/.test(path) ? (await fetch(path)).blob() : readFile(path));

export const files: Files = {
  documents: DOCUMENTS,
  cache: CACHE,
  temporary: `${CACHE}/temporary`,
  external: DOCUMENTS,
  mainBundle: '',
  exists: async (path) => (await keysAt(path)).length > 0,
  readText: async (path) => (await readFile(path)).text(),
  writeText: (path, text) => put(keyOf(path), new File([text], nameOf(path))),
  async readBytes(path, part) {
    const content = await contentAt(path);
    const wanted = part ? content.slice(part.start, part.start + part.length) : content;
    return new Uint8Array(await wanted.arrayBuffer());
  },
  async appendBytes(path, bytes) {
    const before = (await table.get(keyOf(path))) === null ? [] : [await readFile(path)];
    await put(keyOf(path), new File([...before, new Uint8Array(bytes)], nameOf(path)));
  },
  async sha1sum(path) {
    const content = await readFile(path);
    return bytesToHex(new Uint8Array(await crypto.subtle.digest('SHA-1', await content.arrayBuffer())));
  },
  async list(folder) {
    const beginning = `${keyOf(folder)}/`;
    const entries = new Map<string, FolderEntry>();
    for (const key of await table.keys(beginning)) {
      const [name = '', ...rest] = key.slice(beginning.length).split('/');
      if (rest.length > 0) {
        entries.set(name, { name, isFolder: true, size: 0, modified: 0 });
      } else {
        const { size, lastModified } = await readFile(key);
        entries.set(name, { name, isFolder: false, size, modified: lastModified });
      }
    }
    return [...entries.values()];
  },
  async details(path) {
    const keys = await keysAt(path);
    const isFolder = keys.length > 0 && !keys.includes(keyOf(path));
    const { size, lastModified } = isFolder ? { size: 0, lastModified: 0 } : await readFile(path);
    return { name: nameOf(path), isFolder, size, modified: lastModified, created: 0 };
  },
  async address(path) {
    const key = keyOf(path);
    const address = addresses.get(key) ?? URL.createObjectURL(await readFile(path));
    addresses.set(key, address);
    return address;
  },
  async copy(path, destination) {
    const content = await contentAt(path);
    await put(keyOf(destination), new File([content], nameOf(destination), { type: content.type }));
    handedOver.delete(path);
  },
  async freeSpace() {
    const { quota = 0, usage = 0 } = await navigator.storage.estimate();
    return quota - usage;
  },
  // A path needs no folders here.
  makeFolder: async () => {},
  async move(path, destination) {
    for (const from of await keysAt(path)) {
      const content = await readFile(from);
      await put(keyOf(destination) + from.slice(keyOf(path).length), content);
      await removeKey(from);
    }
  },
  async remove(path) {
    await Promise.all((await keysAt(path)).map(removeKey));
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
