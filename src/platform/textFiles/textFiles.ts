/** Texts kept under names in one folder of the device's storage, apart from all others. A write is whole or did not happen. */
export interface TextFiles {
  /** Null when there is none of this name. */
  read(name: string): Promise<string | null>;
  write(name: string, text: string): Promise<void>;
  remove(name: string): Promise<void>;
}

/**
 * For what has to be there whatever happens to the entries, or comes every second: on phones each is a file of its own, and
 * a full disk can remove it too.
 */
export type OpenTextFiles = (folder: string) => TextFiles;
