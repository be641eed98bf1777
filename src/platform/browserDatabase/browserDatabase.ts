/** The browser's own database, as a few tables of values under text keys. */
const NAME = 'orvane';
const TABLES = ['entries', 'keyValue', 'secrets'] as const;
export type BrowserTable = (typeof TABLES)[number];

const settled = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

let opened: Promise<IDBDatabase> | undefined;
const open = () => {
  opened ??= new Promise((resolve, reject) => {
    const request = indexedDB.open(NAME, 1);
    request.onupgradeneeded = () => {
      for (const table of TABLES) {
        request.result.createObjectStore(table);
      }
    };
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
  return opened;
};

export const browserTable = <T>(table: BrowserTable) => {
  const write = async (change: (store: IDBObjectStore) => IDBRequest) => {
    const transaction = (await open()).transaction(table, 'readwrite');
    const done = new Promise<void>((resolve, reject) => {
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error);
    });
    change(transaction.objectStore(table));
    return done;
  };
  return {
    async get(key: string): Promise<T | null> {
      const request: IDBRequest<T | undefined> = (await open())
        .transaction(table, 'readonly')
        .objectStore(table)
        .get(key);
      return (await settled(request)) ?? null;
    },
    /** Of everything whose key begins so. */
    async keys(beginning: string): Promise<string[]> {
      const range = IDBKeyRange.bound(beginning, `${beginning}\uffff`);
      const request = (await open()).transaction(table, 'readonly').objectStore(table).getAllKeys(range);
      return (await settled(request)).map(String);
    },
    put: (key: string, value: T) => write((store) => store.put(value, key)),
    remove: (key: string) => write((store) => store.delete(key)),
  };
};
