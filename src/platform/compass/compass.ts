export interface Compass {
  /**
   * Reports where the upper edge of the picture points, and the accuracy of that, both in degrees: after each change of
   * at least `minimumChange`, until it is ended.
   */
  watch(minimumChange: number, onReading: (heading: number, accuracy: number) => void): () => void;
}
