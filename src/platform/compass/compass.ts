export interface Compass {
  /** Reports heading and accuracy in degrees after each change of at least `minimumChange`, until it is ended. */
  watch(minimumChange: number, onReading: (heading: number, accuracy: number) => void): () => void;
}
