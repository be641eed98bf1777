/** Whether the user has the application in front. */
export interface AppStates {
  isActive(): boolean;
  /** Called when the application comes to the front (true) or leaves it (false). */
  subscribe(listener: (isActive: boolean) => void): () => void;
}
