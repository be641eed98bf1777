/** Looks for newer scripts of the application. What it finds is used from the next start on, never at once. */
export interface ScriptUpdater {
  fetchNewest(): Promise<void>;
}
