/** Looks for newer scripts of the application. What it finds is used from the next start on. */
export interface ScriptUpdater {
  fetchNewest(): Promise<void>;
  /** Ends the application and starts it anew, at once. */
  restart(): Promise<void>;
}
