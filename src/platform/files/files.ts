export interface AssetEntry {
  name: string;
  isFolder: boolean;
}

/** Files and folders by their paths, in which nothing is escaped. Folders have no slash at the end. */
export interface Files {
  /** The application's own folder. */
  documents: string;
  /** For what can be made again: a phone that runs short of space empties it. */
  cache: string;
  /** What was installed with the application on iOS. */
  mainBundle: string;
  exists(path: string): Promise<boolean>;
  readText(path: string): Promise<string>;
  /** Makes the folders on the way, too. */
  writeText(path: string, text: string): Promise<void>;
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
