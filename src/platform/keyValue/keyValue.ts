/** Small texts that outlive the run and belong to no slice of the store. On phones a key is a file's name: it has no slash. */
export interface KeyValueStore {
  get(key: string): Promise<string | null>;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}
