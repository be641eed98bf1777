/** The back button of Android phones, and the Escape key of a browser. */
export interface BackButton {
  /** The newest listener is asked first. Answering false leaves the press to the next one, then to the system. */
  subscribe(onPress: () => boolean): () => void;
}
