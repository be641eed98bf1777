/** Texts kept under names in one folder of the device's storage. A write is whole or did not happen. */
export interface Entries {
  /** Null when there is no entry of this name. */
  read(name: string): Promise<string | null>;
  write(name: string, text: string): Promise<void>;
  remove(name: string): Promise<void>;
}

export type OpenEntries = (folder: string) => Entries;
