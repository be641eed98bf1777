/** What is known of scripts that came over the air. */
export interface ScriptPackage {
  /** The release for which they were made. */
  appVersion: string;
  label: string;
  deploymentKey: string;
  packageHash: string;
}

/** Looks for newer scripts of the application. What it finds is used from the next start on. */
export interface ScriptUpdater {
  /** Code comes in pieces, when it is first used, over the internet. */
  isInPieces: boolean;
  fetchNewest(): Promise<void>;
  /** Ends the application and starts it anew, at once. */
  restart(): Promise<void>;
  /** Whether code could not be fetched because a newer version has taken the place of the one that runs. */
  isReplaced(error: unknown): Promise<boolean>;
  /** Nothing while the application runs the scripts that its store has delivered. */
  runningPackage(): Promise<ScriptPackage | undefined>;
  /**
   * Takes the newest scripts of one deployment and changes to them at once, if the user agrees. Like all others, they
   * run only when they are signed by the key that the application was built with.
   */
  sync(deploymentKey: string, mayInstall: () => Promise<boolean>): Promise<void>;
}
