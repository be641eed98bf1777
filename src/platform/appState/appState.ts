/** Whether the user has the application in front. */
export interface AppStates {
  isActive(): boolean;
  /** Called when the application comes to the front (true) or leaves it (false). */
  subscribe(listener: (isActive: boolean) => void): () => void;
  /**
   * The same for what costs its user something to end: it goes on while an iPhone's Control Center or a question of the system
   * lies over the application for a moment.
   */
  hearVisits(listener: (isHere: boolean) => void): () => void;
}
