/** Whether a watch is paired with the phone, has our application installed, and would answer now. */
export type WatchFact = 'paired' | 'installed' | 'reachability';

/** The application on the user's watch. Where there can be no watch, nothing is so. */
export interface WatchLink {
  ask(fact: WatchFact): Promise<boolean>;
  /** Tells when it has changed. Returns how to stop. */
  hear(fact: WatchFact, listener: (isSo: boolean) => void): () => void;
  /** Gives what a watch within reach replies, which may take minutes. Fails when the message didn't arrive. */
  send(message: object): Promise<unknown>;
  /** Leaves a message in the place of the one before, for when the application on the watch runs next. */
  setContext(message: object): Promise<void>;
}
