interface AssetEntry {
  name: string;
  isFolder: boolean;
}

export interface FolderEntry extends AssetEntry {
  /** Bytes; 0 of a folder. */
  size: number;
  /** Milliseconds since 1970; 0 where it isn't known. */
  modified: number;
}

export interface FileDetails extends FolderEntry {
  /** Milliseconds since 1970; 0 where it isn't known. */
  created: number;
}

/**
 * Files and folders by their paths, in which nothing is escaped. Folders have no slash at the end. The application's own
 * folder moves when an iPhone updates the application: what is stored is a path such as "photos/1.jpg", which counts
 * from there.
 */
export interface Files {
  /** The application's own folder. */
  documents: string;
  /** For what can be made again: a phone that runs short of space empties it. */
  cache: string;
  /** For what is needed for a moment. */
  temporary: string;
  /** Where a computer that is joined by cable leaves files for the application, and finds them. */
  external: string;
  /** What was installed with the application on iOS. */
  mainBundle: string;
  exists(path: string): Promise<boolean>;
  readText(path: string): Promise<string>;
  /** Makes the folders on the way, too. */
  writeText(path: string, text: string): Promise<void>;
  /** As many bytes as there are in that part of a file; all of them without one. */
  readBytes(path: string, part?: { start: number; length: number }): Promise<Uint8Array>;
  /** Writes on at the end of a file, or begins it. */
  appendBytes(path: string, bytes: Uint8Array): Promise<void>;
  /** The SHA-1 of a file, in small hexadecimal digits. It may have hundreds of megabytes. */
  sha1sum(path: string): Promise<string>;
  /** What lies in a folder itself. Fails when there is none. */
  list(folder: string): Promise<FolderEntry[]>;
  /** What is known of one file or folder. Fails when there is none. */
  details(path: string): Promise<FileDetails>;
  /** The address of a file for an image, a player or another application. */
  address(path: string): Promise<string>;
  /**
   * Copies a file over what is there. Android's other applications hand over addresses, which begin with "content:";
   * they are taken as well.
   */
  copy(path: string, destination: string): Promise<void>;
  /** Bytes that the device has left, or makes free by itself. */
  freeSpace(): Promise<number>;
  /** For what can be fetched anew: an iPhone leaves it out of its backups. */
  makeFolder(path: string): Promise<void>;
  move(path: string, destination: string): Promise<void>;
  /** A folder goes with all that is in it. */
  remove(path: string): Promise<void>;
  /** What was installed with the application on Android. A folder that isn't there is empty. */
  assets: {
    list(folder: string): Promise<AssetEntry[]>;
    readText(path: string): Promise<string>;
    copy(path: string, destination: string): Promise<void>;
  };
}
